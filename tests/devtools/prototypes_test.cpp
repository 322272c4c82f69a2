/*
 * Tries small game components one at a time in a scene that is not their own. A test builds the
 * few objects a component refers to, fills in its fields by hand, then drives it by a direct call,
 * a touch, a key or the passing of time. The outcome is read from the world or from stored values.
 * Fields are filled before the first frame runs, since components such as the inventory build
 * themselves from them at that point.
 */
#include "devtools/prototypes/changing_rooms.h"
#include "devtools/prototypes/inventory.h"
#include "devtools/prototypes/multisprite_creator.h"
#include "devtools/prototypes/small_scripts.h"
#include "devtools/prototypes/test_hooks.h"
#include "devtools/texture/screen_capture.h"
#include "engine/input/shape.h"
#include "engine/scene/scene_file.h"
#include "hud/gui_manager.h"
#include "save/game_data_player_prefs.h"
#include "save/other_data.h"
#include "tables/stall_table.h"
#include "tests/devtools/toolkit.h"

using namespace prototypes;
using colliderui::BoxCollider;

namespace {
struct Prototypes : Toolkit {
    static Object& object(const std::string& name, Vec2 place = {}, Object* parent = nullptr) {
        Object& made = World::the().add(name, parent);
        // The place counts from the parent: a waypoint at (2, 2) below a path at (1, 1) stands at
        // (3, 3) in the world.
        made.position = place;
        return made;
    }
};
}  // namespace

TEST_F(Prototypes, ACustomerWalksTheChosenPathToItsEnd) {
    Object& path = object("path", {1, 1});
    for (Vec2 place : {Vec2{2, 0}, {2, 2}}) object("waypoint", place, &path);
    path.add<EnemyMovement>();
    auto& walker = make<MovetoPath>();
    auto& lost = make<MovetoPath>();
    walker.speed = 2;
    // With a single path to choose from, the choice is certain. The other walker gets no GetPath
    // and has to stay where it was made.
    walker.object().add<GetPath>().allPaths = {path};
    auto& customer = walker.object().add<CustomerCrRoomData>();
    customer.femaleClothes = {make<Sprite>()};
    customer.maleClothes = {make<Sprite>()};
    play.wait(0.5f);
    // The walk begins at the path's own place, (1, 1), and half a second at speed 2 covers one
    // unit towards (3, 1). The whole way is 4 units, or 2 seconds, so the later wait is ample.
    EXPECT_AT(walker.object().position, 2, 1);
    play.wait(3);
    EXPECT_AT(walker.object().position, 3, 3);
    EXPECT_AT(lost.object().position, 0, 0);
    EXPECT_EQ(customer.wearing, customer.femaleClothes[0]);

    auto& room = walker.object().add<Crroom>();
    // The path has no box, so checking must cope with an object in reach that lacks one. The
    // walker's box decides the answer: solid gives walkable, a trigger does not.
    room.reach = {path, walker.object()};
    auto& box = walker.object().add<BoxCollider>();
    room.checking();
    EXPECT_TRUE(room.isWalkable);
    box.isTrigger = true;
    room.checking();
    EXPECT_FALSE(room.isWalkable);
}

TEST_F(Prototypes, ClickedRoomsAreRememberedForAWhile) {
    auto& detection = make<Detection>();
    auto& picker = make<HandleTouch>();
    Object& room = make<BoxCollider>("CRroom2", {0, 3}).object();
    room.add<Shape>();
    stroke({{0, 3}});
    // The second stroke misses the room. It must neither lengthen the list nor make the picker
    // forget what it holds.
    stroke({{0, 4.5f}});
    EXPECT_EQ(detection.detectedList.size(), 1u);
    EXPECT_EQ(picker.gObj, &room);
    detection.wannaTesting = true;
    detection.changePathChecking();
    EXPECT_TRUE(detection.changePath);
    play.wait(41);
    EXPECT_TRUE(detection.detectedList.empty());
}

