/*
 * Fills the Carnival's panels from the running event: the board with the banner and the player's
 * rank, the leaderboard, and the pages on how to play. They keep no copy of the event but ask
 * CarnivalClient for it at every filling, and it may be gone by then. The board is filled anew
 * each second, so what arrives late still shows up. The leaderboard builds its rows when it opens
 * or when ranksEvent fires, and renews only its notice by the clock. For what is lacking, excuse()
 * finds the words.
 */
#include "stall/carnival/panels.h"

#include "engine/scene/scene_file.h"
#include "foundation/sound/sound_handler.h"
#include "foundation/texts/localization_manager.h"
#include "hud/gui_manager.h"
#include "stall/carnival/client.h"
#include "tables/stalls.h"

namespace carnival {
// Rank 0 stands for no score yet and is shown as a dash.
static std::string rankAsText(int rank) { return rank ? std::to_string(rank) : "-"; }

// A server's picture may have any size: it is shown as large as fits.
static void showWithin(Sprite& sprite, const std::string& picture, Vec2 room) {
    Vec2 whole = Atlas::game().get(picture).size;
    sprite.drawing = picture;
    // The smaller ratio keeps the whole picture inside: 1920 by 1080 in a room of 960 by 360 gives
    // a half and a third, so it is shown at 640 by 360. A picture smaller than the room is
    // enlarged in the same way.
    sprite.size = whole * std::min(room.x / whole.x, room.y / whole.y);
}

static void clear(Object& list) {
    // As destroyed parts stay in the list for this frame, the loop can walk it while destroying
    // them. Hiding them keeps old rows from showing beside the new ones.
    for (auto& part : list.children()) {
        part->setActive(false);  // it leaves the list only at the end of the frame
        part->destroy();
    }
}

// What a panel says in place of what the server has not delivered.
static std::string excuse() {
    // With an event, a request under way means that the answer may still come; with none under
    // way, the server counts as unreachable.
    auto* event = CarnivalClient::currentEvent();
    if (!event) return LocalizationManager::localize(CarnivalClient::the()->whyNoEvent());
    return LocalizationManager::localize(event->underWay ? "Carnival_Loading" : "Carnival_Unreachable");
}

Routine CarnivalBoard::keepFilled() {
    for (;;) {
        fill();
        co_await seconds(1);
    }
}

void CarnivalBoard::fill() {
    auto* event = CarnivalClient::currentEvent();
    // Both are false without an event, so wherever one of them is true the event can be used.
    bool hasBanner = event && has(event->pictures, event->bannerSummaryPanel), hasRank = event && event->userRank;
    showWithin(*banner, hasBanner ? event->bannerSummaryPanel : "carnival-loading", {960, 360});
    Ranking own = hasRank ? *event->userRank : Ranking{};
    rankText->words = rankAsText(own.rank);
    // A missing score is a dash, while a score of 0 is shown as 0.
    scoreText->words = hasRank ? std::to_string(own.score) : "-";
    playButton->interactable = hasBanner && hasRank;
    // A button that can be pressed implies an event, which the other branch relies on. There an
    // unsent score goes before the time left.
    if (!playButton->interactable)
        notice->words = excuse();
    else
        notice->words = event->unsentScore ? LocalizationManager::localize("Carnival_ScoreUnsent") : event->timeLeft();
}

void CarnivalBoard::openCarnivalLevelSelect() {
    SoundHandler::playSound("carnival-fanfare");
    GUIManager::the().openScene(stallOf(ShopName::Carnival).levels);
}

void CarnivalBoard::openLeaderBoardPanel() { GUIManager::the().changePanel(leaderboardPanel); }

void CarnivalBoard::describe(Type<CarnivalBoard>& type) {
    type.field("banner", &CarnivalBoard::banner)
        .field("rankText", &CarnivalBoard::rankText)
        .field("scoreText", &CarnivalBoard::scoreText)
        .field("notice", &CarnivalBoard::notice, "the time left, or what is wrong")
        .field("playButton", &CarnivalBoard::playButton)
        .field("leaderboardPanel", &CarnivalBoard::leaderboardPanel)
        .method("OpenLeaderBoardPanel", &CarnivalBoard::openLeaderBoardPanel)
        .method("OpenCarnivalLevelSelect", &CarnivalBoard::openCarnivalLevelSelect);
}

void RankRow::show(const Ranking& ranking) {
    // Rank 2 shows "carnival-medal-2"; ranks 0 and 4 show none. Visibility is set both ways,
    // because the player's own row is used again and may lose its medal.
    bool hasMedal = ranking.rank >= 1 && ranking.rank <= 3;
    medal->visible = hasMedal;
    if (hasMedal) medal->drawing = "carnival-medal-" + std::to_string(ranking.rank);
    rankText->words = rankAsText(ranking.rank);
    userNameText->words = ranking.userID;
    scoreText->words = std::to_string(ranking.score);
}

void RankRow::describe(Type<RankRow>& type) {
    type.field("rankText", &RankRow::rankText)
        .field("userNameText", &RankRow::userNameText)
        .field("scoreText", &RankRow::scoreText)
        .field("medal", &RankRow::medal);
}

void LeaderboardPanel::created() {
    CarnivalClient::the()->ranksEvent.add(this, [this] {
        // A hidden panel can skip the news, for enabled() builds the rows afresh.
        if (object().isActive()) createTopRanks();
    });
}

void LeaderboardPanel::enabled() {
    createTopRanks();
    // Only opening the panel scrolls to the top; new ranks that come in while it is open don't ask
    // for that.
    list->scrollTo(0);
    start(keepNotice());
}

Routine LeaderboardPanel::keepNotice() {
    for (;;) {
        showNotice();
        co_await seconds(1);
    }
}

void LeaderboardPanel::showNotice() {
    auto* event = CarnivalClient::currentEvent();
    // A list that came empty is not the same as one that has not come: the first says that there
    // are no scores, the second gets an excuse.
    if (event && event->topRank)
        notice->words = event->topRank->empty() ? LocalizationManager::localize("Carnival_NoScores") : "";
    else
        notice->words = excuse();
}

void LeaderboardPanel::createTopRanks() {
    clear(*list->content);
    auto* event = CarnivalClient::currentEvent();
    // The player's row needs only userRank, so it can stand there while the top ranks are still
    // missing.
    playerRank->object().setActive(event && event->userRank);
    if (event && event->userRank) playerRank->show(*event->userRank);
    // Has to come before the return below, or an absent list would leave the old notice standing.
    showNotice();
    if (!event || !event->topRank) return;
    for (auto& ranking : *event->topRank) {
        Object& row = scenes::make("carnival/rank", list->content.get());
        // Counted by place in the list and not by rank, so two players with the same rank still
        // get rows with different names.
        row.rename("Row " + std::to_string(&ranking - event->topRank->data() + 1));
        row.get<RankRow>()->show(ranking);
    }
}

void LeaderboardPanel::closePanel() { GUIManager::the().changePanel(summaryPanel); }

void LeaderboardPanel::describe(Type<LeaderboardPanel>& type) {
    type.field("list", &LeaderboardPanel::list)
        .field("playerRank", &LeaderboardPanel::playerRank)
        .field("notice", &LeaderboardPanel::notice)
        .field("summaryPanel", &LeaderboardPanel::summaryPanel)
        .method("ClosePanel", &LeaderboardPanel::closePanel);
}

// Pages are made anew at each opening. A picture that arrives while the panel is open is not added
// until the next one.
void InformationPanel::enabled() {
    clear(*pages->content);
    if (auto* event = CarnivalClient::currentEvent())
        for (auto& picture : event->infoPages())
            showWithin(World::the().add("Page", pages->content.get()).add<Sprite>(), picture, {1152, 648});
    pages->initializeVariables();
}
}  // namespace carnival
