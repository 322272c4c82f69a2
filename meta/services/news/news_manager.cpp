/*
 * Turns the server's answer into news pages, and keeps their countdowns and the shops' discounts
 * up to date. A request is one routine: it sets the clock, clears the old pages, then loads the
 * pictures and adds a page for each. A second routine goes over the same list every second, so the
 * list can grow and shrink while pictures are still loading. The discount flags follow from that
 * list alone, and listeners hear of a change once both flags are set.
 */
#include "meta/services/news/news_manager.h"

#include "engine/core/log.h"
#include "engine/draw/sprite.h"
#include "engine/scene/scene_file.h"
#include "foundation/loading.h"
#include "foundation/texts/localization_manager.h"
#include "hud/gui_manager.h"
#include "meta/map/stall_entrance.h"
#include "meta/services/json_text.h"
#include "meta/services/server/web_service.h"
#include "meta/services/setting.h"

using nlohmann::json;

void NewsManager::created() {
    Loading::loadedEvent.add(this, [this](const std::string& scene) {
        if (scene == "MainMenu") requestData();
    });
}

void NewsManager::openNewsPanel() {
    GUIManager::the().changePanel(newsPanel);
    requestData();
}

// The previous routine is stopped first, or two of them would add pages to the same list. Pages
// that it has already made stay until the next proper answer clears them.
void NewsManager::requestData() {
    stop(request);
    request = start(waitForRequest());
}

void NewsManager::reset() {
    for (auto& item : news)
        if (item.page) item.page->destroy();
    news.clear();
}

void NewsManager::say(const std::string& key) {
    notice->key = key;
    notice->updateText();
}

static std::vector<News> readNews(const json& reply) {
    std::vector<News> news;
    auto items = reply.find("m_news");
    if (items == reply.end() || !items->is_array()) return news;
    constexpr std::size_t mostNews = 20;  // each is a download and a page
    // Too long a list is refused whole, not cut: 21 items give no news. That still counts as a
    // proper answer, so the old pages go.
    if (items->size() > mostNews) {
        report("Too many news: " + std::to_string(items->size()));
        return news;
    }
    for (auto& item : *items) {
        if (textOf(item, "m_image").empty()) continue;
        auto start = DateTimeHelper::read(textOf(item, "m_start")), end = DateTimeHelper::read(textOf(item, "m_end"));
        // The image becomes a whole address here. It serves both as the address to download from
        // and as the picture's name in the atlas.
        if (start && end)
            news.push_back({textOf(item, "m_type"), newsService.address() + textOf(item, "m_image"), *start, *end, {}});
        else
            report("News without a time: " + textOf(item, "m_image"));
    }
    return news;
}

static WebRequest askForNews() {
    return newsService.post("GetNewsData.php", {{"serverKey", setting("serverKey")}, {"systemType", "Editor"}});
}

// Why an answer brings no news; empty: it does.
static std::string flawOf(const json& answer) {
    const std::string state = textOf(answer, "m_state");
    if (state.empty()) return "Data Deserialize Failed";
    return state == "Success" ? "" : "State : " + state + "\nMessage : " + textOf(answer, "m_message");
}

// Also sets the server's clock. Empty if the reply is no proper answer.
static std::optional<std::vector<News>> understand(const HttpReply& reply, DateTime asked) {
    json answer = parseAnswer(reply.body);
    auto now = DateTimeHelper::read(textOf(answer, "m_dateTime"));
    // An error of the transport goes before anything the body says.
    const std::string flaw = reply.error.empty() ? flawOf(answer) : reply.error;
    // An answer without a readable time fails as a whole, even if its state is "Success", since
    // the countdowns need the server's clock.
    if (!flaw.empty() || !now) {
        report(flaw.empty() ? "News without the server's time" : flaw);
        return std::nullopt;
    }
    // The time that the request took is added: a stamp of 12:00:00 that comes back after 2 seconds
    // sets the clock to 12:00:02. Both ends of that span are read from the device's clock, so a
    // wrongly set one cancels out.
    DateTimeManager::set(*now + (DateTimeHelper::now() - asked));
    return readNews(answer);
}

Routine NewsManager::waitForRequest() {
    say("News_Unreachable");
    if (newsService.isOff()) co_return;
    say("News_Loading");
    DateTime asked = DateTimeHelper::now();
    WebRequest request = askForNews();
    co_await request.answered();
    auto wanted = understand(request.reply(), asked);
    say(wanted ? "News_None" : "News_Unreachable");
    // Leaving before reset() keeps the pages of the last good answer when this request fails.
    if (!wanted) co_return;
    reset();
    co_await downloadImages(*wanted);
    resetNewsScrollRect();
    // This drops news that are already over, so it has to come before showUnasked(), which opens
    // the panel if any are left.
    updateEventTimes();
    showUnasked();
}

