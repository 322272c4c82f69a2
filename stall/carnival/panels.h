#pragma once

#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/ui/scroll_view.h"
#include "foundation/views/custom_side_scroll_rect.h"
#include "stall/carnival/event.h"

namespace carnival {
// The Carnival's board on the map: the event's banner and the player's rank. Nobody plays before both are there.
class CarnivalBoard : public Component {
public:
    Ref<Sprite> banner;
    Ref<Text> rankText, scoreText, notice;
    Ref<Button> playButton;
    Ref<Object> leaderboardPanel;

    void enabled() override { start(keepFilled()); }
    static void describe(Type<CarnivalBoard>& type);

private:
    Routine keepFilled();
    void fill();
    void openCarnivalLevelSelect();
    void openLeaderBoardPanel();
};

// A row of the leaderboard. The first three ranks have medals.
class RankRow : public Component {
public:
    Ref<Text> rankText, userNameText, scoreText;
    Ref<Sprite> medal;

    void show(const Ranking& ranking);
    static void describe(Type<RankRow>& type);
};

class LeaderboardPanel : public Component {
public:
    Ref<ScrollView> list;
    Ref<RankRow> playerRank;
    Ref<Text> notice;  // why there are no rows
    Ref<Object> summaryPanel;

    void created() override;
    void enabled() override;
    static void describe(Type<LeaderboardPanel>& type);

private:
    Routine keepNotice();  // no event tells of a request that has failed
    void showNotice();
    void createTopRanks();
    void closePanel();
};

// The event's pages on how it is played.
class InformationPanel : public Component {
public:
    Ref<CustomSideScrollRect> pages;

    void enabled() override;
    static void describe(Type<InformationPanel>& type) { type.field("pages", &InformationPanel::pages); }
};
}  // namespace carnival
