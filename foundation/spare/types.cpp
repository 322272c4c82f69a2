/*
 * Registers the components of the spare part of the foundation with Types, all in one function.
 * Each entry names a class, whose own describe, where it has one, lists the fields and methods
 * offered under text names. The entries are in alphabetical order, which makes a missing one easy
 * to spot.
 */
#include "foundation/spare/types.h"

#include "foundation/spare/app_shell.h"
#include "foundation/spare/image_localizer.h"
#include "foundation/spare/objects/endings.h"
#include "foundation/spare/objects/object_pool.h"
#include "foundation/spare/sound_components.h"
#include "foundation/spare/sprites/clip_starts.h"
#include "foundation/spare/sprites/screen_fit.h"
#include "foundation/spare/sprites/sprite_behaviours.h"
#include "foundation/spare/text_scrambler.h"
#include "foundation/spare/views/animator_view_transition.h"
#include "foundation/spare/views/loading_view.h"
#include "foundation/spare/views/more_view_transitions.h"
#include "foundation/spare/views/paging_panel.h"
#include "foundation/spare/views/transition_object.h"
#include "foundation/spare/views/ui_view_manager.h"
#include "foundation/spare/widgets/hold_button.h"
#include "foundation/spare/widgets/progress_bar.h"
#include "foundation/spare/widgets/toggle_change.h"
#include "foundation/spare/widgets/ui_helper.h"

void addSpareTypes() {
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
    // Its describe offers the field original as "template", so that is the name to use from
    // outside the code.
    Types::add<CreateObject>();
    Types::add<DestroyObjectOnAnimationEnd>();
    Types::add<DoFadeViewTransition>();
    Types::add<DoRotateViewTransition>();
    Types::add<DoSlideViewTransition>();
    // Declares no describe of its own, as it has no settings, yet it needs its entry like the
    // others.
    Types::add<HandleOrderInLayer>();
    Types::add<HoldButton>();
    Types::add<ImageAlphaHitThreshold>();
    Types::add<LoadingViewController>();
    Types::add<LoadingViewStateContent>();
    // StartupPool has no entry here: it is a plain struct inside the pool's startupPools and not a
    // component.
    Types::add<ObjectPool>();
    Types::add<OnDestroySceneObject>();
    Types::add<PageToggle>();
    Types::add<PagingPanelController>();
    Types::add<PauseSetting>();
    Types::add<PlayAnimatorOnStart>();
    Types::add<PlaySoundAtPointOnEnable>();
    Types::add<PlaySoundOnEnable>();
    // Though meant as a base, it is complete in itself: onObjectReuse does nothing by default, and
    // "Destroy" merely switches the object off.
    Types::add<Pooling>();
    Types::add<ProgressBarController>();
    Types::add<RandomAnimation>();
    Types::add<RepeatButton>();
    Types::add<ResizeSprite>();
    Types::add<ScaleProgressBarController>();
    // Only "Begin", "Holded" and "End" are offered by name; the delegates that they call have to
    // be set in code.
    Types::add<SpriteAnimationBehaviour>();
    Types::add<TextScrambler>();
    // The only entry that passes a further name along with its class. Keep that text as it is,
    // since nothing else here repeats it.
    Types::add<TextureOffsetScroller>({"RawImageUVRectScroller"});
    Types::add<ToggleChangeColor>();
    Types::add<ToggleChangeSprite>();
    Types::add<ToggleChangeText>();
    Types::add<ToggleValueChangedSound>();
    Types::add<TransformScaleAspectRatioController>();
    Types::add<UIImageLocalizer>();
    Types::add<UIViewManager>();
    Types::add<ViewControllerToggle>();
}
