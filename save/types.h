#pragma once

// Makes the HUD's components known to scene files.
void addSaveTypes();