// The pictures load one after the other, so that the pages keep their order.
Routine NewsManager::downloadImages(std::vector<News> wanted) {
    // The items wait in a list of their own, so tick() can erase ended pages from `news` without
    // disturbing this loop.
    for (auto& item : wanted) {
        // A picture that the atlas already has is not loaded again, which makes repeated requests
        // cheap. A failed download costs just its own page.
        if (!Atlas::game().find(item.image)) {
            WebRequest request = newsService.get(item.image);
            co_await request.answered();
            if (!request.reply().error.empty() || !Atlas::addToGame(item.image, request.reply().body)) {
                report("No picture for the news: " + item.image + " " + request.reply().error);
                continue;
            }
        }
        addPage(std::move(item));
    }
}

void NewsManager::addPage(News item) {
    Object& page = scenes::make("news/page", newsScrollRect->content.get());
    auto& picture = *page.child("picture")->get<Sprite>();
    Vec2 whole = Atlas::game().get(item.image).size;
    picture.drawing = item.image;
    // The smaller ratio fits the whole picture into the size set in the scene and keeps its shape:
    // 1200 x 600 in a space of 600 x 400 gives ratios of 0.5 and 0.67, so it is drawn at 600 x
    // 300.
    picture.size = whole * std::min(picture.size.x / whole.x, picture.size.y / whole.y);
    if (item.type == "carnival") {
        page.child("caption")->setActive(true);
        page.child("picture")->position.y += 40;
    }
    item.page = page;
    news.push_back(std::move(item));
}

// Back to the first page; without a page the panel closes.
void NewsManager::resetNewsScrollRect() {
    // The ticking routine gets here too, while the player may have some other panel open, so the
    // current panel is checked before it is closed.
    newsScrollRect->initializeVariables([this] {
        if (GUIManager::the().currentPanel == newsPanel) GUIManager::the().closePanel();
    });
}

void NewsManager::showUnasked() {
    if (news.empty() || !StallEntrance::isFree()) return;
    // The stand-in always has a page, and it is the same all week.
    if (std::exchange(wasShownUnasked, true) && newsService.isStandIn()) return;
    GUIManager::the().changePanel(newsPanel);
}

Routine NewsManager::tick() {
    for (;;) {
        updateEventTimes();
        co_await seconds(1);
    }
}

static std::string withTime(const std::string& text, DateTime::duration time) {
    // Rounds down to whole seconds and splits them: 93784.7 seconds become 1 day, 2 hours, 3
    // minutes and 4 seconds.
    auto whole = std::chrono::floor<std::chrono::seconds>(time).count();
    return withValues(text, {std::to_string(whole / 86400), std::to_string(whole / 3600 % 24),
                             std::to_string(whole / 60 % 60), std::to_string(whole % 60)});
}

void NewsManager::updateEventTimes() {
    // Read once for the whole pass, so that the pages destroyed in the loop are exactly those
    // erased after it. An item whose end equals this moment has ended.
    DateTime now = DateTimeManager::currentDateTime();
    std::string gemTime, coinTime;
    auto hasEnded = [&](const News& item) { return item.end <= now; };
    for (auto& item : news) {
        if (hasEnded(item)) {
            item.page->destroy();
            continue;
        }
        bool runs = item.start <= now;
        item.page->child("time")->get<Text>()->words =
            withTime(LocalizationManager::localize(runs ? "News_EndsIn" : "News_StartsIn"),
                     (runs ? item.end : item.start) - now);
        // News that are still to come show a countdown but give no discount yet.
        if (!runs) continue;
        std::string left = withTime(LocalizationManager::localize("News_ShopTime"), item.end - now);
        // If several running items make the same shop cheaper, the last one in the list sets its
        // timer.
        if (item.type == "discount_gem" || item.type == "discount_gem_coin") gemTime = left;
        if (item.type == "discount_coin" || item.type == "discount_gem_coin") coinTime = left;
    }
    // Erased after the loop, since erasing within it would invalidate its iterator. The scroll
    // view is set up again only if a page has gone, so the player isn't thrown back to the first
    // page every second.
    if (std::erase_if(news, hasEnded)) resetNewsScrollRect();

    for (auto& [timer, time] : {std::pair{gemTimer, gemTime}, {coinTimer, coinTime}}) {
        if (!timer) continue;
        timer->words = time;
        timer->object().parent()->setActive(!time.empty());
    }
    // A flag that equals "no time left" is out of date: true with an empty time means that the
    // discount has just ended, false with a time that it has just begun.
    bool changes = discountGem == gemTime.empty() || discountCoin == coinTime.empty();
    discountGem = !gemTime.empty();
    discountCoin = !coinTime.empty();
    if (changes) discountEvent();
}

void NewsManager::describe(Type<NewsManager>& type) {
    type.field("newsPanel", &NewsManager::newsPanel)
        .field("newsScrollRect", &NewsManager::newsScrollRect)
        .field("notice", &NewsManager::notice, "why there are no pages")
        .field("gemTimer", &NewsManager::gemTimer, "how long gems are cheaper")
        .field("coinTimer", &NewsManager::coinTimer, "how long coins are cheaper")
        .method("OpenNewsPanel", &NewsManager::openNewsPanel);
}
