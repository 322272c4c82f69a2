#include "engine/platform/services/preferences.h"

#include "engine/core/log.h"
#include "engine/platform/files.h"

using nlohmann::json;

LocalPreferences::LocalPreferences(Later& later, std::filesystem::path path) : later(later), file(std::move(path)) {
    std::error_code error;
    if (!std::filesystem::exists(file, error)) return;
    auto text = files::read(file, 1 << 20);
    json read = json::parse(text.value_or(""), nullptr, false);
    if (read.is_object()) values = std::move(read);
    else report("The settings can't be read and start afresh; the old ones are in " + files::setAside(file).string());
}

void LocalPreferences::save() {
    if (!isChanged) return;
    isChanged = false;
    if (!files::write(file, values.dump(2, ' ', false, json::error_handler_t::replace)))
        report("The settings can't be written to " + file.string());
}

int LocalPreferences::getInt(const std::string& key, int otherwise) const {
    auto found = values.find(key);
    return found != values.end() && found->is_number_integer() ? found->get<int>() : otherwise;
}

float LocalPreferences::getFloat(const std::string& key, float otherwise) const {
    auto found = values.find(key);
    return found != values.end() && found->is_number() ? found->get<float>() : otherwise;
}

std::string LocalPreferences::getString(const std::string& key, const std::string& otherwise) const {
    auto found = values.find(key);
    return found != values.end() && found->is_string() ? found->get<std::string>() : otherwise;
}

void LocalPreferences::remove(const std::string& key) {
    if (values.erase(key)) changed();
}

void LocalPreferences::set(const std::string& key, json value) {
    values[key] = std::move(value);
    changed();
}

void LocalPreferences::changed() {
    if (std::exchange(isChanged, true)) return;
    later.in(1, [this] { save(); });
}
