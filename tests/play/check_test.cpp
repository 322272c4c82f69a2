/*
 * Proves that the asset check notices mistakes by planting them one at a time. plant makes one
 * replacement of text in a temporary copy of the assets and turns the game to that copy, then
 * findAllProblems has to report a problem that starts with the expected file and a line number.
 * Two tests stand apart from the table: one also needs the source folders, the other expects the
 * whole check to end with an exit code.
 */
#include "devtools/commands/check.h"
#include "devtools/commands/commands.h"
#include "devtools/play.h"
#include "engine/data/files.h"
#include "tests/engine/temporary_folder.h"

#include <gtest/gtest.h>

#include <cstring>

namespace {
// The first place in file where right occurs becomes wrong, and an empty wrong cuts it out. The
// damage may show elsewhere: BasketMissing changes counter.xml, yet stalls/breakfast.xml is to be
// named.
struct Mistake {
    const char *name, *file, *right, *wrong;
    const char* toldIn;  // the file that the check names, with a line
};
// GoogleTest finds this by the argument's type. The result ends the test's name, as in
// Check/Planted.NamesFileAndLine/Price, so it must be unique and hold just letters, digits or
// underscores.
void PrintTo(const Mistake& mistake, std::ostream* out) { *out << mistake.name; }

// A new row is a new test and needs no other code. As the first match is the one changed, right
// must be long enough to hit the intended place. Two rows may share it: "0.63," loses its comma in
// one and becomes "63," in another.
const Mistake mistakes[] = {
    {"BasketMissing", "templates/breakfast/counter.xml", "<Supply food=\"ikan\"/>", "", "stalls/breakfast.xml"},
    {"Price", "stalls/breakfast-food.xml", "price=\"Kaya\"", "price=\"Kaja\"", "stalls/breakfast-food.xml"},
    {"Lesson", "stalls/breakfast.xml", "lesson=\"cakoi\"", "lesson=\"cakoy\"", "stalls/breakfast.xml"},
    {"Brings", "stalls/breakfast.xml", "brings=\"PlateCounter\"", "brings=\"PlateConter\"", "stalls/breakfast.xml"},
    {"Touch", "tutorials/breakfast.xml", "touch=\"Kaya\"", "touch=\"Kaja\"", "tutorials/breakfast.xml"},
    {"TutorialKey", "tutorials/breakfast.xml", "CakoiTutorial", "CakoyTutorial", "tutorials/breakfast.xml"},
    {"TutorialStepMissing", "tutorials/breakfast.xml", "<line touch=\"Cakoi\"/>", "<line/>", "tutorials/breakfast.xml"},
    {"TutorialTwice", "tutorials/breakfast.xml", "name=\"cakoi\"", "name=\"bubur\"", "tutorials/breakfast.xml"},
    {"TextTwice", "text/kitchen.csv", "\nSambal,", "\nBubur,", "text/kitchen.csv"},
    {"CookingTime", "templates/breakfast/counter.xml", "time=\"Toaster\"", "time=\"Toster\"",
     "templates/breakfast/counter.xml"},

    // What is left out, doubled or out of bounds.
    {"DishWithoutName", "stalls/breakfast-food.xml", "<dish name=\"bowl\"", "<dish", "stalls/breakfast-food.xml"},
    {"ItemTwice", "stalls/breakfast.xml", "<item name=\"Ikan\"", "<item name=\"Ayam\"", "stalls/breakfast.xml"},
    {"NobodyOrders", "stalls/breakfast.xml", "orders=\"1, 1, 2\"", "orders=\"\"", "stalls/breakfast.xml"},
    {"LevelZero", "stalls/breakfast.xml", "<crowd from=\"1\"", "<crowd from=\"0\"", "stalls/breakfast.xml"},
    {"FoodWithoutPrice", "stalls/breakfast.xml", " price=\"5\"", "", "stalls/breakfast.xml"},
    {"StepsSaveTooMuch", "stalls/indian.xml", "benefit=\"0.75\"", "benefit=\"9\"", "stalls/indian.xml"},
    {"NobodyNeedsItem", "stalls/indian-food.xml", "price=\"Dhal\"", "price=\"PotatoCurry\"", "stalls/indian.xml"},
    {"ValueInText", "text/shops.csv", "{0}", "{O}", "text/shops.csv"},

    {"CommaInText", "text/kitchen.csv", ",Tap the tray", ",Now, tap the tray", "text/kitchen.csv"},
    {"CrowdsOutOfOrder", "stalls/snack.xml", "<crowd from=\"7\"", "<crowd from=\"2\"", "stalls/snack.xml"},
    {"NoSuchPrize", "rewards/wheel.xml", "key=\"8\"", "key=\"9\"", "rewards/wheel.xml"},
    {"PrizeThatNeverComes", "rewards/wheel.xml", "<item key=\"8\" value=\"8\"/>", "", "templates/daily/wheel.xml"},
    {"BasketThatNothingBrings", "stalls/snack.xml", "PopiahRollerPlace, Paste", "PopiahRollerPlace",
     "templates/snack/counter.xml"},

    // Names that lead nowhere.
    {"TipOfNoPlace", "templates/loading.xml", "untrueIn=\"carnival", "untrueIn=\"karnival", "templates/loading.xml"},
    {"ShopTab", "stalls/breakfast.xml", "tabs=\"Food,", "tabs=\"Foood,", "stalls/breakfast.xml"},
    {"TimersOfNoStall", "stalls/breakfast.xml", "<shops ", "<shops timersIn=\"Loklok\" ", "stalls/breakfast.xml"},
    {"BoutiqueItem", "stalls/boutique.xml", "name=\"Kasut2\"", "name=\"Kazut2\"", "stalls/boutique.xml"},
    {"BoutiqueGoods", "scenes/BoutiqueScene.xml", "itemType name=\"Kasut\"", "itemType name=\"Kazut\"",
     "stalls/boutique.xml"},
    {"Cover", "templates/kitchen/counter.xml", "of=\"kariPot\"", "of=\"karPot\"", "templates/kitchen/counter.xml"},
    {"CountedDrawing", "templates/breakfast/counter.xml", "egg-cooker-one", "egg-coker-one",
     "templates/breakfast/counter.xml"},

    {"VolumesWithoutAComma", "sound/volumes.json", "0.63,", "0.63", "sound/volumes.json"},
    {"VolumeOfNoSound", "sound/volumes.json", "effects/click\"", "effects/clik\"", "sound/volumes.json"},
    {"VolumeTooHigh", "sound/volumes.json", "0.63,", "63,", "sound/volumes.json"},
    {"SoundInAnotherFormat", "sound/effects/click.ogg", "OggS", "RIFF", "sound/effects/click.ogg"},
    {"PitchOfNoSound", "sound/table.xml", "burn-warning", "burn-warnin", "sound/table.xml"},

    {"GuestWithoutFigure", "templates/dimsum/rare-guest.xml", " template=\"guest\"", "",
     "templates/dimsum/rare-guest.xml"},

    // What only play can show.
    {"TutorialThatCantEnd", "tutorials/snack.xml", "<line touch=\"CucurUdang\"/>", "<line touch=\"Lekor\"/>",
     "tutorials/snack.xml"},
    {"PlatesOffTheScreen", "templates/snack/counter.xml", "at=\"1760 862\"", "at=\"17600 862\"",
     "templates/snack/counter.xml"},
    {"BinIsGone", "templates/counter/bin.xml", "<TrashBin/>", "", "scenes/MalaySnackScene.xml"},
    {"SceneWithoutCamera", "scenes/BreakfastScene.xml", "<Camera/>", "", "scenes/BreakfastScene.xml"},
    {"SceneWithoutLevel", "scenes/BreakfastScene.xml", "template=\"level-with-seats\"", "",
     "scenes/BreakfastScene.xml"},
    {"BonusOfNoStall", "scenes/BreakfastScene.xml", "bonusOf=\"Kitchen\"", "bonusOf=\"Kitchn\"",
     "scenes/BreakfastScene.xml"},
};

struct Planted : testing::TestWithParam<Mistake> {};
}  // namespace
INSTANTIATE_TEST_SUITE_P(Check, Planted, testing::ValuesIn(mistakes), testing::PrintToStringParamName());

