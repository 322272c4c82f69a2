/*
 * Turns the finger's steps into calls on components. Each step, follow looks up what lies under
 * the finger and passes it to begin, move or end, which share one grip: who was pressed, who may
 * be dragged, and whether the drag has begun. A drag that starts on another object than the
 * pressed one takes the press away, and with it the click. Quick taps at one place are compared
 * with the first of them, so that a widget which has just appeared there isn't hit by accident.
 */
#include "engine/ui/touch.h"

#include "engine/draw/group.h"
#include "engine/draw/sprite.h"
#include "engine/draw/view.h"
#include "engine/input/depth.h"
#include "engine/input/finger.h"
#include "engine/scene/world.h"
#include "engine/ui/widget.h"

namespace {
constexpr float dragStart = 16;  // pixels of the reference screen; a resting finger trembles
constexpr float smallestTarget = 100;
constexpr float tapReach = 40;      // pixels of the reference screen between the two taps of a double click
constexpr double longestBurst = 2;  // seconds

struct Hit {
    Object* object;
    Depth depth;
    bool onlyMargin;  // beside the picture, but so near that a finger can't tell
};

// Everything below the object that lies there.
void collect(Object& object, Vec2 world, std::vector<Hit>& hits) {
    if (!object.isActive() || object.isGone()) return;
    Vec2 point = object.matrix().back(world) / object.pixel() * Vec2{1, -1};
    auto* fade = object.get<Fade>();
    // A fully faded object hides its parts too, so the whole branch is left out, as it is outside
    // a clip. A missing sprite or the untouchable layer further down only rules out the object
    // itself.
    if (fade && fade->isEnabled() && fade->alpha <= 0) return;
    auto* clip = object.get<Clip>();
    if (clip && clip->isEnabled() &&
        !Rect{clip->size.x / -2, clip->size.y / -2, clip->size.x, clip->size.y}.contains(point))
        return;

    auto* sprite = object.get<Sprite>();
    if (sprite && sprite->isEnabled() && sprite->visible && object.layer != Object::untouchableLayer) {
        Rect picture = sprite->bounds();
        Vec2 margin;
        // A picture of 60 x 120 gets 20 more on the left and right, and nothing above or below.
        if (object.get<Widget>())
            margin = {std::max(0.f, smallestTarget - picture.w) / 2, std::max(0.f, smallestTarget - picture.h) / 2};
        Rect field{picture.x - margin.x, picture.y - margin.y, picture.w + 2 * margin.x, picture.h + 2 * margin.y};
        if (field.contains(point) && sprite->isSolidAt(point))
            hits.push_back({&object, Depth(object), !picture.contains(point)});
    }
    for (auto& part : object.children()) collect(*part, world, hits);
}

bool isWithin(const Object* object, const Object& outer) {
    while (object && object != &outer) object = object->parent();
    return object;
}

template <class Wish>
std::vector<Ref<Component>> takers(Object* object) {
    std::vector<Ref<Component>> found;
    if (!object) return found;
    for (auto& one : object->components())
        if (one->isEnabled() && !one->isGone() && dynamic_cast<Wish*>(one.get())) found.push_back(one.get());
    return found;
}

template <class Wish>
Object* nearest(Object* object) {
    while (object && takers<Wish>(object).empty()) object = object->parent();
    return object;
}

template <class Wish, class... Args>
void tell(Object* object, void (Wish::*what)(Args...), std::type_identity_t<Args>... args) {
    // The takers are gathered first and each is looked at again just before its call, as an
    // earlier one may have made it go.
    for (auto& one : takers<Wish>(object))
        if (one) (dynamic_cast<Wish*>(one.get())->*what)(args...);
}

struct Grip {
    Ref<Object> pressed, dragged;
    Vec2 start, last;
    bool dragging = false, stray = false;
};
Grip grip;
Ref<Object> chosen;

struct Tap {
    Ref<Object> met;
    bool metWidget = false;  // though it may be gone by now
    Vec2 screen;
    // So far back that the first tap after the start belongs to no burst.
    double time = -longestBurst;
};
Tap firstTap;  // of a burst of quick ones at one place
double latestTap = -longestBurst;

// They are all meant for what the first one met. A button that has come to lie there since doesn't take them: it may
// wipe the save, or cost gems. Only who hammers on for two seconds must mean it.
bool isStray(Vec2 screen, const Object* met) {
    // If the first widget is gone by now, nothing equals it, and whatever is met instead counts as
    // another one.
    bool isSame = firstTap.metWidget ? met && met == firstTap.met.get() : !met;
    // Say a tap was accepted at 0 and another button then appears. Presses at 0.4, 0.8, 1.2 and
    // 1.6 are stray, as stray taps renew latestTap but not firstTap; one at 2.0 gets through.
    bool isInBurst = Time::real() - latestTap < ui::tapPause && Time::real() - firstTap.time < longestBurst;
    return !isSame && isInBurst && (screen - firstTap.screen).length() < tapReach * view::pixel();
}

void begin(Contact contact) {
    grip = {.start = contact.screen, .last = contact.screen};
    grip.dragged = nearest<TakesDrag>(contact.over);
    Object* met = nearest<TakesPress>(contact.over);
    if (!met) met = nearest<TakesClick>(contact.over);
    grip.stray = isStray(contact.screen, met);
    // A stray touch neither presses nor selects, yet it can still drag, so a list can be pulled at
    // once.
    if (!grip.stray) {
        auto* widget = contact.over ? contact.over->getAbove<Widget>() : nullptr;
        ui::select(widget && widget->isInteractable() ? &widget->object() : nullptr);
        grip.pressed = met;
    }
    // Comes before pressed, so a list that is rolling has stopped by the time the press is heard.
    tell(grip.dragged.get(), &TakesDrag::mayDrag, contact);
    tell(grip.pressed.get(), &TakesPress::pressed, contact);
}

void move(const Contact& contact) {
    if (!grip.dragged) return;
    if (!grip.dragging) {
        // The way up to this limit isn't handed on later: the first dragged gets the last step
        // only. Once dragging, the finger may come back near its start without ending the drag.
        if ((contact.screen - grip.start).length() < dragStart * view::pixel()) return;
        grip.dragging = true;
        // Emptied while it is told, so end finds nobody to release again or to click. An object
        // that takes both, such as a slider, keeps its press.
        if (grip.pressed != grip.dragged) tell(std::exchange(grip.pressed, {}).get(), &TakesPress::released, contact);
    }
    tell(grip.dragged.get(), &TakesDrag::dragged, contact);
}

void end(const Contact& contact, bool cancelled) {
    // Taken out first, so what the calls below set off finds no grip left over.
    Grip last = std::exchange(grip, {});
    bool tapped = !cancelled && (contact.screen - last.start).length() < dragStart * view::pixel();
    if (tapped) latestTap = Time::real();
    // An accepted tap becomes the one that later taps are compared with.
    if (tapped && !last.stray) firstTap = {last.pressed, bool(last.pressed), contact.screen, latestTap};
    tell(last.pressed.get(), &TakesPress::released, contact);
    // Both must be the same object: a finger that slid off a button before it was lifted doesn't
    // click it.
    if (!cancelled && last.pressed && last.pressed == nearest<TakesClick>(contact.over))
        tell(last.pressed.get(), &TakesClick::clicked, contact);
    if (last.dragging) tell(last.dragged.get(), &TakesDrag::dragEnded, contact);
}
}  // namespace

