/*
 * Evaluates a curve by a binary search among its keys, which is why their order is checked.
 */
#include "engine/motion/curve.h"

void Curve::Key::describe(Type<Key>& type) {
    type.field("at", &Key::at).field("value", &Key::value).field("ease", &Key::ease, "of the way to this key");
}

void Curve::describe(Type<Curve>& type) { type.field("key", &Curve::keys).check(&Curve::problem); }

std::string Curve::problem() const {
    return std::ranges::is_sorted(keys, {}, &Key::at) ? "" : "its keys must be in order";
}

float Curve::operator()(float at) const {
    if (keys.empty()) return std::clamp(at, 0.f, 1.f);
    auto [key, way] = between(keys, at);
    // At or after the last key `way` is 0, so key + 1 is never read past the end.
    return way == 0 ? keys[key].value : mix(keys[key].value, keys[key + 1].value, way);
}
