/*
 * Runs the clock of a utensil from raw over done to burnt, with its signs and sounds. filled()
 * sets the two times at which the state changes, update() advances the clock towards them and
 * change() makes the step. Both times count from the start of the batch, so whatever is added
 * later moves both. Boosts, tutorials and the utensil's own settings decide whether the clock goes
 * on after the food is done and whether it can burn.
 */
#include "stall/engine/counter/cooker.h"

#include "engine/core/named.h"
#include "engine/draw/particles.h"
#include "engine/draw/sprite.h"
#include "engine/scene/world.h"
#include "foundation/moves.h"
#include "foundation/sound/sound_handler.h"
#include "meta/boosts/running_boosts.h"
#include "tables/stall_table.h"

void Cooker::filled() {
    constexpr Seconds untilBurnt = 8;
    const StallTable& table = StallTable::here();
    // Portions still counted from before are kept; only at 0 is a new batch counted. Upgrade steps
    // beyond the list use its last entry: with three entries, step 5 gives the third.
    if (!portions) portions = batch.at(std::min<std::size_t>(table.steps(item), batch.size() - 1));
    const Recipe* made = current();
    if (!made) return;
    // The first recipe that applies starts the clock; later calls can only prolong the cooking.
    if (!std::exchange(hasBegun, true)) {
        doneAt = table.time(made->time.empty() ? time : made->time);
        SoundHandler::playSound(startSound);
    } else if (made->again > 0) {
        // Time spent waiting after it was done doesn't count for the addition. Done at 10, clock
        // at 13 and 4 seconds again: the clock goes back to 10 and the food is done at 14.
        clock = std::min(clock, doneAt);
        doneAt += made->again;
        if (!made->staysDone) state = Doneness::raw;
        SoundHandler::playSound(startSound);
    }
    auto* stove = findNamed(table.upgradeItem, burnItem);
    // Worked out anew each time, since doneAt may have moved. Done at 14 without the upgrade, it
    // burns at 22; an upgrade worth 3 makes that 25.
    burntAt = doneAt + untilBurnt + (stove ? table.value(*stove) : 0);
}

// The portions are left alone here, as filled() looks at them to decide whether a new batch is
// due.
void Cooker::emptied() {
    state = Doneness::raw;
    clock = 0;
    hasBegun = false;
}

void Cooker::used() {
    // Something is left, so the utensil goes on with the same batch; the last portion ends it.
    if (--portions)
        show();
    else
        empty();
}

void Cooker::offer() {
    Utensil::offer();
    if (!isOut() || state == Doneness::raw) return;
    // The food in the hand gets its own copy, so the cloud follows it while the utensil keeps the
    // original.
    Object& cloud = World::the().copy(*object().child(state == Doneness::done ? "steam" : "smoke"), &lift()->object());
    cloud.position = {0, 0.3f};
    cloud.get<Particles>()->layer = Layer::inherited;
    cloud.setActive(true);
}

bool Cooker::canBurn() const { return burns && !TutorialCore::tutorial && !RunningBoosts::superBurnerBoost; }

// The clock stands still while the last portion is in the hand.
void Cooker::update() {
    // No time passes in a pause, so nothing cooks then and the sound stops too.
    bool isCooking = hasBegun && portionsInside() > 0 && Time::delta() > 0;
    if (isCooking) {
        runClock();
        if (state == Doneness::raw && clock >= doneAt) change(Doneness::done);
        // If burning was only held off, food whose clock has already reached burntAt burns as soon
        // as canBurn() allows it.
        if (state == Doneness::done && clock >= burntAt && canBurn()) change(Doneness::burnt);
        if (isSeen()) showTimer();
    }
    // Either the sound lasts as long as the batch, or only while something raw is cooking.
    hum(soundsUntilEmpty ? hasBegun && Time::delta() > 0 : isCooking && state == Doneness::raw);
}

void Cooker::runClock() {
    if (clock < doneAt) {
        // The boost jumps to the end of the cooking time at once.
        clock = isInstant && RunningBoosts::instaCookBoost ? doneAt : clock + Time::delta();
        // Food that stayed done during an addition gets no change() from update(), so the player
        // is called here.
        if (clock >= doneAt && state == Doneness::done) call();  // what was added late is done too
    }
    // Utensils that don't burn are never stopped, since they need the clock for their repeated
    // calls. With "stops" whatever prevents burning holds the clock, a tutorial included; with
    // "stopsForBoost" only the boost does.
    bool isStopped = burns && ((spared == SparedClock::stops && !canBurn()) ||
                               (spared == SparedClock::stopsForBoost && RunningBoosts::superBurnerBoost));
    if (clock >= doneAt && clock < burntAt && !isStopped) clock += Time::delta();
    if (!burns && clock >= burntAt) {
        // Set back by one interval, the clock reaches burntAt again after that time, and the call
        // repeats until the food is taken.
        clock -= untilNextCall;
        call();
    }
}

void Cooker::change(Doneness now) {
    state = now;
    show();
    if (now == Doneness::done) call();
    if (now == Doneness::burnt) SoundHandler::playSound("burnt");
}

