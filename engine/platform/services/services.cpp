#include "engine/platform/services/services.h"

#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/platform/files.h"

#include <cassert>
#include <nlohmann/json.hpp>

using nlohmann::json;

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
static T readAsset(const std::string& path) {
    try {
        return json::parse(assets::read(path).value_or("")).get<T>();
    } catch (const json::exception& error) {
        report(path + ": " + error.what());
        return {};
    }
}

LocalServices::LocalServices()
    : settings(readAsset<decltype(settings)>("services/settings.json")),
      preferences(later, files::playerFolder() / "preferences.json"),
      cloud(later, files::playerFolder() / "cloud" / "GameData"),
      store(later, readAsset<std::vector<Product>>("services/products.json"), files::playerFolder() / "purchases.json") {
    before = std::exchange(running, this);
}

LocalServices::~LocalServices() {
    if (running == this) running = before;
}

void LocalServices::finish() {
    for (int i = 0; i < 10; ++i) later.pump(later.time() + 0.5);
}
