#pragma once

#include "engine/core/later.h"

#include <string>

// The number by which ad companies know this device. Empty while the player does not want to be tracked.
class AdvertisingId {
public:
    using Answer = std::function<void(const std::string& id, bool isTrackingOn, const std::string& error)>;

    virtual ~AdvertisingId() = default;
    virtual void ask(Answer answer) = 0;
};

class LocalAdvertisingId : public AdvertisingId {
public:
    bool isTrackingOn = false;
    std::string id = "00000000-0000-4000-8000-000000000000";
    std::string error;

    explicit LocalAdvertisingId(Later& later) : later(later) {}
    void ask(Answer answer) override {
        later.in(0.1, [=, this] {
            bool isKnown = isTrackingOn && error.empty();
            answer(isKnown ? id : "", isTrackingOn, error);
        });
    }

private:
    Later& later;
};