// A copy of the assets with that mistake takes the place of the game's own.
static void plant(const TemporaryFolder& copy, const Mistake& mistake) {
    namespace fs = std::filesystem;
    // Copying and reading come before setFolder, while folder() still means the game's own assets,
    // and writing comes after. Written earlier, the mistake would land in the real files.
    fs::copy(assets::folder(), copy / "assets", fs::copy_options::recursive);
    std::string text = assets::read(mistake.file).value();
    // If right is not in the file, find gives npos and replace throws std::out_of_range, so a row
    // that no longer fits the assets fails instead of testing an unchanged file.
    text.replace(text.find(mistake.right), std::strlen(mistake.right), mistake.wrong);
    assets::setFolder(copy / "assets");
    // The unnamed stream closes at the end of this statement, so the text is written out before
    // the check reads it.
    std::ofstream(assets::folder() / mistake.file) << text;
}

TEST_P(Planted, NamesFileAndLine) {
    TemporaryFolder copy;
    plant(copy, GetParam());
    std::string place = std::string(GetParam().toldIn) + ":";
    auto isNamed = [&](const std::string& problem) {
        // A line number must follow, but which one isn't compared: "stalls/breakfast.xml:12"
        // counts, "stalls/breakfast.xml: 12" doesn't. A problem that ends at the colon gives the
        // closing null character, which is no digit.
        return problem.starts_with(place) && std::isdigit(problem[place.size()]);
    };
    EXPECT_TRUE(std::ranges::any_of(findAllProblems(), isNamed));
    Play::missed = false;  // the check's robot may not find what the mistake has taken away
}

