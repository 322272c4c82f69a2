#pragma once

#include <unistd.h>
#include <cstdlib>
#include <filesystem>

// A new player's folder for as long as it lives: whatever a tool plays, the progress of who runs it is safe.
class OwnHome {
public:
    OwnHome() {
        std::filesystem::create_directories(folder);
        setenv("GERAI_HOME", folder.c_str(), true);
    }
    ~OwnHome() {
        std::error_code none;
        std::filesystem::remove_all(folder, none);
    }
    OwnHome(const OwnHome&) = delete;

private:
    const std::filesystem::path folder = std::filesystem::temp_directory_path() / ("gerai-" + std::to_string(getpid()));
};
