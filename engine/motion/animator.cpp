/*
 * Plays clip states by writing into the fields of an object, its parts and their components. Once
 * a frame updateAll steps the listed animators: step moves the time on, calls events in order and
 * changes states, and show writes the values. Entering a state binds its tracks to raw fields, so
 * later frames need no search by name. A transition uses up its trigger, while switches stay until
 * they are set otherwise.
 */
#include "engine/motion/animator.h"

#include "engine/core/log.h"
#include "engine/core/suggest.h"
#include "engine/scene/call.h"

static std::vector<Animator*>& playing() {
    static auto& animators = *new std::vector<Animator*>;
    return animators;
}

void Animator::updateAll() {
    auto& all = playing();
    // By index and with a fixed count, because a step may enable other animators and so grow the
    // vector. Those wait for the next frame.
    for (std::size_t i = 0, count = all.size(); i < count; ++i)
        if (all[i] && !all[i]->isGone()) all[i]->step();
    std::erase(all, nullptr);
}

void Animator::describe(Type<Animator>& type) {
    type.field("clips", &Animator::clips, "the file in assets/clips")
        .field("speed", &Animator::speed)
        .field("inRealTime", &Animator::inRealTime, "goes on while the game is paused")
        .method("Play", static_cast<void (Animator::*)(std::string)>(&Animator::play))
        .method("Trigger", &Animator::trigger)
        .check(&Animator::problem);
}

// ---- what others ask of it

void Animator::enabled() {
    isPlaying = true;
    playing().push_back(this);
    // The time spent disabled is not caught up.
    clock = now();
    // The first state is entered only when a new beginning is due; otherwise the current state
    // goes on where it stood.
    if (std::exchange(beginsAnew, false) && !file().states.empty()) enter(file().states.front());
}

void Animator::disabled() {
    isPlaying = false;
    // The slot is emptied but not removed, since updateAll may be walking the list right now and
    // would skip an entry if the rest moved up. It drops the empty slots when it is through.
    std::ranges::replace(playing(), this, static_cast<Animator*>(nullptr));
    // With the object still active only this component was switched off, so state and triggers are
    // kept.
    if (object().isActive()) return;
    beginsAnew = true;
    triggers.clear();
}

void Animator::trigger(std::string name) {
    std::vector<std::string_view> known;
    for (auto& state : file().states)
        for (auto& next : state.next) known.push_back(next.on);
    // Any state of the file may be the listener, not just the current one. A trigger asked for
    // twice before its use is stored once.
    if (!std::ranges::count(known, name))
        report("no state in clips/" + clips + ".xml listens to \"" + name + "\"" + didYouMean(name, known));
    else if (!std::ranges::count(triggers, name))
        triggers.push_back(std::move(name));
}

void Animator::set(const std::string& name, bool on) {
    bool was = std::ranges::count(switches, name);
    if (on && !was) switches.push_back(name);
    if (!on && was) std::erase(switches, name);
}

void Animator::play(std::string state) { crossFade(std::move(state), 0); }

void Animator::crossFade(std::string state, float part) {
    auto* found = file().find(state);
    if (!found) return report("clips/" + clips + ".xml has no state \"" + state + "\"" + file().suggest(state));
    // Keeps a state chosen before the animator is first enabled from being replaced by the first
    // one of the file.
    beginsAnew = false;
    clock = now();
    enter(*found, part);
}

void Animator::use(std::string other) {
    clips = std::move(other);
    // These point into the former clip file, so they are cleared before file() gets the new one.
    loaded = nullptr;
    current = nullptr;
    bound.clear();
    if (!file().states.empty()) play(file().states.front().name);
}

const std::string& Animator::state() const {
    static const std::string none;
    return current ? current->name : none;
}

Seconds Animator::length() const { return current ? current->length : 0; }
// Without a state, or in one without length, this reads 1.
float Animator::progress() const { return length() > 0 ? time / length() : 1; }
bool Animator::isOver() const {
    return !current || (!current->loops && time >= current->length && nextEvent == current->events.size());
}

void Animator::skipTo(float progress) {
    if (!current) return;
    // In a clip of 2 seconds, 0.5 leads to second 1: an event at 0.9 is passed over, one at
    // exactly 1 is still called by the next step.
    time = std::clamp(progress, 0.f, 1.f) * current->length;
    while (nextEvent < current->events.size() && current->events[nextEvent].at < time) ++nextEvent;
    show();
}

