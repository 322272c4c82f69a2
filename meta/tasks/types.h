#pragma once

// Makes the types of this folder known to scene files.
void addTaskTypes();
