/*
 * Turns the parsed graph of a save file into the game's own records. read() goes through the
 * fields a type describes and looks each up by name in the file's object; readValue() converts by
 * kind and comes back to read() for nested records. A field of the wrong type ends the reading
 * with Unreadable, and one running total limits what the result may take.
 */
#include "save/data_serializer.h"
#include "save/object_graph.h"

#include <cmath>

namespace {

// Only what the types describe is ever made, so a file decides neither which classes come to life nor how deep they
// nest.
class RecordReader {
public:
    void read(const TypeInfo& type, void* record, const ObjectGraph::Object& from) {
        if (from.type != type.name) throw Unreadable("something else in place of a " + type.name);
        // A member the file lacks leaves the field as it was, and one that no field describes is
        // ignored, so files with fewer or more members can still be read.
        for (auto& field : type.fields)
            if (auto value = from.find(field.name)) readValue(*field.type, field.in(record), *value);
    }

private:
    using Value = ObjectGraph::Value;

    void readValue(const ValueType& type, void* to, const Value& value) {
        switch (type.kind) {
        case Kind::Bool: *static_cast<bool*>(to) = as<bool>(value); break;
        case Kind::Int: *static_cast<std::int32_t*>(to) = as<std::int32_t>(value); break;
        case Kind::Long: *static_cast<std::int64_t*>(to) = as<std::int64_t>(value); break;
        case Kind::Float: readFinite<float>(to, value); break;
        case Kind::Double: readFinite<double>(to, value); break;
        case Kind::Enum: *static_cast<std::int32_t*>(to) = as<std::int32_t>(member(object(value), "value__")); break;
        default:
            // Null leaves a text, record, list or table as it was; for the kinds above it is a
            // wrong type and throws.
            if (isNull(value)) return;
            if (type.kind == Kind::Text)
                *static_cast<std::string*>(to) = text(value);
            else if (type.kind == Kind::Record)
                read(*type.record(), to, object(value));
            else if (type.kind == Kind::List)
                readList(type, to, object(value));
            else if (type.kind == Kind::Dictionary)
                readTable(type, to, object(value));
            else
                throw std::logic_error("the player's file cannot hold " + type.name);
        }
    }

    // An infinite price or a time that is no number would only spread.
    template <class T>
    void readFinite(void* to, const Value& value) {
        // A wrong type still throws in as(); an infinity or NaN is passed over, and the field
        // keeps its value.
        if (auto number = as<T>(value); std::isfinite(number)) *static_cast<T*>(to) = number;
    }

    // Its array may have room for more than the list holds.
    void readList(const ValueType& type, void* list, const ObjectGraph::Object& from) {
        if (!from.type.starts_with("System.Collections.Generic.List`1")) throw Unreadable("no list where one belongs");
        auto size = as<std::int32_t>(member(from, "_size"));
        if (size == 0) return;
        auto items = object(member(from, "_items")).values;
        // Taking more than items holds would be undefined behaviour in first() below.
        if (size < 0 || static_cast<std::size_t>(size) > items.size()) throw Unreadable("a list longer than its items");
        // Counts the items kept, as nulls are left out and the gap closes: item, null, item gives
        // entries 0 and 1.
        std::size_t count = 0;
        for (auto& item : items.first(size)) {
            if (isNull(item)) continue;
            // Charged before the list grows: at 64 each, 131072 items use up the whole of
            // mostBytes.
            spend(64);
            type.resize(list, ++count);
            readValue(*type.item, type.at(list, count - 1), item);
        }
    }

    void readTable(const ValueType& type, void* table, const ObjectGraph::Object& from) {
        if (!from.type.starts_with("System.Collections.Generic.Dictionary`2"))
            throw Unreadable("no table where one belongs");
        auto pairs = from.find("KeyValuePairs");
        if (!pairs || isNull(*pairs)) return;
        for (auto& pair : object(*pairs).values) {
            auto key = text(member(object(pair), "key"));
            // A pair whose value stored() turns down makes no entry, though text() has charged for
            // its key.
            if (auto value = stored(member(object(pair), "value"))) {
                spend(128);
                *static_cast<StoredValue*>(type.entry(table, key)) = std::move(*value);
            }
        }
    }

    // Nothing for what the game never stores.
    std::optional<StoredValue> stored(const Value& value) {
        if (auto number = std::get_if<std::int32_t>(&value)) return *number;
        if (auto number = std::get_if<float>(&value); number && std::isfinite(*number)) return *number;
        // A bool is kept as 1 or 0. An int64, a double, a null or an object falls through to
        // nullopt.
        if (auto yes = std::get_if<bool>(&value)) return int{*yes};
        if (std::holds_alternative<std::string_view>(value)) return text(value);
        return std::nullopt;
    }

    static bool isNull(const Value& value) { return std::holds_alternative<std::monostate>(value); }
    template <class T>
    static T as(const Value& value) {
        if (auto found = std::get_if<T>(&value)) return *found;
        throw Unreadable("a value of the wrong type");
    }
    static const ObjectGraph::Object& object(const Value& value) { return *as<const ObjectGraph::Object*>(value); }
    std::string text(const Value& value) {
        auto found = as<std::string_view>(value);
        // Charged before the copy, so a text too large for what is left is never copied.
        spend(found.size());
        return std::string(found);
    }
    static const Value& member(const ObjectGraph::Object& of, std::string_view name) {
        if (auto found = of.find(name)) return *found;
        throw Unreadable("an object without " + std::string(name));
    }

    // One object can be referred to many times, so what it becomes is counted too.
    void spend(std::size_t more) {
        if ((spent += more) > mostBytes) throw Unreadable("holds more than any game saves");
    }
    static constexpr std::size_t mostBytes = 8 << 20;
    std::size_t spent = 0;
};

}  // namespace

// The graph is a temporary that lasts until this statement ends, which is enough because texts are
// copied into the record. Fields are written as they are read, so a throw can leave the record
// partly filled.
void DataSerializer::read(std::string_view bytes, const TypeInfo& type, void* record) {
    RecordReader().read(type, record, ObjectGraph(bytes).root());
}
