#pragma once

#include "engine/core/event.h"
#include "engine/core/later.h"

#include <filesystem>
#include <string>
#include <vector>

struct Product {
    std::string id, title, description;
    std::string priceText;  // as the player sees it: "RM 9.90"
    double price = 0;
    std::string currency;  // "MYR"
};

struct Purchase {
    std::string productId, transactionId;
};

// Sells things for real money. Each paid purchase comes through `purchased`, whether just bought, paid late or left
// over from a run that ended too soon, and comes again with the next restore until it is confirmed.
class Store {
public:
    enum class Outcome { Bought, WaitsForPayment, Cancelled, Failed };

    Event<const Purchase&> purchased;  // grant it, save the game, then confirm

    virtual ~Store() = default;
    virtual const Product* find(const std::string& productId) const = 0;  // null until the price list has come
    virtual void buy(const std::string& productId, std::function<void(Outcome)> answer) = 0;  // after `purchased`
    virtual void confirm(const std::string& transactionId) = 0;
    virtual void restore(std::function<void(bool reached)> answer) = 0;
};

// Takes no money. Remembers unconfirmed purchases in a file.
class LocalStore : public Store {
public:
    Outcome outcome = Outcome::Bought;
    bool hasNetwork = true;

    LocalStore(Later& later, std::vector<Product> products, std::filesystem::path file);
    const Product* find(const std::string& productId) const override;
    void buy(const std::string& productId, std::function<void(Outcome)> answer) override;
    void confirm(const std::string& transactionId) override;
    void restore(std::function<void(bool)> answer) override;

private:
    Purchase remember(const std::string& productId);
    void deliver(const Purchase& purchase);
    void save();

    Later& later;
    std::vector<Product> products;
    std::filesystem::path file;
    std::vector<Purchase> unconfirmed;
    bool isListed = false;
    bool triesAgain = false;  // soon, to write the file
};
