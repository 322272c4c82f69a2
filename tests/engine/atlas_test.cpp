/*
 * Checks the finished atlas, lookups by name, pictures added while running, and the tool that
 * paints the sheets. The first tests share one atlas from the build folder and examine its
 * measurements. The others make their own folders, so that broken indexes, failed writes and
 * repainting leave the built art untouched.
 */
#include "engine/draw/atlas.h"

#include <gtest/gtest.h>

#include <sys/resource.h>
#include <csignal>
#include <fstream>

#include "engine/core/log.h"
#include "engine/platform/files.h"
#include "engine/platform/picture.h"
#include "tests/engine/temporary_folder.h"

static const Atlas& atlas() {
    // The atlas is loaded at the first call and kept for the tests that follow.
    static Atlas one(BUILD_DIR "/art");
    return one;
}

static bool inside(const std::vector<Vec2>& outline, Vec2 p) {
    int turns = 0;
    for (std::size_t i = 0; i < outline.size(); ++i) {
        Vec2 a = outline[i] - p, b = outline[(i + 1) % outline.size()] - p;
        // The sign tells on which side of an edge the point lies. Inside a convex outline the
        // signs agree, whichever way round it runs: a square gives 4 or -4, while a point beside
        // one edge gives only 2 or -2. A point on an edge counts as -1.
        turns += a.x * b.y > a.y * b.x ? 1 : -1;
    }
    return std::abs(turns) == static_cast<int>(outline.size());
}

TEST(Atlas, ThingsStandOnTheirOriginOrLieAroundIt) {
    const Drawing& pot = atlas().get("pot-kari-done");
    // The origin is counted from the top of the picture, whereas the outline is counted from the
    // origin with y upwards.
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
    for (const char* name : {"bg-street", "bg-wall", "counter-kitchen", "kitchen-room", "bg-river"}) {
        // Copies set 1920 apart join without a gap only if the width is exact and the origin lies
        // on the left edge.
        EXPECT_EQ(atlas().get(name).size.x, 1920) << name;
        EXPECT_EQ(atlas().get(name).origin.x, 0) << name;
    }
}

TEST(Atlas, EveryDrawingCanBeTouchedAndFitsItsPage) {
    for (const Drawing& drawing : atlas().all()) {
        EXPECT_GE(drawing.outline.size(), 3u) << drawing.name;
        EXPECT_LE(drawing.outline.size(), 12u) << drawing.name;
        // The corners at both ends must fit side by side, or no middle would be left to stretch.
        EXPECT_LE(2 * drawing.corner.x, drawing.size.x) << drawing.name;
        EXPECT_LE(2 * drawing.corner.y, drawing.size.y) << drawing.name;
        EXPECT_TRUE(std::filesystem::exists(atlas().page(drawing.page).file)) << drawing.name;
    }
}

TEST(Atlas, AWrongNameShowsThePlaceholderAndSaysWhichWasMeant) {
    std::string said;
    onReport([&](const std::string& line) { said = line; });
    EXPECT_EQ(atlas().get("ayam-rwa").name, "missing");
    // The listener refers to a local string, so it is removed before the test ends.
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

TEST(Atlas, AnyDrawingComesPaleUnlessASheetHasThatName) {
    auto middleOf = [](const char* name) {
        const Drawing& drawing = atlas().get(name);
        const Rect place = drawing.source;
        return atlas().page(drawing.page).load().at(place.x + place.w / 2, place.y + place.h / 2);
    };
    const Colour gold = middleOf("coin"), pale = middleOf("coin-locked");
    // The gap between red and blue measures how strong the gold is. Paling must more than halve it
    // and leave the alpha alone.
    EXPECT_LT(pale.r - pale.b, (gold.r - gold.b) / 2);
    EXPECT_EQ(pale.a, gold.a);
    // A sheet has a drawing of this name, so it is used as painted and not made pale a second
    // time.
    EXPECT_FALSE(atlas().page(atlas().get("level-plate-locked").page).pale);
    EXPECT_FALSE(atlas().find("nothing-locked"));

    std::string endless = "coin";  // a server may name its picture so
    // A lookup that called itself for each ending would go 140,000 calls deep here and run out of
    // stack.
    for (int i = 0; i < 140'000; ++i) endless += "-locked";
    EXPECT_FALSE(atlas().find(endless));
}

TEST(Atlas, APictureFromAServerIsShownThoughTheDiskIsFull) {
    TemporaryFolder folder;
    Picture{{40, 30}}.save(folder.path / "banner.png");
    const std::string bytes = *files::read(folder.path / "banner.png");
    // Writing past the size limit raises this signal, which by default ends the process. Ignored,
    // it lets the write fail with an error instead.
    signal(SIGXFSZ, SIG_IGN);
    // Just the soft limit drops to 0. The hard one stays open, because otherwise the limit could
    // not be raised again.
    const rlimit full{0, RLIM_INFINITY}, room{RLIM_INFINITY, RLIM_INFINITY};
    setrlimit(RLIMIT_FSIZE, &full);
    // The answer is kept and checked after the limit is lifted, so that a failed check can still
    // write its output to a file.
    const bool isAdded = Atlas::addToGame("banner", bytes);
    setrlimit(RLIMIT_FSIZE, &room);
    ASSERT_TRUE(isAdded);
    EXPECT_EQ(Atlas::game().page(Atlas::game().get("banner").page).load().size, (Size{40, 30}));
}

TEST(AtlasMaker, RepaintsOnlyTheChangedFolderAndThoseThatQuoteIt) {
    namespace fs = std::filesystem;
    TemporaryFolder folder;
    const fs::path art = folder.path / "art", out = folder.path / "out";
    auto draw = [&](const std::string& where, const std::string& name, const std::string& shape) {
        fs::create_directories(art / where);
        std::ofstream(art / where / "sheet.svg") << "<svg><g id='" << name << "'>" << shape << "</g></svg>";
    };
    auto make = [&] { return std::system((BUILD_DIR "/tools/atlas " + art.string() + " " + out.string()).c_str()); };
    draw("a", "tea", "<circle r='9'/>");
    draw("b", "tea-tray", "<use href='#tea'/>");
    draw("c", "missing", "<circle r='9'/>");
    std::ofstream(art / "a/stretch.txt") << "tea* 3";
    ASSERT_EQ(make(), 0);

    // The removed page serves as a probe: were folder c painted again, it would be back after the
    // second run.
    fs::remove(out / "c/c.png");
    draw("a", "tea",
         "<linearGradient id='brown'><stop stop-color='brown'/></linearGradient><circle r='20' fill='url(#brown)'/>");
    ASSERT_EQ(make(), 0);
    EXPECT_FALSE(fs::exists(out / "c/c.png"));
    const Atlas made(out);
    // The tray quotes the tea, whose radius went from 9 to 20. A width of at least 40 shows that
    // folder b was repainted though its own sheet did not change.
    EXPECT_GE(made.get("tea-tray").size.x, 40);
    EXPECT_EQ(made.get("tea").corner.x, 3);
    // The pattern "tea*" would match this name as well, but it holds just for the folder its table
    // lies in.
    EXPECT_EQ(made.get("tea-tray").corner.x, 0);  // the table of another folder
}
