/*
 * Runs a list of goals from its table to the reward. Events of the game lead to
 * checkingAchievement, which marks goals as reached, tells the news and counts the badges; opening
 * the list builds a row for each goal, and its button leads to claim. Subclasses decide which
 * goals are open, where their records lie and how progress is measured. The goals stay in `all`,
 * to which rows and lists keep pointers, so it must not change once created() has filled it.
 */
#include "meta/tasks/achievement_core.h"

#include "engine/data/xml.h"
#include "engine/scene/scene_file.h"
#include "foundation/sound/sound_handler.h"
#include "hud/flying_coins.h"
#include "hud/gui_manager.h"
#include "save/progress.h"

void AchievementCore::created() {
    GoalList read;
    readXml(table, read);
    all = std::move(read.goal);
    using enum AchievementType;
    // Makes a listener that ignores whatever its event passes along. The types are copied, since
    // the listener outlives this call.
    auto checks = [this](std::vector<AchievementType> types) {
        return [this, types](auto&&...) { checkingAchievement(types); };
    };
    progress::levelEnded.add(this, checks({}));  // also a day's guests: they are added up only now
    progress::customerLeft.add(this, checks({Customer, CustomerBreakfast, CustomerSnack}));
    GUIManager::moneyChangedEvent.add(this, checks({Money}));
    GUIManager::playerLevelChangedEvent.add(this, checks({PlayerLevel}));
}

void AchievementCore::checkingAchievement(const std::vector<AchievementType>& types) {
    for (auto* goal : goals())
        if (types.empty() || std::ranges::count(types, goal->type)) check(*goal, true);
    checkPendingClaim();
}

void AchievementCore::check(const Goal& goal, bool shouldPopup) {
    // A goal once reached stays reached, even if its measure falls later, and so is told only
    // once. With a condition of 5, a measure of 4 returns here and 5 goes on.
    if (record(goal).hadAchieve || measure(goal) < goal.condition) return;
    record(goal).hadAchieve = true;
    if (shouldPopup) popouts->tell(occasion, goal.achieveName);
}

void AchievementCore::checkPendingClaim() {
    auto isPending = [&](const Goal* goal) { return record(*goal).hadAchieve && !record(*goal).hadClaim; };
    auto pending = std::ranges::count_if(goals(), isPending);
    for (auto& badge : pendingClaim) {
        badge->words = std::to_string(pending);
        // Hides the parent, so the badge's background goes along with its number.
        badge->object().parent()->setActive(pending > 0);
    }
}

void AchievementCore::openList() {
    for (auto& row : list->content->children()) row->destroy();
    for (auto* goal : goals()) addRow(*goal);
    checkPendingClaim();
    GUIManager::the().changePanel(panel);
    list->scrollTo(0);
}

// What can be claimed comes first.
void AchievementCore::addRow(const Goal& goal) {
    // Catches a goal that was reached without one of the events above; no news, since the player
    // is looking at the list.
    check(goal, false);
    auto& state = record(goal);
    Object& object = scenes::make("tasks/row", list->content.get());
    object.rename(goal.achieveName);
    auto& row = *object.get<GoalRow>();
    row.show(goal, state);
    // A goal not yet reached gets no claim listener, only its progress if it has one to count.
    if (!state.hadAchieve) {
        row.progress->setActive(isCounted(goal));
        return row.showProgress(measure(goal), goal.condition);
    }
    // Each such row goes to the very top, so they end up in reverse: of A, B and C, with A and C
    // to be claimed, the list reads C, A, B.
    if (!state.hadClaim) object.moveTo(0);
    row.claim->onClick.add(this, std::function<void()>([this, &goal, &row] { claim(goal, row); }));
}

void AchievementCore::claim(const Goal& goal, GoalRow& row) {
    auto& state = record(goal);
    // Marks the goal as claimed before anything is paid, so a second press finds the mark and pays
    // nothing.
    if (!state.hadAchieve || std::exchange(state.hadClaim, true)) return;
    flyCoins(row.claim->object().worldPosition(), "MoneyPoints");
    Object& stars = scenes::make("tasks/stars", panel.get());
    stars.setWorldPosition(row.claim->object().worldPosition());
    stars.destroy(1);
    SoundHandler::playSound(Sound::coins);
    row.show(goal, state);
    GUIManager::the().updatePlayerTotalMoney(goal.rewardMoney, true);
    GUIManager::the().updatePlayerExpLevel(goal.rewardExp);
    checkPendingClaim();
}

void AchievementCore::describe(Type<AchievementCore>& type) {
    type.field("table", &AchievementCore::table, "of its goals, in assets")
        .field("occasion", &AchievementCore::occasion, "key of what the news say")
        .field("panel", &AchievementCore::panel)
        .field("list", &AchievementCore::list, "its content holds the rows")
        .field("pendingClaim", &AchievementCore::pendingClaim, "badges, there while something can be claimed")
        .field("popouts", &AchievementCore::popouts)
        .method("OpenList", &AchievementCore::openList);
}
