#pragma once

#include <map>
#include <string>
#include <vector>

// Answers what the game asks of its web services, for play and tests on one machine.
class GameServer {
public:
    std::string time;                          // "2026-12-31 14:07:42"; empty: that of this machine
    std::string news = "[]";                   // items as JSON
    std::map<std::string, std::string> files;  // by path: pictures of the news

    std::string answer(const std::string& request);

private:
    struct Record {
        std::string userId, productId, transactionId;
    };
    std::vector<Record> purchases;
};
