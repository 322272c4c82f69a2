#pragma once

#include "engine/net/http.h"
#include "foundation/date_time.h"

#include <filesystem>
#include <map>

// What a caller asks of the server. All of it may be odd bytes.
struct ServerCall {
    std::string origin;  // "http://localhost:8642": how the caller reaches the server
    std::string path;    // "/news/GetNewsData.php"
    std::map<std::string, std::string> form;
    DateTime now = wallClock();

    static DateTime wallClock();  // of this machine, without its time zone: days and weeks begin at its midnight
};

// All of the game's web services: /news/, /purchases/ and /events/ with its leaderboards. The built-in stand-in calls
// it directly, "./run serve" for each request over HTTP. Any thread may.
struct GameServer {
    std::filesystem::path recordsFile;  // scores and purchases
    std::string key;                    // news and leaderboards ask callers for it; empty: they don't

    HttpReply answer(const ServerCall& call) const;
};
