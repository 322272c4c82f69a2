/*
 * Tells a tap on a map object from a pull on the map. follow() hears each touch while the
 * component is enabled: the press sets `held`, moving too far or a cancelled touch clears it, and
 * onTap fires if it is still set at the end.
 */
#include "meta/map/map_button.h"

#include "engine/draw/view.h"
#include "engine/input/finger.h"
#include "engine/input/picking.h"
#include "engine/ui/touch.h"
#include "foundation/moves.h"
#include "foundation/sound/sound_handler.h"

static constexpr float pull = 30;  // pixels of the reference screen: further than this, it was no tap

void MapButton::enabled() { finger::touched.add(this, &MapButton::follow); }
void MapButton::disabled() {
    finger::touched.remove(this, &MapButton::follow);
    held = false;
}

void MapButton::follow() {
    auto phase = finger::phase();
    if (phase == finger::Phase::began) {
        start = finger::screen();
        held = !ui::raycast(start) && !ui::isStrayTap() && picking::first(finger::world()) == &object();
    }
    // Once cleared, `held` stays so until the next press, even if the finger comes back.
    if ((finger::screen() - start).length() > pull * view::pixel() || phase == finger::Phase::cancelled) held = false;
    if (phase != finger::Phase::ended || !std::exchange(held, false)) return;
    SoundHandler::playPress(true);
    moves::tap(object());
    onTap();
}
