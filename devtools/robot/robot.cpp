#include "devtools/robot/robot.h"

#include "devtools/commands/commands.h"
#include "devtools/own_home.h"
#include "devtools/play.h"
#include "devtools/robot/clumsy.h"
#include "devtools/robot/cook.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/ui/button.h"
#include "foundation/date_time.h"
#include "foundation/loading.h"
#include "hud/gui_manager.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/other_data.h"
#include "save/save_data.h"
#include "stall/engine/blackboard.h"
#include "tables/stall_table.h"
#include "tables/stalls.h"

#include <cstdio>
#include <map>

namespace {
// From one act to the next; an idle player does nothing in a level.
const std::map<std::string, Seconds> speeds{{"quick", 0.9f}, {"average", 1.3f}, {"slow", 1.8f}, {"idle", 0}};

// Plays a stall from its first level to its last one, touching what a person would touch.
class Robot {
public:
    Robot(const Stall& stall, Seconds pace) : stall(stall), pace(pace) {}

    RobotScore playAll() {
        RobotScore score;
        auto& levels = table.levelScoreData.levelScoring;
        for (auto& level : levels) {
            playLevel(level);
            if (&level != &levels.back()) (&level + 1)->unlock() = 1;  // whoever loses sees all levels too
            int got = level.stars(level.playerHighScore());
            std::printf("level %2d: %d stars, %3d of %d coins, %2d served, %d lost\n", level.level, got,
                        level.playerHighScore(), level.scoreStar3, GameplayData::countOfCustomerServed,
                        GameplayData::countOfCustomerLost);
            score.won += got > 0;
            score.stars += got;
            leaveResult();
            buyItems();
            buyInterior();
        }
        std::printf("%zu levels, %d won, %d stars\n", levels.size(), score.won, score.stars);
        return score;
    }

private:
    // The device's clock goes with the game, for the dining room is built in its time.
    void act(const Act& act, Seconds time) {
        double end = Time::real() + time;
        act.onto.empty() ? play.tap(act.thing) : play.drag(act.thing, act.onto);
        play.wait(static_cast<float>(end - Time::real()));
        DateTimeHelper::setNow(began + std::chrono::milliseconds(static_cast<long long>(Time::real() * 1000)));
    }
    void tap(const std::string& name) {
        answer();
        if (find(name)) act({name, ""}, 1);
    }

    static bool canPress(const char* name) {
        auto* button = find(name) ? find(name)->get<Button>() : nullptr;
        return button && button->isInteractable();
    }

    // Follows the lessons of the menus, and wants no videos.
    void answer() {
        static const char* const answers[] = {"Next", "No", "Ok", "Skip"};
        for (int i = 0; i < 100; ++i) {
            auto* button = std::ranges::find_if(answers, canPress);
            if (button != std::end(answers))
                act({*button, ""}, 1);
            else if (TutorialCore::tutorial && !TutorialCore::touchable.empty() && find(TutorialCore::touchable[0]))
                act({TutorialCore::touchable[0], ""}, 1);
            else
                return;
        }
    }

    void goTo(std::string_view scene, const std::string& button) {
        tap(button);
        arriveAt(scene);
    }
    void arriveAt(std::string_view scene) {
        play.waitUntil([&] { return World::the().scene() == scene && !Loading::isLoading(); }, 20).wait(1);
        answer();
    }

    void playLevel(const LevelScoring& level) {
        if (World::the().scene() != stall.levels) GUIManager::the().openScene(stall.levels);
        arriveAt(stall.levels);
        tap("Level " + std::to_string(level.level));
        tap("Understood");
        goTo(stall.play, "Start");
        double end = Time::real() + 900;
        while (!find("Continue") && Time::real() < end) {
            auto next = canPress("Next") ? Act{"Next", ""} : nextAct(pace).value_or(Act{});
            if (pace && !next.thing.empty())
                act(next, pace);
            else
                play.wait(0.3f);
        }
        play.wait(4);
        answer();
    }

