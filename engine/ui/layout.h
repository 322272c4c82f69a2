#pragma once

#include "engine/scene/object.h"

// Sets the active parts of its object side by side, row after row, and closes gaps by itself.
// The first one's middle is the object's place.
class Layout : public Component {
public:
    Vec2 every{100, 100};  // from middle to middle, in pixels of the reference screen
    int columns = 0;       // 1: a column, 0: a single row
    bool centred = false;  // the middle of them all is the object's place instead

    void arrange();  // at once, for who can't wait until the end of the frame
    void enabled() override { arrange(); }
    void lateUpdate() override { arrange(); }
    static void describe(Type<Layout>& type);

private:
    // Only when one of these changes does it move the parts: others may move them meanwhile.
    struct Plan {
        std::vector<Ref<Object>> parts;
        Vec2 every;
        int columns = 0;
        bool centred = false;
        bool operator==(const Plan&) const = default;
    };
    Plan arranged;
};
