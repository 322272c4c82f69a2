#pragma once

#include "engine/ui/button.h"
#include "foundation/texts/localizers.h"
#include "save/game_data.h"

// A day of the list: assets/player/daily-login.xml.
struct DailyLogins {
    std::string achieveName;  // key of its text, and of its record in the save: must never change
    float rewardMoney = 0;    // coins

    DailyLoginRecord& record() const;  // hadAchieve: the day was reached; hadClaim: its coins were paid
    static void describe(Type<DailyLogins>& type);
};

// A present for every day on which the player comes. Each new day reaches the next one of the list; after the last it
// starts over. The latest present that waits is claimed first.
class DailyLogin : public Component {
public:
    Ref<Object> spacer;  // the days become parts of it
    Ref<Button> claimButton;
    Ref<UITextLocalizer> hint;
    Ref<Object> badge;  // there while a present waits

    static const std::vector<DailyLogins>& list();
    void checkTheReward();  // a new day has come
    void setupListDailyListGUI();
    void claim();

    void created() override;
    void started() override { setupListDailyListGUI(); }
    static void describe(Type<DailyLogin>& type);

private:
    const DailyLogins* claimReward() const;  // nullptr: nothing to claim
    void pay(const DailyLogins& day);
};
