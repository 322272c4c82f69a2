#pragma once

#include "stall/engine/counter/portion.h"

namespace kitchen {
class SteamerBowl : public Source {
public:
    bool isEmpty() const { return content.empty(); }
    void fill(const std::string& food);

    void used() override { fill(""); }
    void cameBack() override;

protected:
    void offer() override;

private:
    void show(const std::string& food);
    std::string content;
};

// Keeps cooked curry warm, a bowl each. Parts of its object are the "door" and "Bowl1" to "Bowl6"; the last three
// bowls, and a better look, come with the upgrade.
class SteamerDoor : public CounterPart {
public:
    void started() override;
    bool take(Draggable& thing) override;
    SteamerBowl* firstEmpty() const;  // nullptr: all are full

private:
    SteamerBowl& bowl(int number) const;
    int bowls = 3;
};
}  // namespace kitchen