const ClipFile& Animator::file() const {
    if (!loaded) loaded = &ClipFile::get(clips);
    return *loaded;
}

// ---- playing

void Animator::enter(const ClipState& state, float fadePart) {
    current = &state;
    // A part of 0.25 in a state of 2 seconds fades for 0.5 seconds.
    fadeTime = std::min(fadePart, 1.f) * state.length;
    time = 0;
    nextEvent = 0;
    bound.clear();
    // Only tracks with a part and at least one key get in; Bound::show relies on both.
    for (auto& track : state.tracks)
        if (Bound one = bind(track); one.part && !track.keys.empty()) bound.push_back(one);
    // All fields are remembered before the first is written, so no track takes the new value of
    // another for its old one.
    for (Bound& one : bound) one.remember();
    show();
}

// Goes to another state if a condition for that holds.
bool Animator::follow() {
    // The order in the file matters: the first transition whose conditions hold is taken.
    for (auto& next : current->next) {
        if (next.isAtEnd()) continue;
        if (!next.when.empty() && !std::ranges::count(switches, next.when)) continue;
        if (!next.unless.empty() && std::ranges::count(switches, next.unless)) continue;
        // Tested last because erasing uses the trigger up; a transition held back by a switch must
        // leave it for later.
        if (!next.on.empty() && !std::erase(triggers, next.on)) continue;
        if (auto* state = loaded->find(next.to)) {
            enter(*state);
            return true;
        }
    }
    return false;
}

void Animator::step() {
    // A negative speed counts as 0, so a clip never runs backwards.
    auto left = static_cast<Seconds>(now() - clock) * std::max(speed, 0.f);
    clock = now();
    if (!current) return;
    if (follow()) left = 0;  // what has just begun shows its beginning
    // Once it is over and no state follows by itself, it stops writing as time runs on, which
    // leaves the fields to other code.
    if (isOver() && left > 0 && std::ranges::none_of(current->next, &ClipNext::isAtEnd)) return;
    // A long frame may hold many events, rounds and states; each gets its turn. The count ends circles without length.
    for (int turn = 0; turn < 1000; ++turn) {
        // With a length of 1, time at 0.9 and 0.3 left, this stops at 1 and keeps 0.2, which a
        // looping clip then plays from its start.
        Seconds stop = std::min(time + left, current->length);
        if (nextEvent < current->events.size() && current->events[nextEvent].at <= stop) {
            auto& event = current->events[nextEvent++];
            left -= std::max(event.at - time, 0.f);
            time = std::max(event.at, time);
            // The fields are brought to the moment of the event first, so the called method sees
            // them as they are then.
            show();
            call(event);
            // The method may have destroyed or disabled this animator, or left it without a state.
            if (isGone() || !isPlaying || !current) return;
            // A trigger or switch set by the event takes effect at once, and the rest of the
            // frame's time is spent in the new state.
            follow();
            continue;
        }
        left -= stop - time;
        time = stop;
        if (time < current->length) break;
        auto end = std::ranges::find_if(current->next, &ClipNext::isAtEnd);
        auto* next = end == current->next.end() ? nullptr : loaded->find(end->to);
        if (next) {
            enter(*next);
            follow();
        } else if (current->loops && current->length > 0) {
            // Later rounds don't fade, or each would glide again from the values before the state.
            // The events are due anew.
            time = fadeTime = 0;
            nextEvent = 0;
        } else {
            break;
        }
    }
    show();
}

void Animator::call(const ClipEvent& event) {
    auto& from = file();  // the call may change the clips
    if (!callByName(object(), event.call, event.with))
        from.file.complain(event.node,
                           "\"" + object().name() + "\" can't be called with " + event.call + "(" + event.with + ")");
}

void Animator::show() {
    // At 0.1 seconds into a fade of 0.5 the new value weighs 0.2; without a fade it always weighs
    // 1.
    const float weight = time < fadeTime ? time / fadeTime : 1;
    // By index: a part that is switched on may play another state, which replaces the list.
    for (std::size_t i = 0; i < bound.size(); ++i) bound[i].show(time, weight);
}

