#pragma once

#include "save/nrbf.h"

#include <deque>
#include <span>
#include <stdexcept>
#include <string_view>
#include <variant>
#include <vector>

// The file is not what it should be: cut short, damaged, or somebody else's.
struct Unreadable : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// What a file in the published MS-NRBF format holds, before it means anything to the game.
// The bytes are hostile until proven otherwise: whatever they claim, the graph takes a few megabytes at most.
class ObjectGraph {
public:
    struct Object;
    // Empty is null. Texts lie in the bytes that were read, which must outlive the graph.
    using Value =
        std::variant<std::monostate, bool, std::int32_t, std::int64_t, float, double, std::string_view, const Object*>;
    struct Object {
        std::string_view type;                      // class name; empty for an array
        std::span<const std::string_view> members;  // none for an array
        std::span<const Value> values;              // of the members, or of the array

        // Null when there is no such member.
        const Value* find(std::string_view member) const;
    };

    explicit ObjectGraph(std::string_view bytes);
    ObjectGraph(const ObjectGraph&) = delete;

    const Object& root() const { return *top; }

private:
    friend class GraphParser;
    struct Layout {
        std::string_view type;
        std::vector<std::string_view> members;
        std::vector<nrbf::Primitive> primitives;  // None: the value is a record of its own
    };
    std::deque<Layout> layouts;
    std::deque<Object> objects;
    std::vector<Value> values;
    const Object* top = nullptr;
};
