#include "app/window_game.h"

#include "app/types.h"
#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/draw/text.h"
#include "engine/draw/view.h"
#include "engine/game.h"
#include "engine/motion/tween.h"
#include "engine/platform/files.h"
#include "engine/platform/services/services.h"
#include "engine/platform/speaker.h"
#include "engine/platform/window.h"
#include "engine/scene/scene_file.h"
#include "engine/scene/world.h"
#include "foundation/texts/localization_manager.h"
#include "hud/gui_manager.h"

// In every language: the player's choice lies in the file that the other copy is using.
static int refuseSecondCopy() {
    std::string sentences;
    for (auto& language : LocalizationManager::languages())
        sentences += (sentences.empty() ? "" : "\n") + LocalizationManager::localize("Message_RunsAlready", language);
    report(sentences);

    Window window("Gerai", {640, 360});  // a game that was started by its icon has no terminal
    Object& notice = World::the().add("notice");
    notice.add<Canvas>();
    Text& text = notice.add<Text>();
    text.words = sentences;
    text.size = 130;
    text.colour = {};
    motion::after(notice, 3, game::leave).inRealTime();
    game::play(window);
    return 1;
}

int playInWindow(const std::string& firstScene, const std::function<void(Window&)>& loop) {
    if (!files::claimPlayerFolder()) return refuseSecondCopy();
    Window window("Gerai");
    Speaker speaker;
    LocalServices phone;
    phone.browser.isReal = true;
    speaker.prepare(assets::folder() / "sound/effects");
    game::setSpeaker(&speaker);
    addAllTypes();
    GUIManager::the();  // the close buttons of any scene look for it
    scenes::open(firstScene);
    loop(window);
    phone.finish();
    game::setSpeaker(nullptr);
    return 0;
}
