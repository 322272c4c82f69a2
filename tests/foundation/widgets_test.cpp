/*
 * Tries single widgets and object pools on a canvas that fills a screen of 1920 by 1080. Presses
 * are made by putting in a finger or key event and then running frames of 0.05 seconds, so that
 * the widget meets them as in the game. Pages, progress bars and pools answer to direct calls, and
 * their results are checked without a frame in between. The pools are also tried with objects
 * destroyed from outside and with new pools made while one is giving out an object.
 */
#include "app/types.h"
#include "engine/draw/view.h"
#include "engine/game.h"
#include "engine/input/finger.h"
#include "engine/scene/world.h"
#include "engine/ui/layout.h"
#include "foundation/object_pooling.h"
#include "foundation/spare/objects/object_pool.h"
#include "foundation/spare/sprites/sprite_behaviours.h"
#include "foundation/spare/views/paging_panel.h"
#include "foundation/spare/widgets/hold_button.h"
#include "foundation/spare/widgets/progress_bar.h"
#include "foundation/views/custom_side_scroll_rect.h"

class Widgets : public testing::Test {
protected:
    Widgets() {
        addAllTypes();
        view::resize({1920, 1080});
        canvas = World::the().add("canvas");
        canvas->add<Canvas>();
    }
    // Without a parent the object goes under the canvas, where the widgets are laid out and can be
    // hit.
    Object& add(const std::string& name, Object* parent = nullptr) {
        return World::the().add(name, parent ? parent : canvas.get());
    }
    void frames(int count) {
        while (count--) game::frame(0.05);
    }
    Ref<Object> canvas;
};

TEST_F(Widgets, PagesAreTurnedOneByOne) {
    auto& pages = add("news").add<CustomSideScrollRect>();
    pages.content = add("content");
    // An entry is 800 wide, which is also the step from one page to the next.
    pages.content->add<Layout>().every = {800, 0};
    pages.emptyContent = add("nothing new");
    pages.nextButton = add("next").add<Button>();
    pages.previousButton = add("previous").add<Button>();
    bool toldEmpty = false;
    pages.initializeVariables([&] { toldEmpty = true; });
    EXPECT_TRUE(toldEmpty && pages.emptyContent->isActive() && !pages.content->isActive());

    // Entries that are switched off are no pages. Only "one" and "two" count, so the first next
    // reaches the end at -800 and the second must not go further.
    for (auto name : {"one", "hidden", "two"}) add(name, pages.content.get()).setActive(name != std::string("hidden"));
    pages.initializeVariables();
    EXPECT_FALSE(pages.emptyContent->isActive());
    EXPECT_TRUE(pages.nextButton->interactable && !pages.previousButton->interactable);
    pages.next();
    pages.next();
    EXPECT_EQ(pages.content->position.x, -800);
    EXPECT_TRUE(!pages.nextButton->interactable && pages.previousButton->interactable);

    // Leaves a single page: the content goes back to 0, and the next button is hidden, not merely
    // disabled.
    pages.content->child(0)->setActive(false);
    pages.initializeVariables();
    EXPECT_EQ(pages.content->position.x, 0);
    EXPECT_FALSE(pages.nextButton->object().isActive());
}

TEST_F(Widgets, AHeldButtonRepeats) {
    auto& object = add("more");
    object.add<Sprite>().size = {200, 100};
    auto& button = object.add<RepeatButton>();
    int held = 0, repeated = 0;
    button.onHoldEvent.add([&](Object&) { ++held; });
    button.onRepeatEvent.add([&](Object&) { ++repeated; });
    frames(5);
    // The middle of the screen, where the button of 200 by 100 lies.
    finger::begin({960, 540});
    frames(20);  // a second
    // The hold event comes with the frames, 20 of them here with one allowed to be missed, while
    // the repeat event comes only about five times in that second.
    EXPECT_GE(held, 19);
    EXPECT_NEAR(repeated, 5, 1);
    finger::end({960, 540});
    // The release needs frames to reach the button, so the count is taken only after them.
    frames(2);
    int before = held;
    frames(5);
    EXPECT_EQ(held, before);
}

TEST_F(Widgets, AKeyPressesAButtonThatNothingCovers) {
    auto& object = add("ok");
    object.add<Sprite>().size = {200, 100};
    int clicks = 0;
    object.add<Button>().onClick.add([&] { ++clicks; });
    auto& binding = object.add<ButtonKeyBinding>();
    binding.key = Key::enter;
    // With this set, the key works only if a touch could reach the button.
    binding.shouldRaycastHitButton = true;
    // Gives the total of clicks so far, so a second answer of 1 means that the press under the
    // larger panel did nothing.
    auto press = [&] {
        finger::press(Key::enter);
        frames(2);
        return clicks;
    };
    EXPECT_EQ(press(), 1);
    add("panel above").add<Sprite>().size = {500, 500};
    EXPECT_EQ(press(), 1);
}

TEST_F(Widgets, AProgressBarShowsAPartOfTheWhole) {
    auto& bar = add("bar").add<ProgressBarController>();
    bar.progressBar = bar.object().add<Sprite>();
    // Each row holds the total, the value set, the value kept and the part shown: 25 of 100 fills
    // 0.25, 150 is cut to 100 and -5 is raised to 0. With a total of 0 the bar must show 0 instead
    // of dividing by it.
    for (auto [total, value, kept, seen] :
         {std::array{100.f, 25.f, 25.f, 0.25f}, {100, 150, 100, 1}, {100, -5, 0, 0}, {0, 5, 0, 0}}) {
        bar.setTotalValue(total);
        bar.setCurrentValue(value);
        EXPECT_EQ(bar.getCurrentValue(), kept);
        EXPECT_EQ(bar.progressBar->amount, seen);
    }
}

