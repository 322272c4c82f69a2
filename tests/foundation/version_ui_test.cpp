/*
 * Checks that a label shows the version and the version code from BundleData.json, that a missing
 * code leaves the brackets empty, and that unreadable data leaves the label's words alone.
 */
#include "foundation/version_ui.h"
#include "engine/data/files.h"
#include "engine/draw/text.h"
#include "engine/scene/world.h"

TEST(VersionUI, TheVersionIsShown) {
    auto folder = std::filesystem::path(std::getenv("HOME"));
    auto shown = [&](const std::string& data) {
        // The stream is a temporary, so the file is written and closed before the label below is
        // built.
        std::ofstream(folder / "BundleData.json") << data;
        Ref<Text> text;
        World::the().build([&] {
            Object& label = World::the().add("label");
            text = label.add<Text>();
            text->words = "as in the scene";
            label.add<VersionUI>();
        });
        return text->words;
    };
    assets::setFolder(folder);
    EXPECT_EQ(shown(R"({"version": "1.4.2", "bundleVersionCode": "57"})"), "1.4.2 (57)");
    EXPECT_EQ(shown(R"({"version": "1.4.2"})"), "1.4.2 ()");
    EXPECT_EQ(shown("no JSON"), "as in the scene");
}
