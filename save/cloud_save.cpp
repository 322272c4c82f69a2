#include "save/cloud_save.h"

#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "engine/platform/files.h"
#include "save/object_graph.h"

#include <cstring>

namespace {

// The play time comes first, then the save as it is.
class FileSlot : public CloudSlot {
public:
    bool isSignedIn() const override { return signedIn; }
    void signIn(std::function<void(bool)> answer) override { answer(signedIn = true); }

    void read(std::function<void(std::optional<Contents>)> answer) override {
        Contents found;
        if (auto file = files::read(path()); file && file->size() > sizeof found.playTime) {
            std::memcpy(&found.playTime, file->data(), sizeof found.playTime);
            found.bytes = file->substr(sizeof found.playTime);
        }
        answer(std::move(found));
    }

    void write(Contents contents, std::function<void(bool)> answer) override {
        std::string time(reinterpret_cast<const char*>(&contents.playTime), sizeof contents.playTime);
        answer(files::write(path(), time + contents.bytes));
    }

    void remove(std::function<void(bool)> answer) override {
        std::error_code error;
        std::filesystem::remove(path(), error);
        answer(!error);
    }

private:
    static std::filesystem::path path() { return files::playerFolder() / "cloud" / "GameData"; }
    bool signedIn = false;
};

std::unique_ptr<CloudSlot> slot = std::make_unique<FileSlot>();

void whenSignedIn(std::function<void(bool)> act) {
    if (slot->isSignedIn()) act(true);
    else slot->signIn(std::move(act));
}

std::unique_ptr<GameData> understood(const std::optional<CloudSlot::Contents>& contents) {
    if (!contents || contents->bytes.empty()) return nullptr;
    try {
        return DataSerializer::read<GameData>(contents->bytes);
    } catch (const Unreadable& problem) {
        report("The cloud's copy of the game can't be read: " + std::string(problem.what()));
        return nullptr;
    }
}

}

void CloudSave::setSlot(std::unique_ptr<CloudSlot> other) { slot = std::move(other); }

void CloudSave::load(std::function<void(std::unique_ptr<GameData>)> answer) {
    whenSignedIn([answer = std::move(answer)](bool in) {
        if (!in) return answer(nullptr);
        slot->read([answer](std::optional<CloudSlot::Contents> contents) { answer(understood(contents)); });
    });
}

void CloudSave::save(std::string bytes, double playTime) {
    if (!slot->isSignedIn()) return;
    slot->read([bytes = std::move(bytes), playTime](std::optional<CloudSlot::Contents> there) {
        if (!there) return report("The cloud's copy of the game can't be reached.");
        if (playTime < there->playTime)
            return report("The cloud's copy was played longer (" + toText(there->playTime) + " s): it stays.");
        slot->write({bytes, playTime}, [](bool written) {
            if (!written) report("The game could not be saved in the cloud.");
        });
    });
}

void CloudSave::remove(std::function<void(bool)> answer) {
    whenSignedIn([answer = std::move(answer)](bool in) {
        if (in) slot->remove(answer);
        else answer(false);
    });
}
