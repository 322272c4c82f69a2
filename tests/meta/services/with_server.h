#pragma once

#include "devtools/commands/game_server.h"
#include "devtools/commands/tiny_server.h"
#include "devtools/play.h"
#include "foundation/date_time.h"
#include "save/save_data.h"

#include <gtest/gtest.h>

#include <mutex>

// A player on the map whose game knows a server.
struct WithServer : testing::Test {
    std::mutex mutex;
    GameServer game;
    std::string broken;  // answered instead
    TinyServer server{[this](const std::string& request) {
        std::lock_guard lock(mutex);
        return broken.empty() ? game.answer(request) : broken;
    }};
    Play play{"MainMenu"};

    WithServer() {
        DateTimeHelper::setNow(DateTimeHelper::read("2026-03-01 09:00:00"));
        play.phone.settings["newsAddress"] = server.url("/news/");
        play.phone.settings["purchaseAddress"] = server.url("/purchases");
        SaveData::gameData().kitchenData.tutorialMenu.setDone(true);
    }
    // The server answers in its own time, whatever the game's clock says.
    void waitUntil(const std::function<bool()>& over) {
        auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (!over() && std::chrono::steady_clock::now() < end) play.wait(0.03f);
        EXPECT_TRUE(over());
    }
};
