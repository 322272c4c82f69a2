#pragma once

#include <filesystem>
#include <optional>
#include <string>

// What ships with the game, by path below assets/.
namespace assets {
std::filesystem::path folder();
void setFolder(std::filesystem::path folder);
std::optional<std::string> read(const std::string& path);  // reported if missing
}  // namespace assets
