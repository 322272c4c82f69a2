#include "stall/kitchen/level_kitchen.h"

#include "engine/scene/object.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/save_data.h"
#include "stall/engine/blackboard.h"

void LevelKitchen::created() {
    if (Instance && Instance != this) return object().destroy();
    Instance = this;
}

void LevelKitchen::setCookingTimes() {
    enum Row { wok, fryer, pots, stove, dispensers, pan };
    GameplayData::maxCookAyam = cookingTime(fryer) + cookingTime(stove);
    GameplayData::maxCookOther = cookingTime(wok) + cookingTime(stove);
    GameplayData::maxCookPot = cookingTime(pots) + cookingTime(stove);
    GameplayData::maxCookRoti = cookingTime(pan) + cookingTime(stove);
    GameplayData::maxRefillDrink = cookingTime(dispensers);
}

bool LevelKitchen::teaches(int level) {
    GameData_Kitchen& save = SaveData::gameData().kitchenData;
    if (level == 0) save.tutorialDragging.setDone(false);  // the first level is always played with its tutorial
    struct Lesson {
        int first, last;
        TutorialState& state;
    };
    for (auto& lesson : {Lesson{0, 0, save.tutorialDragging}, Lesson{2, 3, save.tutorialDrink}, Lesson{4, 5, save.tutorialCookPot},
                         Lesson{14, 16, save.tutorialCookAyam}, Lesson{18, 19, save.tutorialCookOther}})
        if (lesson.first <= level && level <= lesson.last) {
            TutorialCore::handWaits = level == lesson.first;
            return !lesson.state.done();
        }
    return false;
}
