#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/motion/animator.h"

// Somebody who strolls along the streets of the map, and now and then says something.
class CharacterBehaviour_Map : public Component {
public:
    std::vector<std::string> messages;  // keys of texts
    float moveSpeed = 1;                // units of the map a second
    Seconds minWaitTime = 1, maxWaitTime = 5;
    Seconds messageDuration = 3;
    Ref<Animator> figure;
    Ref<Sprite> body;
    Ref<Text> messageText;  // its parent is the bubble

    std::string look = "adik";  // the drawings adik-happy and adik-back
    std::vector<Vec2> way;      // places one after the other; they walk from each to the next or back
    int place = 0;              // the one where it stands

    void started() override { start(live()); }
    void update() override;
    static void describe(Type<CharacterBehaviour_Map>& type);

private:
    Routine live();
    void turn(Vec2 towards);
    void say(const std::string& key);
};

// Puts them on the map, no two alike as long as there are looks.
class CharacterSpawner_Map : public Component {
public:
    int maxSpawn = 1;
    std::vector<std::string> looks;
    std::vector<Vec2> way;

    void started() override;
    static void describe(Type<CharacterSpawner_Map>& type);
};
