#pragma once

#include "engine/draw/sprite.h"
#include "engine/motion/tween.h"

// Adds copies of the original to the list, or destroys its last ones, until it has that many.
void fillElementsList(const Object& original, std::vector<Ref<Object>>& elements, std::size_t count, Object* parent);

// The other drawing fades in over the sprite, and is then the sprite's own.
Tween crossfade(Sprite& sprite, const std::string& drawing, Seconds duration);
