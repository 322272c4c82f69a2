#pragma once

// Makes the toolkits and prototypes known to scene files. The players' program has none of them.
void addToolkitTypes();
