/*
 * Reads the version and build from a JSON file when created, and writes them into the Text of the
 * same object. If the file can't be read or isn't a JSON object, it reports that and leaves the
 * text alone.
 */
#include "foundation/version_ui.h"

#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/draw/text.h"
#include "engine/platform/files.h"
#include "foundation/texts/localization_manager.h"

#include <nlohmann/json.hpp>

void VersionUI::created() {
    auto text = files::read(assets::folder() / "BundleData.json");
    if (!text) return report("Unable to load resources");
    // With false the parser doesn't throw: broken text gives a discarded value, which is_object()
    // then refuses.
    auto data = nlohmann::json::parse(*text, nullptr, false);
    if (!data.is_object()) return report("Unable to convert json data");
    // Only strings count. With version "1.2" and a build written as a bare number, the default
    // format gives "1.2 ()".
    auto value = [&](const char* name) {
        auto found = data.find(name);
        return found != data.end() && found->is_string() ? found->get<std::string>() : "";
    };
    if (auto* label = object().get<Text>())
        label->words = withValues(format, {value("version"), value("bundleVersionCode")});
}

void VersionUI::describe(Type<VersionUI>& type) {
    type.field("format", &VersionUI::format, "{0}: version, {1}: build");
}
