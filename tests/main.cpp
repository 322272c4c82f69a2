// Runs every test in a process of its own, as many at once as there are cores. A crash takes only its own test along,
// no test sees what another left behind, and each has an empty home folder, so that it never touches a player's file.
// For a debugger: build-debug/gerai_tests --gtest_filter=Name runs tests in this process (README.md makes that build).

#include "devtools/play.h"
#include "engine/platform/files.h"
#include "save/save_data.h"

#include <gtest/gtest.h>

#include <fnmatch.h>
#include <sys/wait.h>
#include <unistd.h>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <map>
#include <string>
#include <thread>
#include <vector>

namespace {

constexpr int timeLimit = 120;  // seconds for one test
constexpr int skipped = 77;     // exit code of a test that did not run

volatile std::sig_atomic_t stoppedBy = 0;  // the signal of Ctrl-C, or of whoever else ends the run

struct Running {
    std::string name;
    std::FILE* output;
    std::filesystem::path home;
};

std::vector<std::string> testNames(const std::vector<std::string>& patterns) {
    std::vector<std::string> names;
    const auto& all = *testing::UnitTest::GetInstance();
    for (int s = 0; s < all.total_test_suite_count(); ++s) {
        const auto& suite = *all.GetTestSuite(s);
        for (int t = 0; t < suite.total_test_count(); ++t) {
            std::string name = std::string(suite.name()) + "." + suite.GetTestInfo(t)->name();
            bool wanted = patterns.empty();
            for (const auto& pattern : patterns) wanted |= fnmatch(pattern.c_str(), name.c_str(), 0) == 0;
            if (wanted) names.push_back(name);
        }
    }
    return names;
}

void useHome(const std::filesystem::path& home) {
    std::filesystem::create_directories(home);
    for (auto name : {"GERAI_HOME", "HOME", "TMPDIR", "TEST_TMPDIR", "XDG_DATA_HOME", "XDG_CONFIG_HOME"})
        setenv(name, home.c_str(), true);
}

// What can't be cleared up yet is no reason to lose the results.
void clearUp(const std::filesystem::path& folder) {
    std::error_code ignored;
    std::filesystem::remove_all(folder, ignored);
}

int runHere() {
    LocalServices phone;
    int result = RUN_ALL_TESTS();
    SaveData::forget();  // waits for the disk, which may still be writing into the folder that goes next
    if (Play::missed) return 1;
    if (result == 0 && testing::UnitTest::GetInstance()->successful_test_count() == 0) return skipped;
    return result;
}

std::string howItEnded(int status) {
    if (WIFSIGNALED(status) && WTERMSIG(status) == SIGALRM) return "took over " + std::to_string(timeLimit) + " s";
    if (WIFSIGNALED(status)) return std::string("crashed: ") + strsignal(WTERMSIG(status));
    return "failed";
}

}  // namespace

int main(int argc, char** argv) {
    std::filesystem::current_path(files::programFolder() / "assets/..");  // the link leads into the project
    setenv("SDL_VIDEODRIVER", "dummy", false);
    setenv("SDL_AUDIODRIVER", "dummy", false);
    const auto homes = std::filesystem::temp_directory_path() / ("gerai-tests-" + std::to_string(getpid()));

    bool plain = argc > 1 && std::strncmp(argv[1], "--gtest", 7) == 0;
    testing::InitGoogleTest(&argc, argv);
    if (plain) {
        useHome(homes);
        int result = runHere();
        clearUp(homes);
        return result;
    }

    const auto names = testNames({argv + 1, argv + argc});
    const std::size_t cores = std::max(1u, std::thread::hardware_concurrency());
    std::map<pid_t, Running> running;
    std::vector<std::string> failures;
    int passes = 0, skips = 0;
    struct sigaction stop {};
    stop.sa_handler = [](int signal) { stoppedBy = signal; };
    for (int signal : {SIGINT, SIGTERM, SIGHUP}) sigaction(signal, &stop, nullptr);

    for (std::size_t next = 0; !stoppedBy && (next < names.size() || !running.empty());) {
        if (next < names.size() && running.size() < cores) {
            Running test{names[next], std::tmpfile(), homes / std::to_string(next)};
            ++next;
            std::fflush(nullptr);
            pid_t pid = fork();
            if (pid == 0) {
                setsid();  // the test leads a group, to which all belongs that it starts
                dup2(fileno(test.output), STDOUT_FILENO);
                dup2(fileno(test.output), STDERR_FILENO);
                alarm(timeLimit);
                useHome(test.home);
                GTEST_FLAG_SET(filter, test.name);
                return runHere();
            }
            if (pid > 0) {
                running.emplace(pid, test);
            } else {
                failures.push_back(test.name + " could not start: " + std::strerror(errno));
                std::fclose(test.output);
            }
            continue;
        }
        int status = 0;
        auto found = running.find(wait(&status));
        if (found == running.end()) continue;
        auto [name, output, home] = found->second;
        kill(-found->first, SIGKILL);  // a test that crashed or took too long may leave a game running
        running.erase(found);
        if (status == 0) {
            ++passes;
        } else if (WIFEXITED(status) && WEXITSTATUS(status) == skipped) {
            ++skips;
        } else {
            std::rewind(output);
            char buffer[4096];
            while (auto size = std::fread(buffer, 1, sizeof buffer, output)) std::fwrite(buffer, 1, size, stdout);
            failures.push_back(name + " " + howItEnded(status));
            std::printf("%s\n\n", failures.back().c_str());
        }
        std::fclose(output);
        clearUp(home);
    }
    for (const auto& [pid, test] : running) kill(-pid, SIGKILL);
    while (wait(nullptr) > 0) continue;  // until then they still write
    clearUp(homes);
    if (stoppedBy) {
        std::signal(stoppedBy, SIG_DFL);
        std::raise(stoppedBy);
    }

    for (const auto& failure : failures) std::printf("%s\n", failure.c_str());
    if (names.empty()) std::printf("No test has such a name.\n");
    std::printf("Tests: %d passed, %zu failed", passes, failures.size());
    if (skips) std::printf(", %d skipped", skips);
    std::printf("\n");
    return failures.empty() && !names.empty() ? 0 : 1;
}
