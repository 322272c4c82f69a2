#pragma once

#include "engine/core/event.h"
#include "engine/scene/component.h"

// Signs the player in at a social network: purchases can then be restored on another device.
class SocialLoginButton : public Component {
public:
    static inline Event<> loginSucceededEvent;

    std::vector<std::string> permissions{"public_profile", "email"};  // what it asks to read
    Ref<Object> signedOut, signedIn;                                  // what is seen before and after

    void login();

    void enabled() override;
    static void describe(Type<SocialLoginButton>& type);

private:
    void onLoginFinished(bool succeeded);
};

// Tells the network whenever the player opens the game or comes back to it.
class SocialInitializer : public Component {
public:
    void created() override;
    void started() override { report(); }

private:
    static void report();
};
