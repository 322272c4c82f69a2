#pragma once

#include "engine/core/later.h"

#include <string>
#include <utility>
#include <variant>
#include <vector>

// One thing worth counting, for one of the four services that count.
struct AnalyticsEvent {
    enum class Service { Engine, App, Social, Attribution };
    using Value = std::variant<int, float, std::string>;

    Service service;
    std::string name;  // for Attribution its token
    std::vector<std::pair<std::string, Value>> values;
    double revenue = 0;
    std::string currency;
};

class Analytics {
public:
    virtual ~Analytics() = default;
    // The app service first repairs what it needs on the device; 0 means that it is ready.
    virtual void prepare(std::function<void(int status)> answer) = 0;
    virtual void setCollecting(bool on) = 0;
    virtual void startMeasurement(const std::string& publisherId, const std::string& publisherSecret) = 0;
    virtual void send(AnalyticsEvent event) = 0;
};

// Sends nothing, and keeps the latest events.
class LocalAnalytics : public Analytics {
public:
    std::vector<AnalyticsEvent> sent;
    int status = 0;
    bool isCollecting = false, isMeasuring = false;

    explicit LocalAnalytics(Later& later) : later(later) {}
    void prepare(std::function<void(int)> answer) override {
        later.in(0.1, [this, answer = std::move(answer)] { answer(status); });
    }
    void setCollecting(bool on) override { isCollecting = on; }
    void startMeasurement(const std::string&, const std::string&) override { isMeasuring = true; }
    void send(AnalyticsEvent event) override {
        if (sent.size() == 1000) sent.erase(sent.begin(), sent.begin() + 500);
        sent.push_back(std::move(event));
    }

private:
    Later& later;
};
