#include "stall/carnival/panels.h"

#include "engine/scene/scene_file.h"
#include "foundation/sound/sound_handler.h"
#include "foundation/texts/localization_manager.h"
#include "hud/gui_manager.h"
#include "stall/carnival/data_manager.h"
#include "tables/stalls.h"

namespace carnival {
static std::string rankAsText(int rank) { return rank ? std::to_string(rank) : "-"; }

// A server's picture may have any size: it is shown as large as fits.
static void showWithin(Sprite& sprite, const std::string& picture, Vec2 room) {
    Vec2 whole = Atlas::game().get(picture).size;
    sprite.drawing = picture;
    sprite.size = whole * std::min(room.x / whole.x, room.y / whole.y);
}

static void clear(Object& list) {
    for (auto& part : list.children()) {
        part->setActive(false);  // it leaves the list only at the end of the frame
        part->destroy();
    }
}

// What a panel says in place of what the server has not delivered.
static std::string excuse() {
    auto* event = DataManager_Carnival::currentEvent();
    if (!event) return LocalizationManager::localize(DataManager_Carnival::the()->whyNoEvent());
    return LocalizationManager::localize(event->underWay ? "Carnival_Loading" : "Carnival_Unreachable");
}

Routine SummaryPanel_Carnival::keepFilled() {
    for (;;) {
        fill();
        co_await seconds(1);
    }
}

void SummaryPanel_Carnival::fill() {
    auto* event = DataManager_Carnival::currentEvent();
    bool hasBanner = event && has(event->pictures, event->bannerSummaryPanel), hasRank = event && event->userRank;
    showWithin(*banner, hasBanner ? event->bannerSummaryPanel : "carnival-loading", {960, 360});
    Ranking own = hasRank ? *event->userRank : Ranking{};
    rankText->words = rankAsText(own.rank);
    scoreText->words = hasRank ? std::to_string(own.score) : "-";
    playButton->interactable = hasBanner && hasRank;
    if (!playButton->interactable)
        notice->words = excuse();
    else
        notice->words = event->unsentScore ? LocalizationManager::localize("Carnival_ScoreUnsent") : event->timeLeft();
}

void SummaryPanel_Carnival::openCarnivalLevelSelect() {
    SoundHandler::playSound("carnival-fanfare");
    GUIManager::the().openScene(stallOf(ShopName::Carnival).levels);
}

void SummaryPanel_Carnival::openLeaderBoardPanel() { GUIManager::the().changePanel(leaderboardPanel); }

void SummaryPanel_Carnival::describe(Type<SummaryPanel_Carnival>& type) {
    type.field("banner", &SummaryPanel_Carnival::banner)
        .field("rankText", &SummaryPanel_Carnival::rankText)
        .field("scoreText", &SummaryPanel_Carnival::scoreText)
        .field("notice", &SummaryPanel_Carnival::notice, "the time left, or what is wrong")
        .field("playButton", &SummaryPanel_Carnival::playButton)
        .field("leaderboardPanel", &SummaryPanel_Carnival::leaderboardPanel)
        .method("OpenLeaderBoardPanel", &SummaryPanel_Carnival::openLeaderBoardPanel)
        .method("OpenCarnivalLevelSelect", &SummaryPanel_Carnival::openCarnivalLevelSelect);
}

void UserRankUI_Carnival::show(const Ranking& ranking) {
    bool hasMedal = ranking.rank >= 1 && ranking.rank <= 3;
    medal->visible = hasMedal;
    if (hasMedal) medal->drawing = "carnival-medal-" + std::to_string(ranking.rank);
    rankText->words = rankAsText(ranking.rank);
    userNameText->words = ranking.userID;
    scoreText->words = std::to_string(ranking.score);
}

void UserRankUI_Carnival::describe(Type<UserRankUI_Carnival>& type) {
    type.field("rankText", &UserRankUI_Carnival::rankText)
        .field("userNameText", &UserRankUI_Carnival::userNameText)
        .field("scoreText", &UserRankUI_Carnival::scoreText)
        .field("medal", &UserRankUI_Carnival::medal);
}

void LeaderboardPanel_Carnival::created() {
    DataManager_Carnival::the()->ranksEvent.add(this, [this] {
        if (object().isActive()) createTopRanks();
    });
}

void LeaderboardPanel_Carnival::enabled() {
    createTopRanks();
    list->scrollTo(0);
    start(keepNotice());
}

Routine LeaderboardPanel_Carnival::keepNotice() {
    for (;;) {
        showNotice();
        co_await seconds(1);
    }
}

void LeaderboardPanel_Carnival::showNotice() {
    auto* event = DataManager_Carnival::currentEvent();
    if (event && event->topRank)
        notice->words = event->topRank->empty() ? LocalizationManager::localize("Carnival_NoScores") : "";
    else
        notice->words = excuse();
}

void LeaderboardPanel_Carnival::createTopRanks() {
    clear(*list->content);
    auto* event = DataManager_Carnival::currentEvent();
    playerRank->object().setActive(event && event->userRank);
    if (event && event->userRank) playerRank->show(*event->userRank);
    showNotice();
    if (!event || !event->topRank) return;
    for (auto& ranking : *event->topRank) {
        Object& row = scenes::make("carnival/rank", list->content.get());
        row.rename("Row " + std::to_string(&ranking - event->topRank->data() + 1));
        row.get<UserRankUI_Carnival>()->show(ranking);
    }
}

void LeaderboardPanel_Carnival::closePanel() { GUIManager::the().changePanel(summaryPanel); }

void LeaderboardPanel_Carnival::describe(Type<LeaderboardPanel_Carnival>& type) {
    type.field("list", &LeaderboardPanel_Carnival::list)
        .field("playerRank", &LeaderboardPanel_Carnival::playerRank)
        .field("notice", &LeaderboardPanel_Carnival::notice)
        .field("summaryPanel", &LeaderboardPanel_Carnival::summaryPanel)
        .method("ClosePanel", &LeaderboardPanel_Carnival::closePanel);
}

void InformationPanel_Carnival::enabled() {
    clear(*pages->content);
    if (auto* event = DataManager_Carnival::currentEvent())
        for (auto& picture : event->infoPages())
            showWithin(World::the().add("Page", pages->content.get()).add<Sprite>(), picture, {1152, 648});
    pages->initializeVariables();
}
}  // namespace carnival
