#include "stall/carnival/map_icon.h"

#include "engine/platform/services/services.h"
#include "engine/scene/world.h"
#include "foundation/loading.h"
#include "foundation/texts/localization_manager.h"
#include "foundation/views/message_box.h"
#include "hud/gui_manager.h"
#include "meta/services/news/date_time_manager.h"
#include "meta/services/news/news_manager.h"
#include "meta/tutorials/tutorial_core.h"
#include "stall/carnival/client.h"

namespace carnival {
bool CarnivalButton::isOpen() const { return CarnivalClient::currentEvent(); }

Routine CarnivalButton::followEvent() {
    constexpr int puffs = 16;
    for (bool wasOpen = isOpen();;) {
        co_await seconds(0.25f);
        if (isOpen() && CarnivalClient::currentEvent()->isOver()) CarnivalClient::the()->refresh();
        if (std::exchange(wasOpen, isOpen()) == isOpen()) continue;
        show();
        smoke->emit(puffs);
    }
}

void CarnivalButton::tapped() {
    auto& service = *CarnivalClient::the();
    if (isOpen())
        start(openPanel());
    else
        MessageBox::the().show(LocalizationManager::localize(service.whyNoEvent()), MessageBoxButtons::Ok);
    service.refresh();
    // No event is chosen without the server's clock, which comes with the news.
    if (auto* news = find<NewsManager>(); news && !DateTimeManager::isParsed()) news->requestData();
}

// The first time, Mak Long tells what the Carnival is. The device keeps that in mind, not the player's file.
Routine CarnivalButton::openPanel() {
    constexpr auto wasTold = "Carnival.wasTold";
    if (TutorialCore::tutorial) TutorialCore::endEvent();
    if (!services().preferences.getBool(wasTold, false)) {
        TutorialCore::begin("GamePlayTutorialCarnival");
        co_await until([] { return !TutorialCore::tutorial; });
        if (Loading::isLoading()) co_return;  // the darkness behind the board would lie over the next scene
        services().preferences.setBool(wasTold, true);
    }
    GUIManager::the().changePanel(carnivalPanel);
}

void CarnivalButton::describe(Type<CarnivalButton>& type) {
    type.base<StallIcon>()
        .field("carnivalPanel", &CarnivalButton::carnivalPanel)
        .field("smoke", &CarnivalButton::smoke);
}
}  // namespace carnival
