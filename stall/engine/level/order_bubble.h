#pragma once

#include "engine/draw/sprite.h"
#include "stall/engine/level/customer_face.h"
#include "stall/engine/level/order.h"

// Shows what a customer still waits for, and how long yet.
class OrderBubble : public Component {
public:
    Ref<Sprite> paper;
    Ref<Object> foot;  // the bar and the badge
    Ref<Sprite> filling, badge;

    void write(std::vector<Dish>& order, const StallTable& stall);  // gives each dish its icon
    void cross(const Dish& served);
    void showPatience(float part, Mood mood);
    void open();
    void close();

    static void describe(Type<OrderBubble>& type);

private:
    Object& addIcon(const std::string& drawing, Vec2 place, float size);
};
