#include "foundation/types.h"

#include "foundation/app_shell.h"
#include "foundation/loading.h"
#include "foundation/texts/localizers.h"
#include "foundation/views/message_box.h"
#include "foundation/views/tween_view_transition.h"

void addFoundationTypes() {
    Types::add<AndroidQuitApp>();
    Types::add<DoFadeCanvasTransition>();
    Types::add<DoFadeViewTransition>();
    Types::add<DoRotateViewTransition>();
    Types::add<DoScaleViewTransition>();
    Types::add<DoSlideViewTransition>();
    Types::add<Loading>();
    Types::add<MessageBox>({"UIMessageBox"});
    Types::add<PauseSetting>();
    Types::add<UIImageLocalizer>();
    Types::add<UITextLocalizer>();
    Types::add<UIViewController>();
    Types::add<VersionUI>();
    Types::add<ViewController>();
}
