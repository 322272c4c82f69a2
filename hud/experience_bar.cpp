/*
 * Redraws level, experience and bar from OtherData whenever GUIManager's event comes, and listens
 * only while enabled. The event's number doesn't get added here; it only tells a gain from a plain
 * redraw. What was shown last is remembered, so that the next count starts from there.
 */
#include "hud/experience_bar.h"

#include "foundation/moves.h"
#include "foundation/sound/sound_handler.h"
#include "hud/counting_text.h"
#include "hud/gui_manager.h"
#include "save/other_data.h"

void ExperienceBar::enabled() { GUIManager::updatingPlayerExpEvent.add(this, &ExperienceBar::updatePlayerExpLevel); }
void ExperienceBar::disabled() {
    GUIManager::updatingPlayerExpEvent.remove(this, &ExperienceBar::updatePlayerExpLevel);
}

void ExperienceBar::updatePlayerExpLevel(int exp) {
    const int level = OtherData::playerLevel(), experience = OtherData::playerExp();
    const bool hasRisen = exp > 0 && level > shownLevel;  // not when another save is shown
    if (hasRisen) {
        SoundHandler::playSound("level-up");
        moves::tap(playerLevelText->object());
        // After a new level the bar fills from empty instead of sliding back.
        expStatFill->amount = 0;
    }
    playerLevelText->words = std::to_string(level);
    countText(*currentXPText, hasRisen ? 0 : shownExperience, experience);
    bool isTop = level >= OtherData::totalPlayerLevel();
    motion::kill(*expStatFill, &expStatFill->amount);
    // The cast avoids integer division: 30 of 120 fills 0.25, not 0. At the top level the bar is
    // simply full.
    motion::to(*expStatFill, expStatFill->amount, isTop ? 1 : experience / float(OtherData::maxPlayerExp()), 1);
    shownLevel = level;
    shownExperience = experience;
}

void ExperienceBar::describe(Type<ExperienceBar>& type) {
    type.field("currentXPText", &ExperienceBar::currentXPText, "experience gathered at this level")
        .field("playerLevelText", &ExperienceBar::playerLevelText)
        .field("expStatFill", &ExperienceBar::expStatFill, "full when the level is done");
}
