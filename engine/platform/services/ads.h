#pragma once

#include "engine/core/event.h"
#include "engine/core/later.h"

#include <memory>
#include <string>

enum class AdKind { RewardedVideo, Interstitial };

// The library of an ad company. It tells about a running ad in whatever order, as often and as late as it pleases.
class AdNetwork {
public:
    enum class Signal { Opened, Rewarded, Closed, Failed };

    virtual ~AdNetwork() = default;
    virtual void start(const std::string& /*applicationKey*/) {}
    virtual void setPaused(bool) {}
    virtual bool has(AdKind) const = 0;
    virtual void load(AdKind, std::function<void(bool loaded)> answer) = 0;
    virtual void show(AdKind, std::function<void(Signal)> tell) = 0;
};

// Shows one ad at a time and puts its network in order: each show that begins ends with exactly one closed or
// failedToShow, never within the asking call, and a reward comes before closed.
class Ads {
public:
    struct Events {
        Event<> completed;  // the player earned the reward
        Event<> closed;
        Event<> failedToShow;
        Event<> failedToLoad;
    };
    Events video, interstitial;

    // Without a network every show fails.
    Ads(Later& later, AdNetwork* network) : later(later), network(network) {}

    void start(const std::string& applicationKey);
    void setPaused(bool paused);
    bool has(AdKind kind) const { return network && network->has(kind); }
    void load(AdKind kind);
    // False, and no event, while another ad is shown.
    bool show(AdKind kind);

private:
    struct Show {
        Events& events;
        bool opened = false, rewarded = false, closed = false;
    };
    void hear(const std::shared_ptr<Show>& show, AdNetwork::Signal signal);
    void endIn(double seconds, const std::shared_ptr<Show>& show, Event<>& ending);
    void end(const std::shared_ptr<Show>& show, Event<>& ending);
    Events& eventsOf(AdKind kind) { return kind == AdKind::RewardedVideo ? video : interstitial; }

    Later& later;
    AdNetwork* network;
    std::shared_ptr<Show> running;
};

// Plays no picture, only the time of one.
class LocalAdNetwork : public AdNetwork {
public:
    enum class Outcome { Watched, ClosedEarly, ClosedBeforeReward, Fails, NoneLoaded, NeverAnswers };
    Outcome outcome = Outcome::Watched;
    double length = 2;  // seconds

    explicit LocalAdNetwork(Later& later) : later(later) {}
    bool has(AdKind) const override { return outcome != Outcome::NoneLoaded; }
    void load(AdKind kind, std::function<void(bool)> answer) override;
    void show(AdKind kind, std::function<void(Signal)> tell) override;

private:
    Later& later;
};
