/*
 * Converts between layer numbers, their names and bit masks, and sets the layer of whole object
 * trees. Masks are built through bitOf and taken apart through numbersIn, on which the names and
 * the text form rest.
 */
#include "foundation/spare/helpers/layer_mask.h"

#include "foundation/spare/helpers/words.h"

namespace layers {

static const Names named{{"touchable", 0}, {"untouchable", Object::untouchableLayer}};

// Keeps the shift within 0 to 31, since a longer one is undefined; layer 33 therefore shares the
// bit of layer 1.
static Mask bitOf(int layer) { return Mask{1} << (layer & 31); }

std::string nameOf(int layer) {
    auto found = std::ranges::find(named, layer, &Names::value_type::second);
    return found == named.end() ? "" : found->first;
}

bool contains(Mask mask, int layer) { return mask & bitOf(layer); }

Mask maskOfNumbers(const std::vector<int>& layers) {
    Mask mask = 0;
    for (int layer : layers) mask |= bitOf(layer);
    return mask;
}

Mask maskOfNames(const std::vector<std::string>& names) {
    Mask mask = 0;
    for (auto& name : names) {
        auto found = std::ranges::find(named, name, &Names::value_type::first);
        mask |= bitOf(found == named.end() ? 31 : found->second);
    }
    return mask;
}

// In rising order, which setLowestRecursively relies on to find the lowest layer in front.
std::vector<int> numbersIn(Mask mask) {
    std::vector<int> numbers;
    for (int layer = 0; layer < 32; ++layer)
        if (contains(mask, layer)) numbers.push_back(layer);
    return numbers;
}

std::vector<std::string> namesIn(Mask mask) {
    std::vector<std::string> names;
    // A layer without a name adds an empty string, so it keeps its place between the delimiters in
    // toString.
    for (int layer : numbersIn(mask)) names.push_back(nameOf(layer));
    return names;
}

std::string toString(Mask mask, std::string_view delimiter) { return implode(namesIn(mask), delimiter); }

void setRecursively(Object& object, int layer) {
    object.layer = layer;
    for (auto& part : object.children()) setRecursively(*part, layer);
}

void setLowestRecursively(Object& object, Mask mask) {
    // The check must come first, as an empty list has no front. Mask 12 holds layers 2 and 3, and
    // sets 2.
    if (mask) setRecursively(object, numbersIn(mask).front());
}

}  // namespace layers
