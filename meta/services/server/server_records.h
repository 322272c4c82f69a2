#pragma once

#include <filesystem>
#include <mutex>
#include <nlohmann/json.hpp>

// The scores and purchases that the server keeps, in one file. They are open to one thread at a time.
class ServerRecords {
public:
    explicit ServerRecords(std::filesystem::path file);

    // False: it is not kept, for the file is full or can't be written.
    bool addPurchase(const std::string& player, const std::string& product, const std::string& transaction);
    bool keepBest(const std::string& board, const std::string& player, int score);

    std::vector<nlohmann::json> purchasesOf(const std::string& player) const;
    std::vector<nlohmann::json> ranking(const std::string& board) const;  // the best first; equal scores share a rank

private:
    bool save() const;

    static inline std::mutex mutex;
    std::lock_guard<std::mutex> lock{mutex};
    std::filesystem::path file;
    std::map<std::string, std::map<std::string, int>> scores;             // by board, then by player
    std::map<std::string, std::map<std::string, std::string>> purchases;  // products by player, then by transaction
};
