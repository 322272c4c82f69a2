#include "devtools/robot/robot.h"

#include "devtools/commands/commands.h"
#include "devtools/own_home.h"
#include "devtools/play.h"
#include "devtools/robot/carnival_robot.h"
#include "devtools/robot/clumsy.h"
#include "devtools/robot/player.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/ui/button.h"
#include "foundation/date_time.h"
#include "foundation/loading.h"
#include "hud/gui_manager.h"
#include "meta/tutorials/tutorial_core.h"
#include "save/other_data.h"
#include "save/save_data.h"
#include "stall/engine/level/running_level.h"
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
            if (&level != &levels.back()) (&level + 1)->unlock() = 1;  // a robot that loses goes on too
            int got = level.stars(level.playerHighScore());
            std::printf("level %2d: %d stars, %3d of %d coins, %2d served, %d lost\n", level.level, got,
                        level.playerHighScore(), level.scoreStar3, RunningLevel::the()->served,
                        RunningLevel::the()->lost);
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
        perform(play, act);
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
            else if (auto asked = tutorialAct())
                act(*asked, 1);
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
        if (table.shops.boosts) {
            tap("Understood");
            tap("Start");
        }
        play.waitUntil([&] { return World::the().scene() == stall.play && !Loading::isLoading(); }, 20).wait(1);
        if (!RunningLevel::the())
            throw std::runtime_error("The robot could not open level " + std::to_string(level.level) + ".");
        auto player = playerOf(stall);
        double end = Time::real() + 900;
        while (!find("Continue") && Time::real() < end) {
            auto next = pace ? player->next(pace) : std::nullopt;
            if (next)
                act(*next, pace);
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
            if (step.both && step.gems > OtherData::gems()) continue;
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
                tap(find("Buy") ? "Buy" : "BuyForCoins");
                if (item->level() == before) break;
            }
        }
    }

    void buyInterior() {
        if (World::the().scene() == stall.shop) goTo(stall.interior, "Interior");
        if (World::the().scene() != stall.interior) return;
        if (find("done")) tap("done");
        if (auto* item = best(table.upgradeInteriorItem, false)) {
            tap(item->name);
            tap("buy");
            tap("Buy");  // where the way to pay is chosen first
            if (find("List")) tap("Close");
        }
        goTo(stall.levels, "Levels");
    }

    const Stall& stall;
    Seconds pace;
    StallTable& table = StallTable::of(stall.name);
    DateTime began = DateTimeHelper::now();
    Play play{stall.levels};
};
}  // namespace

// A player reaches a stall with the experience of the stalls before it.
static int playerLevelOnArrival(const Stall& stall) {
    constexpr int afterKitchen = 11, eachStall = 4;
    if (!stall.lock) return 0;
    if (stall.before != ShopName::Kitchen) return playerLevelOnArrival(stallOf(stall.before)) + eachStall;
    return stall.levelsBefore > 1 ? afterKitchen : 1;
}

// By somebody who knows the map, with the stand-in for a server.
static RobotScore visitCarnival(Seconds pace) {
    SaveData::gameData().kitchenData.tutorialMenu.setDone(true);
    Play play{"MainMenu"};
    play.phone.settings.clear();
    return playCarnival(play, pace);
}

RobotScore playStall(ShopName shop, const std::string& speed, int seed) {
    dice::seed(seed);
    if (shop == ShopName::Carnival) return visitCarnival(speeds.at(speed));
    SaveData::gameData().playerLevel = playerLevelOnArrival(stallOf(shop));
    return Robot(stallOf(shop), speeds.at(speed)).playAll();
}

// "breakfast"
static std::optional<ShopName> stallCalled(const std::string& word) {
    for (auto& [name, number] : namesOf(ShopName{}))
        if (auto shop = static_cast<ShopName>(number); stallOf(shop).picture == word) return shop;
    return {};
}

int commands::robot(const Words& words) {
    std::map<std::string, std::string> options{
        {"--speed", "average"}, {"--seed", "1"}, {"--clumsy", "0"}, {"--week", "0"}};
    bool isUnderstood = words.size() % 2 == 1;
    for (std::size_t i = 1; isUnderstood && i < words.size(); i += 2) {
        isUnderstood = options.contains(words[i]);
        options[words[i]] = words[i + 1];
    }
    auto shop = stallCalled(isUnderstood ? words[0] : "");
    auto seed = toNumber(options["--seed"]), levels = toNumber(options["--clumsy"]), week = toNumber(options["--week"]);
    if (!shop || !seed || !levels || !week || !speeds.contains(options["--speed"])) {
        std::fprintf(stderr,
                     "usage: ./run robot STALL [--speed quick|average|slow|idle] [--seed N]\n"
                     "       ./run robot STALL --clumsy LEVELS [--seed N]   with slips and pauses, to find what gets "
                     "stuck or lost\n"
                     "       ./run robot carnival --week 1                  next week's event\n"
                     "stalls:");
        for (auto& stall : allStalls()) std::fprintf(stderr, " %s", stall.picture.c_str());
        std::fprintf(stderr, "\n");
        return 2;
    }
    OwnHome home;
    if (*week) DateTimeHelper::setNow(DateTimeHelper::now() + std::chrono::weeks(static_cast<int>(*week)));
    if (*levels < 1) {
        playStall(*shop, options["--speed"], static_cast<int>(*seed));
        return 0;
    }
    dice::seed(static_cast<int>(*seed));
    int problems = playClumsily(*shop, static_cast<int>(*levels));
    std::printf("%d levels, %d problems\n", static_cast<int>(*levels), problems);
    return problems ? 1 : 0;
}
