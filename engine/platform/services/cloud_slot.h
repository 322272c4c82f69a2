#pragma once

#include "engine/core/later.h"

#include <filesystem>
#include <optional>
#include <string>

// The slot that the phone's platform keeps for this game in the player's account.
// Every call gets exactly one answer, on the main thread.
class CloudSlot {
public:
    struct Contents {
        std::string bytes;        // none in a new slot
        double playTime = 0;      // seconds; of two versions the service keeps the one played longer
        std::string description;  // for the player, where the platform lists saved games
    };
    virtual ~CloudSlot() = default;
    virtual bool isSignedIn() const = 0;
    virtual void signIn(std::function<void(bool)> answer) = 0;
    virtual void signOut() = 0;  // at once, without an answer
    virtual void read(std::function<void(std::optional<Contents>)> answer) = 0;
    virtual void write(Contents, std::function<void(bool)> answer) = 0;
    virtual void remove(std::function<void(bool)> answer) = 0;
};

// Keeps the slot in a file of its own. What changes it is done at once and only told later: the game may be quitting.
class LocalCloudSlot : public CloudSlot {
public:
    bool isReachable = true;
    bool acceptsSignIn = true;
    static constexpr std::size_t biggestSave = 3 << 20;  // bytes

    LocalCloudSlot(Later& later, std::filesystem::path file) : later(later), file(std::move(file)) {}

    bool isSignedIn() const override { return signedIn; }
    void signIn(std::function<void(bool)> answer) override;
    void signOut() override { signedIn = false; }
    void read(std::function<void(std::optional<Contents>)> answer) override;
    void write(Contents, std::function<void(bool)> answer) override;
    void remove(std::function<void(bool)> answer) override;

private:
    bool isOpen() const { return signedIn && isReachable; }

    Later& later;
    std::filesystem::path file;
    bool signedIn = false;
};