void Cooker::shown() {
    // The flame can wait for the first recipe or go out with burnt food; otherwise it burns
    // whenever the utensil is seen.
    bool isOff = (flame == Flame::onceItCooks && !hasBegun) || (flame == Flame::untilBurnt && state == Doneness::burnt);
    setPart("flame", isSeen() && !isOff);
    setPart("bubbles", isSeen() && hasBegun);
    setPart("steam", isSeen() && hasBegun && state != Doneness::burnt);
    setPart("smoke", isSeen() && state == Doneness::burnt);
    setPart("timer", isSeen() && hasBegun);
    setPart("burn bar", isSeen() && state == Doneness::done);
    setPart("scorch", false);
    // Sets the timer's face and the scorch mark at once, so that the old ones aren't seen until
    // the next update.
    if (isSeen() && hasBegun) showTimer();
}

void Cooker::call() {
    if (doneSound.empty())
        SoundHandler::playSound(Sound::foodDone);
    else
        SoundHandler::playSound(doneSound);
    if (!shakes) return;
    motion::punch(object(), object().position, {0, 0.1f}, 1.5f, 3);
    motion::punch(object(), object().rotation, 5, 1.5f);
}

void Cooker::showTimer() {
    constexpr int faces = 8;  // of the clock
    constexpr Seconds untilScorched = 2.1f;
    showBurnBar();
    // Food done at 10 shows the mark from 12.1 on.
    setPart("scorch", state == Doneness::done && clock >= doneAt + untilScorched);
    std::string wanted = "timer-ready";
    // Raw food goes through faces 1 to 8: with 10 seconds to cook, 5 seconds give 1 + 4, so
    // "timer-5". The limit keeps the full time from asking for a ninth, and a cooking time of 0
    // shows the last face without dividing by it.
    if (state == Doneness::raw)
        wanted = "timer-" +
                 std::to_string(doneAt > 0 ? std::min(faces, 1 + static_cast<int>(faces * clock / doneAt)) : faces);
    else if (state == Doneness::burnt)
        wanted = "timer-bin";
    else if (canBurn() && clock >= burntAt - warning)
        wanted = "timer-burn";
    else if (readiness() == Readiness::needsTap)
        wanted = "timer-fold";

    Object& timer = *object().child("timer");
    auto& sign = timer.get<Sprite>()->drawing;
    // Runs every frame, but the move and the warning below should start only when the face
    // changes.
    if (sign == wanted) return;
    sign = wanted;
    motion::kill(timer);
    if (state != Doneness::raw) moves::callAttention(timer);
    if (wanted == "timer-burn") SoundHandler::playSound("burn-warning");
}

void Cooker::showBurnBar() const {
    // Filled by the share of the time between done and burnt: from 10 to 18, a clock of 12 gives
    // 0.25. Food that is done but cooking an addition is before doneAt and stays at 0.
    if (Object* filling = object().child("burn bar/filling"))
        filling->get<Sprite>()->amount = std::clamp((clock - doneAt) / (burntAt - doneAt), 0.f, 1.f);
}

void Cooker::setPart(const char* name, bool on) const {
    if (Object* part = object().child(name)) part->setActive(on);
}

// However many utensils make the same noise, it is heard once.
void Cooker::hum(bool on) {
    struct Noise {
        int users = 0, sound = 0;
    };
    // Shared by all cookers, with the users of each sound counted: the first one starts the loop
    // and the last one stops it.
    static std::map<std::string, Noise> noises;
    // Each utensil is counted once, however often update() asks for the same state; otherwise the
    // count would never get back to 0.
    if (on == humming || cookingSound.empty()) return;
    humming = on;
    Noise& noise = noises[cookingSound];
    if (on && noise.users++ == 0) noise.sound = SoundHandler::playLoop(cookingSound);
    if (!on && --noise.users == 0) SoundHandler::stop(noise.sound);
}

std::string Cooker::problem() const {
    // Checked here because a wrong name would otherwise show only when the sound is due.
    for (auto& sound : {cookingSound, doneSound})
        if (!sound.empty() && !SoundHandler::exists(sound)) return "no sound \"" + sound + "\"";
    if (auto what = Utensil::problem(); !what.empty()) return what;
    // filled() takes an entry of the batch and showTimer() uses the timer without asking whether
    // they exist, so both are required.
    return batch.empty() ? "it needs a batch" : missing({"steam", "smoke", "timer"});
}

const Names& namesOf(SparedClock) {
    static const Names names{{"stopsForBoost", 0}, {"countsOn", 1}, {"stops", 2}};
    return names;
}

const Names& namesOf(Flame) {
    static const Names names{{"withFood", 0}, {"onceItCooks", 1}, {"untilBurnt", 2}};
    return names;
}

void Cooker::describe(Type<Cooker>& type) {
    type.base<Utensil>()
        .field("time", &Cooker::time)
        .field("burnItem", &Cooker::burnItem)
        .field("batch", &Cooker::batch)
        .field("cookingSound", &Cooker::cookingSound)
        .field("soundsUntilEmpty", &Cooker::soundsUntilEmpty)
        .field("doneSound", &Cooker::doneSound)
        .field("givesRaw", &Cooker::givesRaw)
        .field("burns", &Cooker::burns)
        .field("shakes", &Cooker::shakes)
        .field("isInstant", &Cooker::isInstant)
        .field("flame", &Cooker::flame)
        .field("spared", &Cooker::spared)
        .check(&Cooker::problem);
}
