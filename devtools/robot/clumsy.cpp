/*
 * Plays random levels of a stall badly on purpose and counts what goes wrong. Ordinary acts from
 * the stall's Player mix at random with stray touches, and after each one the counter is searched
 * for troubles. Meanwhile two sums grow through events, coins from collected piles and coins paid
 * to the player, and they must agree when the level ends.
 */
#include "devtools/robot/clumsy.h"

#include "devtools/play.h"
#include "devtools/robot/player.h"
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "engine/draw/view.h"
#include "engine/input/finger.h"
#include "engine/scene/scene_file.h"
#include "engine/ui/button.h"
#include "hud/gui_manager.h"
#include "meta/tutorials/tutorials.h"
#include "stall/engine/guests/money.h"
#include "tables/stall_table.h"

namespace {
class ClumsyPlayer : public Mortal {
public:
    int playLevel(const Stall& stall, int number) {
        level = number;
        collected = paid = 0;
        piles.clear();
        GUIManager::updatingPlayerInGameMoney.add(this, &ClumsyPlayer::count);
        Play play(stall.play, Level{level});
        if (dice::whole(0, 3) == 0) learn(stall, play);
        // Made only after learn(), which opens the scene anew; a Player belongs to the level that
        // is open when it is made.
        player = playerOf(stall);
        double end = Time::real() + 900;
        bool leaves = dice::whole(0, 5) == 0;
        while (!find("Continue")) {
            if (Time::real() > end) {
                say("is stuck");
                break;
            }
            // Going early leaves no Continue on the screen, so the coins aren't compared below.
            if (leaves && dice::whole(0, 100) == 0) break;
            if (dice::whole(0, 4))
                work(play);
            else
                slip(play);
            look();
        }
        collected += player->paidInPerson();
        // Piles of 20 and 30 and 5 paid in person make 55; if the events brought 50, that is one
        // problem.
        if (find("Continue") && collected != paid) say("paid " + toText(paid) + " coins for " + toText(collected));
        // The handler points to this object, which lives for a single level.
        GUIManager::updatingPlayerInGameMoney.removeAllOf(this);
        GUIManager::the().openScene(stall.levels);
        play.wait(3);
        return problems;
    }

private:
    // The level begins again for somebody who knows nothing.
    static void learn(const Stall& stall, Play& play) {
        for (auto& tutorial : Tutorial::all())
            if (tutorial.file == stall.file && tutorial.menu.empty()) tutorial.setDone(false);
        scenes::open(stall.play);
        play.wait(0.1f);
    }

    void say(const std::string& what) {
        report("level " + std::to_string(level) + " " + what);
        ++problems;
    }
    // Negative amounts are left out, so the sum only grows.
    void count(float coins, bool) { paid += std::max(coins, 0.f); }

    void work(Play& play) {
        if (auto act = player->next(0.5f)) perform(play, *act);
        play.wait(dice::between(0.05f, 1));
    }

    // A finger anywhere on the screen, that may never be lifted properly.
    static void slip(Play& play) {
        auto anywhere = [] { return view::screen() * Vec2{dice::between(0, 1), dice::between(0.1f, 1)}; };
        finger::begin(anywhere());
        play.wait(0.04f);
        for (int i = dice::whole(0, 5); i > 0; --i) {
            finger::move(anywhere());
            play.wait(0.04f);
        }
        switch (dice::whole(0, 4)) {
        case 0: finger::cancel(); break;
        case 1:
            // The pause comes with the finger still down; the default case lifts it afterwards.
            GUIManager::pause(true);
            play.wait(dice::between(0, 2));
            GUIManager::pause(false);
            [[fallthrough]];
        default: finger::end(finger::screen());
        }
        play.wait(0.1f);
        if (auto& hud = GUIManager::the(); hud.panelOpened()) {
            hud.closePanel();
            play.wait(0.5f);
        }
    }

    void look() {
        for (auto& trouble : player->troubles()) say(trouble);
        for (auto* pile : World::the().all<Money>())
            if (std::ranges::count(piles, pile, &Ref<Money>::get) == 0) {
                // Each pile is remembered so that it gets one handler; a second would add its
                // coins twice.
                piles.emplace_back(pile);
                pile->collectedEvent.add([this, coins = pile->totalMoney] { collected += coins; });
            }
    }

    std::unique_ptr<Player> player;
    int level = 0, problems = 0;
    float collected = 0, paid = 0;  // coins
    std::vector<Ref<Money>> piles;
};
}  // namespace

int playClumsily(ShopName shop, int levels) {
    int problems = 0;
    // A new player per level starts with no problems, so none is added twice.
    for (int i = 0; i < levels; ++i) problems += ClumsyPlayer().playLevel(stallOf(shop), dice::whole(1, 31));
    return problems;
}
