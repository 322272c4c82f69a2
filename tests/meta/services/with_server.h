#pragma once

#include "devtools/known_stalls.h"
#include "devtools/play.h"
#include "devtools/webserver/web_server.h"
#include "engine/platform/files.h"
#include "save/save_data.h"

#include <gtest/gtest.h>

#include <mutex>
#include <nlohmann/json.hpp>

// A player on the map whose game knows a server.
struct WithServer : testing::Test {
    std::mutex mutex;              // guards what the server answers
    std::optional<DateTime> time;  // of the server, if not the device's
    std::string news = "[]";
    std::map<std::string, std::string> pages;  // answered instead, by path
    std::set<std::string> missing;             // paths
    std::optional<std::string> broken;         // answered instead of anything
    std::vector<ServerCall> calls;
    GameServer game{files::playerFolder() / "server.json"};
    WebServer server{[this](const ServerCall& call) { return answerTo(call); }};
    Play play{"MainMenu"};

    WithServer() {
        DateTimeHelper::setNow(DateTimeHelper::read("2026-03-01 09:00:00"));
        play.phone.settings["newsAddress"] = server.url("/news/");
        play.phone.settings["purchaseAddress"] = server.url("/purchases");
        SaveData::gameData().kitchenData.tutorialMenu.setDone(true);
        knowTheNewStalls();
    }
    HttpReply answerTo(ServerCall call) {
        std::lock_guard lock(mutex);
        calls.push_back(call);
        if (broken) return {.status = 200, .body = *broken};
        if (pages.contains(call.path)) return {.status = 200, .body = pages[call.path]};
        if (missing.contains(call.path)) return {.status = 404};
        call.now = time.value_or(call.now);
        HttpReply reply = game.answer(call);
        if (call.path != "/news/GetNewsData.php") return reply;
        auto withNews = nlohmann::json::parse(reply.body);
        withNews["m_news"] = nlohmann::json::parse(news);
        return {.status = reply.status, .body = withNews.dump()};
    }
    // The server answers in its own time, whatever the game's clock says.
    void waitUntil(const std::function<bool()>& over) {
        auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (!over() && std::chrono::steady_clock::now() < end) play.wait(0.03f);
        EXPECT_TRUE(over());
    }
};
