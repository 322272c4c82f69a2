#pragma once

#include "engine/draw/text.h"
#include "foundation/texts/localizers.h"
#include "foundation/views/custom_side_scroll_rect.h"
#include "meta/services/news/date_time_manager.h"

// A page of the news, from the server.
struct News {
    // "discount_gem", "discount_coin", "discount_gem_coin": that shop is cheaper while it runs. "carnival" has a
    // caption.
    std::string type;
    std::string image;
    DateTime start, end;
    Ref<Object> page;
};

// Asks the server for news whenever the player comes to the map, and shows what there is. The answer also sets the
// clock of DateTimeManager. The server's address is the setting "newsAddress".
class NewsManager : public Component {
public:
    static inline bool discountGem = false, discountCoin = false;
    static inline Event<> discountEvent;  // one of them has changed

    Ref<Object> newsPanel;
    Ref<CustomSideScrollRect> newsScrollRect;
    Ref<UITextLocalizer> notice;    // why there are no pages
    Ref<Text> gemTimer, coinTimer;  // in the shops: the time left of a discount; hidden without one

    void openNewsPanel();
    void requestData();

    void created() override;
    void started() override { start(tick()); }
    static void describe(Type<NewsManager>& type);

private:
    Routine waitForRequest();
    Routine downloadImages(std::vector<News> wanted);
    void addPage(News item);
    void reset();
    void say(const std::string& key);
    void resetNewsScrollRect();
    void showUnasked();
    Routine tick();
    void updateEventTimes();

    std::vector<News> news;  // those with a picture
    bool wasShownUnasked = false;
    int request = 0;  // routine
};
