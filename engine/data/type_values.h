/*
 * Turns a C++ type into a set of functions on void pointers, so that code that knows no T can
 * parse, print, copy and walk its values. valueType<T> has values::make pick the first branch that
 * fits T and keeps the result; typeOf<T> names a class and lets its describe fill in the TypeInfo.
 * The two lead to each other: lists and tables point at the ValueType of their items, and a record
 * gives a function that finds its TypeInfo.
 */
#pragma once

// The inside of type.h: how each C++ type becomes a ValueType.

#include "engine/core/numbers.h"

#include <concepts>
#include <deque>

namespace values {
// A type without a specialisation below has no Item, so make may only name Item inside a branch
// that has tested its flag.
template <class T>
struct Holds {
    static constexpr bool list = false, dictionary = false, ref = false;
};
template <class T>
struct Holds<std::vector<T>> {
    static constexpr bool list = true, dictionary = false, ref = false;
    using Item = T;
};
template <class T>
struct Holds<std::deque<T>> : Holds<std::vector<T>> {};
template <class T>
struct Holds<std::map<std::string, T>> {
    static constexpr bool list = false, dictionary = true, ref = false;
    using Item = T;
};
template <class T>
struct Holds<Ref<T>> {
    static constexpr bool list = false, dictionary = false, ref = true;
    using Item = T;
};

bool parseText(std::string_view text, Vec2& value);    // "3 4", or "3" for both
bool parseText(std::string_view text, Colour& value);  // "#4B2A20" or "#4B2A208C"
std::string printText(Vec2 value);
std::string printText(Colour value);
bool pointRef(Object* target, const TypeInfo& type, void*& component);  // fills component when the target has one
Object* objectOf(const Component* component);

// GCC and Clang spell the type into this text, as in "[with T = game::Door; ...]" or "[T =
// game::Door]". The cut at ; or ] leaves game::Door, and the cut after the last colon leaves Door,
// so equal names in two namespaces come out the same.
template <class T>
std::string typeName() {
    std::string_view text = __PRETTY_FUNCTION__;
    text.remove_prefix(text.find("T = ") + 4);
    std::string_view name = text.substr(0, text.find_first_of(";]"));
    if (auto colon = name.rfind(':'); colon != name.npos) name.remove_prefix(colon + 1);
    return std::string(name);
}

template <class T>
ValueType simple(Kind kind, std::string name) {
    ValueType type{kind, std::move(name)};
    type.copy = [](const void* from, void* to) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
    return type;
}

template <class T>
ValueType make() {
    // Stands before the integral branch, which would take bool too. A refused text leaves false
    // behind, where the numbers below keep their old value.
    if constexpr (std::same_as<T, bool>) {
        auto type = simple<T>(Kind::Bool, "true or false");
        type.parse = [](std::string_view text, void* value) {
            *static_cast<bool*>(value) = text == "true";
            return text == "true" || text == "false";
        };
        type.print = [](const void* value) { return std::string(*static_cast<const bool*>(value) ? "true" : "false"); };
        return type;
    } else if constexpr (std::integral<T>) {
        auto type = simple<T>(sizeof(T) == 8 ? Kind::Long : Kind::Int, "a whole number");
        type.parse = [](std::string_view text, void* value) {
            auto number = toNumber(text);
            // The number has to survive the way to T and back: 2.5 becomes 2, which isn't 2.5, so
            // it is refused and the value stays as it was.
            if (!number || *number != static_cast<double>(static_cast<T>(*number))) return false;
            *static_cast<T*>(value) = static_cast<T>(*number);
            return true;
        };
        type.print = [](const void* value) { return std::to_string(*static_cast<const T*>(value)); };
        return type;
    } else if constexpr (std::floating_point<T>) {
        auto type = simple<T>(sizeof(T) == 8 ? Kind::Double : Kind::Float, "a number");
        type.parse = [](std::string_view text, void* value) {
            auto number = toNumber(text);
            if (number) *static_cast<T*>(value) = static_cast<T>(*number);
            return number.has_value();
        };
        type.print = [](const void* value) { return toText(*static_cast<const T*>(value)); };
        return type;
    } else if constexpr (std::same_as<T, std::string>) {
        auto type = simple<T>(Kind::Text, "a text");
        type.parse = [](std::string_view text, void* value) {
            *static_cast<std::string*>(value) = text;
            return true;
        };
        type.print = [](const void* value) { return *static_cast<const std::string*>(value); };
        return type;
    } else if constexpr (std::is_enum_v<T>) {
        // parse and print hold on to names by reference, so what namesOf returns has to live as
        // long as the ValueType, which is until the program ends.
        const Names& names = namesOf(T{});
        std::string list;
        for (auto& [name, value] : names) list += (list.empty() ? "" : ", ") + name;
        auto type = simple<T>(Kind::Enum, "one of " + list);
        type.record = [] { return &typeOf<T>(); };
        type.parse = [&names](std::string_view text, void* value) {
            for (auto& [name, number] : names)
                if (name == text) {
                    *static_cast<T*>(value) = static_cast<T>(number);
                    return true;
                }
            return false;
        };
        type.print = [&names](const void* value) {
            for (auto& [name, number] : names)
                if (number == static_cast<int>(*static_cast<const T*>(value))) return name;
            return std::to_string(static_cast<int>(*static_cast<const T*>(value)));
        };
        return type;
    } else if constexpr (std::same_as<T, Vec2> || std::same_as<T, Colour>) {
        constexpr bool place = std::same_as<T, Vec2>;
        auto type = simple<T>(place ? Kind::Vec2 : Kind::Colour,
                              place ? "two numbers, as in \"3 4\"" : "a colour, as in #4B2A20");
        type.parse = [](std::string_view text, void* value) { return parseText(text, *static_cast<T*>(value)); };
        type.print = [](const void* value) { return printText(*static_cast<const T*>(value)); };
        return type;
    } else if constexpr (Holds<T>::list) {
        auto type = simple<T>(Kind::List, "a list");
        type.item = &valueType<typename Holds<T>::Item>();
        type.count = [](const void* list) { return static_cast<const T*>(list)->size(); };
        type.resize = [](void* list, std::size_t size) { static_cast<T*>(list)->resize(size); };
        // The address holds until the next resize, which may move the items of a vector. It needs
        // items that lie in memory as themselves, which std::vector<bool> doesn't have.
        type.at = [](void* list, std::size_t i) -> void* { return &(*static_cast<T*>(list))[i]; };
        return type;
    } else if constexpr (Holds<T>::dictionary) {
        auto type = simple<T>(Kind::Dictionary, "a table");
        type.item = &valueType<typename Holds<T>::Item>();
        type.count = [](const void* table) { return static_cast<const T*>(table)->size(); };
        // Makes an entry for a key that isn't there yet and gives back the old one for a key that
        // is. Entries of a map stay where they are when others are added, so the address lasts.
        type.entry = [](void* table, const std::string& key) -> void* { return &(*static_cast<T*>(table))[key]; };
        type.each = [](const void* table, const std::function<void(const std::string&, const void*)>& see) {
            for (auto& [key, value] : *static_cast<const T*>(table)) see(key, &value);
        };
        return type;
    } else if constexpr (Holds<T>::ref) {
        using Target = typename Holds<T>::Item;
        if constexpr (std::same_as<Target, Object>) {
            auto type = simple<T>(Kind::Object, "an object");
            type.point = [](void* ref, Object* target) {
                *static_cast<T*>(ref) = target;
                return true;
            };
            type.pointsTo = [](const void* ref) { return static_cast<const T*>(ref)->get(); };
            return type;
        } else {
            auto type = simple<T>(Kind::Component, "an object with a " + typeName<Target>());
            type.record = [] { return &typeOf<Target>(); };
            // component begins as null, so when pointRef fills nothing the reference is emptied,
            // not left at its old target. The cast back from void* adjusts no address, so the
            // pointer has to be one made from a Target*, as self in typeOf makes it.
            type.point = [](void* ref, Object* target) {
                void* component = nullptr;
                bool found = pointRef(target, typeOf<Target>(), component);
                *static_cast<T*>(ref) = static_cast<Target*>(component);
                return found;
            };
            type.pointsTo = [](const void* ref) { return objectOf(static_cast<const T*>(ref)->get()); };
            return type;
        }
    } else {
        auto type = simple<T>(Kind::Record, "a " + typeName<T>());
        // A function and not the TypeInfo itself, so that a record with a list of its own type can
        // be described: calling typeOf<T> here could enter its static again while that is still
        // being made.
        type.record = [] { return &typeOf<T>(); };
        return type;
    }
}
}  // namespace values

