#pragma once

#include "engine/motion/clip.h"
#include "engine/scene/component.h"

// Plays the states of a clip file on its object and the parts below it.
// Disabled, it stands still and goes on later; when its object was off, it begins anew.
class Animator : public Component {
public:
    std::string clips;  // the file in assets/clips
    float speed = 1;
    bool inRealTime = false;  // goes on while the game is paused

    void trigger(std::string name);  // remembered until a state listens to it
    void set(const std::string& name, bool on);
    void play(std::string state);  // from its start, even if it plays already
    // Like play, but what glides comes from where it is, within that part of the state's length.
    void crossFade(std::string state, float part);
    void use(std::string clips);  // other clips, from their first state

    const std::string& state() const;
    Seconds length() const;       // of that state's clip
    float progress() const;       // of that state's clip, 0 to 1
    void skipTo(float progress);  // without the events before it
    bool isOver() const;          // has nothing to do until told otherwise

    std::string problem() const;
    void enabled() override;
    void disabled() override;
    static void describe(Type<Animator>& type);
    static void updateAll();

private:
    // A track and the field it moves.
    struct Bound {
        const ClipTrack* track;
        Ref<Object> part;
        Component* component = nullptr;  // none: the object itself
        void* field = nullptr;           // none: its being on or off
        const ValueType* type = nullptr;
        std::size_t shown = -1;  // key, for values that can't glide
        Vec2 numbersBefore;      // when the state began, for a cross-fade
        Colour colourBefore;

        void remember();
        void show(Seconds time, float weight);
    };

    const ClipFile& file() const;
    Bound bind(const ClipTrack& track) const;
    void enter(const ClipState& state, float fadePart = 0);
    bool follow();
    void step();
    void show();
    void call(const ClipEvent& event);
    double now() const { return inRealTime ? Time::real() : Time::game(); }

    mutable const ClipFile* loaded = nullptr;
    const ClipState* current = nullptr;
    std::vector<Bound> bound;  // the tracks of the current state
    Seconds time = 0;          // in it
    Seconds fadeTime = 0;      // of the cross-fade into it
    std::size_t nextEvent = 0;
    double clock = 0;  // up to when it has played
    std::vector<std::string> triggers, switches;
    bool isPlaying = false, beginsAnew = true;
};
