/*
 * Reads XML into described types, with the TypeInfo as the map of what may stand where. XmlFile
 * parses the text and turns the offset of a node into a line for messages. XmlReader::fields looks
 * up attributes and child elements by name, gives single values to value and calls itself for
 * records. A mistake in a value is told and reading goes on, so one pass can find several.
 * findProblems makes the check for needed fields on a record that is already filled.
 */
#include "engine/data/xml.h"

#include "engine/core/log.h"
#include "engine/core/suggest.h"
#include "engine/data/files.h"

#include <algorithm>
#include <cmath>

// The line is one more than the line breaks before the offset: with two of them the result is
// "path:3: ". The clamp covers the offset of -1 that pugixml gives when it knows none.
static std::string place(const std::string& path, const std::string& text, std::ptrdiff_t offset) {
    if (text.empty()) return path + ": ";
    auto end = text.begin() + std::clamp<std::ptrdiff_t>(offset, 0, text.size());
    return path + ":" + std::to_string(1 + std::count(text.begin(), end, '\n')) + ": ";
}

static std::string_view trimmed(std::string_view text) {
    auto from = text.find_first_not_of(" \t\r\n");
    return from == text.npos ? "" : text.substr(from, text.find_last_not_of(" \t\r\n") - from + 1);
}

XmlFile::XmlFile(const std::string& path) : path(path) {
    auto found = assets::read(path);
    if (!found) return;
    text = std::move(*found);
    parse(assets::broken);
    findDoubledAndStray(root());
}

// Only a parse error names a line here; once text is empty, place gives the name alone.
XmlFile::XmlFile(const std::string& name, std::string text) : path(name), text(std::move(text)) {
    parse(report);
    this->text.clear();  // counting the lines anew for each mistake of a server would take minutes
}

void XmlFile::parse(const std::function<void(const std::string&)>& refuse) {
    auto result = document.load_buffer(text.data(), text.size());
    if (result) return;
    refuse(place(path, text, result.offset) + result.description());
    // pugixml keeps what it had read before the mistake; without the reset half a file would pass
    // for a whole one.
    document.reset();
}

// XML allows both, and whoever asks for a value by its name never sees them.
void XmlFile::findDoubledAndStray(pugi::xml_node node) const {
    for (auto attribute : node.attributes())
        if (node.attribute(attribute.name()) != attribute)
            complain(node, std::string(attribute.name()) + " stands there twice");
    // Text alone in an element is its value, and stray only beside elements. Those may come after
    // it, so they are looked for first.
    bool hasElements = false;
    for (auto child : node.children()) hasElements |= child.type() == pugi::node_element;
    for (auto child : node.children())
        if (child.type() == pugi::node_element)
            findDoubledAndStray(child);
        else if (hasElements && child.type() == pugi::node_pcdata) {
            // The trimmed view lies in the same memory, so the difference below is the blanks
            // skipped, and the line told is that of the first visible sign.
            auto stray = trimmed(child.value());
            report(place(path, text, child.offset_debug() + (stray.data() - child.value())) +
                   "this stands in no element: " + std::string(stray));
        }
}

Origin XmlFile::originOf(pugi::xml_node node) const { return {place(path, text, node.offset_debug())}; }

static std::string helpOn(const Field& field) { return field.help.empty() ? "" : " (" + field.help + ")"; }

// Of the numbers in a text such as "3 -4".
static double smallest(std::string_view text) {
    // What isn't a number counts as infinite, so it passes the limit and is left for parse to
    // refuse. "3 -4" gives -4, "abc" stays infinite.
    double least = HUGE_VAL;
    for (auto rest = trimmed(text); !rest.empty();) {
        auto space = std::min(rest.find(' '), rest.size());
        least = std::min(least, toNumber(rest.substr(0, space)).value_or(HUGE_VAL));
        rest = trimmed(rest.substr(space));
    }
    return least;
}

void XmlReader::value(pugi::xml_node node, const Field& field, const ValueType& type, std::string_view text,
                      void* value) {
    auto refuse = [&](const std::string& why) { file.complain(node, field.name + why + helpOn(field)); };
    if (type.point) {
        if (refer)
            refer(node, type, value, std::string(text));
        else
            refuse(" can't refer to an object here");
    } else if (type.kind == Kind::List && type.item->kind != Kind::Record) {
        std::vector<std::string_view> parts;
        for (auto rest = trimmed(text); !rest.empty();) {
            auto comma = rest.find(',');
            parts.push_back(trimmed(rest.substr(0, comma)));
            rest = comma == rest.npos ? "" : trimmed(rest.substr(comma + 1));
        }
        if (field.rules.needed && parts.empty()) return refuse(" can't be empty");
        // "1," ends the loop with one part, so a comma at the end needs a test of its own.
        if (std::ranges::count(parts, "") || trimmed(text).ends_with(',')) refuse(" has a comma too many");
        // Sized once before the loop, since refer may keep the address of each item. After a comma
        // too many the parts are still used: "1,,2" makes three items.
        type.resize(value, parts.size());
        for (std::size_t i = 0; i < parts.size(); ++i)
            this->value(node, field, *type.item, parts[i], type.at(value, i));
    } else if (!type.parse) {
        refuse(" is " + type.name + " and needs an element of its own");
    } else if (smallest(text) < field.rules.least) {
        // Compared before parse can write, so a number below the limit leaves the field as it was.
        refuse(" must be at least " + toText(field.rules.least) + ", not \"" + std::string(text) + "\"");
    } else if (!type.parse(text, value)) {
        refuse(" must be " + type.name + ", not \"" + std::string(text) + "\"");
    } else if (field.rules.missing && !text.empty()) {
        if (auto what = field.rules.missing(std::string(text)); !what.empty()) file.complain(node, what);
    }
}

