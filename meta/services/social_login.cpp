/*
 * Signs the player in on request, switches between the signed-in and signed-out views, and reports
 * each activation of the game. Both components share one sign-in service, and whichever comes
 * first starts it. Every result, also that of an earlier sign-in, passes through onLoginFinished,
 * which sets the views and tells the listeners.
 */
#include "meta/services/social_login.h"

#include "engine/core/log.h"
#include "engine/game.h"
#include "engine/platform/services/services.h"
#include "engine/scene/object.h"
#include "foundation/texts/localization_manager.h"
#include "foundation/views/message_box.h"
#include "meta/services/analytics_events.h"
#include "meta/services/audience_pixel.h"

void SocialLoginButton::enabled() {
    if (!services().signIn.isStarted()) services().signIn.start();
    signedIn->setActive(false);
    signedOut->setActive(true);
    // A player who is already signed in raises loginSucceededEvent again each time the button is
    // enabled.
    if (services().signIn.isSignedIn()) onLoginFinished(true);
}

void SocialLoginButton::login() {
    AudiencePixel::onAppLogin();
    if (services().signIn.isSignedIn()) return onLoginFinished(true);
    // The callback's own flag is ignored; the service's state decides. The button may be gone when
    // the answer comes, hence the Ref.
    services().signIn.signIn(permissions, [self = Ref(this)](bool) {
        if (self) self->onLoginFinished(services().signIn.isSignedIn());
    });
}

void SocialLoginButton::onLoginFinished(bool succeeded) {
    inform(succeeded ? "The player is signed in." : "The player could not be signed in.");
    signedIn->setActive(succeeded);
    signedOut->setActive(!succeeded);
    if (!succeeded)
        return MessageBox::the().show(LocalizationManager::localize("Message_LoginFailed"), MessageBoxButtons::Ok);
    AppAnalyticsLogEvent::socialLogInEvent();
    loginSucceededEvent();
}

void SocialLoginButton::describe(Type<SocialLoginButton>& type) {
    type.field("permissions", &SocialLoginButton::permissions, "what it asks to read")
        .field("signedOut", &SocialLoginButton::signedOut, "seen until the player is signed in")
        .field("signedIn", &SocialLoginButton::signedIn, "seen afterwards")
        .method("Login", &SocialLoginButton::login);
}

void SocialInitializer::created() {
    game::backgrounded.add(this, [](bool away) {
        if (!away) report();
    });
}

void SocialInitializer::report() {
    auto& signIn = services().signIn;
    // Handed to start() when the service isn't running yet, so the report waits for it.
    auto tell = [] { services().signIn.reportActivation(); };
    if (signIn.isStarted())
        tell();
    else
        signIn.start(tell);
}
