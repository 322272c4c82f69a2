#pragma once

#include "engine/scene/object.h"

// A call that a scene file binds to something that happens:
//     <Button><click object="GUIManager" call="OpenScene" with="MainMenu"/></Button>
struct Call {
    Ref<Object> object;
    std::string call;  // a described method of one of the object's components
    std::string with;  // its argument as text; for an object argument use withObject
    Ref<Object> withObject;

    void operator()() const;
    std::string problem() const;
    static void describe(Type<Call>& type);
};

// On a copy: one of them may change the list.
void callAll(std::vector<Call> calls);

// Calls a described method of the object by name; false if there is none.
bool callByName(Object& object, const std::string& method, const std::string& argument = "", Object* with = nullptr);
