/*
 * Reads a serialized object graph from bytes into flat lists of objects and values, in one pass
 * and without recursion. readNext() takes one value or record at a time: objects and arrays
 * reserve their places and go on the open list, and what follows fills the innermost one.
 * References are noted as links and resolved by connect() after the last record. Input that
 * doesn't fit throws Unreadable.
 */
#include "save/object_graph.h"

#include <algorithm>
#include <cstring>
#include <unordered_map>

using nrbf::Declared;
using nrbf::Primitive;
using nrbf::Record;

// Fills the graph record by record. Objects within objects wait on a list of their own, not on the machine's stack.
class GraphParser {
public:
    using Value = ObjectGraph::Value;

    // Nothing is copied: texts in the graph are views into these bytes, so the bytes must outlive
    // the graph.
    GraphParser(ObjectGraph& graph, std::string_view bytes) : graph(graph), rest(bytes) {}

    void parse() {
        if (take<Record>() != Record::Header) throw Unreadable("not an object graph");
        auto rootId = take<std::int32_t>();
        skip(12);  // header id and version, the same in every file
        while (readNext()) {
        }
        connect(rootId);
    }

private:
    // An object whose values are still coming.
    struct Open {
        // Positions in graph.values, not pointers, because that list may move in memory as it
        // grows. Link::value is one too.
        std::size_t first, next, end;
        const std::vector<Primitive>* primitives;  // one for each member; null in an array
        Primitive element;                         // what an array is of

        Primitive primitive() const { return primitives ? (*primitives)[next - first] : element; }
    };
    struct Link {
        std::size_t value;
        std::int32_t id;
    };

    // Full objects are closed first, in a loop, since the last value of an inner object can also
    // complete the outer ones. After that the innermost open object has at least one free place,
    // which put() relies on.
    bool readNext() {
        while (!open.empty() && open.back().next == open.back().end) open.pop_back();
        // Members and items declared as primitives come bare, with no record byte before them.
        // Reading a record kind here would mistake data for structure.
        if (!open.empty() && open.back().primitive() != Primitive::None) {
            put(readPrimitive(open.back().primitive()));
            return true;
        }
        switch (take<Record>()) {
        // Names an earlier object whose class was spelled out, and shares its layout instead of
        // repeating the member names.
        case Record::ObjectOfKnownClass: {
            auto id = take<std::int32_t>();
            auto known = layoutOf.find(take<std::int32_t>());
            if (known == layoutOf.end()) throw Unreadable("an object of a class never told");
            openObject(id, *known->second);
            break;
        }
        case Record::ObjectOfSystemClass: readClass(false); break;
        case Record::ObjectOfClass: readClass(true); break;
        case Record::Text: {
            auto id = take<std::int32_t>();
            Value text = takeText();
            // Texts count towards the limit as well, since each one takes an entry in byId.
            spend(1);
            byId[id] = text;
            put(text);
            break;
        }
        case Record::AnyArray: readAnyArray(); break;
        case Record::Primitive: put(readPrimitive(take<Primitive>())); break;
        case Record::Reference:
            if (open.empty()) throw Unreadable("a reference from nowhere");
            // The link must be noted before put() moves next on, as it is this very place that
            // connect() fills later.
            links.push_back({open.back().next, take<std::int32_t>()});
            put({});
            break;
        case Record::Null: put({}); break;
        case Record::FewNulls: putNulls(take<std::uint8_t>()); break;
        case Record::ManyNulls: putNulls(take<std::int32_t>()); break;
        case Record::PrimitiveArray: {
            auto id = take<std::int32_t>();
            auto length = take<std::int32_t>();
            openArray(id, length, take<Primitive>());
            break;
        }
        case Record::ObjectArray:
        case Record::TextArray: {
            auto id = take<std::int32_t>();
            openArray(id, take<std::int32_t>(), Primitive::None);
            break;
        }
        // Takes no place in the open object, so it may come between two values.
        case Record::Library:
            skip(4);
            takeText();
            break;
        case Record::End:
            // Finished objects were closed at the top of readNext(), so one that is still open
            // lacks values.
            if (!open.empty()) throw Unreadable("ends within an object");
            return false;
        default: throw Unreadable("a record of no known kind");
        }
        return true;
    }

