/*
 * Loads, saves and deletes the copy of the game in the cloud, and hands each result to a callback
 * or an event. The calls share playTimeThere: look fills it from a read, and commit compares with
 * it before it writes. A failed read or write, a removal and a logout empty it, which makes the
 * next save look again first.
 */
#include "save/cloud_save.h"

#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/platform/services/services.h"
#include "foundation/date_time.h"
#include "save/object_graph.h"

using Contents = CloudSlot::Contents;

// Of the copy there, as last seen. A game that is being left can't wait for an answer before it saves.
static std::optional<double> playTimeThere;

// Sets playTimeThere before it calls the answer, so a save that waited for the look can go
// straight on to commit.
static void look(std::function<void(const std::optional<Contents>&)> answer) {
    services().cloud.read([answer = std::move(answer)](const std::optional<Contents>& there) {
        playTimeThere.reset();
        if (there)
            playTimeThere = there->playTime;
        else
            report("The cloud doesn't answer.");
        answer(there);
    });
}

// Gives nullptr both for a copy without bytes and for one that can't be read; only the second is
// reported.
static std::unique_ptr<GameData> understood(const Contents& there) {
    inform("The cloud's copy of the game was played for " + toText(there.playTime) + " s.");
    if (there.bytes.empty()) return nullptr;
    try {
        return DataSerializer::read<GameData>(there.bytes);
    } catch (const Unreadable& problem) {
        report("The cloud's copy of the game can't be read: " + std::string(problem.what()));
        return nullptr;
    }
}

static void tellSaved(bool saved) {
    inform(saved ? "The cloud has a new copy of the game." : "The cloud got no copy of the game.");
    CloudSave::gameDataSavedEvent(saved);
}

// Needs playTimeThere to be set, for it is read without a check. With 300 s there, a game of 299 s
// is turned away, while one of 300 s is written.
static void commit(std::string bytes, double playTime) {
    if (playTime < *playTimeThere) {
        report("The cloud's copy stays, for it was played longer: " + toText(*playTimeThere) + " s, and this one " +
               toText(playTime) + " s.");
        return tellSaved(false);
    }
    // Noted before the write is answered, so that another save in the meantime is measured against
    // this one. A failed write clears it again.
    playTimeThere = playTime;
    auto description = "Saved game at " + TimeManager::write(DateTimeHelper::now(), "%c");
    services().cloud.write({std::move(bytes), playTime, description}, [](bool written) {
        if (!written) {
            playTimeThere.reset();
            report("The game could not be written to the cloud.");
        }
        tellSaved(written);
    });
}

void CloudSave::load(std::function<void(std::unique_ptr<GameData>)> answer) {
    auto finish = [answer](const std::optional<Contents>& there) { answer(there ? understood(*there) : nullptr); };
    if (services().cloud.isSignedIn()) return look(finish);
    services().cloud.signIn([finish](bool in) {
        if (in) return look(finish);
        inform("The cloud can't be read, for the player is not signed in.");
        finish(std::nullopt);
    });
}

void CloudSave::save(std::string bytes, double playTime) {
    if (!services().cloud.isSignedIn()) return tellSaved(false);
    // An empty copy would later be taken for no copy at all.
    if (bytes.empty()) {
        report("There is no game to write to the cloud.");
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
            inform("The cloud's copy of the game is deleted.");
        else
            report("The cloud's copy of the game could not be deleted.");
        answer(removed);
    };
    auto removeIf = [finish](bool signedIn) {
        // Forgotten whatever comes of the removal, so the next save asks the cloud what is there.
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
    if (services().cloud.isSignedIn()) look([](auto&) {});
}

void CloudSave::logout() {
    playTimeThere.reset();  // the next account has another copy
    services().cloud.signOut();
}
