/*
 * Reads tutorial speeches from XML, either as one file for each dialog and language or as one set
 * that holds both languages by number. Both readers use Document, which fills values in place and
 * remembers whether something was wrong. They read to the end before they ask it, and give nothing
 * if it was. The manager functions turn short names into drawings and file paths.
 */
#include "meta/tutorials/dialogs.h"

#include "engine/data/xml.h"
#include "engine/draw/atlas.h"
#include "foundation/texts/localization_manager.h"

namespace {
// Each value is an element of its own; one that is absent keeps its default.
class Document {
public:
    // A file without a root has an empty root name, so it counts as unsound as well, but draws no
    // complaint here.
    Document(const std::string& path, const std::string& root) : file(path), sound(file.root().name() == root) {
        if (file.root() && !sound) file.complain(file.root(), "this is no " + root);
    }
    // If the list is absent, pugixml gives an empty range: the document stays sound and has no
    // lines.
    auto lines(const char* list, const char* line) const { return file.root().child(list).children(line); }
    bool isSound() const { return sound; }

    template <class T>
    void read(pugi::xml_node line, const char* name, T& value) {
        pugi::xml_node element = line.child(name);
        // An absent element leaves the default and is no error; only one that can't be parsed is.
        if (!element || valueType<T>().parse(element.text().get(), &value)) return;
        file.complain(element, std::string(name) + " must be " + valueType<T>().name);
        // Reading goes on after this, so one load reports all the bad values it meets.
        sound = false;
    }

private:
    XmlFile file;
    bool sound;
};

// Lets callers test for an empty name instead of asking the atlas themselves.
std::string ifDrawn(const std::string& drawing) { return Atlas::game().find(drawing) ? drawing : ""; }
}  // namespace

const Names& namesOf(DialogPanelDockAnchor) {
    // The numbers must match the order of the enum.
    static const Names names{{"Left", 0}, {"Right", 1}};
    return names;
}

std::optional<DialogInfo> DialogInfo::read(const std::string& path) {
    Document document(path, "DialogInfo");
    DialogInfo info;
    for (auto line : document.lines("content", "DialogSpeech")) {
        // Growing the vector may move its elements, so this reference holds only until the next
        // line is added.
        DialogSpeech& speech = info.content.emplace_back();
        document.read(line, "character", speech.character);
        document.read(line, "text", speech.text);
        document.read(line, "dockAnchor", speech.dockAnchor);
    }
    // One bad value rejects the whole dialog, rather than leaving a line with a default in its
    // place.
    if (!document.isSound()) return std::nullopt;
    return info;
}

std::string DialogInfoManager::loadIcon(const std::string& name) { return ifDrawn("portrait-" + name); }
std::string DialogInfoManager::loadImage(const std::string& name) { return ifDrawn("dialog-" + name); }

std::optional<DialogInfo> DialogInfoManager::loadDialogInfo(const std::string& name) {
    // The language is looked up at each call, so a dialog loaded after a switch comes from the new
    // folder.
    return DialogInfo::read("Dialog/Data/" + LocalizationManager::currentLanguage() + "/" + name + ".xml");
}

std::optional<DialogSet> DialogSet::read(const std::string& path) {
    Document document(path, "DialogSet");
    DialogSet set;
    for (auto line : document.lines("Dialogs", "DialogClass")) {
        DialogClass& dialog = set.dialogs.emplace_back();
        document.read(line, "Index", dialog.index);
        document.read(line, "English", dialog.english);
        document.read(line, "Malay", dialog.malay);
        document.read(line, "Character", dialog.character);
        document.read(line, "DockAnchor", dialog.dockAnchor);
    }
    if (!document.isSound()) return std::nullopt;
    return set;
}

DialogSpeech DialogSet::speech(int index) const {
    // Searched by the written number, not by position: numbers may have gaps or stand in any
    // order.
    auto line = std::ranges::find(dialogs, index, &DialogClass::index);
    if (line == dialogs.end()) return {};
    // The text is filled only for the two languages below; in another one it stays empty, though
    // speaker and side are set.
    DialogSpeech speech{line->character, "", line->dockAnchor};
    if (LocalizationManager::currentLanguage() == "English") speech.text = line->english;
    if (LocalizationManager::currentLanguage() == "Malay") speech.text = line->malay;
    return speech;
}
