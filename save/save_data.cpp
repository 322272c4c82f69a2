#include "save/save_data.h"

#include "engine/core/log.h"
#include "engine/platform/files.h"
#include "save/cloud_save.h"
#include "save/game_data_player_prefs.h"
#include "save/object_graph.h"

#include <future>

namespace fs = std::filesystem;

static constexpr std::size_t mostBytes = 4 << 20;  // a finished game takes some 150,000

static std::unique_ptr<GameData> current;
static bool tellBroken = false;   // the file could not be read, and the player has yet to hear of it
static bool keepsBroken = false;  // nor could it be renamed, so there is no place to save
static int lastLoad = 0;
static std::string lastBytes;      // handed to the disk last, to tell whether anything has changed since
static std::future<bool> writing;  // in the background
static bool failed = false;        // the disk did not take the last save
static bool toldFailure = false;   // a full disk is told once, not after every purchase

// Whether the next start would accept these bytes.
static bool isReadable(const std::string& bytes) {
    try {
        if (bytes.size() > mostBytes) throw Unreadable("it is far too large");
        DataSerializer::read<GameData>(bytes);
    } catch (const Unreadable& problem) {
        report("The saved game could not be read again: " + std::string(problem.what()));
        return false;
    }
    return true;
}

static void heed(bool written) {
    failed = !written;
    if (written) toldFailure = false;
    if (written || std::exchange(toldFailure, true)) return;
    report("The game could not be saved in " + SaveData::path().string());
    SaveData::troubleEvent("Message_SaveFailed");
}

// Comes before everything else that touches the file.
static void finishWriting() {
    if (writing.valid()) heed(writing.get());
}

static const std::string& bytesToSave() {
    auto& data = SaveData::gameData();
    data.onPreSave();
    return lastBytes = DataSerializer::write(data);
}

// A file that can't be read is still the player's: it is kept under another name, never written over.
static bool setAside() {
    std::error_code error;
    files::setAside(SaveData::path());
    keepsBroken = fs::exists(SaveData::path(), error);
    return !keepsBroken;
}

static void loadLocal() {
    finishWriting();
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
    finishWriting();
    std::error_code error;
    fs::remove(SaveData::path(), error);
    if (error) {
        report("The saved game could not be deleted: " + error.message());
        return SaveData::troubleEvent("Message_ResetFailed");
    }
    auto before = std::exchange(current, std::make_unique<GameData>());
    for (auto setting : {"cloud", "Language"})
        if (auto kept = before->keyValueTable.extract(setting)) current->keyValueTable.insert(std::move(kept));
    // Written at once: a start without this switch would fetch the old progress from the cloud.
    if (!SaveData::cloudOn()) SaveData::save();
    SaveData::resetEvent();
}

fs::path SaveData::path() { return files::playerFolder() / "DataSave.dat"; }

GameData& SaveData::gameData() {
    if (!current) loadLocal();
    return *current;
}

// What became of a file that can't be read is only known once the cloud has answered.
static void finishLoading(std::unique_ptr<GameData> copy) {
    const bool isFromCloud = copy && copy->totalPlayTime > SaveData::gameData().totalPlayTime;
    if (isFromCloud) current = std::move(copy);
    if (std::exchange(tellBroken, false))
        SaveData::troubleEvent(isFromCloud ? "Message_SaveFromCloud" : "Message_SaveBroken");
    SaveData::loadCompletedEvent();
}

void SaveData::load() {
    loadLocal();
    if (!cloudOn()) return finishLoading(nullptr);
    CloudSave::load([load = ++lastLoad](std::unique_ptr<GameData> copy) {
        if (load == lastLoad) finishLoading(std::move(copy));
    });
}

bool SaveData::save() {
    finishWriting();
    const std::string bytes = bytesToSave();
    const bool readable = isReadable(bytes);
    const bool written = readable && (!keepsBroken || setAside()) && files::write(path(), bytes);
    toldFailure = false;  // the player is about to go, and is told each time
    heed(written);
    if (readable && cloudOn()) CloudSave::save(bytes, gameData().totalPlayTime);
    return written;
}

static bool diskIsBusy() {
    return writing.valid() && writing.wait_for(std::chrono::seconds(0)) != std::future_status::ready;
}

bool SaveData::hasFailed() {
    if (!diskIsBusy()) finishWriting();
    return failed;
}

bool SaveData::saveChangesInBackground() {
    if (diskIsBusy()) return false;
    finishWriting();
    if (!failed && DataSerializer::write(gameData()) == lastBytes) return true;
    const std::string bytes = bytesToSave();
    // Checked here: at the program's end, the descriptions of the types go before the other thread does.
    const bool mayWrite = isReadable(bytes) && (!keepsBroken || setAside());
    writing = std::async(std::launch::async,
                         [mayWrite, file = path(), bytes] { return mayWrite && files::write(file, bytes); });
    return true;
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

void SaveData::forget() {
    finishWriting();
    current = nullptr;
}
