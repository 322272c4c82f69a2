/*
 * Writes a record as XML and fills one from an XML text. fromXml limits the text, parses it,
 * checks that the root is named after the type, takes out unknown elements and lets XmlReader do
 * the rest. writeXml walks the same TypeInfo the other way, with single values as attributes and
 * lists, tables and records as elements, which is the layout XmlReader::fields takes. References
 * are left out in writing and refused in reading.
 */
#include "engine/data/xml_text.h"

#include "engine/core/log.h"
#include "engine/data/xml.h"
#include "engine/platform/files.h"

static bool refuse(const TypeInfo& type, const std::string& why) {
    report("The XML for " + type.name + " " + why);
    return false;
}

// Returns how many elements there were that the type has no field for.
static std::size_t removeUnknown(pugi::xml_node node, const TypeInfo& type) {
    std::size_t count = 0;
    for (pugi::xml_node child = node.first_child(), next; child; child = next) {
        // Taken before the child may be removed, as a removed node has no sibling left to ask for.
        next = child.next_sibling();
        if (child.type() != pugi::node_element) continue;
        const Field* field = type.field(child.name());
        if (!field) {
            // Counts one for the whole branch, whatever is in it. Left in, each would get a
            // complaint of its own from XmlReader.
            count += node.remove_child(child);
            continue;
        }
        const ValueType* inner = field->type->item ? field->type->item : field->type;
        if (inner->kind == Kind::Record) count += removeUnknown(child, *inner->record());
    }
    return count;
}

bool fromXml(std::string_view text, const TypeInfo& type, void* record) {
    constexpr std::size_t longest = 1 << 20;
    constexpr std::ptrdiff_t mostParts = 50'000;  // a few bytes of text can stand for a whole record
    const auto beginsPart = [](char sign) { return sign == '<' || sign == '=' || sign == ','; };
    // Looked at before parsing, so that no tree is built from a text that is too big. An attribute
    // x="1,2,3" counts three: the = and two commas.
    if (text.size() > longest || std::ranges::count_if(text, beginsPart) > mostParts)
        return refuse(type, "is too long.");
    const XmlFile file(type.name, std::string(text));
    if (!file.root()) return false;
    if (file.root().name() != type.name) return refuse(type, "holds something else.");
    if (auto count = removeUnknown(file.root(), type))
        report("The XML for " + type.name + " has " + std::to_string(count) + " unknown elements.");
    // Without refer, the record is checked at once. The result stays true after complaints: it
    // says that the XML was read, not that each value was taken.
    XmlReader{file, {}}.fields(file.root(), type, record);
    return true;
}

static void writeFields(pugi::xml_node node, const TypeInfo& type, void* record);

static void writeValue(pugi::xml_node node, const ValueType& type, void* value) {
    if (type.kind == Kind::Record)
        writeFields(node, *type.record(), value);
    else if (type.print)
        node.text() = type.print(value).c_str();
}

// A list has an element for each item, so that texts may hold commas.
static void writeFields(pugi::xml_node node, const TypeInfo& type, void* record) {
    for (const Field& field : type.fields) {
        const ValueType& kind = *field.type;
        const char* name = field.name.c_str();
        void* value = field.in(record);
        if (kind.point || (kind.item && kind.item->point)) continue;
        if (kind.kind == Kind::List) {
            // The reader takes the empty attribute as a list of no parts. For a list of records it
            // would refuse one, since those need elements.
            if (kind.count(value) == 0 && kind.item->kind != Kind::Record)
                node.append_attribute(name);  // or the reader would keep a default
            for (std::size_t i = 0; i < kind.count(value); ++i)
                writeValue(node.append_child(name), *kind.item, kind.at(value, i));
        } else if (kind.kind == Kind::Dictionary) {
            kind.each(value, [&](const std::string& key, const void* item) {
                pugi::xml_node entry = node.append_child(name);
                entry.append_attribute("key") = key.c_str();
                writeValue(entry, *kind.item, const_cast<void*>(item));
            });
        } else if (kind.kind == Kind::Record) {
            writeValue(node.append_child(name), kind, value);
        } else {
            node.append_attribute(name) = kind.print(value).c_str();
        }
    }
}

bool writeXml(const TypeInfo& type, const void* record, const std::filesystem::path& file) {
    pugi::xml_document document;
    // Fields are only reached through a pointer that could write; nothing is written here.
    writeFields(document.append_child(type.name.c_str()), type, const_cast<void*>(record));
    // The text is complete before files::write gets it, and the result is that of files::write.
    std::ostringstream text;
    document.save(text, "  ");
    return files::write(file, text.str());
}
