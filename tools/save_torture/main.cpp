// Does to a player's file whatever can happen to it, as often as one likes, and measures what it costs:
//
//     save_torture [KILLS] [BROKEN FILES]      1000 and 100,000 if not told
//
// Build it with -DSANITIZE=ON (as ./run test --sanitize does, in build-sanitize/) to see every slip of memory.
// When it fails, the file that did it is still in the folder it names.

#include "engine/platform/services/services.h"
#include "tests/save/trials.h"

#include <malloc.h>
#include <sys/resource.h>
#include <cstdio>
#include <cstdlib>
#include <new>

// Bytes now held through operator new, and the most there have been since mostTaken was last set;
// breakFiles sets it back to taken before each file.
static std::size_t taken = 0, mostTaken = 0;

[[gnu::noinline]] void* operator new(std::size_t size) {
    void* memory = std::malloc(size);
    if (!memory) throw std::bad_alloc();
    // The usable size can be more than was asked for, but delete reads the same number, so the sum
    // comes out even.
    taken += malloc_usable_size(memory);
    mostTaken = std::max(mostTaken, taken);
    return memory;
}
[[gnu::noinline]] void operator delete(void* memory) noexcept {
    taken -= malloc_usable_size(memory);
    std::free(memory);
}
void operator delete(void* memory, std::size_t) noexcept { operator delete(memory); }

namespace {

void demand(bool holds, const std::string& what) {
    if (holds) return;
    std::printf("FAILED: %s\n", what.c_str());
    std::exit(1);
}

template <class Act>
double milliseconds(Act act) {
    auto start = std::chrono::steady_clock::now();
    act();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

// Also sets the stage: the finished game it saves is the one that fillTheDisk expects to find
// again.
void measureSpeed() {
    SaveData::gameData() = trials::finishedGame();
    SaveData::setCloudOn(false);
    double slowestSave = 0, slowestLoad = 0, slowestInBackground = 0;
    for (int i = 0; i < 50; ++i) {
        slowestSave = std::max(slowestSave, milliseconds([] { SaveData::save(); }));
        SaveData::gameData().totalMoney += 1;
        slowestInBackground = std::max(slowestInBackground, milliseconds([] { SaveData::saveChangesInBackground(); }));
        // Dropped from memory, so that the next call is timed with the reading of the file.
        SaveData::forget();
        slowestLoad = std::max(slowestLoad, milliseconds([] { SaveData::gameData(); }));
    }
    std::printf("A finished game, the slowest of 50 times: saved in %.1f ms, read in %.1f ms.\n", slowestSave,
                slowestLoad);
    std::printf("Saving in the background held the frame up for %.1f ms at most.\n", slowestInBackground);
    demand(slowestSave < 50 && slowestLoad < 50, "slower than 50 ms");
}

void fillTheDisk(std::mt19937& dice) {
    // Writing past the limit raises SIGXFSZ, which would end the program; with the signal ignored
    // the write fails instead, and save can report it.
    signal(SIGXFSZ, SIG_IGN);
    auto size = std::filesystem::file_size(SaveData::path());
    for (int i = 0; i < 1000; ++i) {
        // From 0 to one byte less than the file has, so 0 to 4999 for 5000 bytes; the file must
        // not be empty. The hard limit stays open, so that the soft one can be raised again below.
        rlimit room{dice() % size, RLIM_INFINITY};
        setrlimit(RLIMIT_FSIZE, &room);
        demand(!SaveData::save(), "saved on a full disk");
        SaveData::forget();
        demand(SaveData::gameData().gems == 77, "a full disk cost the old progress");
    }
    rlimit plenty{RLIM_INFINITY, RLIM_INFINITY};
    setrlimit(RLIMIT_FSIZE, &plenty);
    std::printf("The disk was full 1000 times: the old file stayed whole.\n");
}

void killWhileSaving(int times, std::mt19937& dice) {
    const int first = SaveData::gameData().gems;
    int saves = first;
    for (int i = 0; i < times; ++i) {
        int found = trials::killWhileSaving(saves + 1, std::chrono::microseconds(dice() % 20'000));
        // What is found becomes the floor for the next kill, so a loss in one round can't hide
        // behind a gain in a later one. Going from 77 to 600 gems would be told as 523 saves.
        demand(found >= saves, "a kill cost progress");
        saves = found;
    }
    std::printf("Killed %d times, during %d saves: the progress was always there.\n", times, saves - first);
}

void breakFiles(int count, std::mt19937& dice) {
    auto good = *files::read(SaveData::path());
    int readable = 0;
    std::size_t most = 0;
    for (int i = 0; i < count; ++i) {
        // Damage starts from the good file each time, so it doesn't pile up.
        auto bad = trials::damaged(good, dice);
        SaveData::forget();
        // The peak starts from what is held now, with bad already counted, so that most shows what
        // startWith adds.
        mostTaken = taken;
        auto before = taken;
        // If the start hangs, SIGALRM ends the program after 5 seconds; alarm(0) calls it off.
        alarm(5);
        auto wrong = trials::startWith(bad);
        alarm(0);
        demand(wrong.empty(), wrong);
        most = std::max(most, mostTaken - before);
        readable += trials::filesKeptAside().empty();
    }
    std::printf("%d broken files: %d could still be read, the others were kept aside. At most %.1f MB were taken.\n",
                count, readable, most / 1048576.0);
    demand(most < 64 << 20, "too much memory");
}

}  // namespace

int main(int argc, char** argv) {
    std::string folder = std::filesystem::temp_directory_path() / "save-torture-XXXXXX";
    // mkdtemp writes the real name over the X's in folder itself, so the lines below can use it.
    setenv("GERAI_HOME", mkdtemp(folder.data()), true);
    std::printf("In %s\n", folder.c_str());
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    LocalServices phone;  // a new game asks the cloud
    std::mt19937 dice(std::random_device{}());

    measureSpeed();
    // Comes before the kills, because it demands exactly 77 gems and they may leave more.
    fillTheDisk(dice);
    killWhileSaving(argc > 1 ? std::atoi(argv[1]) : 1000, dice);
    breakFiles(argc > 2 ? std::atoi(argv[2]) : 100'000, dice);
    std::filesystem::remove_all(folder);
}
