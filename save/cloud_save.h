#pragma once

#include "save/game_data.h"

#include <functional>

// The slot that the phone's platform keeps for this game in the player's account.
// Every call gets exactly one answer, at once or later, on the main thread.
class CloudSlot {
public:
    struct Contents {
        std::string bytes;    // none in a new slot
        double playTime = 0;  // seconds; of two versions the service keeps the one played longer
    };
    virtual ~CloudSlot() = default;
    virtual bool isSignedIn() const = 0;
    virtual void signIn(std::function<void(bool)> answer) = 0;
    virtual void read(std::function<void(std::optional<Contents>)> answer) = 0;
    virtual void write(Contents, std::function<void(bool)> answer) = 0;
    virtual void remove(std::function<void(bool)> answer) = 0;
};

// A second copy of the save, for a lost or a second phone.
class CloudSave {
public:
    // Signs in first if needed. Nothing when there is no copy, or no way to it.
    static void load(std::function<void(std::unique_ptr<GameData>)> answer);
    // Never over a copy that was played longer, and never asks the player to sign in.
    static void save(std::string bytes, double playTime);
    static void remove(std::function<void(bool)> answer);

    // A file beside the save stands in where the platform offers nothing.
    static void setSlot(std::unique_ptr<CloudSlot>);
};
