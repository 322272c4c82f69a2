/*
 * Looks for the named children in the order given and reports the first one absent.
 */
#include "stall/engine/counter/counter_part.h"

#include "engine/scene/object.h"

std::string CounterPart::missing(std::initializer_list<const char*> parts) const {
    for (auto* part : parts)
        if (!object().child(part)) return std::string("it needs a part \"") + part + "\"";
    return "";
}
