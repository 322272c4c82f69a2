#pragma once

class Visitor;

// What a robot doesn't spend.
struct Savings {
    float coins = 0;
    int gems = 0;
};

// Goes from a level's result through the item shop and the dining room to the level list. It buys the cheapest steps
// that make something better, for coins, and gives gems only where a step takes both.
void goShopping(Visitor& visitor, Savings savings = {});
