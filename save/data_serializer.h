#pragma once

#include "engine/data/type.h"

#include <memory>
#include <variant>

// What a table in the player's file can hold.
using StoredValue = std::variant<int, float, std::string>;

// Records to bytes and back, member by member as their types describe them, in the published MS-NRBF format.
// Members are found by name: what a file has more is ignored, what it lacks keeps its default.
class DataSerializer {
public:
    template <class T>
    static std::string write(const T& record) {
        return write(typeOf<T>(), &record);
    }
    // Throws Unreadable (object_graph.h).
    template <class T>
    static std::unique_ptr<T> read(std::string_view bytes) {
        auto record = std::make_unique<T>();
        read(bytes, typeOf<T>(), record.get());
        return record;
    }

private:
    static std::string write(const TypeInfo&, const void* record);
    static void read(std::string_view bytes, const TypeInfo&, void* record);
};
