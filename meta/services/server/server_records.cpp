/*
 * Reads all records when constructed, changes them in memory and writes the whole file back after
 * a change. Each object holds the one lock of the process for as long as it lives, so make it, use
 * it and let it go: a second one in the same thread would wait for itself.
 */
#include "meta/services/server/server_records.h"

#include "engine/core/log.h"
#include "engine/platform/files.h"

using nlohmann::json;

static constexpr std::size_t largestFile = 4 << 20;  // bytes: each call reads it whole

ServerRecords::ServerRecords(std::filesystem::path path) : file(std::move(path)) {
    std::error_code none;
    if (!std::filesystem::exists(file, none)) return;
    try {
        // A file that is too large or can't be read yields no text, so the parser throws for it
        // too. It is then moved away, as the next save() would overwrite it.
        json all = json::parse(files::read(file, largestFile).value_or(""));
        all.at("scores").get_to(scores);
        all.at("purchases").get_to(purchases);
    } catch (const json::exception&) {
        report("The server's records can't be read, and now lie in " + files::setAside(file).string());
    }
}

bool ServerRecords::save() const {
    std::string text = json{{"scores", scores}, {"purchases", purchases}}.dump();
    // The limit is the one used for reading, so save() doesn't write a file that the next call
    // would refuse.
    return text.size() <= largestFile && files::write(file, text);
}

bool ServerRecords::addPurchase(const std::string& player, const std::string& product, const std::string& transaction) {
    // A transaction that is already known keeps its product and counts as kept, so a client can
    // send it again.
    bool isNew = purchases[player].emplace(transaction, product).second;
    return !isNew || save();
}

bool ServerRecords::keepBest(const std::string& board, const std::string& player, int score) {
    auto [best, isFirst] = scores[board].emplace(player, score);
    // With a best of 120, a score of 90 changes nothing and still succeeds, while 150 replaces it.
    // A player's first score is written even if it is 0.
    if (!isFirst && score <= best->second) return true;
    best->second = score;
    return save();
}

std::vector<json> ServerRecords::purchasesOf(const std::string& player) const {
    std::vector<json> list;
    if (auto own = purchases.find(player); own != purchases.end())
        for (auto& [transaction, product] : own->second)
            list.push_back({{"userId", player}, {"productId", product}, {"transactionId", transaction}});
    return list;
}

std::vector<json> ServerRecords::ranking(const std::string& board) const {
    std::multimap<int, std::string, std::greater<>> byScore;
    if (auto found = scores.find(board); found != scores.end())
        for (auto& [player, score] : found->second) byScore.emplace(score, player);
    std::vector<json> list;
    std::size_t rank = 0;
    for (auto& [score, player] : byScore) {
        // Equal scores share a rank and the next one skips ahead: 90, 70, 70, 50 get the ranks 1,
        // 2, 2, 4.
        if (list.empty() || list.back()["score"] != score) rank = list.size() + 1;
        list.push_back({{"userID", player}, {"score", score}, {"rank", rank}});
    }
    return list;
}
