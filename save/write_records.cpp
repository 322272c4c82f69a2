/*
 * Turns a record of the player's data into the bytes of the .NET binary format, led by the field
 * list in its TypeInfo. The writer puts out the header, the library and the root. Plain values,
 * texts and enums are written in place, while nested records, lists and dictionaries leave a
 * reference there and a job in a queue. The jobs run in the order they were queued and may queue
 * more, so the end mark follows once the queue is empty. They share the id counter and the list of
 * classes already told, so the order of the calls decides the bytes.
 */
#include "save/data_serializer.h"
#include "save/nrbf.h"

#include <deque>
#include <unordered_map>

using nrbf::Declared;
using nrbf::Primitive;
using nrbf::Record;

namespace {

const std::string ownLibrary = "Gerai, Version=1.0.0.0, Culture=neutral, PublicKeyToken=null";
const std::string systemLibrary = "mscorlib, Version=4.0.0.0, Culture=neutral, PublicKeyToken=b77a5c561934e089";

// Builds the full .NET name of a generic type. For two types K and V the part after the backtick
// is 2[[K],[V]]: the number of types, then each in its own brackets, since a type's name with its
// library has commas of its own.
std::string generic(const std::string& name, std::initializer_list<std::string> of) {
    std::string all;
    for (auto& type : of) all += (all.empty() ? "[" : ",[") + type + "]";
    return "System.Collections.Generic." + name + "`" + std::to_string(of.size()) + "[" + all + "]";
}
// The constants from here on are built from those above them. Within one file they are initialised
// from top to bottom, so a name moved above its parts would be put together from strings that
// don't exist yet.
const std::string systemText = "System.String, " + systemLibrary;
const std::string systemObject = "System.Object, " + systemLibrary;
const std::string table = generic("Dictionary", {systemText, systemObject});
const std::string tableEntry = generic("KeyValuePair", {systemText, systemObject});
const std::string textComparer = generic("GenericEqualityComparer", {systemText});

// The root comes first; whatever an object refers to follows later, in the order it was met.
class RecordWriter {
public:
    std::string write(const TypeInfo& type, const void* root) {
        auto rootId = newId();
        put(Record::Header, rootId, std::int32_t{-1}, std::int32_t{1},
            std::int32_t{0});  // no header object; version 1.0
        put(Record::Library, libraryId);
        putText(ownLibrary);
        writeRecord(rootId, type, root);
        // A job stays at the front while it runs and is dropped afterwards. It may append further
        // jobs meanwhile, because push_back on a deque leaves references to its elements valid.
        for (; !waiting.empty(); waiting.pop_front()) waiting.front()();
        put(Record::End);
        return std::move(bytes);
    }

private:
    struct Declaration {
        Declared kind;
        std::string details;
    };
    struct Member {
        std::string_view name;
        Declaration type;
    };

    void writeRecord(std::int32_t id, const TypeInfo& type, const void* record) {
        // When the class is known already, isFirst has written the short form of the object's
        // head. Either way the values follow bare and in field order, so they must match the
        // member list told with the first object.
        if (isFirst(id, type.name)) {
            std::vector<Member> members;
            for (auto& field : type.fields) members.push_back({field.name, declaration(*field.type)});
            tellClass(Record::ObjectOfClass, id, type.name, members);
        }
        for (auto& field : type.fields) writeValue(*field.type, field.in(const_cast<void*>(record)));
    }

