/*
 * Reads clip files into states and makes them ready to play. The described fields are filled
 * first; prepare then adds what needs a view of the whole state: keys made from frames, values
 * parsed ahead, the length, and the nodes that complaints point to. Mistakes are complained about
 * and the loading goes on. Each file is kept under its name, so animators can hold pointers into
 * it.
 */
#include "engine/motion/clip.h"

#include "engine/core/suggest.h"

void ClipTrack::Key::describe(Type<Key>& type) {
    type.field("at", &Key::at, "seconds", {.rises = true})
        .field("value", &Key::value, {.needed = true})
        .field("ease", &Key::ease, "of the way to this key");
}

void ClipTrack::describe(Type<ClipTrack>& type) {
    type.field("part", &ClipTrack::part, "path from the Animator's object; none: itself")
        .field("field", &ClipTrack::field, "position, scale, rotation, active, or a field of one of its components")
        .field("key", &ClipTrack::keys)
        .field("frames", &ClipTrack::frames, "values one after the other, instead of keys")
        .field("every", &ClipTrack::every, "seconds that each frame is seen");
}

void ClipEvent::describe(Type<ClipEvent>& type) {
    type.field("at", &ClipEvent::at, "seconds")
        .field("call", &ClipEvent::call, "a described method of the Animator's object", {.needed = true})
        .field("with", &ClipEvent::with, "its argument");
}

void ClipNext::describe(Type<ClipNext>& type) {
    type.field("to", &ClipNext::to, "the state that follows; without a condition, at the end of the clip")
        .field("on", &ClipNext::on, "at this trigger")
        .field("when", &ClipNext::when, "while this is set")
        .field("unless", &ClipNext::unless, "while this is not set");
}

void ClipState::describe(Type<ClipState>& type) {
    type.field("name", &ClipState::name, {.isName = true})
        .field("loops", &ClipState::loops)
        .field("length", &ClipState::length, "seconds; 0: up to its last key, frame or event")
        .field("track", &ClipState::tracks)
        .field("event", &ClipState::events)
        .field("next", &ClipState::next);
}

void ClipFile::describe(Type<ClipFile>& type) { type.field("state", &ClipFile::states); }

ClipFile::ClipFile(const std::string& name) : file("clips/" + name + ".xml") {
    if (!file.root()) return;
    XmlReader{file, {}}.fields(file.root(), typeOf<ClipFile>(), this);
    auto state = states.begin();
    // The states are matched to their nodes by position alone, so the reader must have added one
    // for each node, in the order of the file. The same holds for tracks, events and transitions
    // below.
    for (auto node : file.root().children("state")) prepare(*state++, node);
}

void ClipFile::prepare(ClipState& state, pugi::xml_node node) {
    Seconds end = 0;
    auto track = state.tracks.begin();
    for (auto trackNode : node.children("track")) {
        track->node = trackNode;
        // Three frames at 0.1 seconds become keys at 0, 0.1 and 0.2, and the end is 0.3, so the
        // last frame is seen as long as the others.
        for (std::size_t i = 0; i < track->frames.size(); ++i)
            track->keys.push_back({static_cast<Seconds>(i) * track->every, track->frames[i]});
        end = std::max(end, static_cast<Seconds>(track->frames.size()) * track->every);
        if (track->keys.empty()) file.complain(trackNode, "a track needs keys or frames");
        if (!std::ranges::is_sorted(track->keys, {}, &ClipTrack::Key::at))
            file.complain(trackNode, "its keys must be in order");
        for (auto& key : track->keys) {
            end = std::max(end, key.at);
            // The type of the moved field isn't known yet, so the text is tried both as numbers
            // and as a colour; the animator later picks by that type.
            values::parseText(key.value, key.numbers);
            values::parseText(key.value, key.colour);
        }
        ++track;
    }
    auto event = state.events.begin();
    for (auto eventNode : node.children("event")) {
        event->node = eventNode;
        end = std::max(end, event->at);
        ++event;
    }
    // Sorted only after the nodes are handed out, as those go by file order. Events at the same
    // moment keep that order.
    std::ranges::stable_sort(state.events, {}, &ClipEvent::at);
    if (state.length > 0 && end > state.length) file.complain(node, "something in it comes after its end");
    // A length of 2 with the last key at 1.5 stays 2, and the state holds its last values; a
    // length of 1 grows to 1.5.
    state.length = std::max(state.length, end);

    auto next = state.next.begin();
    // All states are read before the first is prepared, so a transition may name a later one.
    for (auto nextNode : node.children("next"))
        if (auto& to = next++->to; !find(to)) file.complain(nextNode, "there is no state \"" + to + "\"" + suggest(to));
}

const ClipState* ClipFile::find(std::string_view state) const {
    // Of two states with the same name the first is found.
    auto found = std::ranges::find(states, state, &ClipState::name);
    return found == states.end() ? nullptr : &*found;
}

std::string ClipFile::suggest(std::string_view wrong) const {
    std::vector<std::string_view> names;
    for (auto& state : states) names.push_back(state.name);
    return didYouMean(wrong, names);
}

const ClipFile& ClipFile::get(const std::string& name) {
    static std::map<std::string, ClipFile> known;
    // A map doesn't move its entries when it grows, so references given out earlier stay valid.
    // The file is read only if the name is new.
    return known.try_emplace(name, name).first->second;
}