void Animator::Bound::remember() {
    if (!type) return;
    if (type->kind == Kind::Vec2) numbersBefore = *static_cast<Vec2*>(field);
    if (type->kind == Kind::Float) numbersBefore.x = *static_cast<float*>(field);
    if (type->kind == Kind::Colour) colourBefore = *static_cast<Colour*>(field);
}

void Animator::Bound::show(Seconds time, float weight) {
    auto faded = [weight](auto before, auto now) { return weight < 1 ? mix(before, now, weight) : now; };
    if (!part) return;
    auto [key, way] = between(track->keys, time);
    auto& from = track->keys[key];
    // A `way` of 0 may mean the last key, which has none after it, so key + 1 is read only
    // otherwise.
    auto& to = way == 0 ? from : track->keys[key + 1];
    if (type && type->kind == Kind::Vec2) {
        *static_cast<Vec2*>(field) = faded(numbersBefore, mix(from.numbers, to.numbers, way));
    } else if (type && type->kind == Kind::Float) {
        *static_cast<float*>(field) = faded(numbersBefore.x, mix(from.numbers.x, to.numbers.x, way));
    } else if (type && type->kind == Kind::Colour) {
        *static_cast<Colour*>(field) = faded(colourBefore, mix(from.colour, to.colour, way));
    } else if (std::exchange(shown, key) != key) {
        // Reached only when the key has changed, so a drawing isn't parsed anew each frame.
        // `shown` starts as the largest number, which lets key 0 through as well.
        if (type)
            type->parse(from.value, field);
        else
            part->setActive(from.value == "true");
    }
}

// ---- finding what a track moves

Animator::Bound Animator::bind(const ClipTrack& track) const {
    // Until a field is found `part` stays empty, which tells enter to leave the track out.
    Bound one{&track};
    Object* part = track.part.empty() ? &object() : object().child(track.part);
    if (!part) {
        loaded->file.complain(track.node, "\"" + object().name() + "\" has no part \"" + track.part + "\"");
        return one;
    }
    auto found = [&](void* field, const ValueType& type) {
        one.part = part;
        one.field = field;
        one.type = &type;
        return one;
    };
    if (track.field == "position") return found(&part->position, valueType<Vec2>());
    if (track.field == "scale") return found(&part->scale, valueType<Vec2>());
    if (track.field == "rotation") return found(&part->rotation, valueType<float>());
    if (track.field == "active") {
        one.part = part;
        return one;
    }
    // If several components have a field of that name, the first one whose type can be parsed is
    // moved.
    for (auto& component : part->components())
        if (auto* field = component->type().field(track.field); field && field->type->parse) {
            one.component = component.get();
            return found(field->in(component->type().self(component.get())), *field->type);
        }
    loaded->file.complain(track.node, "\"" + part->name() + "\" has no \"" + track.field + "\" to move");
    return one;
}

// Tries every value, and asks the component what it thinks of it: a drawing may be missing.
std::string Animator::problem() const {
    if (clips.empty()) return "it needs clips";
    // file() has to run before bind, which uses `loaded` directly.
    for (auto& state : file().states) {
        for (auto& track : state.tracks) {
            Bound one = bind(track);
            if (!one.type) continue;
            auto ask = [&] {
                auto& problem = one.component ? one.component->type().problem : nullptr;
                return problem ? problem(one.component->type().self(one.component)) : "";
            };
            // The trial writes into the real field, so its value is kept as text and put back
            // after the last key. A complaint that was there before is not blamed on a key.
            std::string was = one.type->print(one.field), before = ask();
            for (auto& key : track.keys) {
                if (!one.type->parse(key.value, one.field))
                    loaded->file.complain(track.node,
                                          track.field + " must be " + one.type->name + ", not \"" + key.value + "\"");
                else if (auto what = ask(); what != before && !what.empty())
                    loaded->file.complain(track.node, what);
            }
            one.type->parse(was, one.field);
        }
        for (auto& event : state.events)
            if (std::ranges::none_of(object().components(), [&](auto& one) { return one->type().method(event.call); }))
                loaded->file.complain(
                    event.node, "\"" + object().name() + "\" has no component with a method \"" + event.call + "\"");
    }
    return "";
}
