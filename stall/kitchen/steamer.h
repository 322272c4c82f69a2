#pragma once

#include "stall/engine/cooking/portion.h"

class SteamerBowl;

// Keeps cooked curry warm, a bowl each. Parts of its object are the "door" and "Bowl1" to "Bowl6"; the last three
// bowls, and a better look, come with the upgrade.
class SteamerDoor : public CounterPart {
public:
    void started() override;
    bool take(Draggable& thing) override;

private:
    SteamerBowl& bowl(int number) const;
    int bowls = 3;
};

class SteamerBowl : public Source {
public:
    const std::string& food() const { return content; }
    void fill(const std::string& food);

    void tapped() override;
    void used() override { fill(""); }
    void cameBack() override { fill(content); }

private:
    void show(const std::string& food);
    std::string content;
};
