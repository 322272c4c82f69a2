#pragma once

#include "stall/engine/counter/portion.h"

// What a utensil shows while exactly these foods are in it and it isn't done yet.
struct UtensilLook {
    Foods foods;
    std::vector<std::string> drawings;  // over the utensil, one after the other
    static void describe(Type<UtensilLook>& type);
};

// Turns foods into other food, by its recipes. What is in it is drawn over it: as a <look> says, else by the recipe's
// drawing, else by the foods' own drawings at its part "food". A part "front" is drawn before all that.
class Utensil : public Source {
public:
    std::vector<Recipe> recipe;
    std::vector<UtensilLook> look;
    std::string item;                // of the shop: it looks better with each step
    bool wholePictures = false;      // the drawings of what is in it show the utensil too
    bool givesUnfinished = false;    // foods that make no recipe yet can be taken out, for the bin
    std::vector<Ref<Utensil>> into;  // a tap sends the result to the first that is free; none: it is dragged
    std::string startSound, takeSound, foldSound = "food-down";

    // From a basket or another utensil, flying from that place in the world; false: it can't take that now.
    bool put(const Foods& foods, Vec2 from);
    bool isEmpty() const { return content.empty(); }
    void empty();

    void started() override;
    bool tapped() override;
    bool take(Draggable& thing) override;
    void used() override { empty(); }
    void cameBack() override { show(); }

    std::vector<Recipe> recipes() const override { return recipe; }
    Foods inside() const override { return together(content, carried); }
    Readiness readiness() const override;
    std::vector<CounterPart*> tapsInto() const override;
    bool wants(const Foods& portion) const override;
    bool takesByDrop(const std::string& food) const override;

    std::string problem() const;
    static void describe(Type<Utensil>& type);

protected:
    void offer() override;
    const Recipe* current() const;  // the one that has all its foods; nullptr: none
    void add(const Foods& portion);
    void show();
    bool isSeen() const { return !isEmpty() && !coming && portionsInside() > 0; }
    void flyIn(const Foods& foods, Vec2 from);

    virtual Doneness doneness() const { return current() ? Doneness::done : Doneness::raw; }
    virtual int portionsInside() const { return isOut() ? 0 : 1; }
    virtual bool givesItRaw() const { return givesUnfinished && !current(); }
    virtual void filled() {}  // one more food has come in
    virtual void emptied() {}
    virtual void shown() {}

private:
    bool needsFolding() const { return current() && current()->folds && !isFolded; }
    Foods result() const;
    std::vector<std::string> drawingsOfContent() const;

    Foods content;  // as the recipes name them
    Foods carried;  // came along with those, such as the filling of a wrap
    bool isFolded = false;
    Ref<Object> coming;  // the first food, flying into it
    std::string emptyDrawing;
    Ref<Object> picture;  // of what is in it
};

// A board, tray or bowl on which foods are put together. It takes no time.
class Workplace : public Utensil {
public:
    static void describe(Type<Workplace>& type) { type.base<Utensil>(); }

protected:
    void filled() override;
};

// A basket from which a tap sends food into the first utensil that takes it.
class Ingredient : public CounterPart {
public:
    std::string food;
    std::vector<Ref<Utensil>> into;

    bool tapped() override;
    std::vector<Recipe> recipes() const override { return {{.gives = {food}, .written = written}}; }
    bool isSupply() const override { return true; }
    std::vector<CounterPart*> tapsInto() const override;
    std::string problem() const;
    static void describe(Type<Ingredient>& type);
};
