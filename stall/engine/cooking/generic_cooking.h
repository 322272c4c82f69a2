#pragma once

#include "stall/engine/cooking/portion.h"

class Sprite;

// A utensil that cooks one batch at a time: raw until the cooking time is over, then done, and burnt after 8 seconds
// more. Some give several portions of a batch, one after the other. What needs a sauce stays raw until that is put into
// it. It keeps the look that its upgrades gave it ("pot-kari-empty-2"). When it is time, it shows the parts "steam",
// "smoke", "timer" and perhaps "flame" of its object.
class GenericCooking : public Source {
public:
    struct Dish {
        std::string food;               // a name from the stall's foods
        std::string drawing;            // "fryer-ayam" is shown as fryer-ayam-raw, -done and -burnt
        std::vector<std::string> with;  // foods that have to come into it too; "wok-kueyteow-sos" is shown then
        static void describe(Type<Dish>& type);
    };
    std::vector<Dish> dish;                           // what it can cook
    std::string drawing;                              // "fryer" is shown as fryer-empty
    std::string startSound, cookingSound, takeSound;  // files; the second one goes on while the food is raw
    bool givesRaw = true;                             // else the player has to wait until it is done
    bool burns = true;                                // else it calls the player until he comes

    // Starts a batch; false: there is something in it. It comes flying from that place in the world.
    bool put(const std::string& food, Vec2 from);
    const std::string& food() const { return content; }
    bool isEmpty() const { return content.empty(); }
    std::optional<Doneness> looks() const { return shown; }  // as the player sees it; none: empty
    std::string lacks() const;  // the food that it waits for; none: it has all that it needs
    void empty();

    void created() override;
    void update() override;
    void disabled() override;
    void tapped() override;
    bool take(Draggable& thing) override;
    void used() override;
    void wasted() override { empty(); }  // with all that is left of the batch
    void cameBack() override;
    std::string problem() const;
    static void describe(Type<GenericCooking>& type);

protected:
    // What a kind of utensil has to say.
    virtual Seconds timeNeeded() const = 0;          // of the running level
    virtual void note(std::optional<Doneness>) = 0;  // for the blackboard; none: empty
    virtual int batch() const { return 1; }          // how many portions are put into it at once
    virtual std::string drawingOf(const Dish& dish, Doneness doneness) const;
    int portionsInside() const { return isEmpty() ? 0 : portions - (given ? 1 : 0); }
    void show();
    // A utensil that can't burn its food because of a power-up stops its clock, or keeps on counting.
    bool countsOn = false;

    static constexpr Seconds untilBurnt = 8, warning = 3, untilNextCall = 4;

private:
    const Dish* cooking() const;  // nullptr: nothing
    void cook();
    Doneness doneness() const;
    bool canBurn() const;
    void announce(Doneness doneness);
    void call();
    void showTimer(Doneness doneness);
    void setPart(const char* name, bool on) const;
    void hum(bool on);

    std::string content;
    int portions = 0;  // of this batch that nobody took yet; what was left of one thrown away is missing in the next
    std::vector<std::string> added;            // to it; with a batch that is thrown away it stays for the next one
    Seconds cookingTime = 0, maxCookTime = 0;  // how long it has been cooking, and until when it is raw
    Ref<Object> coming;                        // the food flies into it
    bool humming = false;
    std::optional<Doneness> shown, announced;
};

// A basket of something that has to be cooked first: a tap puts it into its utensil.
class Ingredient : public CounterPart {
public:
    std::string food;
    Ref<GenericCooking> into;
    TutorialStep step;   // done by this
    bool waits = false;  // in a tutorial it can't be taken before that step

    void tapped() override;
    std::string problem() const;
    static void describe(Type<Ingredient>& type);
};
