/*
 * Follows texts from a CSV table to the screen: parsing into rows, loading one column per
 * language, looking up a key in the current language, and components that rewrite their Text when
 * the language changes. Tables are given as strings, and the complaints about them are caught and
 * compared word for word. The manager is reached through static calls, so a test that needs texts
 * loads its own table first.
 */
#include "engine/core/log.h"
#include "engine/scene/world.h"
#include "foundation/texts/csv.h"
#include "foundation/texts/localization_manager.h"
#include "foundation/texts/localizers.h"

using Rows = std::vector<CsvRow>;
using Texts = LocalizationManager;

TEST(Csv, ReadsWhatTableProgramsWrite) {
    // Pairs of a text and its rows. A quote counts only at the start of a field, so 5" pan keeps
    // its own, and a doubled one inside quotes becomes one. Rows may end in \n, \r\n or \r, but a
    // break within quotes comes out as \r\n. Blank lines give no row, while an empty pair of
    // quotes gives a row with one empty field. The byte order mark is dropped, and a field left
    // open runs to the end and gains a line break.
    for (auto& [text, rows] : std::vector<std::pair<std::string, Rows>>{{"a,b\nc", {{"a", "b"}, {"c"}}},
                                                                        {"a,\"b, c\",d", {{"a", "b, c", "d"}}},
                                                                        {"\"say \"\"ya\"\"\"", {{"say \"ya\""}}},
                                                                        {"5\" pan, x ", {{"5\" pan", " x "}}},
                                                                        {"a,\r\n,b\r", {{"a", ""}, {"", "b"}}},
                                                                        {"\"two\nlines\",x", {{"two\r\nlines", "x"}}},
                                                                        {"\n\r\n\na\n\n", {{"a"}}},
                                                                        {"\xEF\xBB\xBFKey\n", {{"Key"}}},
                                                                        {"\"never closed", {{"never closed\r\n"}}},
                                                                        {"\"\"", {{""}}},
                                                                        {"", {}}})
        EXPECT_EQ(parseCsv(text), rows) << text;
}

TEST(Localization, EveryLanguageHasItsTexts) {
    std::string told;
    Texts::languageChangedEvent.add([&](const std::string& language) { told += language + " "; });
    // The row Only has no Malay text, the one after it has no key, and the last row repeats Play,
    // whose text replaces the earlier one.
    Texts::loadLocalizationData("Key,English,Malay\nPlay,Play,Main\nOnly,English\n,x,y\nPlay,Go!\n", "a.csv");

    EXPECT_EQ(Texts::localize("Play"), "Go!");  // the later one
    Texts::changeLanguage("Malay");
    // Choosing the current language again tells nobody, so Malay stands only once in told.
    Texts::changeLanguage("Malay");
    EXPECT_EQ(Texts::localize("Play"), "Main");
    // A missing translation gives the key, not the English text, which would be "English" here.
    EXPECT_EQ(Texts::localize("Only"), "Only");
    EXPECT_EQ(Texts::localize("Play", "English"), "Go!");
    EXPECT_EQ(Texts::localize(""), "");
    // A language that the table lacks is still accepted and announced. Play then gives its key,
    // not "Go!".
    Texts::changeLanguage("Klingon");
    EXPECT_EQ(Texts::localize("Play"), "Play");
    EXPECT_EQ(told, "Malay Klingon ");
}

TEST(Localization, TellsWhatATranslationLacks) {
    std::vector<std::string> said;
    onReport([&](const std::string& line) { said.push_back(line); });
    Texts::loadLocalizationData("Key,English,Malay\nPlay,Play {0},Main {0}\nStop,Stop,\nGo,Go {0},Pergi {O}\n",
                                "a.csv");
    EXPECT_EQ(said, (std::vector<std::string>{"a.csv:3: the text \"Stop\" is missing in Malay",
                                              "a.csv:4: the text \"Go\" has not the same {0} in all languages"}));
}

TEST(Localization, OddTablesDoNoHarm) {
    std::vector<std::string> said;
    onReport([&](const std::string& line) { said.push_back(line); });
    Texts::loadLocalizationData("Keys,English\nPlay,x\n", "odd.csv");
    Texts::loadLocalizationData("Key\nPlay\n", "short.csv");
    Texts::loadLocalizationData("Key,English,\n\nPlay,Play,nameless,beyond\n", "wide.csv");
    EXPECT_EQ(said,
              (std::vector<std::string>{
                  "odd.csv: The header of first column should be: Key",
                  "wide.csv:3: the text \"Play\" has a comma too many; a text that holds one stands in \"quotes\""}));
    EXPECT_EQ(Texts::localize("Play"), "Play");
    EXPECT_FALSE(Texts::hasKey("Play", ""));
}

TEST(Localization, TextsOnTheScreenFollowTheLanguage) {
    Texts::loadLocalizationData("Key,English,Malay\nPlay,Play,Main\n", "a.csv");
    // Key and format are set within the build, so the localizer already has them when it first
    // fills the text.
    auto show = [](const std::string& key, const std::string& format) -> Text& {
        Text* text = nullptr;
        World::the().build([&] {
            Object& object = World::the().add("label");
            text = &object.add<Text>();
            text->words = "as in the scene";
            auto& localizer = object.add<UITextLocalizer>();
            localizer.key = key;
            localizer.format = format;
        });
        return *text;
    };
    Text &plain = show("Play", ""), &formatted = show("Play", "{0}!"), &unknown = show("Nothing", "");
    EXPECT_EQ(plain.words, "Play");
    Texts::changeLanguage("Malay");
    EXPECT_EQ(plain.words, "Main");
    EXPECT_EQ(formatted.words, "Main!");
    // For an unknown key the words of the scene stay, although localize itself would answer with
    // the key.
    EXPECT_EQ(unknown.words, "as in the scene");
}

TEST(Localization, ValuesTakeTheirPlacesInAText) {
    // The places are filled in a single pass: a value that looks like {1} is not filled again, and
    // {2}, for which there is no value, stays as it is.
    EXPECT_EQ(withValues("{1} of {0}, {1}{2}", {"30", "{1}"}), "{1} of 30, {1}{2}");
}