// A number is empty when it is 0, and a colour when nothing of it is seen.
static bool isEmpty(const ValueType& type, const void* value) {
    if (type.kind == Kind::List) return type.count(value) == 0;
    if (type.point) return !type.pointsTo(value);
    // Records and tables have no print and count as filled, and so does a bool, which prints as
    // "false". Texts answer before the comparison with "0", since a text "0" is not empty.
    const std::string text = type.print ? type.print(value) : "a record";
    if (type.kind == Kind::Text) return text.empty();
    return text == "0" || text == "0 0" || text == "#00000000";
}

// The first thing that is wrong with the values of a record, whatever file they come from.
static std::string problemOf(const TypeInfo& type, void* owner) {
    for (auto& field : type.fields)
        if ((field.rules.needed || field.rules.isName) && isEmpty(*field.type, field.in(owner)))
            return "it needs \"" + field.name + "\"" + helpOn(field);
    // Asked only when the needed fields are there, so it can count on them.
    return type.problem ? type.problem(owner) : "";
}

// A record is known by its name, so no two in a list may have the same.
static bool isNameTaken(const ValueType& list, void* records, std::size_t newest) {
    auto* field = list.item->record()->nameField();
    auto nameOf = [&](std::size_t i) { return field->type->print(field->in(list.at(records, i))); };
    // Looks back only, as the records after newest are not read yet: of the names a, b, a the
    // third is the one told. Without a name field the loop doesn't run.
    for (std::size_t i = 0; field && i < newest; ++i)
        if (nameOf(i) == nameOf(newest)) return true;
    return false;
}

// Some lists are read from the first record to the last, such as what holds from one level on.
static const Field* fieldOutOfOrder(const ValueType& list, void* records, std::size_t newest) {
    for (auto& field : list.item->record()->fields) {
        auto valueOf = [&](std::size_t i) { return toNumber(field.type->print(field.in(list.at(records, i)))); };
        // Equal isn't rising: 1, 5, 5 is told at the third.
        if (field.rules.rises && newest > 0 && valueOf(newest) <= valueOf(newest - 1)) return &field;
    }
    return nullptr;
}

void XmlReader::fields(pugi::xml_node node, const TypeInfo& type, void* owner,
                       const std::vector<std::string_view>& leaveOut) {
    auto field = [&](pugi::xml_node where, std::string_view name) -> const Field* {
        if (std::ranges::count(leaveOut, name)) return nullptr;
        if (auto* found = type.field(name)) return found;
        file.complain(where,
                      type.name + " has no field \"" + std::string(name) + "\"" + didYouMean(name, type.fieldNames()));
        return nullptr;
    };
    if (type.origin) *type.origin(owner) = file.originOf(node);
    for (auto attribute : node.attributes())
        if (auto* found = field(node, attribute.name()))
            value(node, *found, *found->type, attribute.value(), found->in(owner));

    // How many elements each field has had: the next free place for a list, and for other single
    // fields the sign of a second one.
    std::map<const Field*, std::size_t> seen;
    for (auto child : node.children()) {
        if (child.type() != pugi::node_element) continue;
        auto* found = field(child, child.name());
        if (!found) continue;
        const ValueType* inner = found->type;
        bool isEntry = inner->kind == Kind::Dictionary;
        void* target = found->in(owner);
        std::size_t place = 0;
        if (inner->kind == Kind::List) {
            // All its room at once, since references are filled in later by address.
            place = seen[found]++;
            // Three elements of this name make the list three long at the first one, whatever its
            // default held; items it keeps are read over, not cleared.
            if (place == 0) inner->resize(target, std::ranges::distance(node.children(child.name())));
            target = inner->at(target, place);
            inner = inner->item;
        } else if (isEntry) {
            // A missing key reads as an empty one, and a key that comes again fills the same entry
            // again.
            target = inner->entry(target, child.attribute("key").value());
            inner = inner->item;
        } else if (seen[found]++) {
            file.complain(child, "there is one " + found->name + " already");
        }
        if (inner->kind != Kind::Record) {
            value(child, *found, *inner, child.text().get(), target);
            continue;
        }
        fields(child, *inner->record(), target,
               isEntry ? std::vector<std::string_view>{"key"} : std::vector<std::string_view>{});
        if (found->type->kind != Kind::List) continue;
        // Asked after the call above, as the name and the rising fields are only now filled.
        if (isNameTaken(*found->type, found->in(owner), place))
            file.complain(child, "this " + found->name + " is there already");
        if (auto* wrong = fieldOutOfOrder(*found->type, found->in(owner), place))
            file.complain(child, wrong->name + " must be greater than in the " + found->name + " before");
    }
    if (refer) return;  // a component is asked when its references are in, and a template may still be changed
    if (auto what = problemOf(type, owner); !what.empty()) file.complain(node, what);
}

void findProblems(const TypeInfo& type, void* owner, const std::function<void(const std::string&)>& tell) {
    if (auto what = problemOf(type, owner); !what.empty()) tell(type.name + ": " + what);
    // A lambda can't name itself, so it gets itself as a parameter. It goes down through lists to
    // the records in them; references are not followed, so objects that point at each other make
    // no endless loop.
    auto look = [&](auto& self, const ValueType& value, void* at) -> void {
        if (value.kind == Kind::Record) findProblems(*value.record(), at, tell);
        if (value.kind == Kind::List)
            for (std::size_t i = 0; i < value.count(at); ++i) self(self, *value.item, value.at(at, i));
    };
    for (auto& field : type.fields) look(look, *field.type, field.in(owner));
}
