/*
 * Turns the XML files of the tutorials into one list, read at the first call of Tutorial::all and
 * kept from then on. The list itself doesn't change afterwards: progress lives in
 * GameDataPlayerPrefs under each tutorial's key, where isDone, setDone and the two functions for a
 * whole file look it up or write it. speech finds the words of a line in one of three sources. The
 * describe functions tie the names in the XML to the members.
 */
#include "meta/tutorials/tutorials.h"

#include "engine/core/log.h"
#include "engine/core/named.h"
#include "engine/data/files.h"
#include "engine/data/xml.h"
#include "foundation/texts/localization_manager.h"
#include "save/game_data_player_prefs.h"

namespace {
struct TutorialFile : TutorialRules {
    std::vector<Tutorial> tutorial;
    static void describe(Type<TutorialFile>& type) {
        type.field("arming", &TutorialFile::arming)
            .field("begins", &TutorialFile::begins)
            .field("darkens", &TutorialFile::darkens)
            .field("catchesUp", &TutorialFile::catchesUp)
            .field("startsOver", &TutorialFile::startsOver)
            .field("tutorial", &TutorialFile::tutorial);
    }
};

std::vector<Tutorial> readAll() {
    // A directory is listed in no fixed order. The set sorts the names, so the tutorials come in
    // the same order on each device.
    std::set<std::string> names;
    std::error_code none;
    // With an error code, a folder that can't be opened gives no entries instead of an exception.
    for (auto& entry : std::filesystem::directory_iterator(assets::folder() / "tutorials", none))
        names.insert(entry.path().stem());

    std::vector<Tutorial> all;
    for (auto& name : names) {
        TutorialFile file;
        readXml("tutorials/" + name + ".xml", file);
        for (auto& tutorial : file.tutorial) {
            // Asked before the tutorial is added, or it would find itself.
            if (findNamed(all, tutorial.name))
                tutorial.written.complain("two tutorials are called \"" + tutorial.name + "\"");
            // Copies only the TutorialRules part of the file's record, so that each tutorial
            // carries the rules along.
            tutorial.rules = file;
            tutorial.file = name;
            all.push_back(std::move(tutorial));
        }
    }
    return all;
}
}  // namespace

const std::vector<Tutorial>& Tutorial::all() {
    static const std::vector<Tutorial> tutorials = readAll();
    return tutorials;
}

const Tutorial* Tutorial::find(const std::string& name) { return findNamed(all(), name); }

bool Tutorial::isDone() const {
    // With `done` at 5, a stored 4 is not done and neither is a 6. With `done` at 0 the key only
    // has to exist, whatever its value.
    return done ? GameDataPlayerPrefs::getInt(key, 0) == done : GameDataPlayerPrefs::hasKey(key);
}

void Tutorial::setDone(bool isDone) const {
    // Writes what isDone looks for: 5 for a `done` of 5, and 1 for a `done` of 0.
    if (isDone)
        GameDataPlayerPrefs::setInt(key, std::max(done, 1));
    else
        GameDataPlayerPrefs::deleteKey(key);
}

void Tutorial::completeAllTutorial(const std::string& file) {
    for (auto& tutorial : all())
        if (tutorial.file == file && tutorial.menu.empty()) tutorial.setDone(true);
}

void Tutorial::removeAllTutorialKey(const std::string& file) {
    for (auto& tutorial : all()) {
        if (tutorial.file != file || !tutorial.menu.empty() || !GameDataPlayerPrefs::hasKey(tutorial.key)) continue;
        tutorial.setDone(false);
    }
}

// The first source that is named decides: if its words are missing, the others aren't tried. The
// index counts from 0 and must be below the number of lines.
DialogSpeech Tutorial::speech(std::size_t index) const {
    const TutorialLine& spoken = line[index];
    if (!dialogInfo.empty()) {
        auto info = DialogInfoManager::loadDialogInfo(dialogInfo);
        return info && index < info->content.size() ? info->content[index] : DialogSpeech{};
    }
    if (!dialogSet.empty()) {
        auto set = DialogSet::read(dialogSet);
        if (!set) report("the tutorial \"" + name + "\" has no dialog \"" + dialogSet + "\"");
        // Goes by the line's own dialogIndex, so several lines can share words or skip some.
        return set ? set->speech(spoken.dialogIndex) : DialogSpeech{};
    }
    if (!LocalizationManager::hasKey(textKey(index))) return {};
    return {spoken.speaker.empty() ? speaker : spoken.speaker, LocalizationManager::localize(textKey(index)),
            spoken.dockAnchor};
}

const Names& namesOf(Arming) {
    // These numbers must match the order of the enumerators, which have no values of their own.
    static const Names names{{"band", 0}, {"level", 1}, {"once", 2}};
    return names;
}

const Names& namesOf(Beginning) {
    static const Names names{{"order", 0}, {"goal", 1}};
    return names;
}

void TutorialLine::describe(Type<TutorialLine>& type) {
    type.field("speaker", &TutorialLine::speaker)
        .field("dockAnchor", &TutorialLine::dockAnchor)
        .field("silent", &TutorialLine::silent)
        .field("show", &TutorialLine::show)
        .field("dialogIndex", &TutorialLine::dialogIndex)
        .field("touch", &TutorialLine::touch)
        .field("to", &TutorialLine::to)
        .field("byPlace", &TutorialLine::byPlace)
        .field("hand", &TutorialLine::hand)
        .field("first", &TutorialLine::first)
        .field("wait", &TutorialLine::wait)
        .field("darkens", &TutorialLine::darkens)
        .field("meanwhile", &TutorialLine::meanwhile)
        .field("stores", &TutorialLine::stores)
        .field("counts", &TutorialLine::counts);
}

void Tutorial::describe(Type<Tutorial>& type) {
    type.field("name", &Tutorial::name)
        .field("key", &Tutorial::key)
        .field("done", &Tutorial::done)
        .field("menu", &Tutorial::menu)
        .field("speaker", &Tutorial::speaker)
        .field("place", &Tutorial::place)
        .field("dialogInfo", &Tutorial::dialogInfo)
        .field("dialogSet", &Tutorial::dialogSet)
        .field("line", &Tutorial::line);
}
