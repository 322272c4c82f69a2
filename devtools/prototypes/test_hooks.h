#pragma once

#include "engine/draw/text.h"
#include "engine/motion/animator.h"
#include "engine/scene/object.h"

namespace prototypes {

// Each press of the up key adds a copy at the front of a container. Only the newest four stay.
class Testingabc : public Component {
public:
    Ref<Object> container;
    std::vector<Ref<Object>> sauceTemplates;  // only the first is copied; it may be off

    void test();
    void update() override;
    static void describe(Type<Testingabc>& type);

private:
    std::deque<Ref<Object>> copies;  // the oldest first
};

// The up key pulls the trigger "gg" of an animator.
class Testing : public Component {
public:
    Ref<Animator> abc;

    void test();
    void update() override;
    static void describe(Type<Testing>& type);
};

// Shows a raw snack, and after five seconds the cooked one.
class MalayTutor : public Component {
public:
    Ref<Object> lekorRaw, lekorCooked;

    void masakLekor();
    void lekorSiap() { show(true); }

    void started() override { masakLekor(); }
    static void describe(Type<MalayTutor>& type);

private:
    void show(bool cooked);
};

// For a button or a clip's event: shows the cabbage.
class ActiveOrDeactive : public Component {
public:
    Ref<Object> cabbageRaw;

    void activeIt();
    static void describe(Type<ActiveOrDeactive>& type);
};

// A panel to try a stock of desserts with. Its count lies in the device's preferences, apart from the game's real
// stock.
class DummyKuihManager : public Component {
public:
    static inline int amountKuih = 0;

    std::vector<Ref<Object>> kuih;  // five pictures, the fullest first
    Ref<Object> plusButton;         // there for an empty stock, from the stall's eighth level on
    std::string stall = "MalaySnack";
    int refillValue = 2;  // gems; one gem is enough to be served, though
    Ref<Text> gemsText;

    void tamabahKuih();  // five more
    void saveData();
    void deleteData();
    void testText();

    void started() override;
    void update() override;
    static void describe(Type<DummyKuihManager>& type);

private:
    void showPlusButton();
    void showPicture(int amount);
};

}  // namespace prototypes
