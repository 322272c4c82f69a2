#pragma once

#include "engine/data/type.h"

#include <functional>
#include <pugixml.hpp>
#include <string>

// An XML file that knows its lines, to say where something is wrong.
class XmlFile {
public:
    // The root is empty if the file is missing or cut; assets::broken has heard of it then.
    explicit XmlFile(const std::string& path);
    XmlFile(const std::string& name, std::string text);  // from a server; the name is for messages
    pugi::xml_node root() const { return document.document_element(); }
    Origin originOf(pugi::xml_node node) const;
    void complain(pugi::xml_node where, const std::string& what) const { originOf(where).complain(what); }

private:
    void parse(const std::function<void(const std::string&)>& refuse);
    void findDoubledAndStray(pugi::xml_node node) const;

    std::string path, text;
    pugi::xml_document document;
};

// Fills fields from the attributes and child elements of a node; all of them, or only those that `mine` takes.
// References go to `refer`, since their objects may come later.
struct XmlReader {
    const XmlFile& file;
    std::function<void(pugi::xml_node, const ValueType&, void* value, std::string name)> refer;

    void fields(pugi::xml_node node, const TypeInfo& type, void* owner,
                const std::vector<std::string_view>& leaveOut = {});

private:
    void value(pugi::xml_node node, const Field& field, const ValueType& type, std::string_view text, void* value);
};

// Asks a value, and the records in it, whether what a file put there makes sense.
void findProblems(const TypeInfo& type, void* owner, const std::function<void(const std::string&)>& tell);

// Reads a data asset of described records: <root><field .../></root>.
template <class T>
bool readXml(const std::string& path, T& record) {
    XmlFile file(path);
    if (!file.root()) return false;
    XmlReader{file, {}}.fields(file.root(), typeOf<T>(), &record);
    return true;
}
