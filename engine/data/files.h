#pragma once

#include "engine/core/log.h"

#include <filesystem>
#include <optional>

// What ships with the game, by path below assets/.
namespace assets {
std::filesystem::path folder();
void setFolder(std::filesystem::path folder);
std::optional<std::string> read(const std::string& path);  // broken() hears of it if it is missing

// Told of a file that is missing or cut. The check goes on to the next mistake; the players' program ends.
inline std::function<void(const std::string& what)> broken = report;
}  // namespace assets
