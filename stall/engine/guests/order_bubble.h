#pragma once

#include "engine/draw/sprite.h"
#include "foundation/people/looks.h"
#include "tables/food.h"

// One thing that a guest wants.
struct Dish {
    Foods foods;       // nothing more and nothing less
    Ref<Object> icon;  // in the order bubble
};

// Shows what a guest waits for, and how long yet. Its object's place is its upper left corner.
class OrderBubble : public Component {
public:
    Ref<Sprite> paper;
    Ref<Object> foot;     // the bar and the badge
    Ref<Object> hanging;  // below it: the wish for a dessert
    Ref<Sprite> filling, badge;

    void write(std::vector<Dish>& order);  // gives each dish its icon
    void cross(const Dish& served);
    void shake();  // that is not what it shows
    void showPatience(float part, Mood mood);
    void open();
    void close();

    static void describe(Type<OrderBubble>& type);

private:
    struct Icon {
        Object &place, &picture;
        Rect drawn;     // around all of the picture, in its own pixels
        float largest;  // scale
        float fitting(Vec2 room) const;
    };
    Icon draw(Dish& dish);
    void placeBelowEachOther(const std::vector<Icon>& icons, Rect room);
};
