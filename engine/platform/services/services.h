#pragma once

#include "engine/net/http.h"
#include "engine/platform/services/ads.h"
#include "engine/platform/services/advertising_id.h"
#include "engine/platform/services/analytics.h"
#include "engine/platform/services/browser.h"
#include "engine/platform/services/cloud_slot.h"
#include "engine/platform/services/preferences.h"
#include "engine/platform/services/sign_in.h"
#include "engine/platform/services/store.h"

#include <map>

// What a phone gives a game. Everything asked here is answered later, exactly once, on the main thread.
struct Services {
    Http& http;
    Preferences& preferences;
    CloudSlot& cloud;
    Store& store;
    Ads& ads;
    SignIn& signIn;
    Analytics& analytics;
    AdvertisingId& advertisingId;
    Browser& browser;
    std::map<std::string, std::string>& settings;  // addresses and keys of web services, see README.md
};

// Those of the running game.
const Services& services();
void answerServices(double now);  // what is due; once a frame

// Stand-ins for a machine without such services. Their public fields say how things turn out.
struct LocalServices {
    LocalServices();
    ~LocalServices();
    LocalServices(const LocalServices&) = delete;

    // Before quitting: answers at once what is due within seconds, so that the last save reaches the cloud.
    void finish();

    Later later;  // the others answer through it
    std::map<std::string, std::string> settings;
    Http http;
    LocalPreferences preferences;
    LocalCloudSlot cloud;
    LocalStore store;
    LocalAdNetwork adNetwork{later};
    Ads ads{later, &adNetwork};
    LocalSignIn signIn{later, preferences};
    LocalAnalytics analytics{later};
    LocalAdvertisingId advertisingId{later};
    Browser browser;

private:
    friend const Services& services();
    LocalServices* before;  // takes over again when this one is gone
    Services all{http, preferences, cloud, store, ads, signIn, analytics, advertisingId, browser, settings};
};
