#pragma once

#include "engine/core/ref.h"
#include "engine/core/vec.h"

#include <algorithm>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

// A type says once what it is:
//
//     void Particles::describe(Type<Particles>& type) {
//         type.field("life", &Particles::life, "seconds until each is gone")
//             .method("Emit", &Particles::emit);
//     }
//
// Scene files, data assets, clips and the save file all read that.

class Object;
class Component;
struct TypeInfo;

enum class Kind {
    Bool,
    Int,
    Long,
    Float,
    Double,
    Text,
    Enum,
    Vec2,
    Colour,
    List,
    Dictionary,
    Record,
    Object,
    Component
};

// How the value of a field is read, written and copied. Only the members that its kind needs are set.
struct ValueType {
    Kind kind;
    std::string name;  // for messages: "whole number"

    std::function<bool(std::string_view text, void* value)> parse;  // simple kinds; false: not such a value
    std::function<std::string(const void* value)> print;
    std::function<void(const void* from, void* to)> copy;

    const ValueType* item = nullptr;  // lists and dictionaries
    std::function<std::size_t(const void* list)> count;
    std::function<void(void* list, std::size_t)> resize;
    std::function<void*(void* list, std::size_t)> at;
    std::function<void*(void* dictionary, const std::string& key)> entry;  // made if missing
    std::function<void(const void* dictionary, const std::function<void(const std::string&, const void*)>&)> each;

    const TypeInfo* (*record)() =
        nullptr;  // records; for Ref<component>: the component's type; enumerations: their name

    std::function<bool(void* ref, Object* target)> point;  // references; false: the target has no such component
    std::function<Object*(const void* ref)> pointsTo;
};

// What files may say in a field. A number that breaks its rule is reported and left out, so that the default stays.
struct FieldRules {
    bool needed = false;    // it can't be empty
    bool optional = false;  // a reference that the code can do without; the check wants all others set in each scene
    bool isName = false;    // nor can two records of a list have the same
    bool rises = false;     // each record of a list has a greater one than the record before
    double least = -1e300;  // of each of its numbers
    // It names a drawing, a stall...: tells what is wrong with a name that there isn't; "": nothing.
    std::string (*missing)(const std::string& name) = nullptr;
};

struct Field {
    std::string name, help;  // the help stands behind a message about the field
    const ValueType* type;
    std::function<void*(void* owner)> in;
    FieldRules rules = {};
};

// What scene files and clips can call by name: no argument, or one.
struct Method {
    std::string name;
    const ValueType* argument;                                    // null: none
    std::function<void(void* owner, const void* argument)> call;  // the argument as its own type
    std::function<std::shared_ptr<void>()> make;                  // an argument to fill
};

// Where a record or component was written. One that has a member `Origin written` is told so by the reader, and can
// name its line when a mistake shows only later, beside other files.
struct Origin {
    std::string place;  // "stalls/kitchen.xml:12: "
    void complain(const std::string& what) const;
};

struct TypeInfo {
    std::string name;
    std::vector<Field> fields;
    std::vector<Method> methods;
    int startOrder = 0;  // the smallest starts first
    bool updates = false, updatesLate = false;
    double least = -1e300;                      // of all its numbers
    bool inPixels = false;                      // objects below are measured in pixels of the reference screen
    std::function<Component*()> create;         // components only
    std::function<void*(Component*)> self;      // the pointer that fields and methods take
    std::function<std::string(void*)> problem;  // what is wrong with the values from a file; "": nothing
    Origin* (*origin)(void*) = nullptr;         // null: it doesn't care where it was written
    const TypeInfo* base = nullptr;

    const Field* field(std::string_view name) const;
    const Field* nameField() const;  // nullptr: its records have no name
    const Method* method(std::string_view name) const;
    bool is(const TypeInfo& other) const;
    std::vector<std::string_view> fieldNames() const;
};

// Shows each reference in a value: itself, or those in its lists and records.
void eachReference(const ValueType& type, void* value,
                   const std::function<void(const ValueType&, void* reference)>& see);

