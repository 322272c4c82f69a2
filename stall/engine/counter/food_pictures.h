#pragma once

#include "engine/scene/object.h"
#include "tables/food.h"

// Dishes are put together from the drawings of their foods. Each piece is a part of the object, named as its food.
namespace foodPictures {
void layOnDish(Object& dish, const Foods& foods);  // each in its place; takes the place of what lay there
void layTogether(Object& place, const Foods& foods, Doneness doneness);  // around the first one
Object& inHand(const Foods& foods, Doneness doneness);                   // a new object
Object& served(const Foods& foods, Object* parent);                      // a new object: with the dish below them
Object& addPiece(Object& whole, const std::string& name, const std::string& drawing, int order);
std::string drawingOf(const Food& food);  // done, after the steps that were bought
}  // namespace foodPictures

// A drawing as it looks after so many steps: "wok", "wok-2", "wok-3", as far as there are such.
std::string drawingAfter(int steps, const std::string& drawing);
