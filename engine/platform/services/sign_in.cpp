/*
 * Plays a sign-in that ends as the outcome field says, with the user kept in the preferences.
 */
#include "engine/platform/services/sign_in.h"

void LocalSignIn::start(std::function<void()> answer) {
    started = true;
    if (answer) later.in(0.1, std::move(answer));
}

void LocalSignIn::signIn(const std::vector<std::string>& asked, std::function<void(bool)> answer) {
    permissions = asked;
    later.in(0.5, [this, answer = std::move(answer)] {
        // The outcome counts when the answer is due. Someone signed in before stays so if it
        // fails, and the answer is then true.
        if (outcome == Outcome::SignsIn) preferences.setString(key, "local-player");
        answer(isSignedIn());
    });
}