TEST_F(Widgets, EveryPageHasItsToggle) {
    auto& panel = add("panel").add<PagingPanelController>();
    panel.pageToggleTemplate = add("toggle").add<PageToggle>();
    panel.pageToggleGroup = add("toggles").add<ToggleGroup>();
    std::string told;
    panel.pageChangedEvent.add([&](int page) { told += std::to_string(page); });
    // Pages count from 0 and the first one is open, so going back is ignored. Next leads to 1, the
    // toggle at index 2 leads to 2, and next on the last page is ignored too; told is therefore
    // "12".
    panel.initialize(3);
    panel.goToPreviousPage();
    panel.goToNextPage();
    panel.pageToggleGroup->object().child(2)->get<PageToggle>()->set(true);
    panel.goToNextPage();
    EXPECT_EQ(told, "12");
    EXPECT_EQ(panel.previousPageIndex(), 1);
    EXPECT_FALSE(panel.pageToggleGroup->object().child(1)->get<PageToggle>()->isOn());
}

TEST_F(Widgets, GuestsWhoLeftComeBack) {
    ObjectPooling* pool = nullptr;
    World::the().build([&] {
        Object& guest = World::the().add("guest");
        guest.tag = "Customer";
        pool = &World::the().add("pool").add<ObjectPooling>();
        // Two guests, found by the tag of their template; the false forbids making more, so a
        // third request gives null.
        pool->itemsToPool = {{2, guest, false}};
        pool->world = canvas;
    });
    Object *first = pool->getPooledObject("Customer"), *second = pool->getPooledObject("Customer");
    ASSERT_TRUE(first && second && first != second);
    EXPECT_EQ(first->scale, (Vec2{1.5f, 1.5f}));
    EXPECT_EQ(pool->getPooledObject("Customer"), nullptr);
    // Switching a guest off is all it takes to give it back: the pool looks for an inactive one
    // and hands out the same object.
    first->setActive(false);
    EXPECT_EQ(pool->getItemCountActived("Customer"), 1);
    EXPECT_EQ(pool->getPooledObject("Customer"), first);
    // Both guests are active again, so the next request can only be met by making a third.
    pool->itemsToPool[0].shouldExpand = true;
    EXPECT_TRUE(pool->getPooledObject("Customer"));
    EXPECT_EQ(pool->getItemCountActived("Customer"), 3);
}

TEST_F(Widgets, ThePoolKeepsWhatItMade) {
    Object &coin = add("coin"), &gem = add("gem");
    ObjectPool::createPool(coin, 1);
    // A second call for the same template adds nothing. The one object of the first call is soon
    // used up, and the other coin is made on demand, which is why none is left over at the end.
    ObjectPool::createPool(coin, 5);
    Ref<Object> first = ObjectPool::spawn(coin), second = ObjectPool::spawn(coin), other = ObjectPool::spawn(gem);
    EXPECT_EQ(ObjectPool::countSpawned(coin), 2);
    ObjectPool::recycleAll(&coin);
    // The gem has no pool to return to, so recycling destroys it and the Ref becomes empty, while
    // the coins are merely switched off.
    ObjectPool::recycle(*other);
    EXPECT_FALSE(first->isActive());
    EXPECT_FALSE(other);
    // The pool still knows this coin when it is destroyed. The next spawn has to pass over it and
    // give the second one.
    first->destroy();
    EXPECT_EQ(&ObjectPool::spawn(coin, canvas.get(), {3, 4}), second.get());
    EXPECT_EQ(second->position, (Vec2{3, 4}));
    EXPECT_EQ(ObjectPool::countPooled(coin), 0);
}

// Asks for pools of its own when it appears.
struct Purse : Component {
    // Runs inside the spawn that wakes the purse, so nine pools are added while spawn is still at
    // work. A reference kept into a container that moves its elements as it grows would not
    // survive this.
    void enabled() override {
        for (int i = 0; i < 9; ++i) ObjectPool::createPool(World::the().add("coin"), 0);
    }
};
TEST_F(Widgets, WhatThePoolGivesMayAskForMore) {
    Object& purse = add("purse");
    // Off from the start, or the template would already make the pools when its component is
    // added.
    purse.setActive(false);
    purse.add<Purse>();
    ObjectPool::createPool(purse, 0);
    ObjectPool::spawn(purse);
    EXPECT_EQ(ObjectPool::countSpawned(purse), 1);
}

TEST_F(Widgets, ABackgroundFillsTheScreen) {
    Object& object = World::the().add("background");
    object.add<Sprite>().size = Vec2{10, 5} * pixelsPerUnit;
    auto& resize = object.add<ResizeSprite>();
    resize.yCropIpad = {0, 1.5f};
    resize.resize();
    EXPECT_NEAR(object.scale.x, 1.7778f, 0.001f);
    EXPECT_EQ(object.scale.y, 1.5f);
    // Before this the axes were scaled apart, about 1.7778 across and 1.5 up. Width uses one
    // factor for both, so the picture keeps its proportions.
    resize.aspectPreserveMode = AspectPreserveMode::Width;
    resize.resize();
    EXPECT_EQ(object.scale.x, object.scale.y);
}
