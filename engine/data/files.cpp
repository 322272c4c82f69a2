/*
 * Reads whole files below one root folder, which is the program's own assets folder until
 * setFolder() names another.
 */
#include "engine/data/files.h"

#include "engine/platform/files.h"

#include <fstream>
#include <sstream>

namespace assets {
static std::filesystem::path& root() {
    static std::filesystem::path folder = files::programFolder() / "assets";
    return folder;
}

std::filesystem::path folder() { return root(); }
void setFolder(std::filesystem::path folder) { root() = std::move(folder); }

std::optional<std::string> read(const std::string& path) {
    std::ifstream file(root() / path, std::ios::binary);
    std::ostringstream text;
    // Copying no characters also sets the stream's fail bit, so an empty file counts as
    // unreadable.
    if (!file || !(text << file.rdbuf())) {
        broken(path + ": can't be read");
        return std::nullopt;
    }
    return text.str();
}
}  // namespace assets