    void readClass(bool fromLibrary) {
        auto id = take<std::int32_t>();
        auto& layout = graph.layouts.emplace_back();
        layout.type = takeText();
        std::size_t count = take<std::uint32_t>();
        // Each member name takes at least one byte, so a larger count can't be true. This and
        // spend() come before the resizing, so that a false count can't claim much memory.
        if (count > rest.size()) throw Unreadable("more members than bytes");
        spend(2 * count);
        layout.members.resize(count);
        layout.primitives.resize(count);
        for (auto& member : layout.members) member = takeText();
        std::vector<Declared> declared(count);
        // The file holds all names, then all kinds, then the details of those kinds that have
        // some. So the kinds need a list of their own before the first detail can be read.
        for (auto& kind : declared) kind = take<Declared>();
        std::ranges::transform(declared, layout.primitives.begin(),
                               [this](Declared kind) { return takeDetails(kind); });
        if (fromLibrary) skip(4);
        // Later objects find the layout by this object's id. The pointer is kept, so graph.layouts
        // must not move its elements when it grows; the same holds for graph.objects and byId.
        layoutOf[id] = &layout;
        openObject(id, layout);
    }

    // What a declaration says beyond its first byte. Only the type of a primitive matters.
    Primitive takeDetails(Declared kind) {
        switch (kind) {
        case Declared::Primitive: return take<Primitive>();
        case Declared::SystemClass: takeText(); break;
        case Declared::Class:
            takeText();
            skip(4);
            break;
        case Declared::PrimitiveArray: skip(1); break;
        case Declared::Text:
        case Declared::Object:
        case Declared::ObjectArray:
        case Declared::TextArray: break;
        default: throw Unreadable("a member of no known kind");
        }
        // None tells readNext() that a record, not a bare number, comes for this member.
        return Primitive::None;
    }

    // Arrays of several dimensions are laid out flat: 3 by 4 becomes one array of 12 values, and
    // the separate lengths are not kept.
    void readAnyArray() {
        auto id = take<std::int32_t>();
        auto shape = take<std::uint8_t>();
        auto dimensions = take<std::uint32_t>();
        std::int64_t length = 1;
        if (dimensions > 32) throw Unreadable("an array of too many dimensions");
        for (auto i = dimensions; i > 0; --i) {
            length *= take<std::int32_t>();
            // Tested after each factor: a product of at most 250,000 times the next 32-bit length
            // can't overflow 64 bits, and two negative lengths can't multiply into a valid one.
            if (length < 0 || length > mostValues) throw Unreadable("an array too large to be true");
        }
        if (shape >= 3) skip(4 * dimensions);  // these shapes tell where their indices start
        openArray(id, length, takeDetails(take<Declared>()));
    }

    void openObject(std::int32_t id, const ObjectGraph::Layout& layout) {
        openValues(id, layout.members.size(), &layout.primitives, Primitive::None);
        // back() is the object that openValues() has just added.
        graph.objects.back().type = layout.type;
        graph.objects.back().members = layout.members;
    }

    void openArray(std::int32_t id, std::int64_t length, Primitive element) {
        if (length < 0) throw Unreadable("an array of less than nothing");
        openValues(id, length, nullptr, element);
    }

    void openValues(std::int32_t id, std::int64_t count, const std::vector<Primitive>* primitives, Primitive element) {
        // One more than the values, for the object itself, so that endless empty objects reach the
        // limit too.
        spend(count + 1);
        auto& object = graph.objects.emplace_back();
        byId[id] = &object;
        // Must come before open.push_back(), while the innermost open object is still the parent;
        // afterwards the object would be put into itself.
        put(&object);
        auto first = graph.values.size();
        // All places are reserved at once, so an object's values lie together: a parent with 3
        // values has places 0 to 2, and its first child starts at 3.
        graph.values.resize(first + count);
        starts.push_back(first);
        open.push_back({first, first, first + count, primitives, element});
    }

    void put(Value value) {
        if (!open.empty()) graph.values[open.back().next++] = value;  // else it waits to be referred to
    }

    void putNulls(std::int64_t count) {
        if (open.empty() || count < 0 || count > static_cast<std::int64_t>(open.back().end - open.back().next))
            throw Unreadable("more nulls than places");
        // The places were made empty by the resize, so passing over them is enough.
        open.back().next += count;
    }

