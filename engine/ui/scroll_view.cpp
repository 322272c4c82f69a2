/*
 * Moves the content by the difference between scroll, where it should be, and shown, where it has
 * been put. Dragging changes scroll directly and measures a speed; letting go or turning a wheel
 * starts glide, which uses that speed up frame by frame. How far it may go is measured anew from
 * the sprites and texts in the content, so nobody has to state its size.
 */
#include "engine/ui/scroll_view.h"

#include "engine/draw/group.h"
#include "engine/draw/sprite.h"
#include "engine/draw/text.h"

namespace {
// Starts inside out, so the first corner sets both ends. If nothing is included, the two extremes
// cancel out in hidden, which then gives 0.
struct Span {
    float from = std::numeric_limits<float>::max(), to = std::numeric_limits<float>::lowest();
};

// Adds what can be seen of the object and its parts, along one axis of `base`, in pixels from its start on.
void measure(const Object& object, const Matrix& toBase, bool sideways, Span& span) {
    auto include = [&](Rect box) {
        for (Vec2 corner :
             {Vec2{box.x, box.y}, {box.x + box.w, box.y}, {box.x, box.y + box.h}, {box.x + box.w, box.y + box.h}}) {
            // Boxes count y downwards and matrices upwards, hence the flip here and the minus
            // below: `at` grows towards the end of the content.
            Vec2 place = toBase(corner * Vec2{1, -1});
            float at = sideways ? place.x : -place.y;
            span = {std::min(span.from, at), std::max(span.to, at)};
        }
    };
    if (auto* sprite = object.get<Sprite>()) include(sprite->bounds());
    if (auto* text = object.get<Text>()) {
        Vec2 size = text->extent();
        size = {std::max(size.x, text->box.x), std::max(size.y, text->box.y)};
        include({size.x / -2, size.y / -2, size.x, size.y});
    }
    for (auto& part : object.children())
        if (part->isOn() && !part->isGone())
            measure(*part, toBase * Matrix::of(part->position, part->rotation, part->scale), sideways, span);
}
}  // namespace

Vec2 ScrollView::way() const { return sideways ? Vec2{-1, 0} : Vec2{0, 1}; }

float ScrollView::hidden() const {
    auto* window = object().get<Clip>();
    if (!content || !window) return 0;
    Span span;
    // The scrolling done so far is taken out of the position, so the result is the same wherever
    // the content stands now.
    measure(*content, Matrix::of(content->position - way() * shown, content->rotation, content->scale), sideways, span);
    float size = sideways ? window->size.x : window->size.y;
    // A window 400 high and things from -180 to 500 leave a gap of 20 before the first, so 500 +
    // 20 - 200 = 320 pixels are hidden.
    float gap = std::max(span.from + size / 2, 0.f);  // before its first thing, and so after its last one
    return std::max(span.to + gap - size / 2, 0.f);
}

void ScrollView::show() {
    // Only the difference is added, so a shift that other code gave the content is kept.
    if (content) content->position += way() * (scroll - std::exchange(shown, scroll));
}

float ScrollView::place() const {
    float most = hidden();
    return most > 0 ? std::clamp(scroll / most, 0.f, 1.f) : 0;
}

void ScrollView::scrollTo(float place) {
    // A glide still running would move scroll away again in the next frame.
    halt();
    scroll = hidden() * std::clamp(place, 0.f, 1.f);
    show();
}

void ScrollView::halt() {
    stopRoutines();
    speed = 0;
    lastMove = Time::real();
}

void ScrollView::dragged(const Contact& contact) {
    float by = sideways ? -contact.moved.x : contact.moved.y, most = hidden();
    if ((scroll < 0 && by < 0) || (scroll > most && by > 0)) by *= 0.4f;  // over the edge it gets heavy
    scroll += by;
    show();
    // At least 0.01 seconds, or two moves at nearly the same time would give an endless speed.
    auto passed = std::max(static_cast<float>(Time::real() - std::exchange(lastMove, Time::real())), 0.01f);
    speed = mix(speed, by / passed, 0.6f);
}

void ScrollView::dragEnded(const Contact&) {
    if (Time::real() - lastMove > 0.1) speed = 0;  // the finger rested before it was lifted
    start(glide());
}

void ScrollView::scrolled(Vec2 notches) {
    constexpr float step = 120;
    // In glide the speed fades at a rate of 3 a second, so it rolls about a third of it in all:
    // one notch moves about 120 pixels.
    speed -= (sideways ? notches.x : notches.y) * step * 3;
    stopRoutines();
    start(glide());
}

// Rolls on, ever slower, and back if it is over the edge.
Routine ScrollView::glide() {
    float most = hidden();
    while (true) {
        co_await nextFrame();
        float time = Time::realDelta(), edge = std::clamp(scroll, 0.f, most);
        // Within the range edge equals scroll and the speed fades slowly; beyond it, it dies
        // quickly while the next line pulls scroll back to the edge.
        speed *= std::exp(time * (scroll == edge ? -3 : -20));
        scroll = mix(edge, scroll, std::exp(-12 * time)) + speed * time;
        if (std::abs(speed) < 5 && std::abs(scroll - edge) < 0.5f) break;
        show();
    }
    speed = 0;
    scroll = std::clamp(scroll, 0.f, most);
    show();
}

void ScrollView::describe(Type<ScrollView>& type) {
    type.field("content", &ScrollView::content, "what is moved; where the file puts it, it shows its start")
        .field("sideways", &ScrollView::sideways, "else up and down");
}
