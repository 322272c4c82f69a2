#include "save/cloud_save.h"

#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/platform/services/services.h"
#include "foundation/date_time.h"
#include "save/object_graph.h"

using Contents = CloudSlot::Contents;

// Of the copy there, as last seen. A game that is being left can't wait for an answer before it saves.
static std::optional<double> playTimeThere;

static std::string truth(bool value) { return value ? "True" : "False"; }
static std::string status(bool good) { return good ? "Success" : "Failed"; }

static void look(std::function<void(const std::optional<Contents>&)> answer) {
    inform("Open saved game.");
    services().cloud.read([answer = std::move(answer)](const std::optional<Contents>& there) {
        inform("Open saved game: " + status(there.has_value()));
        playTimeThere.reset();
        if (there)
            playTimeThere = there->playTime;
        else
            report("Failed to load saved game metadata.");
        answer(there);
    });
}

static std::unique_ptr<GameData> understood(const Contents& there) {
    inform("Read Saved GameData.");
    inform("Open - Total time played: " + toText(there.playTime));
    inform("Saved GameData Read: " + status(true));
    if (there.bytes.empty()) return nullptr;
    try {
        return DataSerializer::read<GameData>(there.bytes);
    } catch (const Unreadable& problem) {
        report("The cloud's copy of the game can't be read: " + std::string(problem.what()));
        return nullptr;
    }
}

static void tellSaved(bool saved) {
    inform("Cloud game data saved: " + truth(saved));
    CloudSave::gameDataSavedEvent(saved);
}

static void commit(std::string bytes, double playTime) {
    if (playTime < *playTimeThere) {
        report("Local total play time: " + toText(playTime) + " is less than Cloud total play time " +
               toText(*playTimeThere));
        return tellSaved(false);
    }
    playTimeThere = playTime;
    auto description = "Saved game at " + TimeManager::write(DateTimeHelper::now(), "%c");
    inform("Commit - Total time played: " + toText(playTime));
    services().cloud.write({std::move(bytes), playTime, description}, [](bool written) {
        if (written) {
            inform("Saved game written: " + status(true));
        } else {
            playTimeThere.reset();
            report("Saved game written: " + status(false));
        }
        tellSaved(written);
    });
}

void CloudSave::load(std::function<void(std::unique_ptr<GameData>)> answer) {
    auto finish = [answer](const std::optional<Contents>& there) {
        auto copy = there ? understood(*there) : nullptr;
        inform("Cloud game data loaded: " + truth(there.has_value()));
        if (there) inform("Cloud save data existed: " + truth(copy != nullptr));
        answer(std::move(copy));
    };
    if (services().cloud.isSignedIn()) return look(finish);
    services().cloud.signIn([finish](bool in) {
        inform("LoadGameDataOnLoginCompleted, is logged in: " + truth(in));
        if (in)
            look(finish);
        else
            finish(std::nullopt);
    });
}

void CloudSave::save(std::string bytes, double playTime) {
    if (!services().cloud.isSignedIn()) return tellSaved(false);
    if (bytes.empty()) {
        report("Failed to save game. Game data invalid or not exist.");
        return tellSaved(false);
    }
    if (playTimeThere) return commit(std::move(bytes), playTime);
    look([bytes = std::move(bytes), playTime](auto& there) {
        if (there)
            commit(bytes, playTime);
        else
            tellSaved(false);
    });
}

void CloudSave::remove(std::function<void(bool)> answer) {
    auto finish = [answer](bool removed) {
        if (removed)
            inform("Delete cloud save.");
        else
            report("Failed to open save file for delete.");
        inform("Cloud game data deleted: " + truth(removed));
        answer(removed);
    };
    auto removeIf = [finish](bool signedIn) {
        playTimeThere.reset();
        if (signedIn)
            services().cloud.remove(finish);
        else
            finish(false);
    };
    if (services().cloud.isSignedIn())
        removeIf(true);
    else
        services().cloud.signIn(removeIf);
}

void CloudSave::refresh() {
    if (services().cloud.isSignedIn())
        look([](auto&) {});
    else
        inform("Cannot open saved game, not logged in.");
}

void CloudSave::logout() {
    playTimeThere.reset();  // the next account has another copy
    services().cloud.signOut();
}
