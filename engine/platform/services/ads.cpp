/*
 * Turns the signals of an ad network into an orderly course of events. Every show has a Show of
 * its own, which its callbacks and time limits share; running points to the current one, and
 * whatever arrives for another is dropped. Signals and endings pass through later, and the first
 * ending to come clears running, so those still waiting do nothing.
 */
#include "engine/platform/services/ads.h"

using Signal = AdNetwork::Signal;

static constexpr double timeToOpen = 15, longestAd = 300, timeForLateReward = 0.5;  // seconds

void Ads::start(const std::string& applicationKey) {
    if (network) network->start(applicationKey);
}

void Ads::setPaused(bool paused) {
    if (network) network->setPaused(paused);
}

void Ads::load(AdKind kind) {
    auto answer = [this, kind](bool loaded) {
        // Without a network the answer comes inside load itself; going through later keeps the
        // listener from being called before load returns.
        if (!loaded) later.in(0, [this, kind] { eventsOf(kind).failedToLoad(); });
    };
    if (network)
        network->load(kind, answer);
    else
        answer(false);
}

bool Ads::show(AdKind kind) {
    if (running) return false;
    // Taken before the network is asked, so that a show bound to fail also blocks others until its
    // failure is told.
    auto show = running = std::make_shared<Show>(eventsOf(kind));
    if (!has(kind)) {
        endIn(0, show, show->events.failedToShow);
        return true;
    }
    // Needs no cancelling: it does nothing once a signal has come, and end ignores a show that is
    // over.
    later.in(timeToOpen, [=, this] {
        if (!show->opened) end(show, show->events.failedToShow);
    });
    network->show(kind, [=, this](Signal signal) { later.in(0, [=, this] { hear(show, signal); }); });
    return true;
}

void Ads::hear(const std::shared_ptr<Show>& show, Signal signal) {
    if (show != running) return;
    bool wasRewarded = show->rewarded;
    show->opened = true;
    switch (signal) {
    // An ad that never tells of its closing is ended after 300 seconds, so it can't block the next
    // one for good.
    case Signal::Opened: endIn(longestAd, show, show->events.closed); break;
    case Signal::Rewarded:
        show->rewarded = true;
        if (!wasRewarded) show->events.completed();
        if (show->closed) end(show, show->events.closed);
        break;
    case Signal::Closed:
        show->closed = true;
        // A reward may come after the closing. If it comes 0.1 seconds later, completed and closed
        // are told at once, and the end still waiting here finds another show or none running.
        endIn(wasRewarded ? 0 : timeForLateReward, show, show->events.closed);
        break;
    // A failure after the reward counts as a closing, since the player has already been told of
    // the reward.
    case Signal::Failed: end(show, wasRewarded ? show->events.closed : show->events.failedToShow); break;
    }
}

void Ads::endIn(double seconds, const std::shared_ptr<Show>& show, Event<>& ending) {
    // The ending is held by reference, not copied: it is an event of this Ads, which must outlive
    // the wait.
    later.in(seconds, [=, this, &ending] { end(show, ending); });
}

void Ads::end(const std::shared_ptr<Show>& show, Event<>& ending) {
    if (show != running) return;
    running = nullptr;  // a listener may ask for the next ad
    ending();
}

void LocalAdNetwork::load(AdKind, std::function<void(bool)> answer) {
    later.in(0.5, [=, this] { answer(outcome != Outcome::NoneLoaded); });
}

void LocalAdNetwork::show(AdKind kind, std::function<void(Signal)> tell) {
    auto after = [&](double seconds, Signal signal) { later.in(seconds, [=] { tell(signal); }); };
    if (outcome == Outcome::NeverAnswers) return;
    if (outcome == Outcome::Fails) return after(0.5, Signal::Failed);
    after(0.2, Signal::Opened);
    bool pays = kind == AdKind::RewardedVideo && outcome != Outcome::ClosedEarly;
    // With a length of 2, ClosedBeforeReward closes at 2 and rewards at 2.1, within the half
    // second that Ads waits.
    if (pays) after(outcome == Outcome::ClosedBeforeReward ? length + 0.1 : length, Signal::Rewarded);
    after(length, Signal::Closed);
}