template <class T>
const ValueType& valueType() {
    // Made at the first call and never moved, so others may keep its address, as item does.
    static const ValueType type = values::make<T>();
    return type;
}

// A type without a description of its own is described like its base.
template <class B>
B* describedBase(void (*)(Type<B>&));

// A class that overrides a step owns a pointer to it of its own type; that tells which types need a call each frame.
template <class T>
const TypeInfo& typeOf() {
    static const TypeInfo& info = []() -> const TypeInfo& {
        static TypeInfo made;
        made.name = values::typeName<T>();
        if constexpr (std::derived_from<T, Component>) {
            // In a class that doesn't override update, &T::update is still a void
            // (Component::*)(), so updates is false. An override in a class between Component and
            // T changes the type just as one in T does.
            made.updates = !std::same_as<decltype(&T::update), void (Component::*)()>;
            made.updatesLate = !std::same_as<decltype(&T::lateUpdate), void (Component::*)()>;
            if constexpr (!std::is_abstract_v<T>) made.create = []() -> Component* { return new T; };
            made.self = [](Component* component) -> void* { return static_cast<T*>(component); };
        }
        if constexpr (requires(T & one) { one.written.place; })
            made.origin = [](void* owner) { return &static_cast<T*>(owner)->written; };
        // When T only inherits describe, that function takes the Type of the base, not Type<T>.
        // describedBase then reads the base out of its signature, inside decltype, so it needs no
        // body. A type with neither, such as an enum, keeps just its name.
        Type<T> type(made);
        if constexpr (requires { T::describe(type); })
            T::describe(type);
        else if constexpr (requires { describedBase(&T::describe); })
            type.template base<std::remove_pointer_t<decltype(describedBase(&T::describe))>>();
        return made;
    }();
    return info;
}
