#include "save/save_data.h"

#include "engine/core/log.h"
#include "engine/platform/files.h"
#include "save/cloud_save.h"
#include "save/game_data_player_prefs.h"
#include "save/object_graph.h"

namespace fs = std::filesystem;

static constexpr std::size_t mostBytes = 4 << 20;  // a finished game takes some 150,000

static std::unique_ptr<GameData> current;
static bool tellBroken = false;   // the file could not be read, and the player has yet to hear of it
static bool keepsBroken = false;  // nor could it be renamed, so there is no place to save
static int lastLoad = 0;

// A file that can't be read is still the player's: it is kept under another name, never written over.
static bool setAside() {
    std::error_code error;
    files::setAside(SaveData::path());
    keepsBroken = fs::exists(SaveData::path(), error);
    return !keepsBroken;
}

static void loadLocal() {
    std::error_code error;
    if (fs::exists(SaveData::path(), error)) try {
            auto bytes = files::read(SaveData::path(), mostBytes);
            if (!bytes) throw Unreadable("it can't be opened, or is far too large");
            current = DataSerializer::read<GameData>(*bytes);
        } catch (const Unreadable& problem) {
            report("The saved game can't be read: " + std::string(problem.what()));
            setAside();
            tellBroken = true;
            current = nullptr;
        }
    if (!current) current = std::make_unique<GameData>();
}

static void startAfresh() {
    bool cloud = SaveData::cloudOn();
    auto language = GameDataPlayerPrefs::getString("Language", "");
    std::error_code error;
    fs::remove(SaveData::path(), error);
    if (error) {
        report("The saved game could not be deleted: " + error.message());
        return SaveData::troubleEvent("Message_ResetFailed");
    }
    current = std::make_unique<GameData>();
    if (!language.empty())
        GameDataPlayerPrefs::setString("Language", language);  // who starts over still reads no other one
    if (!cloud) {
        // Written at once: a start without this switch would fetch the old progress from the cloud.
        SaveData::setCloudOn(false);
        SaveData::save();
    }
    SaveData::resetEvent();
}

fs::path SaveData::path() { return files::playerFolder() / "DataSave.dat"; }

GameData& SaveData::gameData() {
    if (!current) loadLocal();
    return *current;
}

void SaveData::load() {
    loadLocal();
    if (std::exchange(tellBroken, false)) troubleEvent("Message_SaveBroken");
    if (!cloudOn()) return loadCompletedEvent();
    CloudSave::load([load = ++lastLoad](std::unique_ptr<GameData> copy) {
        if (load != lastLoad) return;
        if (copy && copy->totalPlayTime > gameData().totalPlayTime) current = std::move(copy);
        loadCompletedEvent();
    });
}

bool SaveData::save() {
    auto& data = gameData();
    data.onPreSave();
    auto bytes = DataSerializer::write(data);
    bool written = (!keepsBroken || setAside()) && files::write(path(), bytes);
    if (!written) {
        report("The game could not be saved in " + path().string());
        troubleEvent("Message_SaveFailed");
    }
    if (cloudOn()) CloudSave::save(std::move(bytes), data.totalPlayTime);
    return written;
}

void SaveData::reset() {
    if (!cloudOn()) return startAfresh();
    CloudSave::remove([](bool removed) {
        if (removed)
            startAfresh();
        else
            troubleEvent("Message_ResetFailed");
    });
}

bool SaveData::cloudOn() { return GameDataPlayerPrefs::getInt("cloud", 1) != 0; }
void SaveData::setCloudOn(bool on) { GameDataPlayerPrefs::setInt("cloud", on); }

void SaveData::forget() { current = nullptr; }
