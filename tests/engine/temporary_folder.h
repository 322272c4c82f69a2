/*
 * Creates a uniquely named directory under the system's temporary one and deletes it with its
 * contents when the object goes; it can't be copied, so one object owns the deletion.
 */
#pragma once

#include <stdlib.h>
#include <filesystem>
#include <string>

// An empty folder that ends with the test.
struct TemporaryFolder {
    std::filesystem::path path;
    TemporaryFolder() {
        std::string name = std::filesystem::temp_directory_path() / "gerai-XXXXXX";
        path = mkdtemp(name.data());
    }
    ~TemporaryFolder() {
        std::error_code error;
        std::filesystem::remove_all(path, error);
    }
    TemporaryFolder(const TemporaryFolder&) = delete;
    std::filesystem::path operator/(const std::string& name) const { return path / name; }
};
