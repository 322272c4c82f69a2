// What runs the tests (main.cpp) is tried on a test of its own, which crashes.
#include <gtest/gtest.h>

#include <poll.h>
#include <unistd.h>
#include <csignal>
#include <cstdlib>

TEST(Runner, ATestThatCrashesTakesAlongWhatItStarted) {
    if (std::getenv("CRASH")) {
        if (fork() != 0) std::raise(SIGKILL);
        sleep(60);
        _exit(0);
    }
    int ends[2];
    ASSERT_EQ(pipe(ends), 0);
    const int status = std::system("CRASH=1 " BUILD_DIR "/gerai_tests Runner.ATestThatCrashes* >/dev/null");
    EXPECT_EQ(WEXITSTATUS(status), 1);
    close(ends[1]);
    pollfd sleeper{ends[0], POLLIN, 0};  // it would hold the other end
    EXPECT_EQ(poll(&sleeper, 1, 5000), 1);
}
