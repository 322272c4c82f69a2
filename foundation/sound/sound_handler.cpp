/*
 * Turns a place in the sound table, or a file name, into something the speaker plays. An effect
 * asked for by its enum value is looked up in the table and goes on to the overload for names,
 * which picks the pitch; play() then applies the file's volume and settles what a pause does to
 * it. Music goes straight to the speaker. The table is built once, from an XML and a JSON file,
 * and shared by all calls. Without a speaker the playing methods return 0.
 */
#include "foundation/sound/sound_handler.h"

#include "engine/core/clock.h"
#include "engine/data/files.h"
#include "engine/data/xml.h"
#include "engine/game.h"
#include "engine/platform/speaker.h"

#include <nlohmann/json.hpp>
#include <random>

namespace {
std::filesystem::path fileOf(const std::string& name) { return assets::folder() / "sound" / (name + ".ogg"); }

// An empty answer means that all is well. It looks only at the files and never calls table(), so
// it can be used while the table is still being built.
std::string missingSound(const std::string& name) {
    bool isThere = SoundHandler::exists(name) || SoundHandler::musicExists(name);
    return isThere ? "" : "there is no sound \"" + name + "\"";
}

struct SoundEffect {
    std::string name;
    std::vector<std::string> sound;  // clips
    static void describe(Type<SoundEffect>& type) {
        type.field("name", &SoundEffect::name).field("sound", &SoundEffect::sound, {.missing = missingSound});
    }
};

// By file: "effects/click" is played at 0.65 of its loudness.
std::map<std::string, float> readVolumes() {
    const std::string path = "sound/volumes.json";
    const auto text = assets::read(path);
    if (!text) return {};
    // Counts the line breaks before the offset: with two of them the result is
    // "sound/volumes.json:3: ". A search without a result gives npos, which is cut down to the
    // text's end.
    auto placeOf = [&](std::size_t offset) {
        auto end = text->begin() + std::ptrdiff_t(std::min(offset, text->size()));
        return path + ":" + std::to_string(1 + std::count(text->begin(), end, '\n')) + ": ";
    };
    nlohmann::json all;
    try {
        all = nlohmann::json::parse(*text);
    } catch (const nlohmann::json::parse_error& error) {
        assets::broken(placeOf(error.byte) + "can't be read; is a comma missing before this, or one too many?");
        // Without volumes every file plays at 1, the value Table::volume falls back to.
        return {};
    }
    std::map<std::string, float> volumes;
    for (auto& [file, volume] : all.items()) {
        Origin written{placeOf(text->find('"' + file + '"'))};
        if (!std::filesystem::exists(fileOf(file))) written.complain("there is no sound \"" + file + "\"");
        // A value outside 0 to 1 isn't stored, so that file plays at 1 as well.
        if (volume.is_number() && volume >= 0 && volume <= 1)
            volumes[file] = volume;
        else
            written.complain("the volume must be a number from 0 to 1, not " + volume.dump());
    }
    // With an error code, a folder that can't be opened counts as empty instead of throwing.
    std::error_code none;
    for (std::string folder : {"effects/", "music/"})
        for (auto& entry : std::filesystem::directory_iterator(assets::folder() / "sound" / folder, none))
            if (auto file = folder + entry.path().stem().string();
                entry.path().extension() == ".ogg" && !all.contains(file))
                report(path + ": \"" + file + "\" has no volume");
    return volumes;
}

struct Table {
    std::vector<SoundEffect> soundEffect, bgm;
    std::vector<std::string> steady;         // always in the same pitch
    std::vector<std::string> heardInPauses;  // the others stand still until the game goes on
    std::map<std::string, float> volumes = readVolumes();

    Table() { readXml("sound/table.xml", *this); }
    float volume(const std::string& file) const {
        auto found = volumes.find(file);
        return found == volumes.end() ? 1 : found->second;
    }
    static void describe(Type<Table>& type) {
        type.field("soundEffect", &Table::soundEffect)
            .field("bgm", &Table::bgm)
            .field("steady", &Table::steady, {.missing = missingSound})
            .field("heardInPauses", &Table::heardInPauses, {.missing = missingSound});
    }
};

const Table& table() {
    static const Table table;
    return table;
}

// The two volumes are multiplied: a file set to 0.6 and asked for at 0.5 plays at 0.3. The lists
// in the table hold names without "effects/", so they are searched for file, not name.
int play(const std::string& file, float volume, float pitch, bool loops) {
    if (!game::speaker()) return 0;
    std::string name = "effects/" + file;
    int sound = game::speaker()->play(fileOf(name), table().volume(name) * volume, pitch, loops);
    // What begins during a pause belongs to its panel.
    bool isOfGame = Time::scale() != 0 && !std::ranges::count(table().heardInPauses, file);
    game::speaker()->setRests(sound, isOfGame);
    return sound;
}

// Null if either index is outside its list. A negative clip turns into a huge number as size_t and
// ends there too. The pointer leads into the table, which lasts as long as the program.
const std::string* clipOf(const std::vector<SoundEffect>& list, std::size_t place, std::size_t clip) {
    return place < list.size() && clip < list[place].sound.size() ? &list[place].sound[clip] : nullptr;
}
}  // namespace

void SoundHandler::readTable() { table(); }

static double pressedAt = -1;

void SoundHandler::playPress(bool canBeUsed) {
    pressedAt = Time::real();
    // By name on purpose: Sound::click would be swallowed by the check on pressedAt, which was set
    // just above.
    playSound(canBeUsed ? "click" : "click-locked");
}

// After a press at 10.0, a Sound::click at 10.3 returns 0 and one at 10.6 is heard. Other sounds
// are not held back.
int SoundHandler::playSound(Sound sound, int clip) {
    // The tap that opens a panel was heard already when the finger came down.
    if (sound == Sound::click && pressedAt >= 0 && Time::real() - pressedAt < 0.5) return 0;
    // The enum's value is the index, so the order of the table's entries must match the enum;
    // their names are not compared. Sound::cookingStarts is 6 and takes the seventh entry.
    auto* file = clipOf(table().soundEffect, static_cast<std::size_t>(sound), clip);
    return file ? playSound(*file) : 0;
}

int SoundHandler::playSound(const std::string& file, float volume) {
    // Has the default seed, so the pitches follow the same series after each start.
    static std::minstd_rand own;  // the game's dice must fall alike with and without sound
    bool steady = std::ranges::count(table().steady, file);
    return play(file, volume, steady ? 1 : std::uniform_real_distribution(0.94f, 1.06f)(own), false);
}

int SoundHandler::playLoop(const std::string& file, float volume) { return play(file, volume, 1, true); }

bool SoundHandler::exists(const std::string& file) { return std::filesystem::exists(fileOf("effects/" + file)); }

void SoundHandler::stop(int sound) {
    if (game::speaker()) game::speaker()->stop(sound);
}

void SoundHandler::playSoundBGM(Music music) {
    constexpr float fade = 0.4f;  // seconds
    // Only the entry's first clip is used. If there is none, the speaker isn't called and what it
    // plays goes on.
    if (auto* file = clipOf(table().bgm, static_cast<std::size_t>(music), 0)) playMusic(*file, fade);
}

int SoundHandler::playMusic(const std::string& file, float fadeSeconds) {
    std::string name = "music/" + file;
    return game::speaker() ? game::speaker()->playMusic(fileOf(name), table().volume(name), fadeSeconds) : 0;
}

bool SoundHandler::musicExists(const std::string& file) { return std::filesystem::exists(fileOf("music/" + file)); }
