/*
 * Installs the built game into a folder of its own and runs it from there as a separate program.
 * Each test changes or removes an installed file and judges the game by its exit status and by
 * what it prints. That shows whether it reads the installed files or finds others elsewhere.
 */
#include "engine/platform/files.h"
#include "save/game_data_player_prefs.h"
#include "save/save_data.h"

namespace fs = std::filesystem;

// The game as "cmake --install" leaves it, in a folder of the test's own.
struct Installed : testing::Test {
    const fs::path prefix = files::playerFolder() / "usr", home = prefix / "lib/gerai";

    void SetUp() override {
        ASSERT_TRUE(files::claimPlayerFolder());  // so the game only says that it runs already, and ends
        ASSERT_EQ(run("cmake --install " BUILD_DIR " --prefix " + prefix.string()).status, 0);
    }

    struct Outcome {
        int status;
        std::string said;
    };
    // Both output streams go to one file, which each run overwrites. In a chain with "&&" the
    // redirection covers only the last command.
    static Outcome run(const std::string& command) {
        const fs::path said = files::playerFolder() / "said.txt";
        int status = std::system((command + " >" + said.string() + " 2>&1").c_str());
        return {WEXITSTATUS(status), files::read(said).value_or("")};
    }
};

TEST_F(Installed, ReadsTheTextsBesideItAndNotTheSources) {
    const fs::path texts = home / "assets/text/foundation.csv";
    std::string table = *files::read(texts);
    // Only the installed copy gets the extra word. If the text isn't in the table, insert()
    // throws, and the test fails here.
    files::write(texts, table.insert(table.find("Gerai is already running."), "Installed "));
    EXPECT_TRUE(
        run("cd / && " + (prefix / "bin/gerai").string()).said.starts_with("Installed Gerai is already running."));
}

TEST_F(Installed, ThatLacksAFileEndsWithItsName) {
    GameDataPlayerPrefs::setString("Language", "English");  // a player who comes back goes on to the map
    SaveData::save();
    const fs::path player = prefix / "player";
    fs::create_directory(player);
    fs::copy_file(SaveData::path(), player / "DataSave.dat");
    // A player folder of its own, since the claim in SetUp() would end the game before it reads
    // these files. The save must be copied there first.
    const std::string game = "GERAI_HOME=" + player.string() + " " + (prefix / "bin/gerai").string() + " </dev/null";
    for (std::string name : {"templates/hud.xml", "templates/UI/Button.xml", "stalls/kitchen.xml"}) {
        const fs::path file = home / "assets" / name;
        const std::string whole = *files::read(file);
        // Each file is first missing and then cut in half, and made whole again afterwards, so
        // that each run has just one fault to name.
        for (bool isCut : {false, true}) {
            fs::remove(file);
            if (isCut) files::write(file, whole.substr(0, whole.size() / 2));
            const auto [status, said] = run(game);
            EXPECT_EQ(status, 1) << name;
            EXPECT_NE(said.find(name), said.npos) << said;
        }
        files::write(file, whole);
    }
}

TEST_F(Installed, LacksNoFileThatTheGameNeeds) {
    // The tool is put beside the installed files so that it checks those. The second run, with one
    // file gone, shows that it really looks there.
    fs::copy_file(BUILD_DIR "/gerai_dev", home / "gerai_dev");
    const std::string check = (home / "gerai_dev").string() + " check";
    EXPECT_EQ(run(check).said, "0 problems\n");

    fs::remove(home / "art/index.txt");  // the drawings in the build's folder must not step in
    EXPECT_NE(run(check).status, 0);
}
