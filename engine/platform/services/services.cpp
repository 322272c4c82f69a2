/*
 * Sets up the local services from the player's folder and the game's assets, and hands them to the
 * game. The LocalServices made last is the running one, which services() and answerServices() use;
 * when it goes, the one before takes over. One must exist before services() is called, while
 * answerServices() does nothing without one.
 */
#include "engine/platform/services/services.h"

#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/platform/files.h"

#include <cassert>
#include <nlohmann/json.hpp>

using nlohmann::json;

// Reading needs all of these fields: one product lacking one throws, and read then gives an empty
// list.
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE(Product, id, title, description, priceText, price, currency)

static LocalServices* running = nullptr;

const Services& services() {
    assert(running && "make LocalServices first");
    return running->all;
}

void answerServices(double now) {
    if (running) running->later.pump(now);
}

template <class T>
static T read(const std::string& name, const std::optional<std::string>& text) {
    try {
        // Missing text is parsed as empty, which throws, so a missing asset is reported like a
        // broken one.
        return json::parse(text.value_or("")).get<T>();
    } catch (const json::exception& error) {
        report(name + ": " + error.what());
        return {};
    }
}
template <class T>
static T readAsset(const std::string& path) {
    return read<T>(path, assets::read(path));
}

// The player's own settings come first: keys and secrets lie nowhere else.
static std::map<std::string, std::string> readSettings() {
    using Settings = std::map<std::string, std::string>;
    Settings settings;
    if (auto own = files::read(files::playerFolder() / "settings.json"))
        settings = read<Settings>("settings.json", own);
    // merge adds only keys that are not there yet, so a key in both files keeps the player's
    // value.
    settings.merge(readAsset<Settings>("services/settings.json"));
    return settings;
}

LocalServices::LocalServices()
    : settings(readSettings()),
      preferences(later, files::playerFolder() / "preferences.json"),
      cloud(later, files::playerFolder() / "cloud" / "GameData"),
      store(later, readAsset<std::vector<Product>>("services/products.json"),
            files::playerFolder() / "purchases.json") {
    before = std::exchange(running, this);
}

LocalServices::~LocalServices() {
    if (running == this) running = before;
}

void LocalServices::finish() {
    // Ten steps reach 5 seconds ahead. Small steps let answers ask again: a cloud write begun in
    // the first step is answered 0.2 seconds later, in the second.
    for (int i = 0; i < 10; ++i) later.pump(later.time() + 0.5);
}
