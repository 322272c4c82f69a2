/*
 * Adds the component types of the developer tools to `Types`, in one function that a program has
 * to call, for nothing here runs by itself. Each call names a class as a template argument, so its
 * header has to be included and a class renamed elsewhere stops the build here. The calls stand in
 * groups by namespace, in alphabetical order within each.
 */
#include "devtools/types.h"

#include "devtools/colliderui/collider_button.h"
#include "devtools/colliderui/list_layouts.h"
#include "devtools/colliderui/object_placement.h"
#include "devtools/colliderui/slider_control.h"
#include "devtools/colliderui/transform_handle.h"
#include "devtools/debugpanel/debug_panel.h"
#include "devtools/pathfinding/tile_map.h"
#include "devtools/pathfinding/wave_spawner.h"
#include "devtools/prototypes/changing_rooms.h"
#include "devtools/prototypes/inventory.h"
#include "devtools/prototypes/multisprite_creator.h"
#include "devtools/prototypes/small_scripts.h"
#include "devtools/prototypes/test_hooks.h"
#include "devtools/texture/screen_capture.h"

void addToolkitTypes() {
    // The one type outside the namespaces below. It has no include of its own here and comes in
    // through another header.
    Types::add<LineRenderer>();

    Types::add<colliderui::BoundsOutlineRenderer2D>();
    Types::add<colliderui::BoxCollider>();
    Types::add<colliderui::ButtonAnimationModifier>();
    Types::add<colliderui::ButtonColorModifier>();
    Types::add<colliderui::ButtonScaleModifier>();
    Types::add<colliderui::ButtonTextureModifier>();
    Types::add<colliderui::ColliderButton>();
    Types::add<colliderui::ColliderToggleButton>();
    Types::add<colliderui::CustomLineRenderer>();
    Types::add<colliderui::GridItemList>();
    Types::add<colliderui::ItemListViewController>();
    Types::add<colliderui::ListItem>();
    Types::add<colliderui::ObjectPlacementController>();
    Types::add<colliderui::ObjectTransformHandle2D>();
    Types::add<colliderui::RayCamera>();
    Types::add<colliderui::ScrollingController>();
    Types::add<colliderui::SlideItemList>();
    Types::add<colliderui::SliderControl>();
    Types::add<colliderui::StackItemList>();
    Types::add<colliderui::ToggleButtonColorModifier>();
    Types::add<colliderui::ToggleButtonTextureModifier>();
    Types::add<colliderui::WrapItemList>();
    Types::add<colliderui::ZAxis>();

    Types::add<debugpanel::DebugPanelController>();
    Types::add<debugpanel::NumberField>();

    Types::add<pathfinding::Clickable>();
    Types::add<pathfinding::Grid>();
    Types::add<pathfinding::TileMap>();
    Types::add<pathfinding::Unit>();
    Types::add<pathfinding::WaveSpawner>();

    Types::add<prototypes::ActiveOrDeactive>();
    Types::add<prototypes::Crroom>();
    Types::add<prototypes::CustomerCrRoomData>();
    Types::add<prototypes::DestroyItem>();
    Types::add<prototypes::Detection>();
    Types::add<prototypes::DummyKuihManager>();
    Types::add<prototypes::EnemyMovement>();
    Types::add<prototypes::GetPath>();
    Types::add<prototypes::HandleTouch>();
    Types::add<prototypes::InteriorUpgradeData>();
    Types::add<prototypes::Inventory>();
    Types::add<prototypes::Item>();
    // This type and `Testing` are added with a string as well, which is the class name in small
    // letters. The compiler compares such a string with nothing, so a slip in it goes unnoticed in
    // the build, unlike one in a class name.
    Types::add<prototypes::MalayTutor>({"malaytutor"});
    Types::add<prototypes::MovetoPath>();
    Types::add<prototypes::MultispriteCreator>();
    Types::add<prototypes::ShowInterior>();
    Types::add<prototypes::Slot>();
    Types::add<prototypes::Testing>({"testing"});
    // A type of its own beside `Testing`, so neither call covers the other.
    Types::add<prototypes::Testingabc>();
    Types::add<prototypes::WokFried>();

    // The one component in its header. `ScreenshotUtility` beside it has only static functions and
    // gets no entry.
    Types::add<texture::ScreenCaptureController>();
}
