/*
 * Declares the one call that registers the map's component types.
 */
#pragma once

void addMapTypes();
