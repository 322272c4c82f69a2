#pragma once

#include "engine/core/clock.h"
#include "engine/data/xml.h"
#include "engine/motion/curve.h"

// What an Animator plays, a file in assets/clips/:
//
//     <clips>
//       <state name="start">                                          the first one plays first
//         <track frames="stream-1, stream-2, stream-3" every="0.1"/>    drawings, one after the other
//         <next to="flow"/>                                           at the end
//       </state>
//       <state name="flow" loops="true">
//         <track part="foam" field="position"><key at="0" value="0 0"/><key at="0.4" value="0 3"
//         ease="outSine"/></track> <event at="0.4" call="Splash"/>                             a described method of
//         the Animator's object <next to="end" on="IsTime"/>                                at that trigger <next
//         to="dark" when="IsDark"/>                             while that is set; unless="IsDark": while it is not
//       </state>
//     </clips>
//
// What a state does not speak of stays as it was.
struct ClipTrack {
    struct Key {
        Seconds at = 0;
        std::string value;
        Ease ease = Ease::linear;  // of the way to this key
        Vec2 numbers;              // the value, for fields that glide
        Colour colour;
        static void describe(Type<Key>& type);
    };
    std::string part;               // path from the Animator's object; none: itself
    std::string field = "drawing";  // position, scale, rotation, active, or a field of one of its components
    std::vector<Key> keys;
    std::vector<std::string> frames;  // instead of keys
    Seconds every = 0.1f;
    pugi::xml_node node;
    static void describe(Type<ClipTrack>& type);
};

struct ClipEvent {
    Seconds at = 0;
    std::string call, with;
    pugi::xml_node node;
    static void describe(Type<ClipEvent>& type);
};

struct ClipNext {
    std::string to;
    std::string on, when, unless;
    bool isAtEnd() const { return on.empty() && when.empty() && unless.empty(); }
    static void describe(Type<ClipNext>& type);
};

struct ClipState {
    std::string name;
    bool loops = false;
    Seconds length = 0;  // 0: up to its last key, frame or event
    std::vector<ClipTrack> tracks;
    std::vector<ClipEvent> events;
    std::vector<ClipNext> next;
    static void describe(Type<ClipState>& type);
};

struct ClipFile {
    XmlFile file;
    std::vector<ClipState> states;

    explicit ClipFile(const std::string& name);
    const ClipState* find(std::string_view state) const;
    std::string suggest(std::string_view wrongState) const;
    static const ClipFile& get(const std::string& name);  // read once, and kept
    static void describe(Type<ClipFile>& type);

private:
    void prepare(ClipState& state, pugi::xml_node node);
};
