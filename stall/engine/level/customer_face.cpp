/*
 * Gives a customer a look from customers.xml and keeps the face in line with the mood. created()
 * picks the look and sets the drawings that stay. Later show() changes mood and mouth, while
 * lookAround() changes the glance at its own pace. Both end in showEyes(), which joins the shared
 * mood and glance, so neither undoes the other's part.
 */
#include "stall/engine/level/customer_face.h"

#include "engine/core/random.h"
#include "engine/data/xml.h"
#include "engine/motion/tween.h"
#include "engine/scene/world.h"

void CustomerLook::describe(Type<CustomerLook>& type) {
    type.field("body", &CustomerLook::body)
        .field("head", &CustomerLook::head)
        .field("size", &CustomerLook::size)
        .field("beard", &CustomerLook::beard);
}

namespace {
struct Looks {
    std::vector<CustomerLook> customer;
    static void describe(Type<Looks>& type) { type.field("customer", &Looks::customer); }
};

const std::vector<CustomerLook>& looks() {
    // Read at the first call and kept for the rest of the program, so the references handed out
    // stay valid.
    static const Looks read = [] {
        Looks looks;
        readXml("customers.xml", looks);
        return looks;
    }();
    return read.customer;
}

// Indexed by Mood, so the order must be the same.
const char* const moodNames[] = {"happy", "impatient", "angry"};
}  // namespace

Mood moodFor(Seconds left, Seconds full) {
    // The limits belong to the worse mood: of 40 seconds, 20 left is already impatient and 8
    // already angry. The full patience must not be 0.
    double percent = 100. * left / full;
    return percent <= 20 ? Mood::angry : percent <= 50 ? Mood::impatient : Mood::happy;
}

void CustomerFace::created() {
    auto others = World::the().all<CustomerFace>();
    auto isThere = [&](int look) {
        return std::ranges::any_of(others, [&](auto* one) { return one != this && one->look == look; });
    };
    // Draws again while another face has this look. Once there are more faces than looks, doubles
    // are allowed, as the search might otherwise never end.
    do look = dice::whole(0, static_cast<int>(looks().size()));
    while (isThere(look) && others.size() <= looks().size());

    auto& chosen = looks().at(look);
    body->drawing = chosen.body;
    beard->drawing = chosen.beard;
    beard->visible = !chosen.beard.empty();
    head->position = chosen.head / pixelsPerUnit;
    head->scale = {chosen.size, chosen.size};
    show(Mood::happy);
}

void CustomerFace::show(Mood mood) {
    shown = mood;
    mouth->drawing = std::string("mouth-") + moodNames[static_cast<int>(mood)];
    anger->setActive(mood == Mood::angry);
    showEyes();
}

void CustomerFace::showEyes() {
    // Closed eyes have one drawing for all moods, so a change of mood during a blink doesn't open
    // them.
    eyes->drawing =
        glance == "closed" ? "eyes-closed" : std::string("eyes-") + moodNames[static_cast<int>(shown)] + glance;
}

void CustomerFace::walk(bool on) {
    body->order = on ? 5 : 0;
    // Walking and sitting can follow each other within 0.15 seconds; the older move must not go on
    // pulling the other way.
    motion::kill(object(), &object().position);
    motion::move(object(), {object().position.x, on ? -0.5f : 0}, 0.15f);
}

Routine CustomerFace::lookAround() {
    constexpr const char* glances[] = {"", "", "-left", "-right"};
    while (true) {
        glance = glances[dice::whole(0, 4)];
        showEyes();
        co_await seconds(dice::between(0, 2));
        // Keeps the glance through a blink of 0.2 seconds, so the eyes open in the direction they
        // had before.
        std::string open = std::exchange(glance, "closed");
        showEyes();
        co_await seconds(0.2f);
        glance = open;
        showEyes();
        co_await seconds(dice::between(0, 3));
    }
}

void CustomerFace::describe(Type<CustomerFace>& type) {
    type.field("body", &CustomerFace::body)
        .field("eyes", &CustomerFace::eyes)
        .field("mouth", &CustomerFace::mouth)
        .field("beard", &CustomerFace::beard)
        .field("head", &CustomerFace::head, "moves with the body, and is as large as its face")
        .field("anger", &CustomerFace::anger, "seen while patience is nearly gone");
}