    void writeValue(const ValueType& type, const void* value) {
        switch (type.kind) {
        case Kind::Bool: put(*static_cast<const bool*>(value)); break;
        case Kind::Int: put(*static_cast<const std::int32_t*>(value)); break;
        case Kind::Long: put(*static_cast<const std::int64_t*>(value)); break;
        case Kind::Float: put(*static_cast<const float*>(value)); break;
        case Kind::Double: put(*static_cast<const double*>(value)); break;
        case Kind::Text: {
            auto& text = *static_cast<const std::string*>(value);
            if (text.empty())
                put(Record::Null);
            else
                putTextObject(text);
            break;
        }
        case Kind::Enum:
            // An enum is an object with the one member value__, written in place and not through a
            // reference. The number after it is read as 32 bits, so the enum in memory must have
            // that size.
            if (auto id = newId(); isFirst(id, type.record()->name))
                tellClass(Record::ObjectOfClass, id, type.record()->name, {{"value__", primitive(Primitive::Int32)}});
            put(*static_cast<const std::int32_t*>(value));
            break;
        // These jobs run after this call has returned. They keep the value's address and a
        // reference to its type, so the record must stay alive and unchanged until write is done.
        case Kind::Record: refer([=, this, &type](int id) { writeRecord(id, *type.record(), value); }); break;
        case Kind::List: refer([=, this, &type](int id) { writeList(id, type, value); }); break;
        case Kind::Dictionary: refer([=, this, &type](int id) { writeTable(id, type, value); }); break;
        default: throw std::logic_error("the player's file cannot hold " + type.name);
        }
    }

    void writeList(std::int32_t id, const ValueType& type, const void* list) {
        auto& item = type.item->record()->name;
        auto name = listOf(item);
        auto count = static_cast<std::int32_t>(type.count(list));
        if (isFirst(id, name))
            tellClass(Record::ObjectOfSystemClass, id, name,
                      {{"_items", ownClass(item + "[]")},
                       {"_size", primitive(Primitive::Int32)},
                       {"_version", primitive(Primitive::Int32)}});
        // Puts just the reference for _items here; the array itself comes later. The two numbers
        // after this call are therefore the next bytes, _size and _version, in the order in which
        // the class names its members.
        refer([=, this, &type, &item](int id) {
            putArray(id, count, ownClass(item));
            for (int i = 0; i < count; ++i) writeValue(*type.item, type.at(const_cast<void*>(list), i));
        });
        put(count, std::int32_t{0});
    }

    // An empty table has no pairs, not even an empty array of them.
    void writeTable(std::int32_t id, const ValueType& type, const void* values) {
        if (type.item != &valueType<StoredValue>()) throw std::logic_error("the player's file has one kind of table");
        auto count = static_cast<std::int32_t>(type.count(values));
        std::vector<Member> members{{"Version", primitive(Primitive::Int32)},
                                    {"Comparer", systemClass(textComparer)},
                                    {"HashSize", primitive(Primitive::Int32)}};
        if (count) members.push_back({"KeyValuePairs", systemClass(tableEntry + "[]")});
        // The class is told again for each table, without isFirst. An empty table has three
        // members and a filled one four, so a reference to the class of an earlier table could
        // promise the wrong number of values.
        tellClass(Record::ObjectOfSystemClass, id, table, members);
        put(std::int32_t{0});
        refer([this](int id) { tellClass(Record::ObjectOfSystemClass, id, textComparer, {}); });
        put(count);
        if (!count) return;
        refer([=, this, &type](int id) {
            putArray(id, count, systemClass(tableEntry));
            type.each(values, [this](const std::string& key, const void* value) {
                // The pairs lie in the array itself, with no reference between. The first one
                // tells its class, the others point to it, and the key and the boxed value follow
                // at once.
                if (auto id = newId(); isFirst(id, tableEntry))
                    tellClass(Record::ObjectOfSystemClass, id, tableEntry,
                              {{"key", {Declared::Text}}, {"value", {Declared::Object}}});
                putTextObject(key);
                std::visit([this](auto& one) { putBoxed(one); }, *static_cast<const StoredValue*>(value));
            });
        });
    }
    // The member is declared as a plain object, so a reader can't know what is in it: a number
    // brings its record mark and its primitive type along, and a text is an object already.
    void putBoxed(std::int32_t value) { put(Record::Primitive, Primitive::Int32, value); }
    void putBoxed(float value) { put(Record::Primitive, Primitive::Float, value); }
    void putBoxed(const std::string& value) { putTextObject(value); }

