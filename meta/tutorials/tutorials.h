#pragma once

#include "meta/tutorials/dialog_panel.h"

// What the tutorials teach, from assets/tutorials.xml.
struct TutorialLine {
    std::string speaker;  // none: the tutorial's own
    DialogPanelDockAnchor dockAnchor = DialogPanelDockAnchor::Left;
    std::vector<std::string> touch;  // names or tags of what alone the player may touch; none: the line only talks
    std::string to;                  // where it is to be dragged
    bool cooks = false;              // the hand waits until the food is done
    std::string show;                // what the line speaks of, when there is nothing to touch
    static void describe(Type<TutorialLine>&);
};

struct Tutorial {
    std::string name;  // its words are the texts name_1, name_2 ...
    std::string key;   // in the save: how far the player came; left half-way, it starts over in the next level
    int leaving = 0;   // the step that a guest does by leaving, served; 0: none
    std::string speaker = "makcik";  // "portrait-makcik"; the text Speaker_makcik is the name
    std::vector<TutorialLine> line;
    static void describe(Type<Tutorial>&);

    static const Tutorial* find(const std::string& name);  // nullptr: there is none
    static const std::vector<Tutorial>& all();
};
