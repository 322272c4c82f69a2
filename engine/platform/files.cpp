/*
 * Finds the folders of the program and the player, and reads, writes and renames whole files in
 * them. write() fills a second file and flushes it before that takes the old one's name, so a
 * failure on the way leaves the old file as it was. Failures come back as results, not as
 * exceptions from the disk calls.
 */
#include "engine/platform/files.h"

#include "engine/core/log.h"

#include <SDL_filesystem.h>
#include <SDL_stdinc.h>

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>
#include <cstdlib>
#include <fstream>

namespace fs = std::filesystem;

// SDL hands out folders as texts that the caller frees, and none when it can't tell.
static fs::path takeFolder(char* folder) {
    fs::path path = folder ? folder : ".";
    SDL_free(folder);
    return path;
}

static bool writeAll(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        auto written = ::write(file, bytes.data(), bytes.size());
        // A signal came before any byte was written, so the same bytes are tried again. A short
        // write is no failure either: the loop goes on with the rest.
        if (written < 0 && errno == EINTR) continue;
        if (written <= 0) return false;
        bytes.remove_prefix(written);
    }
    return fsync(file) == 0;
}

static void flushFolder(const fs::path& folder) {
    int file = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (file < 0) return;
    fsync(file);
    close(file);
}

fs::path files::programFolder() { return takeFolder(SDL_GetBasePath()); }

fs::path files::playerFolder() {
    const char* home = std::getenv("GERAI_HOME");
    // An empty variable counts as unset.
    return home && *home ? fs::path(home) : takeFolder(SDL_GetPrefPath("", "Gerai"));
}

bool files::claimPlayerFolder() {
    std::error_code error;
    fs::create_directories(playerFolder(), error);
    const int folder = open(playerFolder().c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);  // stays open: it is the lock
    // A disk that knows no locks is no reason not to play.
    if (folder < 0 || flock(folder, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return true;
    close(folder);
    return false;
}

bool files::write(const fs::path& path, std::string_view bytes) {
    std::error_code error;
    // Made absolute first, because a bare file name has no parent folder to create or flush.
    fs::path folder = fs::absolute(path, error).parent_path(), fresh = path;
    fs::create_directories(folder, error);
    fresh += ".new";
    int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0644);
    bool complete = file >= 0 && writeAll(file, bytes);
    error = {complete ? 0 : errno, std::generic_category()};
    if (file >= 0) complete = close(file) == 0 && complete;
    if (complete) fs::rename(fresh, path, error);
    if (!complete || error) {
        report(path.string() + " can't be written: " + error.message());
        fs::remove(fresh, error);
        return false;
    }
    // The new name is an entry in the folder, which has to reach the disk as well as the bytes.
    flushFolder(folder);
    return true;
}

std::optional<std::string> files::read(const fs::path& path, std::size_t limit) {
    std::error_code error;
    auto size = fs::file_size(path, error);
    if (error || size > limit) return std::nullopt;
    std::ifstream file(path, std::ios::binary);
    std::string bytes(size, '\0');
    if (!file.read(bytes.data(), size)) return std::nullopt;
    return bytes;
}

fs::path files::setAside(const fs::path& path) {
    std::error_code error;
    fs::path aside;
    // The empty path lets the first round in. If x.broken1 exists, x.broken2 is tried, and so on.
    for (int n = 1; aside.empty() || fs::exists(aside, error); ++n) {
        aside = path;
        aside += ".broken" + std::to_string(n);
    }
    fs::rename(path, aside, error);
    return aside;
}
