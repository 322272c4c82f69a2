/*
 * Calls a method of an object's component by name, with an argument given as text or as an object.
 * A Call is data described field by field; problem checks it without calling, and running it goes
 * through callByName. Both find the method with lookUp, so they agree on which component is meant.
 */
#include "engine/scene/call.h"

#include "engine/core/log.h"

void Call::describe(Type<Call>& type) {
    type.field("object", &Call::object, "whose component is called")
        .field("call", &Call::call, "the method")
        .field("with", &Call::with, "its argument")
        .field("withObject", &Call::withObject, "its argument, when that is an object")
        .check(&Call::problem);
}

// If several components have a method of this name, the first in the object's order is taken. Two
// nulls mean none has it.
static std::pair<Component*, const Method*> lookUp(const Object& object, const std::string& name) {
    for (auto& one : object.components())
        if (auto* method = one->type().method(name)) return {one.get(), method};
    return {};
}

std::string Call::problem() const {
    if (!object) return "no object to call \"" + call + "\" on";
    auto [component, method] = lookUp(*object, call);
    if (!component) return "\"" + object->name() + "\" has no component with a method \"" + call + "\"";
    // An object argument is not checked here; whether it fits shows only in the call.
    if (!method->argument || method->argument->point) return "";
    // The text is parsed into a value that is thrown away, just to see if it fits.
    auto value = method->make();
    return method->argument->parse(with, value.get())
               ? ""
               : "\"" + call + "\" wants " + method->argument->name + ", not \"" + with + "\"";
}

// Without an object nothing happens and nothing is reported.
void Call::operator()() const {
    if (object && !callByName(*object, call, with, withObject.get()))
        report("\"" + object->name() + "\" can't be called with " + call + "(" + with + ")");
}

// The list is a copy, so a call may change or destroy the one it came from.
void callAll(std::vector<Call> calls) {
    for (auto& call : calls) call();
}

bool callByName(Object& object, const std::string& name, const std::string& argument, Object* with) {
    auto [component, method] = lookUp(object, name);
    if (!component) return false;
    void* self = component->type().self(component);
    if (!method->argument) {
        method->call(self, nullptr);
        return true;
    }
    auto value = method->make();
    bool fits = method->argument->point ? method->argument->point(value.get(), with)
                                        : method->argument->parse(argument, value.get());
    // A method never runs with an argument that didn't fit; the caller gets false, as for an
    // unknown name.
    if (fits) method->call(self, value.get());
    return fits;
}
