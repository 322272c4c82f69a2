#pragma once

#include <cstddef>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace files {

// Where the running program lies, links followed. Its folders assets/ and art/ lie beside it.
std::filesystem::path programFolder();

// The folder of the player's own files: $GERAI_HOME, or else the usual place of the machine.
std::filesystem::path playerFolder();

// Keeps other copies of the game out of that folder until this program ends, however it ends.
// False: another copy has it.
bool claimPlayerFolder();

// Written beside the old file, flushed, renamed: whatever happens, the old or the new one is there in full.
bool write(const std::filesystem::path& path, std::string_view bytes);

// Nothing if there is no such file, or if it is bigger than any file of its kind could be.
std::optional<std::string> read(const std::filesystem::path& path, std::size_t limit = 64 << 20);

// Renames a file that nobody can read to a free name beside it, so that it is never overwritten. Tells the new name.
std::filesystem::path setAside(const std::filesystem::path& path);

}  // namespace files
