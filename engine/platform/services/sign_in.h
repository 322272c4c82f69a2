/*
 * Describes an account at a social network and gives a local version that needs none. The stored
 * user id is the whole state of being signed in, so it lasts as long as the preferences do, while
 * started begins anew with each object.
 */
#pragma once

#include "engine/core/later.h"
#include "engine/platform/services/preferences.h"

#include <string>
#include <vector>

// The player's account at a social network. A sign-in lasts over restarts.
class SignIn {
public:
    virtual ~SignIn() = default;
    virtual bool isStarted() const = 0;
    // Default arguments go by the declared type: through SignIn the answer may be left out,
    // through LocalSignIn it must be given.
    virtual void start(std::function<void()> answer = {}) = 0;
    virtual bool isSignedIn() const = 0;
    virtual std::string userId() const = 0;  // empty while signed out
    virtual void signIn(const std::vector<std::string>& permissions, std::function<void(bool signedIn)> answer) = 0;
    virtual void signOut() = 0;
    virtual void reportActivation() = 0;  // the player opened the game or came back to it
};

class LocalSignIn : public SignIn {
public:
    // Whatever isn't SignsIn leaves the stored user as it was.
    enum class Outcome { SignsIn, Cancelled, NoNetwork };
    Outcome outcome = Outcome::SignsIn;
    std::vector<std::string> permissions;  // as asked last
    int activations = 0;

    LocalSignIn(Later& later, Preferences& preferences) : later(later), preferences(preferences) {}
    bool isStarted() const override { return started; }
    void start(std::function<void()> answer) override;
    // Derived from the id, so the two can't disagree.
    bool isSignedIn() const override { return !userId().empty(); }
    std::string userId() const override { return preferences.getString(key, ""); }
    void signIn(const std::vector<std::string>& permissions, std::function<void(bool)> answer) override;
    void signOut() override { preferences.remove(key); }
    void reportActivation() override { ++activations; }

private:
    // Changing this would sign out everyone whose id is stored under it.
    static constexpr auto key = "LocalSignIn.userId";
    Later& later;
    Preferences& preferences;
    bool started = false;
};
