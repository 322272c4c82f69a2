/*
 * Builds the key by which objects are compared, from the topmost parent down to the object itself.
 */
#include "engine/input/depth.h"

#include "engine/draw/drawn.h"
#include "engine/draw/view.h"

Depth::Depth(const Object& object) {
    if (object.parent()) *this = Depth(*object.parent());
    place.push_back(object.indexInParent());
    auto sort = [this](Layer ownLayer, int ownOrder) {
        // A layer of its own starts the order anew; without one, 2 from above and 3 here make 5.
        order = ownLayer == Layer::inherited ? order + ownOrder : ownOrder;
        if (ownLayer != Layer::inherited) layer = ownLayer;
    };
    if (auto* canvas = object.get<Canvas>()) sort(canvas->layer, canvas->order);
    if (auto* drawn = object.get<Drawn>(); drawn && drawn->isEnabled()) sort(drawn->layer, drawn->order);
}
