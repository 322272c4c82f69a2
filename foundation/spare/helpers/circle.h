#pragma once

// Numbers that begin anew at their end, as angles and the places of an endless list do. Degrees where angles are meant.

float wrap(float value, float min, float max);  // from min to just below max
int wrapWhole(int value, int min, float max);
float getWrapDistance(float from, float to, float min, float max);       // the shorter way round
float wrapLerp(float from, float to, float min, float max, float part);  // along that way

bool isAngleBetween(float angle, float from, float to);     // outside the shorter arc between the two
float inverseLerpAngle(float from, float to, float value);  // how far along the arc it lies, 0 to 1
