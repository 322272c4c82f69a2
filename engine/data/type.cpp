/*
 * Looks things up in the descriptions that types give of themselves, and reads and prints points
 * and colours. Types::find() leads from a name to a TypeInfo, whose field() and method() lead on
 * to its members. The registry holds bare pointers, so a TypeInfo must stay where it is once
 * added. eachReference() follows the value types down through a live value.
 */
#include "engine/data/type.h"

#include "engine/core/log.h"
#include "engine/scene/object.h"

#include <algorithm>
#include <charconv>

template <class T>
static const T* byName(const std::vector<T>& list, std::string_view name) {
    // The last one counts: a type may say again what its base said.
    auto found = std::find_if(list.rbegin(), list.rend(), [&](const T& one) { return one.name == name; });
    return found == list.rend() ? nullptr : &*found;
}

const Field* TypeInfo::field(std::string_view name) const { return byName(fields, name); }
const Field* TypeInfo::nameField() const {
    auto found = std::ranges::find_if(fields, [](const Field& one) { return one.rules.isName; });
    return found == fields.end() ? nullptr : &*found;
}
const Method* TypeInfo::method(std::string_view name) const { return byName(methods, name); }
std::vector<std::string_view> TypeInfo::fieldNames() const {
    std::vector<std::string_view> names;
    for (auto& one : fields) names.push_back(one.name);
    return names;
}

bool TypeInfo::is(const TypeInfo& other) const {
    // Compares addresses, not names, so it relies on a single TypeInfo for each type.
    for (auto* type = this; type; type = type->base)
        if (type == &other) return true;
    return false;
}

void eachReference(const ValueType& type, void* value,
                   const std::function<void(const ValueType&, void* reference)>& see) {
    if (type.point) see(type, value);
    if (type.kind == Kind::List)
        for (std::size_t i = 0; i < type.count(value); ++i) eachReference(*type.item, type.at(value, i), see);
    // The kind decides, not whether record is set: component references and enumerations set it
    // too.
    if (type.kind == Kind::Record)
        for (auto& field : type.record()->fields) eachReference(*field.type, field.in(value), see);
}

std::map<std::string, const TypeInfo*, std::less<>>& Types::byName() {
    static std::map<std::string, const TypeInfo*, std::less<>> types;
    return types;
}

void Types::addAs(const std::string& name, const TypeInfo& info) {
    // emplace keeps an entry that is already there. Adding the same type again is therefore
    // silent, while another type under that name is reported and the first one stays.
    if (byName().emplace(name, &info).first->second != &info) report("two types are called \"" + name + "\"");
}

void Origin::complain(const std::string& what) const { report(place + what); }

const TypeInfo* Types::find(std::string_view name) {
    auto found = byName().find(name);
    return found == byName().end() ? nullptr : found->second;
}

std::vector<std::string_view> Types::names() {
    std::vector<std::string_view> names;
    // The views point into the map's keys, which stay put when more types are added.
    for (auto& [name, type] : byName()) names.push_back(name);
    return names;
}

namespace values {
bool parseText(std::string_view text, Vec2& value) {
    auto space = text.find(' ');
    auto x = toNumber(text.substr(0, space));
    // A single number counts for both: "2" reads as 2 2. With "1 2 3" the rest, "2 3", is no
    // number, so it fails and value stays untouched.
    auto y = space == text.npos ? x : toNumber(text.substr(space + 1));
    if (!x || !y) return false;
    value = {static_cast<float>(*x), static_cast<float>(*y)};
    return true;
}

bool parseText(std::string_view text, Colour& value) {
    // Six digits, or eight with alpha, behind the #.
    if (!text.starts_with('#') || (text.size() != 7 && text.size() != 9)) return false;
    std::uint32_t bits = 0;
    auto end = text.data() + text.size();
    // Parsing stops at the first letter that is no hex digit, so "#12345G" ends early and is
    // refused.
    if (std::from_chars(text.data() + 1, end, bits, 16).ptr != end) return false;
    // Makes room for a full alpha: #102030 becomes 102030FF, and both lengths are then split
    // alike.
    if (text.size() == 7) bits = bits << 8 | 0xFF;
    auto part = [bits](int shift) { return static_cast<std::uint8_t>(bits >> shift); };
    value = {part(24), part(16), part(8), part(0)};
    return true;
}

std::string printText(Vec2 value) { return toText(value.x) + " " + toText(value.y); }

std::string printText(Colour value) {
    // The #, eight digits and the closing zero.
    char text[10];
    std::snprintf(text, sizeof text, value.a == 255 ? "#%02X%02X%02X" : "#%02X%02X%02X%02X", value.r, value.g, value.b,
                  value.a);
    return text;
}

bool pointRef(Object* target, const TypeInfo& type, void*& component) {
    // Pointing at nothing is allowed, and component stays as the caller had it.
    if (!target) return true;
    Component* found = target->get(type);
    // Fields and methods take the pointer that self() gives, which needn't be the same address as
    // the Component's.
    if (found) component = type.self(found);
    return found;
}

Object* objectOf(const Component* component) { return component ? &component->object() : nullptr; }
}  // namespace values
