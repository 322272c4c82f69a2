/*
 * Picks out files by their names with fnmatch, and tells a usable picture from a missing one.
 */
#include "foundation/spare/helpers/file_names.h"

#include "engine/platform/picture.h"

#include <fnmatch.h>

bool hasImageExtension(const std::filesystem::path& path) {
    return std::ranges::any_of(std::array{".jpg", ".jpeg", ".png", ".gif", ".bmp"}, [&](const char* ending) {
        // The endings hold no wildcards, so this is a plain comparison that ignores case: ".PNG"
        // counts too.
        return fnmatch(ending, path.extension().c_str(), FNM_CASEFOLD) == 0;
    });
}

std::vector<std::string> getFileNamesInDirectory(const std::filesystem::path& folder, const std::string& pattern) {
    std::vector<std::string> names;
    std::error_code missing;
    // A folder that can't be opened gives an empty list, not an exception.
    for (auto& entry : std::filesystem::directory_iterator(folder, missing))
        if (fnmatch(pattern.c_str(), entry.path().filename().c_str(), 0) == 0) names.push_back(entry.path().stem());
    return names;
}

// Only the size is compared, not the pixels.
bool isInvalidTexture(const Picture* picture) { return !picture || picture->size == Size{8, 8}; }
