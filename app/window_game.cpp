#include "app/window_game.h"

#include "app/types.h"
#include "engine/data/files.h"
#include "engine/game.h"
#include "engine/platform/files.h"
#include "engine/platform/services/services.h"
#include "engine/platform/speaker.h"
#include "engine/platform/window.h"
#include "engine/scene/scene_file.h"
#include "foundation/texts/localization_manager.h"

// In every language: the player's choice lies in the file that the other copy is using.
static int refuseSecondCopy() {
    std::string sentences;
    for (auto& language : LocalizationManager::languages())
        sentences += (sentences.empty() ? "" : "\n") + LocalizationManager::localize("Message_RunsAlready", language);
    Window::tell("Gerai", sentences);
    return 1;
}

int playInWindow(const std::string& firstScene) {
    if (!files::claimPlayerFolder()) return refuseSecondCopy();
    Window window("Gerai");
    Speaker speaker;
    LocalServices phone;
    phone.browser.isReal = true;
    speaker.prepare(assets::folder() / "sound/effects");
    game::setSpeaker(&speaker);
    addAllTypes();
    scenes::open(firstScene);
    game::play(window);
    phone.finish();
    game::setSpeaker(nullptr);
    return 0;
}
