#pragma once

// Makes the components of the map, tutorials and services known to scene files.
void addMetaTypes();
