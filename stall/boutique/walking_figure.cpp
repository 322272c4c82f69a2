/*
 * Draws a person from separate parts and keeps the drawing in step with her walking. The other
 * methods set pose, which holds while she stands; lateUpdate lets a heading override it and
 * redraws when the result differs from shown. Clothes, mood and the carried thing are not part of
 * a pose, so their setters call show themselves.
 */
#include "stall/boutique/walking_figure.h"

namespace boutique {
static bool isSideways(Facing facing) { return facing == Facing::left || facing == Facing::right; }

// Draws at once, because lateUpdate redraws only on a change and a figure that just stands might
// have none.
void WalkingFigure::enabled() {
    rest();
    show();
}

void WalkingFigure::dress(const std::string& person) {
    who = person;
    show();
}

void WalkingFigure::feel(const std::string& mood) {
    if (std::exchange(face, mood) != mood) show();
}

void WalkingFigure::carry(const std::string& drawing, float scale) {
    carried = drawing;
    carriedScale = scale;
    show();
}

void WalkingFigure::work(Facing towards, const std::string& tool) { pose = {towards, true, tool}; }
// The pose is replaced as a whole, so turning also ends any work and puts the tool away.
void WalkingFigure::turn(Facing towards) { pose = {towards}; }

// On a slanting way she keeps the view that she has, or she would flicker between two.
Facing WalkingFigure::facingFor(Vec2 heading) const {
    // The current view gets the benefit of the doubt. For a heading of (0.7, 1), a side view
    // stays, as 0.7 * 1.6 = 1.12 is at least 1, while a front view gets 0.77 and turns to the
    // back.
    float bias = isSideways(shown.facing) ? 1.6f : 1.1f;
    if (std::abs(heading.x) * bias >= std::abs(heading.y)) return heading.x < 0 ? Facing::left : Facing::right;
    return heading.y > 0 ? Facing::up : Facing::down;
}

void WalkingFigure::lateUpdate() {
    auto* follower = object().getAbove<PathFollower>();
    Vec2 heading = follower ? follower->heading() : Vec2{};
    bool walks = heading != Vec2{};
    // pose itself is left alone, so she takes it up again when she stops.
    Pose now = walks ? Pose{facingFor(heading)} : pose;
    if (std::exchange(shown, now) != now) show();

    std::string clip = now.works ? "work" : "stand";
    if (walks) clip = isSideways(now.facing) ? "stride" : "walk";
    // Played only on a change, or the clip would start over at each update.
    if (auto* animator = object().get<Animator>(); animator->state() != clip) animator->play(clip);
}

// Builds the drawings' names from person, part and view, such as
// "boutique-heroine-head-front-happy"; a head seen from the back has no mood. There is one side
// view, mirrored for the left.
void WalkingFigure::show() {
    bool isSide = isSideways(shown.facing), isBack = shown.facing == Facing::up;
    std::string view = isBack ? "-back" : "-front";
    if (isSide) view = "-side";
    std::string own = "boutique-" + who + "-";
    object().scale.x = shown.facing == Facing::left ? -1 : 1;
    part("trunk/body").drawing = own + "body" + view;
    part("trunk/head").drawing = own + "head" + view + (isBack ? "" : "-" + face);

    // Seen from the side, the left limbs are the far ones. Joints are pixels from the middle of the body.
    auto hang = [&](const std::string& joint, const std::string& limb, float x, float spread) {
        Sprite& sprite = part(joint + "/" + limb);
        sprite.drawing = own + limb + view;
        sprite.object().parent()->position.x = x / pixelsPerUnit;
        sprite.object().parent()->rotation = isSide ? 0 : spread;
    };
    hang("left hip", "leg", isSide ? 3 : -11, 0);
    hang("right hip", "leg", isSide ? -3 : 11, 0);
    hang("trunk/left shoulder", "arm", isSide ? 2 : -25, -12);
    hang("trunk/right shoulder", "arm", isSide ? -2 : 25, 12);
    part("trunk/left shoulder/arm").order = isSide ? 0 : 4;

    Sprite& held = part("trunk/right shoulder/arm/held");
    // While she works the carried thing is hidden, even if she has no tool: her hand is then
    // empty.
    held.drawing = shown.works ? shown.tool : carried;
    held.visible = !held.drawing.empty();
    held.object().scale = Vec2{1, 1} * (shown.works ? 1 : carriedScale);
}

void WalkingFigure::describe(Type<WalkingFigure>& type) { type.field("who", &WalkingFigure::who); }
}  // namespace boutique