TEST_F(Prototypes, AnInventoryStacksItemsOfOneType) {
    auto& inventory = make<Inventory>();
    inventory.slots = 10;
    inventory.rows = 3;
    inventory.slotTemplate = make<Slot>();
    inventory.slotTemplate->stackTxt = make<Text>("count", {}, &inventory.slotTemplate->object());
    inventory.slotTemplate->slotEmpty = "card-item";
    inventory.slotTemplate->object().add<Sprite>();
    frames();
    // Ten slots in three rows give 10 / 3 = 3 whole columns, so 3 * 3 = 9 slots are built and the
    // tenth is dropped.
    ASSERT_EQ(inventory.allSlots.size(), 9u);

    auto& shoe = make<Item>();
    shoe.maxSize = 2;
    shoe.spriteNeutral = "gem";
    // The answer tells whether the item joined a stack. The first opens slot 0, the second fills
    // it to maxSize 2, and the third finds it full and opens slot 1.
    for (bool wasStacked : {false, true, false}) EXPECT_EQ(inventory.addItem(shoe), wasStacked);
    Slot &first = *inventory.allSlots[0], &second = *inventory.allSlots[1];
    EXPECT_EQ(first.stackTxt->words, "2");
    // The count belongs to the class and not to one inventory, so a second inventory in this test
    // would share it.
    EXPECT_EQ(Inventory::emptySlot, 8);
    // Two ways to empty a slot are tried: a click uses up the single item in the second, and an
    // empty list replaces the two items in the first. Both must bring back the slotEmpty picture.
    second.onPointerClick();
    first.addItems({});
    EXPECT_EQ(Inventory::emptySlot, 9);
    EXPECT_EQ(first.stackTxt->words, "");
    for (auto* slot : {&first, &second}) EXPECT_EQ(slot->object().get<Sprite>()->drawing, "card-item");
}

TEST_F(Prototypes, TriggersActWhenSomethingEnters) {
    auto& wok = make<WokFried>("wok", {50, 0});
    wok.object().add<BoxCollider>();
    wok.cabbageRaw = object("cabbage");
    wok.cabbageRaw->setActive(false);
    Ref<Object> side = make<BoxCollider>("SideDish", {52, 0}).object();
    frames();
    // At a distance of 2 units nothing may happen yet. Without this check the later disappearance
    // would not prove that the meeting caused it.
    ASSERT_TRUE(side);
    side->position.x = 50.5f;
    frames();
    EXPECT_FALSE(side);
    EXPECT_TRUE(wok.cabbageRaw->isOn());

    // Giving another tag to whatever is already there leaves "first" as the earliest object with
    // the tag that new objects get. The comer sets off the bin, yet "first" is what goes, and the
    // comer itself stays.
    World::the().forAllActive([](Object& one) { one.tag = "kept"; });
    Ref<Object> first = object("first");
    make<DestroyItem>("bin", {60, 0}).object().add<Shape>().size = {400, 40};
    Ref<Object> comer = make<Shape>("comer", {60.5f, 0}).object();
    comer->get<Shape>()->size = {40, 400};  // across the bin, with no corner in it
    frames(3);
    EXPECT_FALSE(first);
    EXPECT_TRUE(comer && find("bin"));
}

TEST_F(Prototypes, InteriorPicturesFollowWhatIsStored) {
    auto& data = make<InteriorUpgradeData>();
    // The four names differ, so the picture shown tells which index was used: TV1 goes from index
    // 2 at 0 to index 1 at 1, and Poster2 at 0 uses index 3.
    data.imageUpgrade = {"coin", "tick", "gem", "star"};
    for (auto [item, stored, shown] :
         {std::tuple{"TV1", 0, "gem"}, {"TV1", 1, "tick"}, {"TV1", 2, ""}, {"Poster2", 0, "star"}, {"Sofa", 1, ""}}) {
        auto& image = make<Sprite>();
        GameDataPlayerPrefs::setInt(item, stored);
        data.showUpgrade(item, image);
        EXPECT_EQ(image.drawing, shown);
    }
    auto& interior = make<ShowInterior>();
    interior.g1 = object("one");
    interior.g2 = object("two");
    ShowInterior::flags = 2;
    frames();
    EXPECT_TRUE(!find("one") && find("two"));
}

TEST_F(Prototypes, TestHooksAnswerTheUpKeyAndTheClock) {
    auto& copier = make<Testingabc>();
    copier.container = object("container");
    copier.sauceTemplates = {object("sauce")};
    auto& tutor = make<MalayTutor>();
    tutor.lekorRaw = object("raw");
    tutor.lekorCooked = object("cooked");
    for (int press = 1; press <= 5; ++press) {
        // The tag changes before each press, so a copy tells which press made it. "5432" therefore
        // means newest first, with four copies and none from press 1.
        copier.sauceTemplates[0]->tag = std::to_string(press);
        finger::press(Key::up);
        frames();
    }
    std::string order;
    for (auto& copy : copier.container->children()) order += copy->tag;
    EXPECT_EQ(order, "5432");
    EXPECT_FALSE(tutor.lekorCooked->isOn());
    play.wait(5);
    EXPECT_TRUE(tutor.lekorCooked->isOn() && !tutor.lekorRaw->isOn());
}

