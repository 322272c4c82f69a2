#include "foundation/types.h"

#include "foundation/app_shell.h"
#include "foundation/input_gesture_manager.h"
#include "foundation/loading.h"
#include "foundation/objects/endings.h"
#include "foundation/objects/object_pool.h"
#include "foundation/objects/object_pooling.h"
#include "foundation/people/figure.h"
#include "foundation/scene_history.h"
#include "foundation/sound/sound_components.h"
#include "foundation/sprites/clip_starts.h"
#include "foundation/sprites/screen_fit.h"
#include "foundation/sprites/sprite_behaviours.h"
#include "foundation/texts/localizers.h"
#include "foundation/texts/text_scrambler.h"
#include "foundation/views/animator_view_transition.h"
#include "foundation/views/loading_view.h"
#include "foundation/views/message_box.h"
#include "foundation/views/paging_panel.h"
#include "foundation/views/transition_object.h"
#include "foundation/views/tween_view_transition.h"
#include "foundation/views/ui_view_manager.h"
#include "foundation/widgets/custom_side_scroll_rect.h"
#include "foundation/widgets/hold_button.h"
#include "foundation/widgets/progress_bar.h"
#include "foundation/widgets/toggle_change.h"
#include "foundation/widgets/ui_helper.h"

void addFoundationTypes() {
    Types::add<AndroidQuitApp>();
    Types::add<AnimationTimeModifier>();
    Types::add<AnimationTransitionObject>();
    Types::add<AnimatorTransitionObject>();
    Types::add<AnimatorViewTransition>();
    Types::add<AutoDestroyParticleSystem>();
    Types::add<AutoRecycle>();
    Types::add<AutoRotate>();
    Types::add<BackgroundMusicController>();
    Types::add<ButtonClickSound>();
    Types::add<ButtonKeyBinding>();
    Types::add<CameraViewportRatioController>();
    Types::add<CreateObject>();
    Types::add<CustomSideScrollRect>();
    Types::add<DestroyObjectOnAnimationEnd>();
    Types::add<DoFadeCanvasTransition>();
    Types::add<DoFadeViewTransition>();
    Types::add<DoRotateViewTransition>();
    Types::add<DoScaleViewTransition>();
    Types::add<DoSlideViewTransition>();
    Types::add<Figure>();
    Types::add<GameSceneManager>();
    Types::add<GoToPreviousSceneOnClick>();
    Types::add<GoToSceneOnClick>();
    Types::add<HandleOrderInLayer>();
    Types::add<HoldButton>();
    Types::add<ImageAlphaHitThreshold>();
    Types::add<InputGestureManager>();
    Types::add<Loading>();
    Types::add<LoadingViewController>();
    Types::add<LoadingViewStateContent>();
    Types::add<MessageBox>({"UIMessageBox"});
    Types::add<ObjectPool>();
    Types::add<ObjectPooling>();
    Types::add<OnDestroySceneObject>();
    Types::add<PageToggle>();
    Types::add<PagingPanelController>();
    Types::add<PauseSetting>();
    Types::add<PlayAnimatorOnStart>();
    Types::add<PlaySoundAtPointOnEnable>();
    Types::add<PlaySoundOnEnable>();
    Types::add<Pooling>();
    Types::add<ProgressBarController>();
    Types::add<RandomAnimation>();
    Types::add<RepeatButton>();
    Types::add<ResizeSprite>();
    Types::add<ScaleProgressBarController>();
    Types::add<SceneTransitionController>();
    Types::add<SpriteAnimationBehaviour>();
    Types::add<TextScrambler>();
    Types::add<TextureOffsetScroller>({"RawImageUVRectScroller"});
    Types::add<ToggleChangeColor>();
    Types::add<ToggleChangeSprite>();
    Types::add<ToggleChangeText>();
    Types::add<ToggleValueChangedSound>();
    Types::add<TransformScaleAspectRatioController>();
    Types::add<UIImageLocalizer>();
    Types::add<UITextLocalizer>();
    Types::add<UIViewController>();
    Types::add<UIViewManager>();
    Types::add<VersionUI>();
    Types::add<ViewController>();
    Types::add<ViewControllerToggle>();
}
