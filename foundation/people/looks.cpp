/*
 * Turns the short words of a guest file into names of drawings, and checks that these drawings are
 * there. Looks::of() reads a list on first use through the described fields and keeps it. A Look
 * holds only words, colours and sizes; the full names are put together each time they are asked
 * for.
 */
#include "foundation/people/looks.h"

#include "engine/data/xml.h"
#include "engine/draw/atlas.h"

const Names& namesOf(Mood) {
    static const Names names{{"content", 0}, {"impatient", 1}, {"angry", 2}, {"delighted", 3}};
    return names;
}

// The words in the files differ from the enumerators: "long" is toWrist and "short" is toElbow.
const Names& namesOf(Sleeves) {
    static const Names names{{"long", 0}, {"short", 1}, {"none", 2}};
    return names;
}

// Takes the mood's value as an index, so the names above must be listed in the order of the enum.
// Eyes "round" and Mood::angry make "eyes-round-angry".
static std::string ending(Mood mood) { return "-" + namesOf(mood)[static_cast<int>(mood)].first; }

std::string Look::eyesWhen(Mood mood) const { return "eyes-" + eyes + ending(mood); }
std::string Look::browsWhen(Mood mood) const { return "brows-" + brows + ending(mood); }
std::string Look::mouthWhen(Mood mood) const { return "mouth-" + mouth + ending(mood); }

std::string Look::problem() const {
    // Figure::wear divides by the root of size, so 0 must not get through.
    if (size <= 0 || face <= 0) return "size and face must be more than 0";
    std::vector<std::string> needed{name + "-body", name + "-head", "nose-" + nose, closedEyes()};
    // With three drawings for each of four moods, 16 are looked up in all. The first one missing
    // is reported; NAME-back and NAME-front are left out, since a look may lack them.
    for (Mood mood : {Mood::content, Mood::impatient, Mood::angry, Mood::delighted})
        needed.insert(needed.end(), {eyesWhen(mood), browsWhen(mood), mouthWhen(mood)});
    for (auto& drawing : needed)
        if (!Atlas::game().find(drawing)) return Atlas::game().suggest(drawing);
    return "";
}

void Look::describe(Type<Look>& type) {
    type.field("name", &Look::name,
               "the drawings NAME-body and NAME-head, and NAME-back and NAME-front if there are such", {.isName = true})
        .field("eyes", &Look::eyes)
        .field("brows", &Look::brows)
        .field("nose", &Look::nose)
        .field("mouth", &Look::mouth)
        .field("skin", &Look::skin, {.needed = true})
        .field("sleeve", &Look::sleeve, {.needed = true})
        .field("cuff", &Look::cuff, "or bangle")
        .field("sleeves", &Look::sleeves)
        .field("face", &Look::face, "size of eyes, nose and mouth")
        .field("size", &Look::size, "of the whole guest")
        .check(&Look::problem);
}

static Looks read(const std::string& name) {
    Looks looks;
    readXml("guests/" + name + ".xml", looks);
    return looks;
}

const Looks& Looks::of(const std::string& name) {
    // Elements of a std::map stay where they are when others are added, so references handed out
    // earlier remain valid.
    static std::map<std::string, Looks> known;
    auto found = known.find(name);
    if (found == known.end()) found = known.emplace(name, read(name)).first;
    return found->second;
}

void Looks::describe(Type<Looks>& type) {
    type.field("guest", &Looks::guest, {.needed = true}).field("special", &Looks::special, "the rare ones");
}