namespace ui {
Object* raycast(Vec2 screen) {
    std::vector<Hit> hits;
    for (auto* canvas : World::the().all<Canvas>()) collect(canvas->object(), view::toWorld(screen), hits);
    // Front-most first, so the first picture met below settles the matter.
    std::ranges::sort(hits, std::greater{}, &Hit::depth);
    Object* beside = nullptr;
    for (Hit& hit : hits) {
        if (hit.onlyMargin) {
            if (!beside) beside = hit.object;
            continue;
        }
        // The margin of a small button gives way to the picture of another one.
        auto* other = hit.object->getAbove<Widget>();
        // A touch just beside a small cross on a plain panel goes to the cross, though the panel's
        // picture is hit. If that picture belongs to another widget that the cross isn't part of,
        // the other widget gets it.
        return beside && (!other || isWithin(beside, other->object())) ? beside : hit.object;
    }
    return beside;
}

bool isStrayTap() { return grip.stray; }

Object* selected() { return chosen.get(); }
void select(Object* widget) { chosen = widget; }

void follow() {
    auto phase = finger::phase();
    if (phase == finger::Phase::held) return;
    Contact contact{.screen = finger::screen(), .over = raycast(finger::screen())};
    if (phase == finger::Phase::began) return begin(contact);
    contact.moved = (contact.screen - std::exchange(grip.last, contact.screen)) * Vec2{1, -1} / view::pixel();
    // A last step that also moved goes through move before end, so the drag is up to date when it
    // ends.
    if (contact.moved != Vec2{}) move(contact);
    if (phase != finger::Phase::moved) end(contact, phase == finger::Phase::cancelled);
}

void scroll(Vec2 screen, Vec2 notches) { tell(nearest<TakesScroll>(raycast(screen)), &TakesScroll::scrolled, notches); }

void forget() {
    grip = {};
    // With its time set back, no burst is left, so latestTap can stay as it is.
    firstTap = {};
    chosen = {};
}
}  // namespace ui
