#pragma once

#include <optional>
#include <string>

// Coins or gems for real money.
struct Pack {
    enum class Kind { gems, coins } kind;
    int amount;

    void grant() const;  // and saves the game
};

// Which pack a product of the store is: the game's ID and ".gems20", or ".gems20sale" while there is an offer.
// Nothing: the game sells no such pack.
std::optional<Pack> packOf(const std::string& productId);
