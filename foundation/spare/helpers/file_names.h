#pragma once

#include <filesystem>
#include <string>
#include <vector>

struct Picture;

bool hasImageExtension(const std::filesystem::path& path);

// Without their endings, in no order. In the pattern, * stands for anything: "*.png".
std::vector<std::string> getFileNamesInDirectory(const std::filesystem::path& folder, const std::string& pattern);

// None at all, or the 8 x 8 pixels that stand for a failed download.
bool isInvalidTexture(const Picture* picture);
