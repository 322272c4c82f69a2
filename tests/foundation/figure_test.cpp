/*
 * Dresses a figure from a scene file, runs its moods and gestures, and compares what it shows
 * before and after. The fixture registers the types, makes the figure and puts the first kitchen
 * guest's looks on it. `wait` lets game time pass, and `seen` walks the tree of parts and returns
 * a snapshot, so anything left over from a look or gesture shows up as a difference.
 */
#include "foundation/people/figure.h"

#include <fstream>
#include <set>

#include "app/types.h"
#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/game.h"
#include "engine/scene/scene_file.h"
#include "tests/engine/temporary_folder.h"

class Figures : public testing::Test {
protected:
    Figures() {
        addAllTypes();
        figure = scenes::make("figure").get<Figure>();
        figure->wear(Looks::of("kitchen").guest[0]);
    }
    static void wait(Seconds time) {
        // Time passes in frames of 0.05 s; a remainder still gets a full frame.
        for (; time > 0; time -= 0.05f) game::frame(0.05);
    }
    // All that can be seen of the figure, with its colour, layer and angle.
    std::multiset<std::string> seen(bool withPose = false) {
        // A multiset counts two parts with the same drawing twice and ignores the order of the
        // children.
        std::multiset<std::string> all;
        // A lambda can't call itself by name while its type is being deduced, so it is handed to
        // itself as `self`.
        auto look = [&](auto& self, Object& part) -> void {
            if (auto* sprite = part.get<Sprite>(); sprite && part.isActive()) {
                all.insert(sprite->drawing);
                if (withPose)
                    all.insert(part.name() +
                               testing::PrintToString(std::tuple(part.rotation, sprite->layer, sprite->order)));
            }
            for (auto& below : part.children()) self(self, *below);
        };
        look(look, figure->object());
        return all;
    }
    Ref<Figure> figure;
};

TEST_F(Figures, EveryStallHasFiveGuestsWithFacesOfTheirOwn) {
    // Goes through the folder, so the list of a new stall is checked without a change here.
    for (auto& file : std::filesystem::directory_iterator(assets::folder() / "guests")) {
        auto& looks = Looks::of(file.path().stem());
        std::set<std::string> faces;
        for (auto& look : looks.guest) {
            EXPECT_EQ(look.problem(), "") << file.path();
            // Different brows, skin or sleeves alone don't make another face.
            faces.insert(look.eyes + look.nose + look.mouth);
        }
        for (auto& look : looks.special) EXPECT_EQ(look.problem(), "") << file.path();
        EXPECT_GE(faces.size(), 5u) << file.path();
    }
}

TEST_F(Figures, AMistakeInTheListIsToldWithItsLine) {
    TemporaryFolder folder;
    std::filesystem::create_directory(folder / "guests");
    std::ofstream(folder / "guests/wrong.xml") << R"(<guests>
        <guest name="kitchen-mei" eyes="round" brows="fine" nose="long" mouth="grin" skin="#EDB988" sleeve="#3B68A8"/>
        <special name="kitchen-mei" eyes="round" brows="fine" nose="long" mouth="grim" skin="#EDB988" sleeve="#3B68A8"/>
        </guests>)";
    std::vector<std::string> told;
    onReport([&](const std::string& line) { told.push_back(line); });
    // The folder is shared by the whole program; unless it is put back, later tests would look for
    // their assets in the temporary one.
    auto before = assets::folder();
    assets::setFolder(folder.path);
    Looks::of("wrong");
    assets::setFolder(before);
    // The listener refers to the local `told`, so it has to go before the test ends.
    onReport({});
    ASSERT_EQ(told.size(), 1u);
    // The second person's mouth is "grim" where the first has "grin"; that element is on the third
    // line of the text, hence the 3.
    EXPECT_TRUE(told[0].starts_with("guests/wrong.xml:3: no drawing \"mouth-grim-content\"")) << told[0];
}

TEST_F(Figures, NothingOfTheLastGuestStaysOn) {
    auto first = seen();
    // Each look goes on straight over the one before, so a part that one guest has and the next
    // lacks must be taken off by wear() itself.
    for (auto& look : Looks::of("breakfast").guest) figure->wear(look);
    figure->wear(Looks::of("kitchen").guest[1]);  // glasses and short sleeves
    figure->wear(Looks::of("kitchen").guest[0]);
    EXPECT_EQ(seen(), first);
}

TEST_F(Figures, AMoodOutlastsBlinking) {
    figure->show(Mood::angry);
    std::set<std::string> eyes;
    // 240 frames are 12 s, enough to catch blinks. Eyes other than the angry or closed ones would
    // mean that a blink ended in the wrong mood.
    for (int frame = 0; frame < 240; ++frame, wait(0.05f))
        for (auto& drawing : seen())
            if (drawing.starts_with("eyes-")) eyes.insert(drawing);
    EXPECT_EQ(eyes, (std::set<std::string>{"eyes-lashes-angry", "eyes-lashes-closed"}));
}

TEST_F(Figures, OnlyOneOffGesturesEndByThemselves) {
    using enum Gesture;
    for (auto [gesture, after] : {std::pair{wave, rest},
                                  {takeDish, rest},
                                  {walk, walk},
                                  {drumFingers, drumFingers},
                                  {carryOff, carryOff},
                                  {stampOff, stampOff}}) {
        figure->act(gesture);
        // At 0.3 s each gesture must still be going; 2 s later the one-off ones have given way to
        // rest.
        wait(0.3f);
        EXPECT_EQ(figure->gesture(), gesture);
        wait(2);
        EXPECT_EQ(figure->gesture(), after);
    }
}

TEST_F(Figures, AGestureCutShortLeavesNoLimbBehind) {
    figure->show(Mood::delighted);  // doesn't blink
    auto atRest = seen(true);
    // Takes the gestures from the enumeration's own names, so a new one is covered as well.
    for (auto& [name, gesture] : namesOf(Gesture{})) {
        figure->act(static_cast<Gesture>(gesture));
        wait(0.3f);
        figure->act(Gesture::rest);
        // No frame runs between the call for rest and this look: limbs must be back in place, with
        // their angle, layer and order, at once.
        EXPECT_EQ(seen(true), atRest) << name;
    }
}
