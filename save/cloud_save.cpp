#include "save/cloud_save.h"

#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/platform/services/services.h"
#include "foundation/date_time.h"
#include "save/object_graph.h"

using Contents = CloudSlot::Contents;

// Of the copy there, as last seen. A game that is being left can't wait for an answer before it saves.
static std::optional<double> playTimeThere;

static void whenSignedIn(std::function<void(bool)> act) {
    auto& slot = services().cloud;
    if (slot.isSignedIn())
        act(true);
    else
        slot.signIn(std::move(act));
}

static void look(std::function<void(const std::optional<Contents>&)> answer) {
    services().cloud.read([answer = std::move(answer)](const std::optional<Contents>& there) {
        playTimeThere.reset();
        if (there)
            playTimeThere = there->playTime;
        else
            report("The cloud's copy of the game can't be reached.");
        answer(there);
    });
}

static std::unique_ptr<GameData> understood(const std::optional<Contents>& there) {
    if (!there || there->bytes.empty()) return nullptr;
    try {
        return DataSerializer::read<GameData>(there->bytes);
    } catch (const Unreadable& problem) {
        report("The cloud's copy of the game can't be read: " + std::string(problem.what()));
        return nullptr;
    }
}

static void commit(std::string bytes, double playTime) {
    if (playTime < *playTimeThere)
        return report("The cloud's copy was played longer (" + toText(*playTimeThere) + " s): it stays.");
    playTimeThere = playTime;
    auto description = "Saved game at " + TimeManager::write(DateTimeHelper::now(), "%c");
    services().cloud.write({std::move(bytes), playTime, description}, [](bool written) {
        if (written) return;
        playTimeThere.reset();
        report("The game could not be saved in the cloud.");
    });
}

void CloudSave::load(std::function<void(std::unique_ptr<GameData>)> answer) {
    whenSignedIn([answer = std::move(answer)](bool in) {
        if (in)
            look([answer](auto& there) { answer(understood(there)); });
        else
            answer(nullptr);
    });
}

void CloudSave::save(std::string bytes, double playTime) {
    if (!services().cloud.isSignedIn()) return;
    if (playTimeThere) return commit(std::move(bytes), playTime);
    look([bytes = std::move(bytes), playTime](auto& there) {
        if (there) commit(bytes, playTime);
    });
}

void CloudSave::remove(std::function<void(bool)> answer) {
    whenSignedIn([answer = std::move(answer)](bool in) {
        playTimeThere.reset();
        if (in)
            services().cloud.remove(answer);
        else
            answer(false);
    });
}

void CloudSave::refresh() {
    if (services().cloud.isSignedIn()) look([](auto&) {});
}
