/*
 * Runs the built gerai_dev as a child process and judges it by its exit code, the picture it
 * writes and the reply of its server.
 */
#include "engine/net/http.h"
#include "engine/platform/files.h"
#include "engine/platform/picture.h"

#include <sys/wait.h>
#include <csignal>
#include <thread>

// The developers' program, as it is called from a terminal.

static int run(const std::string& command) {
    // std::system() returns a wait status, from which the exit code must be taken out. Error
    // output is dropped, as one call is meant to fail.
    return WEXITSTATUS(std::system((BUILD_DIR "/gerai_dev " + command + " 2>/dev/null").c_str()));
}

TEST(Commands, ShotMakesAPictureOfAScene) {
    const auto file = files::playerFolder() / "kitchen.png";
    ASSERT_EQ(run("shot CookingScene " + file.string() + " --size 320x180 --level 3 --cook 5s"), 0);
    const Picture picture = Picture::load(file);
    ASSERT_EQ(picture.size, (Size{320, 180}));
    std::set<std::array<std::uint8_t, 3>> colours;
    for (int x = 0; x < 320; ++x) {
        const Colour at = picture.at(x, 120);
        colours.insert({at.r, at.g, at.b});
    }
    EXPECT_GT(colours.size(), 10u) << "a counter stands there";
    EXPECT_EQ(run("shot CookingScene " + file.string() + " --size small"), 2);
}

TEST(Commands, ServeAnswersAtTheAddressThatItPrints) {
    // The shell prints its process number, and exec hands that same number to the server, so
    // kill() below reaches the server itself. Port 0 makes the system choose a free port.
    std::FILE* output = popen("echo $$; exec " BUILD_DIR "/gerai_dev serve --port 0", "r");
    std::string said;
    // Stops at the line with the address: the server keeps running, so waiting for the end of its
    // output would hang.
    for (char line[1000]; said.find("eventAddress") == said.npos && std::fgets(line, sizeof line, output);)
        said += line;
    const auto from = said.find("http://"), to = said.find('"', from);
    ASSERT_NE(to, said.npos) << said;

    Http http;
    auto request = http.post(said.substr(from, to - from) + "GetNewsData.php", {});
    // Gives up after 1000 rounds of 5 ms, about 5 seconds.
    for (int i = 0; i < 1000 && !request.isDone(); ++i) std::this_thread::sleep_for(std::chrono::milliseconds(5));
    ASSERT_TRUE(request.isDone());
    EXPECT_TRUE(request.reply().body.find("\"Success\"") != std::string::npos) << request.reply().body;

    // std::stoi() reads the first line only, the process number. The signal must come before
    // pclose(), which waits for the child to end.
    kill(std::stoi(said), SIGTERM);
    pclose(output);
}
