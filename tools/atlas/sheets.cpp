/*
 * Reads a tree of SVG sheets and makes a standalone document of each group that has an id and is
 * not in defs. Sheets first collects groups and gradients by id; sketch then follows a group's
 * quotes, joins the texts it needs and places the drawing in a fresh document. Reading must be
 * finished before the first sketch, as quotes and gradients may come from another sheet.
 */
#include "tools/atlas/sheets.h"

#include <algorithm>
#include <map>
#include <pugixml.hpp>
#include <set>
#include <sstream>
#include <stdexcept>

namespace fs = std::filesystem;

namespace {

struct Group {
    fs::path sheet;
    std::string text;
    std::vector<std::string> quotes;
};

[[noreturn]] void fail(const fs::path& sheet, const std::string& why) {
    throw std::runtime_error(sheet.string() + ": " + why);
}

std::string textOf(pugi::xml_node node) {
    std::ostringstream out;
    node.print(out, "", pugi::format_raw);
    return out.str();
}

struct Sheets {
    std::map<std::string, Group> groups;
    std::map<std::string, std::string> gradients;

    void read(const fs::path& sheet) {
        pugi::xml_document document;
        if (auto result = document.load_file(sheet.c_str()); !result) fail(sheet, result.description());
        walk(document.document_element(), sheet, false);
    }

    // A copy in <defs> only lets the sheet be looked at alone; the drawing itself is elsewhere.
    void walk(pugi::xml_node node, const fs::path& sheet, bool copy) {
        for (pugi::xml_node child : node.children()) {
            std::string tag = child.name();
            std::string id = child.attribute("id").value();
            // Taken from defs too. The first of an id stays, so gradients that share one must be
            // alike, whatever order the sheets come in.
            if (tag.ends_with("Gradient")) gradients.emplace(id, textOf(child));
            if (tag == "g" && !id.empty() && !copy) {
                auto [first, isNew] = groups.emplace(id, Group{sheet, textOf(child), quotesOf(child)});
                if (!isNew) fail(sheet, "'" + id + "' is also in " + first->second.sheet.string());
            }
            // Passed down, so that groups at whatever depth below defs count as copies.
            walk(child, sheet, copy || tag == "defs");
        }
    }

    static std::vector<std::string> quotesOf(pugi::xml_node group) {
        std::vector<std::string> names;
        for (pugi::xpath_node use : group.select_nodes(".//use"))
            names.push_back(std::string(use.node().attribute("href").value()).substr(1));
        return names;
    }

    void gather(const std::string& name, std::set<std::string>& needed) const {
        // Entered before its quotes are followed, so that a ring of quotes ends and a shared
        // drawing comes in once.
        if (!needed.insert(name).second) return;
        const Group& group = groups.at(name);
        for (const std::string& quoted : group.quotes) {
            if (!groups.contains(quoted))
                fail(group.sheet, "'" + name + "' quotes '" + quoted + "', which no sheet has");
            gather(quoted, needed);
        }
    }

    // Only the gradients that the text names, so that a new gradient leaves all other drawings as they are.
    std::string withGradients(std::string text) const {
        std::set<std::string> added;
        // The search runs on into the gradients it appends, so one that refers to another brings
        // that along. From url(#sky) it takes sky; a colour such as #ff0000 is passed over as long
        // as no gradient has that id. The & ends an id before an escaped quote.
        for (std::size_t mark = 0; (mark = text.find('#', mark)) != std::string::npos; ++mark) {
            const std::string id = text.substr(mark + 1, text.find_first_of(")\"'&", mark) - mark - 1);
            if (gradients.contains(id) && added.insert(id).second) text += gradients.at(id);
        }
        return text;
    }

    Sketch sketch(const std::string& name) const {
        std::set<std::string> needed;
        gather(name, needed);
        std::string parts;
        for (const std::string& each : needed) parts += groups.at(each).text;
        // With its origin at 2048, 2048 a drawing has 2048 pixels of room in each direction.
        const int middle = Sketch::reach, side = 2 * middle;
        std::ostringstream svg;
        svg << "<svg xmlns='http://www.w3.org/2000/svg' width='" << side << "' height='" << side << "'>"
            << "<defs>" << withGradients(parts) << "</defs><use href='#" << name << "' x='" << middle << "' y='"
            << middle << "'/></svg>";
        // A sheet art/pizza/guests.svg gives the folder pizza and the sheet guests.
        const fs::path& sheet = groups.at(name).sheet;
        return {name, sheet.parent_path().filename(), sheet.stem(), svg.str()};
    }
};

}  // namespace

std::vector<Sketch> readSheets(const fs::path& art) {
    Sheets sheets;
    for (const auto& file : fs::recursive_directory_iterator(art))
        if (file.path().extension() == ".svg") sheets.read(file.path());

    std::vector<Sketch> sketches;
    // The map puts the sketches in order of name, not of the directory.
    for (const auto& [name, group] : sheets.groups) sketches.push_back(sheets.sketch(name));
    return sketches;
}
