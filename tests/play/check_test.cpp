#include "devtools/commands/check.h"
#include "engine/data/files.h"
#include "tests/engine/temporary_folder.h"

#include <gtest/gtest.h>

#include <cstring>

namespace {
struct Mistake {
    const char *name, *file, *right, *wrong;
    const char* toldIn;  // the file that the check names, with a line
};
void PrintTo(const Mistake& mistake, std::ostream* out) { *out << mistake.name; }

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
};

struct Check : testing::TestWithParam<Mistake> {};
}  // namespace
INSTANTIATE_TEST_SUITE_P(Planted, Check, testing::ValuesIn(mistakes), testing::PrintToStringParamName());

TEST_P(Check, NamesFileAndLine) {
    namespace fs = std::filesystem;
    const Mistake& mistake = GetParam();
    TemporaryFolder copy;
    fs::copy(assets::folder(), copy / "assets", fs::copy_options::recursive);
    std::string text = assets::read(mistake.file).value();
    text.replace(text.find(mistake.right), std::strlen(mistake.right), mistake.wrong);
    assets::setFolder(copy / "assets");
    std::ofstream(assets::folder() / mistake.file) << text;

    std::string place = std::string(mistake.toldIn) + ":";
    auto isNamed = [&](const std::string& problem) {
        return problem.starts_with(place) && std::isdigit(problem[place.size()]);
    };
    EXPECT_TRUE(std::ranges::any_of(findAllProblems(), isNamed));
}