// The code names its texts too, and is read beside the assets.
TEST(Check, FindsTheTwoEndsOfAMisspeltText) {
    TemporaryFolder copy;
    plant(copy, {"", "text/hud.csv", "Message_SaveFailed", "Message_SaveFaild", ""});
    // The links put the sources next to the copied assets. Their targets are absolute because a
    // relative one would be looked up from the folder that holds the link.
    for (auto room : {"app", "foundation", "hud", "meta", "save", "stall", "tables"})
        std::filesystem::create_directory_symlink(std::filesystem::absolute(PROJECT_DIR) / room, copy / room);
    auto problems = findAllProblems();
    // One problem for the code that asks for the lost name, one for the table that now has the
    // misspelt one. ASSERT stops on any other number, so begin and rbegin below are valid and
    // differ.
    ASSERT_EQ(problems.size(), 2u);
    EXPECT_TRUE(problems.begin()->starts_with("save/save_data.cpp:")) << *problems.begin();
    EXPECT_TRUE(problems.rbegin()->starts_with("text/hud.csv:")) << *problems.rbegin();
}

// No rule asks for each part that a panel uses.
TEST(Check, NamesTheLineWhereTheGameGoesDown) {
#ifdef __SANITIZE_ADDRESS__
    GTEST_SKIP() << "the sanitizers end the game before the check hears of it";
#endif
    TemporaryFolder copy;
    plant(copy, {"", "templates/shops/method.xml", "name=\"chosen\"", "name=\"chossen\"", ""});
    // The check ends its own process, so it runs in a child and the other tests go on. method.xml
    // was changed, but the message has to name items.xml.
    EXPECT_EXIT(commands::check({}), testing::ExitedWithCode(1),
                "templates/shops/items.xml:[0-9]+: ItemShop can.t work");
}
