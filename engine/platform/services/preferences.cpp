/*
 * Reads the settings from a JSON object into a map and writes the whole map back a second after a
 * change. isChanged marks changes that no save has taken up yet, so a burst of them shares one
 * write. A failed write marks them again and so is repeated a second later.
 */
#include "engine/platform/services/preferences.h"

#include "engine/core/log.h"
#include "engine/platform/files.h"

#include <nlohmann/json.hpp>

using nlohmann::json;

LocalPreferences::LocalPreferences(Later& later, std::filesystem::path path) : later(later), file(std::move(path)) {
    std::error_code error;
    if (!std::filesystem::exists(file, error)) return;
    // An unreadable file is parsed as empty text, which gives a discarded value instead of
    // throwing and takes the same way as broken JSON.
    json read = json::parse(files::read(file, 1 << 20).value_or(""), nullptr, false);
    if (!read.is_object()) {
        report("The settings can't be read and start afresh; the old ones are in " + files::setAside(file).string());
        return;
    }
    for (auto& [key, value] : read.items()) {
        // Integers are asked for first, as is_number holds for them too: 3 becomes an int, 3.5 a
        // float. Other kinds, such as true or null, are skipped and vanish from the file at the
        // next save.
        if (value.is_number_integer())
            values[key] = value.get<int>();
        else if (value.is_number())
            values[key] = value.get<float>();
        else if (value.is_string())
            values[key] = value.get<std::string>();
    }
}

void LocalPreferences::save() {
    // Cleared before writing, so that changed() can mark it anew and plan another try if the write
    // fails.
    if (!std::exchange(isChanged, false)) return;
    json all = json::object();
    for (auto& [key, value] : values) std::visit([&, &key = key](auto& it) { all[key] = it; }, value);
    if (files::write(file, all.dump(2, ' ', false, json::error_handler_t::replace))) return;
    report("The settings can't be written to " + file.string());
    changed();  // so they are tried again: a full disk may have room then
}

void LocalPreferences::set(const std::string& key, Value value) {
    values[key] = std::move(value);
    changed();
}

void LocalPreferences::remove(const std::string& key) {
    if (values.erase(key)) changed();
}

void LocalPreferences::changed() {
    if (std::exchange(isChanged, true)) return;
    later.in(1, [this] { save(); });
}
