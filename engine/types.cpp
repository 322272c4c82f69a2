/*
 * Hands the engine's component types to Types, one call for each, in alphabetical order. A new
 * component needs its own line here to be registered by this function. Widget has none: Button,
 * Slider and Toggle bring in its fields through base<Widget>() in their describe.
 */
#include "engine/types.h"

#include "engine/draw/group.h"
#include "engine/draw/particles.h"
#include "engine/draw/sprite.h"
#include "engine/draw/text.h"
#include "engine/draw/view.h"
#include "engine/input/shape.h"
#include "engine/motion/animator.h"
#include "engine/ui/button.h"
#include "engine/ui/layout.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"
#include "engine/walking/path_follower.h"

void addEngineTypes() {
    Types::add<Anchor>();
    Types::add<Animator>();
    Types::add<Button>();
    Types::add<Camera>();
    Types::add<Canvas>();
    Types::add<Clip>();
    Types::add<Fade>();
    Types::add<Layout>();
    Types::add<OnFloor>();
    Types::add<Particles>();
    Types::add<PathFollower>();
    Types::add<ScrollView>();
    Types::add<Shape>();
    Types::add<Slider>();
    Types::add<Sprite>();
    Types::add<Text>();
    Types::add<Toggle>();
    Types::add<ToggleGroup>();
    Types::add<WalkableFloor>();
    Types::add<WidgetGroup>();
}
