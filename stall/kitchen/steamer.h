#pragma once

#include "stall/engine/cooking/portion.h"

// Keeps cooked curry warm, a bowl each. Its "Bowl1" to "Bowl6" are parts of its object; the last three come with the
// upgrade.
class SteamerDoor : public CounterPart {
public:
    bool take(Draggable& thing) override;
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
