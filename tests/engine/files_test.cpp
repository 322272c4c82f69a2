/*
 * Checks that a failed write keeps the old content and that files set aside don't replace each
 * other.
 */
#include "engine/platform/files.h"
#include "tests/engine/temporary_folder.h"

#include <gtest/gtest.h>

TEST(Files, OldOrNewButNeverHalf) {
    TemporaryFolder folder;
    auto path = folder / "deep" / "save";
    EXPECT_FALSE(files::read(path));
    EXPECT_TRUE(files::write(path, "old"));
    std::filesystem::create_directory(folder / "deep" / "save.new");  // the new file can't be written
    EXPECT_FALSE(files::write(path, "new"));
    EXPECT_EQ(files::read(path), "old");
    // "old" has three bytes, one more than the 2 allowed here.
    EXPECT_FALSE(files::read(path, 2)) << "bigger than allowed";
}

TEST(Files, BrokenOnesAreKeptUnderAnotherName) {
    TemporaryFolder folder;
    for (auto text : {"first", "second"}) {
        files::write(folder / "save", text);
        // setAside() returns the new path and leaves the old name free for the next round.
        EXPECT_EQ(files::read(files::setAside(folder / "save")), text);
        EXPECT_FALSE(files::read(folder / "save"));
    }
    EXPECT_EQ(files::read(folder / "save.broken1"), "first");
}