template <class T>
const TypeInfo& typeOf();
template <class T>
const ValueType& valueType();

template <class T>
class Type {
public:
    explicit Type(TypeInfo& info) : info(info) {}

    // A class that guards a plain value gives it as stored(); that value is the field.
    template <class V, class B>
    Type& field(std::string name, V B::*member, const char* help = "", FieldRules rules = {}) {
        auto in = [member](void* owner) -> auto& {
            auto& value = static_cast<T*>(owner)->*member;
            if constexpr (requires { value.stored(); })
                return value.stored();
            else
                return value;
        };
        using Plain = std::remove_reference_t<decltype(in(nullptr))>;
        rules.least = std::max(rules.least, info.least);
        info.fields.push_back(
            {std::move(name), help, &valueType<Plain>(), [in](void* owner) -> void* { return &in(owner); }, rules});
        return *this;
    }
    template <class V, class B>
    Type& field(std::string name, V B::*member, FieldRules rules) {
        return field(std::move(name), member, "", rules);
    }
    template <class B>
    Type& method(std::string name, void (B::*call)()) {
        info.methods.push_back(
            {std::move(name), nullptr, [call](void* owner, const void*) { (static_cast<T*>(owner)->*call)(); }, {}});
        return *this;
    }
    template <class B, class A>
    Type& method(std::string name, void (B::*call)(A)) {
        using Plain = std::remove_cvref_t<A>;
        info.methods.push_back({std::move(name), &valueType<Plain>(),
                                [call](void* owner, const void* argument) {
                                    (static_cast<T*>(owner)->*call)(*static_cast<const Plain*>(argument));
                                },
                                [] { return std::make_shared<Plain>(); }});
        return *this;
    }
    // All that the base says holds here too; say it first.
    template <class B>
    Type& base() {
        const TypeInfo& from = typeOf<B>();
        auto lift = [](void* owner) -> void* { return static_cast<B*>(static_cast<T*>(owner)); };
        for (Field one : from.fields) {
            one.in = [in = one.in, lift](void* owner) { return in(lift(owner)); };
            info.fields.push_back(std::move(one));
        }
        for (Method one : from.methods) {
            one.call = [call = one.call, lift](void* owner, const void* argument) { call(lift(owner), argument); };
            info.methods.push_back(std::move(one));
        }
        info.base = &from;
        info.startOrder = from.startOrder;
        info.inPixels = from.inPixels;
        if (from.problem) info.problem = [problem = from.problem, lift](void* owner) { return problem(lift(owner)); };
        return *this;
    }
    // In none of the fields that are described after this.
    Type& noNegatives() {
        info.least = 0;
        return *this;
    }
    // Asked by the reader, after all values are in.
    template <class B>
    Type& check(std::string (B::*problem)() const) {
        info.problem = [problem](void* owner) { return (static_cast<T*>(owner)->*problem)(); };
        return *this;
    }
    Type& named(std::string name) {
        info.name = std::move(name);
        return *this;
    }
    Type& inPixels() {
        info.inPixels = true;
        return *this;
    }
    Type& startOrder(int order) {
        info.startOrder = order;
        return *this;
    }

private:
    TypeInfo& info;
};

// For enumerations, beside the enum:  inline const Names& namesOf(Mood) { static const Names names{{"Happy", 0}, ...};
// return names; }
using Names = std::vector<std::pair<std::string, int>>;

// All component types that scene files may name. Each folder has one list of its own (types.cpp).
class Types {
public:
    template <class T>
    static void add(std::initializer_list<std::string> oldNames = {}) {
        const TypeInfo& info = typeOf<T>();
        addAs(info.name, info);
        for (auto& name : oldNames) addAs(name, info);
    }
    static const TypeInfo* find(std::string_view name);
    static std::vector<std::string_view> names();

private:
    static void addAs(const std::string& name, const TypeInfo& info);  // two types of one name are reported
    static std::map<std::string, const TypeInfo*, std::less<>>& byName();
};

#include "engine/data/type_values.h"