    void leaveResult() {
        answer();
        for (auto* button : {"Shop", "Continue"})
            if (canPress(button)) return goTo(stall.shop, button);
    }

    // The cheapest step that makes something better.
    static const UpgradeItem* best(const std::vector<UpgradeItem>& items, bool unlocked) {
        const UpgradeItem* found = nullptr;
        auto price = [](const UpgradeItem& item) { return item.upgradeStat[item.level()].price; };
        for (auto& item : items) {
            if ((unlocked && !item.unlock()) || item.upgrading() ||
                item.level() >= static_cast<int>(item.upgradeStat.size()))
                continue;
            auto& step = item.upgradeStat[item.level()];
            if (step.benefit <= 0 || step.price > OtherData::totalMoney() ||
                step.playerLevelNeeded > OtherData::playerLevel())
                continue;
            if (!find(item.name)) continue;  // not for sale
            if (!found || price(item) < price(*found)) found = &item;
        }
        return found;
    }

    // Scrolls the list of goods until one sees it.
    void lookFor(const std::string& name) {
        for (int i = 0; i < 12 && find(name); ++i) {
            float away = find(name)->worldPosition().y - find("list")->worldPosition().y;
            if (std::abs(away) < 2.4f) return;
            play.swipe("list", {0, std::clamp(-away * pixelsPerUnit, -300.f, 300.f)});
        }
    }

    void buyItems() {
        if (World::the().scene() != stall.shop) return;
        for (std::size_t list = 0; list < std::max<std::size_t>(table.shops.tabs.size(), 1); ++list) {
            if (list) tap(table.shops.tabs[list]);
            while (auto* item = best(table.upgradeItem, true)) {
                int before = item->level();
                lookFor(item->name);
                tap(item->name);
                tap("BuyForCoins");
                if (item->level() == before) break;
            }
        }
    }

    void buyInterior() {
        if (World::the().scene() == stall.shop) goTo(stall.interior, "Interior");
        if (World::the().scene() != stall.interior) return;
        if (find("done")) tap("done");
        if (auto* item = best(table.upgradeInteriorItem, false)) tap(item->name), tap("buy");
        goTo(stall.levels, "Levels");
    }

    const Stall& stall;
    Seconds pace;
    StallTable& table = StallTable::of(stall.name);
    DateTime began = DateTimeHelper::now();
    Play play{stall.levels};
};
}  // namespace

RobotScore playStall(ShopName shop, const std::string& speed) {
    dice::seed(1);
    if (stallOf(shop).lock) SaveData::gameData().playerLevel = 11;  // who comes here has played the Kitchen
    return Robot(stallOf(shop), speeds.at(speed)).playAll();
}

// "breakfast"
static std::optional<ShopName> stallCalled(const std::string& word) {
    for (auto& [name, number] : namesOf(ShopName{}))
        if (auto shop = static_cast<ShopName>(number); stallOf(shop).picture == word && stallOf(shop).isBuilt())
            return shop;
    return {};
}

int commands::robot(const Words& words) {
    std::string option = words.size() == 3 ? words[1] : "", value = words.size() == 3 ? words[2] : "average";
    int levels = option == "--clumsy" ? static_cast<int>(toNumber(value).value_or(0)) : 0;
    bool isKnown = levels > 0 || (speeds.contains(value) && (option == "--speed" || words.size() == 1));
    auto shop = stallCalled(words.empty() ? "" : words[0]);
    if (!shop || !isKnown) {
        std::fprintf(stderr,
                     "usage: ./run robot kitchen|breakfast... [--speed quick|average|slow|idle]\n"
                     "       ./run robot kitchen|breakfast... --clumsy LEVELS   with slips and pauses, to find what "
                     "gets stuck or lost\n");
        return 2;
    }
    OwnHome home;
    int problems = 0;
    if (levels) {
        problems = playClumsily(*shop, levels);
        std::printf("%d levels, %d problems\n", levels, problems);
    } else {
        playStall(*shop, value);
    }
    return problems ? 1 : 0;
}
