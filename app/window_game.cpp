#include "app/window_game.h"

#include "app/types.h"
#include "engine/data/files.h"
#include "engine/game.h"
#include "engine/platform/services/services.h"
#include "engine/platform/speaker.h"
#include "engine/platform/window.h"
#include "engine/scene/scene_file.h"

int playInWindow(const std::string& firstScene) {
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