TEST_F(Prototypes, TestHooksPullATriggerAndShowTheCabbage) {
    auto& puller = make<Testing>();
    puller.abc = makeAnimator();
    frames(2);
    EXPECT_EQ(puller.abc->state(), "rest");
    finger::press(Key::up);
    // Two frames leave room for the hook to see the key and for the animator to follow the
    // trigger, whichever of them is updated first.
    frames(2);
    EXPECT_EQ(puller.abc->state(), "down");

    auto& shower = make<ActiveOrDeactive>();
    shower.cabbageRaw = object("cabbage");
    shower.cabbageRaw->setActive(false);
    shower.activeIt();
    EXPECT_TRUE(find("cabbage"));
}

TEST_F(Prototypes, GuidesJoinAndRingTheWaypointsAfterTheFirst) {
    Object& path = object("path", {100, 0});
    for (Vec2 place : {Vec2{1, 0}, {3, 0}, {3, 2}}) object("waypoint", place, &path);
    auto& guides = path.add<EnemyMovement>();
    guides.rayColor = {255, 0, 0};
    guides.showGuides = true;
    view::resize({1920, 1080});
    auto& camera = make<Camera>("far", path.position);
    auto isDrawnAt = [&](float x, float y) {
        auto patch =
            texture::ScreenshotUtility::captureScreenRenderTexture(camera, {99.95f + x, y - 0.05f, 0.1f, 0.1f}, 1);
        return std::ranges::count(patch.pixels, guides.rayColor) > 0;
    };
    // The points lie on the line between the first two waypoints, on a ring of radius 0.3 around
    // the third, and where a ring around the first would pass.
    EXPECT_TRUE(isDrawnAt(2, 0));
    EXPECT_TRUE(isDrawnAt(3.3f, 2));
    EXPECT_FALSE(isDrawnAt(0.7f, 0)) << "the path's own place is no waypoint, and the first one has no ring";
}

TEST_F(Prototypes, TheDessertPanelRefillsForAnyGem) {
    auto& panel = make<DummyKuihManager>();
    panel.stall = "Kitchen";
    panel.plusButton = object("plus");
    for (int i = 0; i < 5; ++i) panel.kuih.push_back(object("kuih"));
    for (int level : {6, 7}) {
        StallTable::of("Kitchen").setLevel(level);
        frames();
        EXPECT_EQ(panel.plusButton->isOn(), level == 7);
    }
    // One gem pays for one refill, which stores 5. The second call finds no gem, so it opens the
    // question panel and leaves the stored 5 as it is.
    GUIManager::the().setPlayerGems(1);
    panel.tamabahKuih();
    frames();
    EXPECT_EQ(OtherData::gems(), 0);
    EXPECT_TRUE(panel.kuih[0]->isOn() && !panel.kuih[1]->isOn() && !panel.plusButton->isOn());
    panel.tamabahKuih();
    EXPECT_EQ(GUIManager::the().currentPanel, GUIManager::the().areyouSureGems);
    EXPECT_EQ(play.phone.preferences.getInt("amountKuih", 0), 5);
    panel.deleteData();
    EXPECT_FALSE(play.phone.preferences.has("amountKuih"));
}

TEST_F(Prototypes, TheComposerShowsOneDishOfTheScenesStall) {
    auto piecesOf = [](MultispriteCreator& creator, const Foods& foods) {
        creator.dish = foods;
        creator.createItem();
        // A frame has to pass before counting, so that a dish that was replaced is gone from the
        // children. One child at most then shows that dishes do not pile up.
        frames();
        EXPECT_EQ(creator.object().children().size(), creator.createdItem ? 1u : 0u);
        return creator.createdItem ? creator.createdItem->children().size() : 0;
    };
    EXPECT_EQ(piecesOf(make<MultispriteCreator>(), {"nasilemak"}), 0u) << "this scene has no stall";
    scenes::open("LevelSelect");
    auto& creator = make<MultispriteCreator>();
    EXPECT_EQ(piecesOf(creator, {"nasilemak"}), 1u);
    EXPECT_EQ(piecesOf(creator, {"nasilemak", "sambal"}), 2u);
    // One unknown food refuses the whole dish, and the two pieces of the dish before it do not
    // remain either.
    EXPECT_EQ(piecesOf(creator, {"nasilemak", "pizza"}), 0u);
}
