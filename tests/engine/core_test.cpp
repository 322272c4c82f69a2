/*
 * Checks events whose listeners come and go during a call, references that notice the end of their
 * target, a matrix undone by its inverse, and the hint for a mistyped name. Ear serves both as a
 * listener and as the thing referred to; it sums what it hears, so after calls with 1 its total
 * tells how often it was called.
 */
#include "engine/core/event.h"
#include "engine/core/matrix.h"
#include "engine/core/suggest.h"

#include <gtest/gtest.h>

#include <memory>

struct Ear : Mortal {
    int heard = 0;
    Event<int>* event = nullptr;
    void hear(int n) { heard += n; }
    void hearOnce(int n) {
        heard += n;
        event->remove(this, &Ear::hearOnce);
    }
};

TEST(Event, ListenersMayLeaveWhileCalled) {
    Event<int> event;
    Ear once, always;
    once.event = &event;
    event.add(&once, &Ear::hearOnce);
    event.add(&always, &Ear::hear);
    event(1);
    event(1);
    EXPECT_EQ(once.heard, 1);
    EXPECT_EQ(always.heard, 2);
}

TEST(Event, GoneListenersAreForgotten) {
    Event<int> event;
    auto ear = std::make_unique<Ear>();
    // Destroys the second listener before its turn. Calling it anyway would touch freed memory;
    // afterwards only this lambda is counted.
    event.add([&](int) { ear.reset(); });
    event.add(ear.get(), &Ear::hear);
    event(1);
    EXPECT_EQ(event.count(), 1u);
}

TEST(Ref, ReadsEmptyOnceItsThingIsGone) {
    auto ear = std::make_unique<Ear>();
    Ref<Ear> ref = ear.get();
    Ref<Mortal> wide = ref;
    EXPECT_EQ(ref, ear.get());
    ear.reset();
    EXPECT_FALSE(ref);
    EXPECT_FALSE(wide);
    EXPECT_TRUE(ref.wasSet());
}

TEST(Matrix, BackUndoesThere) {
    Matrix there = Matrix::of({3, 4}, 30, {2, -1}) * Matrix::of({1, 0}, 45, {1, 3});
    Vec2 p = there.back(there({5, 6}));
    EXPECT_NEAR(p.x, 5, 1e-4);
    EXPECT_NEAR(p.y, 6, 1e-4);
}

TEST(Suggest, OnlyCloseNames) {
    EXPECT_EQ(didYouMean("enableSped", {"dispenserNo", "enableSpeed"}), "; did you mean \"enableSpeed\"?");
    EXPECT_EQ(didYouMean("water", {"dispenserNo", "enableSpeed"}), "");
}
