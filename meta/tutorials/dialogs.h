#pragma once

#include "engine/data/type.h"

#include <optional>

// Two kinds of XML documents that a tutorial may take its words from, in place of the text tables.

// Where the speaker stands.
enum class DialogPanelDockAnchor { Left, Right };
const Names& namesOf(DialogPanelDockAnchor);

struct DialogSpeech {
    std::string character;  // who speaks
    std::string text;
    DialogPanelDockAnchor dockAnchor = DialogPanelDockAnchor::Left;
};

// Lines in their order, in one language: <DialogInfo><content><DialogSpeech><text>...
struct DialogInfo {
    std::vector<DialogSpeech> content;

    static std::optional<DialogInfo> read(const std::string& path);  // nothing: missing or broken, and reported
};

struct DialogInfoManager {
    static std::string loadIcon(const std::string& name);   // the drawing "portrait-NAME"; empty: there is none
    static std::string loadImage(const std::string& name);  // likewise "dialog-NAME"
    static std::optional<DialogInfo> loadDialogInfo(const std::string& name);  // assets/Dialog/Data/LANGUAGE/NAME.xml
};

struct DialogClass {
    int index = 0;
    std::string english, malay;
    std::string character = "char-tamsel";
    DialogPanelDockAnchor dockAnchor = DialogPanelDockAnchor::Left;
};

// Numbered lines in both languages: <DialogSet><Dialogs><DialogClass><Index>...
struct DialogSet {
    std::vector<DialogClass> dialogs;

    // The first line with that number, in the current language; without a text if there is none.
    DialogSpeech speech(int index) const;
    static std::optional<DialogSet> read(const std::string& path);  // nothing: missing or broken, and reported
};