    // How a member of this type is declared in its class.
    static Declaration declaration(const ValueType& type) {
        switch (type.kind) {
        case Kind::Bool: return primitive(Primitive::Bool);
        case Kind::Int: return primitive(Primitive::Int32);
        case Kind::Long: return primitive(Primitive::Int64);
        case Kind::Float: return primitive(Primitive::Float);
        case Kind::Double: return primitive(Primitive::Double);
        case Kind::Text: return {Declared::Text};
        case Kind::Dictionary: return systemClass(table);
        case Kind::List: return systemClass(listOf(type.item->record()->name));
        default: return ownClass(type.record()->name);
        }
    }
    static Declaration primitive(Primitive type) {
        return {Declared::Primitive, std::string(1, static_cast<char>(type))};
    }
    static Declaration systemClass(const std::string& name) { return {Declared::SystemClass, coded(name)}; }
    static Declaration ownClass(const std::string& name) {
        // A class of our own is named with the id of its library behind it, as four raw bytes. A
        // system class has the name alone.
        return {Declared::Class,
                coded(name) + std::string(reinterpret_cast<const char*>(&libraryId), sizeof libraryId)};
    }
    static std::string listOf(const std::string& item) { return generic("List", {item + ", " + ownLibrary}); }

    // The first object of a class tells the class; the others only say that they are alike.
    bool isFirst(std::int32_t id, const std::string& type) {
        auto [known, first] = firstOf.try_emplace(type, id);
        // Besides answering, this writes the whole head of an object whose class is known: its own
        // id and that of the first object of the class. A caller that gets false must go straight
        // on to the values.
        if (!first) put(Record::ObjectOfKnownClass, id, known->second);
        return first;
    }

    void tellClass(Record kind, std::int32_t id, const std::string& name, const std::vector<Member>& members) {
        put(kind, id);
        putText(name);
        put(static_cast<std::int32_t>(members.size()));
        // The format wants the members by column: all names, then all kinds, then the details of
        // those kinds that have some. For a list that is three names, three kinds, then the item
        // class and two primitive types.
        for (auto& member : members) putText(member.name);
        for (auto& member : members) put(member.type.kind);
        for (auto& member : members) bytes += member.type.details;
        if (kind == Record::ObjectOfClass) put(libraryId);
    }

    void refer(std::function<void(int id)> write) {
        // The id is given out now, so that the reference can be written before its object; the job
        // receives the same id when its turn comes.
        auto id = newId();
        put(Record::Reference, id);
        waiting.push_back([write = std::move(write), id] { write(id); });
    }

    void putArray(std::int32_t id, std::int32_t length, const Declaration& item) {
        put(Record::AnyArray, id, std::uint8_t{0}, std::int32_t{1}, length, item.kind);  // one plain dimension
        bytes += item.details;
    }
    void putTextObject(std::string_view text) {
        // Each text gets an id of its own, and equal texts are written out again instead of being
        // referred to.
        put(Record::Text, newId());
        putText(text);
    }
    void putText(std::string_view text) { bytes += coded(text); }

    // The length comes first, seven bits a byte, the lowest first.
    static std::string coded(std::string_view text) {
        std::string all;
        auto length = text.size();
        // The high bit says that more bytes follow. A length of 300 leaves 44 in the lowest seven
        // bits, giving the byte 0xAC, and then 2; a length up to 127 takes one byte.
        for (; length > 0x7F; length >>= 7) all += static_cast<char>(length | 0x80);
        all += static_cast<char>(length);
        return all += text;
    }

    // Appends the values just as they lie in memory, with nothing between them. The type of an
    // argument thus sets how many bytes are written, which is why the callers spell out
    // std::int32_t and std::uint8_t for their constants.
    template <class... T>
    void put(const T&... values) {
        (bytes.append(reinterpret_cast<const char*>(&values), sizeof values), ...);
    }

    // Objects and the library share one range of ids, so the library's 2 is passed over: the ids
    // run 1, 3, 4 and so on.
    std::int32_t newId() { return ++lastId == libraryId ? ++lastId : lastId; }

    static constexpr std::int32_t libraryId = 2;
    std::string bytes;
    std::int32_t lastId = 0;
    std::deque<std::function<void()>> waiting;
    std::unordered_map<std::string, std::int32_t> firstOf;
};

}  // namespace

// A new writer for each call starts with fresh ids and no known classes. If a type can't be
// written, the exception leaves with the writer and no half-finished bytes come back.
std::string DataSerializer::write(const TypeInfo& type, const void* record) {
    return RecordWriter().write(type, record);
}
