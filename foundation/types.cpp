/*
 * Registers the component types of the foundation in one call, then hands over to addSpareTypes()
 * for the rest. Abstract bases such as TweenViewTransition and MovingViewTransition can't be made
 * themselves and have no line here; their fields come in through type.base in the describe of the
 * types that derive from them.
 */
#include "foundation/types.h"

#include "foundation/input_gesture_manager.h"
#include "foundation/loading.h"
#include "foundation/object_pooling.h"
#include "foundation/people/figure.h"
#include "foundation/scene_history.h"
#include "foundation/spare/types.h"
#include "foundation/texts/localizers.h"
#include "foundation/version_ui.h"
#include "foundation/views/custom_side_scroll_rect.h"
#include "foundation/views/message_box.h"
#include "foundation/views/tween_view_transition.h"

void addFoundationTypes() {
    Types::add<CustomSideScrollRect>();
    Types::add<DoFadeCanvasTransition>();
    Types::add<DoScaleViewTransition>();
    Types::add<Figure>();
    Types::add<GameSceneManager>();
    Types::add<GoToPreviousSceneOnClick>();
    Types::add<GoToSceneOnClick>();
    Types::add<InputGestureManager>();
    Types::add<Loading>();
    Types::add<MessageBox>({"UIMessageBox"});
    Types::add<ObjectPooling>();
    Types::add<SceneTransitionController>();
    Types::add<UITextLocalizer>();
    Types::add<UIViewController>();
    Types::add<VersionUI>();
    Types::add<ViewController>();
    addSpareTypes();
}
