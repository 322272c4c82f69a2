#include "engine/data/xml.h"

#include "engine/core/log.h"
#include "engine/core/suggest.h"
#include "engine/data/files.h"

#include <algorithm>

static std::string place(const std::string& path, const std::string& text, std::ptrdiff_t offset) {
    if (text.empty()) return path + ": ";
    auto end = text.begin() + std::clamp<std::ptrdiff_t>(offset, 0, text.size());
    return path + ":" + std::to_string(1 + std::count(text.begin(), end, '\n')) + ": ";
}

XmlFile::XmlFile(const std::string& path) : path(path) {
    auto found = assets::read(path);
    if (!found) return;
    text = std::move(*found);
    parse(assets::broken);
}

XmlFile::XmlFile(const std::string& name, std::string text) : path(name), text(std::move(text)) {
    parse(report);
    this->text.clear();  // counting the lines anew for each mistake of a server would take minutes
}

void XmlFile::parse(const std::function<void(const std::string&)>& refuse) {
    auto result = document.load_buffer(text.data(), text.size());
    if (result) return;
    refuse(place(path, text, result.offset) + result.description());
    document.reset();
}

Origin XmlFile::originOf(pugi::xml_node node) const { return {place(path, text, node.offset_debug())}; }

static std::string_view trimmed(std::string_view text) {
    auto from = text.find_first_not_of(" \t\r\n");
    return from == text.npos ? "" : text.substr(from, text.find_last_not_of(" \t\r\n") - from + 1);
}

void XmlReader::value(pugi::xml_node node, const std::string& name, const ValueType& type, std::string_view text,
                      void* value) {
    if (type.point) {
        if (refer)
            refer(node, type, value, std::string(text));
        else
            file.complain(node, name + " can't refer to an object here");
    } else if (type.kind == Kind::List && type.item->kind != Kind::Record) {
        std::vector<std::string_view> parts;
        for (auto rest = trimmed(text); !rest.empty();) {
            auto comma = rest.find(',');
            parts.push_back(trimmed(rest.substr(0, comma)));
            rest = comma == rest.npos ? "" : trimmed(rest.substr(comma + 1));
        }
        type.resize(value, parts.size());
        for (std::size_t i = 0; i < parts.size(); ++i) this->value(node, name, *type.item, parts[i], type.at(value, i));
    } else if (!type.parse) {
        file.complain(node, name + " is " + type.name + " and needs an element of its own");
    } else if (!type.parse(text, value)) {
        file.complain(node, name + " must be " + type.name + ", not \"" + std::string(text) + "\"");
    }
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
            value(node, found->name, *found->type, attribute.value(), found->in(owner));

    std::map<const Field*, std::size_t> seen;
    for (auto child : node.children()) {
        if (child.type() != pugi::node_element) continue;
        auto* found = field(child, child.name());
        if (!found) continue;
        const ValueType* inner = found->type;
        bool isEntry = inner->kind == Kind::Dictionary;
        void* target = found->in(owner);
        if (inner->kind == Kind::List) {
            // All its room at once, since references are filled in later by address.
            std::size_t i = seen[found]++;
            if (i == 0) inner->resize(target, std::ranges::distance(node.children(child.name())));
            target = inner->at(target, i);
            inner = inner->item;
        } else if (isEntry) {
            target = inner->entry(target, child.attribute("key").value());
            inner = inner->item;
        }
        if (inner->kind == Kind::Record)
            fields(child, *inner->record(), target,
                   isEntry ? std::vector<std::string_view>{"key"} : std::vector<std::string_view>{});
        else
            value(child, found->name, *inner, child.text().get(), target);
    }
}

void findProblems(const TypeInfo& type, void* owner, const std::function<void(const std::string&)>& tell) {
    if (type.problem)
        if (auto what = type.problem(owner); !what.empty()) tell(type.name + ": " + what);
    auto look = [&](auto& self, const ValueType& value, void* at) -> void {
        if (value.kind == Kind::Record) findProblems(*value.record(), at, tell);
        if (value.kind == Kind::List)
            for (std::size_t i = 0; i < value.count(at); ++i) self(self, *value.item, value.at(at, i));
    };
    for (auto& field : type.fields) look(look, *field.type, field.in(owner));
}
