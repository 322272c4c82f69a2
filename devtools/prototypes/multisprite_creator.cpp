/*
 * Builds a dish from a list of foods as a part of its own object, by the table of the stall that
 * owns the running scene.
 */
#include "devtools/prototypes/multisprite_creator.h"

#include "engine/scene/world.h"
#include "stall/engine/counter/food_pictures.h"
#include "tables/stall_table.h"
#include "tables/stalls.h"

namespace prototypes {

void MultispriteCreator::createItem() {
    // The last dish goes first, so an empty list, a scene without a stall or a single unknown food
    // leaves no dish at all.
    destroyCreatedItem();
    auto* stall = stallOwning(World::the().scene());
    if (!stall || dish.empty()) return;
    auto isKnown = [&](auto& food) { return StallTable::of(stall->name).foods.find(food) != nullptr; };
    if (std::ranges::all_of(dish, isKnown)) createdItem = foodPictures::served(dish, &object());
}

void MultispriteCreator::destroyCreatedItem() {
    if (createdItem) createdItem->destroy();
}

void MultispriteCreator::describe(Type<MultispriteCreator>& type) {
    type.field("dish", &MultispriteCreator::dish)
        .method("CreateItem", &MultispriteCreator::createItem)
        .method("DestroyCreatedItem", &MultispriteCreator::destroyCreatedItem);
}

}  // namespace prototypes
