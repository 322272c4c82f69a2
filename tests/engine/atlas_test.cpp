#include "engine/draw/atlas.h"

#include <gtest/gtest.h>

#include <fstream>

#include "engine/core/log.h"

static const Atlas& atlas() {
    static Atlas one(BUILD_DIR "/art");
    return one;
}

static bool inside(const std::vector<Vec2>& outline, Vec2 p) {
    int turns = 0;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        Vec2 a = outline[i] - p, b = outline[(i + 1) % outline.size()] - p;
        turns += a.x * b.y > a.y * b.x ? 1 : -1;
    }
    return std::abs(turns) == static_cast<int>(outline.size());
}

TEST(Atlas, ThingsStandOnTheirOriginOrLieAroundIt) {
    const Drawing& pot = atlas().get("pot-kari-done");
    EXPECT_NEAR(pot.origin.y, pot.size.y, 8);  // the foot
    EXPECT_NEAR(pot.origin.x, pot.size.x / 2, 4);

    const Drawing& coin = atlas().get("coin");
    EXPECT_NEAR(coin.origin.y, coin.size.y / 2, 8);

    EXPECT_TRUE(inside(pot.outline, {0, pot.size.y / 2}));  // up from the foot, so y is up
    EXPECT_FALSE(inside(pot.outline, {0, -pot.size.y / 2}));
    EXPECT_FALSE(inside(pot.outline, {pot.size.x / 2 - 4, pot.size.y - 4}));  // beside the round rim
}

TEST(Atlas, ThingsThatRepeatEndWhereTheNextBegins) {
    EXPECT_EQ(atlas().get("awning-red").size.x, 160);
    EXPECT_EQ(atlas().get("room-wall").size.x, 480);
    for (const char* name : {"bg-street", "bg-wall", "counter-kitchen"}) {
        EXPECT_EQ(atlas().get(name).size.x, 1920) << name;
        EXPECT_EQ(atlas().get(name).origin.x, 0) << name;
    }
}

TEST(Atlas, EveryDrawingCanBeTouchedAndFitsItsPage) {
    for (const Drawing& drawing : atlas().all()) {
        EXPECT_GE(drawing.outline.size(), 3u) << drawing.name;
        EXPECT_LE(drawing.outline.size(), 12u) << drawing.name;
        EXPECT_LE(2 * drawing.corner.x, drawing.size.x) << drawing.name;
        EXPECT_LE(2 * drawing.corner.y, drawing.size.y) << drawing.name;
        EXPECT_TRUE(std::filesystem::exists(atlas().pageFile(drawing.page))) << drawing.name;
    }
}

TEST(Atlas, AWrongNameShowsThePlaceholderAndSaysWhichWasMeant) {
    std::string said;
    onReport([&](const std::string& line) { said = line; });
    EXPECT_EQ(atlas().get("ayam-rwa").name, "missing");
    onReport({});
    EXPECT_EQ(said, "no drawing \"ayam-rwa\"; did you mean \"ayam-raw\"?");
}

TEST(Atlas, ABrokenIndexSaysWhere) {
    const auto folder = std::filesystem::path(testing::TempDir()) / "broken-atlas";
    std::filesystem::create_directories(folder);
    std::ofstream(folder / "index.txt") << "page a.png\nmissing 0 0 8 8 1 4 4 0 0 1 1\npot 0 0 8 wide 8 8\n";
    try {
        Atlas broken(folder);
        FAIL() << "read it all the same";
    } catch (const std::runtime_error& error) {
        EXPECT_EQ(error.what(), (folder / "index.txt").string() + ":3: 'wide' is no number");
    }
}
