/*
 * Dresses a jointed figure in the drawings and colours of a Look and keeps it alive. wear() stores
 * the look and ends in show(), which picks the face for the mood; both the mood and the blinking
 * routine leave the eyes to showEyes(). Gestures are states of the Animator on the pose, while the
 * lean is worked out in lateUpdate() and turns the trunk around it, so the two don't disturb each
 * other.
 */
#include "foundation/people/figure.h"

#include "engine/core/random.h"
#include "foundation/moves.h"

// Must stay in the order of the enum, as act() uses a gesture's value as the index in this list.
const Names& namesOf(Gesture) {
    static const Names names{{"rest", 0},     {"walk", 1},     {"wave", 2},    {"drumFingers", 3},
                             {"takeDish", 4}, {"carryOff", 5}, {"stampOff", 6}};
    return names;
}

void Figure::created() {
    // problem() comes first because it makes sure that the parts exist and that number is within
    // the list; number counts from 1, the vector from 0.
    if (!of.empty() && problem().empty()) wear(Looks::of(of).guest[number - 1]);
}

void Figure::enabled() {
    // Without this the first lateUpdate() would take the way from an old place for a step and lean
    // into it.
    lastPlace = object().worldPosition();
    moves::breathe(pose());
    start(lookAround());
}

void Figure::wear(const Look& look) {
    worn = look;
    sprite("body").drawing = look.name + "-body";
    sprite("neck/head").drawing = look.name + "-head";
    for (std::string extra : {"back", "front"}) {
        Sprite& piece = sprite("neck/head/" + extra);
        // Back and front are optional: a look without such a drawing hides the piece.
        piece.visible = Atlas::game().find(look.name + "-" + extra) != nullptr;
        piece.drawing = piece.visible ? look.name + "-" + extra : "";
    }
    sprite("neck/head/face/nose").drawing = "nose-" + look.nose;
    dressArm("left");
    dressArm("right");

    // The neck sits inside the trunk, so the scales multiply: size 0.64 gives the neck 1 / 0.8 =
    // 1.25, and the head ends at 0.64 * 1.25 = 0.8.
    float head = 1 / std::sqrt(look.size);  // a child's head shrinks less than the rest
    trunk().scale = {look.size, look.size};
    part("neck").scale = {head, head};
    part("neck/head/face").scale = {look.face, look.face};
    // The face drawings depend on the look too, so the current mood is drawn again.
    show(shown);
}

void Figure::dressArm(const std::string& side) {
    const std::string upper = side + "/upper", wrist = upper + "/lower/wrist";
    // A cuff colour with alpha 0 means no cuff. A long sleeve still shows the cuff piece, in the
    // sleeve's colour; a bare or short-sleeved arm shows it only as a bangle with a colour of its
    // own.
    const bool isCovered = worn.sleeves == Sleeves::toWrist, hasCuff = worn.cuff.a > 0;
    sprite(upper).colour = sprite(upper + "/lower").colour = isCovered ? worn.sleeve : worn.skin;
    sprite(upper + "/sleeve").colour = worn.sleeve;
    part(upper + "/sleeve").setActive(worn.sleeves == Sleeves::toElbow);
    sprite(wrist + "/hand").colour = worn.skin;
    sprite(wrist + "/cuff").colour = hasCuff ? worn.cuff : worn.sleeve;
    part(wrist + "/cuff").setActive(hasCuff || isCovered);
}

void Figure::show(Mood mood) {
    shown = mood;
    // Before wear() the mood is only remembered; wear() shows it later.
    if (worn.name.empty()) return;
    sprite("neck/head/face/brows").drawing = worn.browsWhen(mood);
    sprite("neck/head/face/mouth").drawing = worn.mouthWhen(mood);
    part("neck/head/sweat").setActive(mood == Mood::impatient);
    part("neck/head/steam").setActive(mood == Mood::angry);
    part("neck/head/hearts").setActive(mood == Mood::delighted);
    showEyes();
}

void Figure::showEyes() {
    if (worn.name.empty()) return;
    bool closed = isBlinking && shown != Mood::delighted;  // the moment of joy is too short to blink it away
    sprite("neck/head/face/eyes").drawing = closed ? worn.closedEyes() : worn.eyesWhen(shown);
}

Routine Figure::lookAround() {
    constexpr float glances[] = {0, 0, -5, 5};  // pixels
    while (true) {
        part("neck/head/face/eyes").position.x = glances[dice::whole(0, 4)] / pixelsPerUnit;
        co_await seconds(dice::between(0, 2));
        // Kept in a field so that a mood that changes during the blink doesn't open the eyes
        // early.
        isBlinking = true;
        showEyes();
        co_await seconds(0.2f);
        isBlinking = false;
        showEyes();
        co_await seconds(dice::between(0, 3));
    }
}

void Figure::act(Gesture wanted) {
    auto& animator = *pose().get<Animator>();
    const std::string& state = namesOf(wanted)[static_cast<int>(wanted)].first;
    // A one-off starts again each time it is asked for; a lasting state is left alone, or repeated
    // calls would hold it at its beginning.
    bool isOneOff = wanted == Gesture::wave || wanted == Gesture::takeDish;
    if (isOneOff || animator.state() != state) animator.play(state);
}

Gesture Figure::gesture() const {
    for (auto& [name, value] : namesOf(Gesture{}))
        if (name == pose().get<Animator>()->state()) return static_cast<Gesture>(value);
    return Gesture::rest;
}

void Figure::lateUpdate() {
    constexpr float rising = 7, falling = 1, turnSpeed = 50;  // degrees; degrees a second
    // The exchange also stores this frame's place for the next one.
    const Vec2 place = object().worldPosition(), way = place - std::exchange(lastPlace, place);
    // The sign is against the way: moving right gives -7 while rising and -1 otherwise, moving
    // left the same with a plus. With no sideways movement the trunk goes back to 0.
    const float wanted = way.x == 0 ? 0 : std::copysign(way.y > 0 ? rising : falling, -way.x);
    // At 60 frames a second this is about 0.83 degrees a frame, so a lean of 7 takes roughly 0.14
    // seconds.
    const float most = turnSpeed * Time::delta();
    trunk().rotation += std::clamp(wanted - trunk().rotation, -most, most);
}

std::string Figure::problem() const {
    if (!object().child("trunk/pose")) return "it needs template=\"figure\"";
    if (of.empty()) return "";
    int count = static_cast<int>(Looks::of(of).guest.size());
    if (number < 1 || number > count) return "guests/" + of + ".xml has no guest " + std::to_string(number);
    return "";
}

void Figure::describe(Type<Figure>& type) {
    type.field("of", &Figure::of, "a list in assets/guests, for a figure that no code dresses")
        .field("number", &Figure::number, "in that list, from 1")
        .check(&Figure::problem);
}
