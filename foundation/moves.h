#pragma once

#include "engine/motion/tween.h"

// The hand that moves everything in this game, so that the same thing feels the same on every screen.
// Times, sizes and easings are those of the look guide. What is tapped, opened or won moves during a pause too.
namespace moves {
void tap(Object& thing);                     // gives way like dough; whatever is touched or hit by a coin
Tween pickUp(Object& thing, Vec2 scale);     // grows in the hand, and forgets where it was flying
Tween glideHome(Object& thing, Vec2 place);  // put in a wrong place: back to that one (in the world), with a "no"
Tween land(Object& food, Object& plate);     // falls the last bit to where it lies on it

void breathe(Object& guest);       // endless, while waiting
void callAttention(Object& sign);  // hops every second

// The first of several leaves at once, the others (1, 2 ...) a little after each other. The coin is gone afterwards.
void flyToWallet(Object& coin, Object& wallet, int which, std::function<void()> arrived = {});
Tween winStar(Object& star, int which);  // falls into its place, then sparkles

// Their objects are full size when open. Once closed it can be switched off: closePanel(box).then(...)
Tween openPanel(Object& panel);
Tween closePanel(Object& panel);
}  // namespace moves
