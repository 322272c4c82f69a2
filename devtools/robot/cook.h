#pragma once

#include "devtools/robot/cookbook.h"
#include "devtools/robot/player.h"

// Plays any counter like a sensible person: sees who waits for what and what cooks, and walks back from each order
// through the recipes to the next thing to do.
class Cook : public Player {
public:
    void checkLevel() override;
    std::vector<std::string> troubles() override;

protected:
    std::optional<Act> think(Seconds pace) override;

private:
    Cookbook book;
};