    // Small whole numbers are widened to 32 bits with their sign kept: the byte 255 gives 255 as
    // Byte but -1 as SByte. UInt32 needs 64 bits, as its upper half doesn't fit a signed 32-bit
    // number. Dates and time spans stay raw 64-bit numbers.
    Value readPrimitive(Primitive type) {
        switch (type) {
        case Primitive::Bool: return take<std::uint8_t>() != 0;
        case Primitive::Byte: return std::int32_t{take<std::uint8_t>()};
        case Primitive::Char: return takeCharacter();
        case Primitive::Decimal: return takeText();
        case Primitive::Double: return take<double>();
        case Primitive::Int16: return std::int32_t{take<std::int16_t>()};
        case Primitive::Int32: return take<std::int32_t>();
        case Primitive::Int64:
        case Primitive::TimeSpan:
        case Primitive::DateTime:
        case Primitive::UInt64: return take<std::int64_t>();
        case Primitive::SByte: return std::int32_t{take<std::int8_t>()};
        case Primitive::Float: return take<float>();
        case Primitive::UInt16: return std::int32_t{take<std::uint16_t>()};
        case Primitive::UInt32: return std::int64_t{take<std::uint32_t>()};
        default: throw Unreadable("a number of no known kind");
        }
    }

    // A reference may name an object that comes later, so they are followed once all are there.
    void connect(std::int32_t rootId) {
        // Spans point into graph.values, so they can be made only now that it has stopped growing.
        // Each object ends where the next one starts, the last at the end of the list.
        for (std::size_t i = 0; i < graph.objects.size(); ++i) {
            auto end = i + 1 < starts.size() ? starts[i + 1] : graph.values.size();
            graph.objects[i].values = std::span(graph.values).subspan(starts[i], end - starts[i]);
        }
        auto target = [&](std::int32_t id) {
            auto found = byId.find(id);
            if (found == byId.end()) throw Unreadable("a reference to nothing");
            return found->second;
        };
        // Copies the text view or the object pointer, so several references to one object share it
        // and objects may refer to each other in a circle.
        for (auto& link : links) graph.values.at(link.value) = target(link.id);
        auto root = target(rootId);
        if (!std::holds_alternative<const ObjectGraph::Object*>(root)) throw Unreadable("the root is no object");
        graph.top = std::get<const ObjectGraph::Object*>(root);
    }

    // Copied byte by byte because numbers in the file need not be aligned. An enum may come out
    // with a value it doesn't name, so the switches on kinds throw in their default case.
    template <class T>
    T take() {
        T value;
        std::memcpy(&value, takeBytes(sizeof value).data(), sizeof value);
        return value;
    }
    // Every read goes through here, so input that ends early throws instead of reading past the
    // end.
    std::string_view takeBytes(std::size_t count) {
        if (count > rest.size()) throw Unreadable("cut short");
        auto bytes = rest.substr(0, count);
        rest.remove_prefix(count);
        return bytes;
    }
    void skip(std::size_t count) { takeBytes(count); }

    // The length comes first, seven bits a byte, the lowest first.
    std::string_view takeText() {
        std::uint64_t length = 0;
        // The bytes AC 02 give 44 + 2 * 128 = 300. A byte below 0x80 is the last, and five are the
        // most allowed.
        for (int shift = 0; shift < 35; shift += 7) {
            auto byte = take<std::uint8_t>();
            length |= std::uint64_t{byte & 0x7Fu} << shift;
            if (byte < 0x80) return takeBytes(length);
        }
        throw Unreadable("a text too long to be true");
    }
    // The first byte of a UTF-8 character tells its length, from one to four bytes. With no bytes
    // left, takeBytes(1) throws.
    std::string_view takeCharacter() {
        auto first = rest.empty() ? 0 : static_cast<std::uint8_t>(rest[0]);
        if (first < 0x80) return takeBytes(1);
        if (first < 0xE0) return takeBytes(2);
        return takeBytes(first < 0xF0 ? 3 : 4);
    }

    // Small records can claim large objects, so what the graph holds is counted, not only the bytes.
    void spend(std::int64_t count) {
        if ((spent += count) > mostValues) throw Unreadable("holds more than any game saves");
    }
    static constexpr std::int64_t mostValues = 250'000;  // a finished game has some 10,000

    ObjectGraph& graph;
    std::string_view rest;
    std::vector<Open> open;
    std::vector<Link> links;
    std::vector<std::size_t> starts;  // of each object's values
    std::unordered_map<std::int32_t, Value> byId;
    std::unordered_map<std::int32_t, const ObjectGraph::Layout*> layoutOf;
    std::int64_t spent = 0;
};

// The parser and its lists are needed only during this call. If it throws, no half-filled graph is
// left behind.
ObjectGraph::ObjectGraph(std::string_view bytes) { GraphParser(*this, bytes).parse(); }

// Members and values run in the same order, so the position of the name is that of the value.
// Arrays are given no member names, so for them the result is null.
const ObjectGraph::Value* ObjectGraph::Object::find(std::string_view member) const {
    auto found = std::ranges::find(members, member);
    return found == members.end() ? nullptr : &values[found - members.begin()];
}
