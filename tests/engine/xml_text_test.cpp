/*
 * Sends described structs through XML and back, then tries text that must be refused and floods of
 * elements that the structs can't use. MenuCard and MenuLine list their fields in describe(),
 * which is what the reader and writer go by.
 */
#include "engine/data/xml_text.h"
#include "engine/core/log.h"
#include "engine/platform/files.h"

struct MenuLine {
    std::string name;
    float price = 0;
    bool operator==(const MenuLine&) const = default;
    static void describe(Type<MenuLine>& type) { type.field("name", &MenuLine::name).field("price", &MenuLine::price); }
};

struct MenuCard {
    std::vector<MenuLine> lines;
    std::vector<std::string> remarks, days{"Monday"};
    std::map<std::string, int> stock;
    bool operator==(const MenuCard&) const = default;
    static void describe(Type<MenuCard>& type) {
        type.field("lines", &MenuCard::lines)
            .field("remarks", &MenuCard::remarks)
            .field("days", &MenuCard::days)
            .field("stock", &MenuCard::stock);
    }
};

TEST(XmlText, ReadsWhatItWrote) {
    // The name holds characters that XML must escape. `days` is empty although a new card has
    // "Monday": it has to come back empty, not with its default.
    const MenuCard card{{{"<kopi> & \"teh\"", 2.1f}, {"roti", 3}}, {"hot, sweet", "fresh"}, {}, {{"ais", 7}}};
    const auto file = files::playerFolder() / "card.xml";
    ASSERT_TRUE(serializeXmlToFile(card, file));
    EXPECT_TRUE(deserializeXml<MenuCard>(*files::read(file)) == card);
}

TEST(XmlText, RefusesWhatIsBrokenForeignOrHuge) {
    // In turn: nothing, an element left open, a sound document with a foreign root, and a sound
    // one followed by 2 MiB of blanks, which is refused for its size.
    const std::string refused[] = {"", "<MenuCard>", "<Bill/>", "<MenuCard/>" + std::string(2 << 20, ' ')};
    for (auto& text : refused) EXPECT_FALSE(deserializeXml<MenuCard>(text)) << text.substr(0, 20);
}

TEST(XmlText, AFloodOfElementsCostsOneLineInTheLog) {
    int lines = 0;
    onReport([&](const std::string&) { ++lines; });
    auto cardWith = [](const std::string& element, int count) {
        std::string text = "<MenuCard>";
        while (count--) text += element;
        return deserializeXml<MenuCard>(text + "</MenuCard>");
    };
    // So many elements make the reader give up on the text, with a single report.
    EXPECT_FALSE(cardWith("<lines/>", 100'000));
    EXPECT_EQ(lines, 1);
    // 2000 unknown elements, an x and a y per round, don't spoil the card: its 1000 lines are
    // kept, and the unknown ones add one report together.
    EXPECT_EQ(cardWith("<lines><x/></lines><y/>", 1000).value().lines.size(), 1000u);
    EXPECT_EQ(lines, 2);
}
