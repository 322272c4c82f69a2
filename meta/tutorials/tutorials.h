#pragma once

#include "meta/tutorials/dialog_panel.h"

// What the tutorials teach: assets/tutorials/NAME.xml, one file for each stall and one for the map.

// A line talks, waits for a thing, or gives the player a turn. Things are told by their name or tag.
struct TutorialLine {
    std::string speaker;  // none: the tutorial's own
    DialogPanelDockAnchor dockAnchor = DialogPanelDockAnchor::Left;
    bool silent = false;  // it has no words
    std::string show;     // what it speaks of, when there is nothing to touch
    int dialogIndex = 1;  // its words, in a tutorial with a `dialogSet`

    std::vector<std::string> touch;  // what alone the player may touch; the hand shows the first that is there
    std::string to;                  // where it is to be dragged; none: it is tapped
    bool byPlace = false;            // whatever stands exactly where `touch` or `to` does is as good
    std::string hand;                // a drawing in place of the usual hand
    std::string first;               // while there is no `to`, a tap on this brings one
    std::string wait;                // goes on by itself when this is ready
    bool darkens = false;            // before this turn, though its file doesn't
    bool counts = true;              // the turn or the wait is a step of the number in the save
    int stores = 0;                  // that number once the line is done, in a tutorial that doesn't count to `done`

    std::vector<std::string> meanwhile;  // what may be touched besides, during its turn or `wait`

    bool onlyTalks() const { return touch.empty() && wait.empty(); }
    Origin written;
    static void describe(Type<TutorialLine>&);
};

// In which levels a tutorial that is not done yet is played.
enum class Arming {
    band,   // from the level that brings its dish until the next one with news; the first level always has its own
    level,  // in the level that brings its dish; the first level always has its own
    once,   // in the level that brings its dish
};
enum class Beginning {
    order,  // when the guest has sat down
    goal,   // right after the level's goal
};
const Names& namesOf(Arming);
const Names& namesOf(Beginning);

// What all tutorials of a file have in common.
struct TutorialRules {
    Arming arming = Arming::band;
    Beginning begins = Beginning::order;
    bool darkens = false;    // before each turn of the player; else only while it talks
    bool catchesUp = false;  // an earlier one that isn't done is played in place of the one that is due
    // Left before its end, even during its last words, it is not done. Else its key alone says whether it is.
    bool startsOver = false;
};

struct Tutorial {
    std::string name;  // its words are the texts name_1, name_2 ...
    std::string key;   // in the save; none: whoever begins it keeps that in mind
    int done = 0;      // the key counts the steps from 1 to this; 0: it is only written at the end, as 1
    std::string menu;  // the scene that it explains, once; none: it is a level's, and starts over if it is left
    std::string speaker = "makcik";  // "portrait-makcik"; the text Speaker_makcik is the name
    Vec2 place{330, 270};    // of the speaker, in pixels from the middle of the screen: clear of all that is touched
    std::string dialogInfo;  // the name of a DialogInfo that has its words, line for line
    std::string dialogSet;   // or the path of a DialogSet below assets/
    std::vector<TutorialLine> line;

    TutorialRules rules;
    std::string file;  // "kitchen"
    Origin written;

    bool isDone() const;
    void setDone(bool done) const;
    std::string textKey(std::size_t index) const { return name + "_" + std::to_string(index + 1); }
    DialogSpeech speech(std::size_t index) const;  // of that line; without a text if that is missing
    static void describe(Type<Tutorial>&);

    static const Tutorial* find(const std::string& name);  // nullptr: there is none
    static const std::vector<Tutorial>& all();
    static void completeAllTutorial(const std::string& file);   // those of its levels
    static void removeAllTutorialKey(const std::string& file);  // they will be played again
};
