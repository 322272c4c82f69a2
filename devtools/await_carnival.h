#pragma once

class Play;

// Lets the stand-in bring this week's event with all its pictures and plans, without a visit to the map.
void awaitCarnival(Play& play);
