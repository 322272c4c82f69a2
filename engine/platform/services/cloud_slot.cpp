/*
 * Plays a cloud slot with one local file. Writing and removing touch the file within the call and
 * only their answers wait, while reading looks at the file when its answer is due and so sees
 * writes made in between. The header's size tells a file that was cut short from a whole one. Slot
 * access needs both a sign-in and a reachable service.
 */
#include "engine/platform/services/cloud_slot.h"

#include "engine/core/log.h"
#include "engine/platform/files.h"

#include <nlohmann/json.hpp>

using nlohmann::json;
using Contents = CloudSlot::Contents;

static constexpr double delay = 0.2;  // seconds until an answer

// The file: one line of JSON about the save, then its bytes.
static std::string toFile(const Contents& save) {
    json about{{"playTime", save.playTime}, {"description", save.description}, {"size", save.bytes.size()}};
    // Without indentation the JSON stays on one line, and line breaks in the description are
    // escaped, so the first line break in the file ends the header. Broken UTF-8 is replaced,
    // where the default would throw.
    return about.dump(-1, ' ', true, json::error_handler_t::replace) + '\n' + save.bytes;
}

static std::optional<Contents> fromFile(const std::string& text) {
    // Without a line break the whole text is taken as the header and the bytes are empty; the
    // limits keep substr from throwing. Text that isn't JSON throws only at the first lookup
    // below, inside the try.
    auto line = std::min(text.find('\n'), text.size());
    json about = json::parse(text.begin(), text.begin() + line, nullptr, false);
    try {
        Contents save{text.substr(std::min(line + 1, text.size())), about.at("playTime"), about.at("description")};
        if (about.at("size") == save.bytes.size()) return save;
    } catch (const json::exception&) {
    }
    return std::nullopt;
}

// A broken file is kept aside and the slot starts anew; else it would stay closed for good.
static Contents load(const std::filesystem::path& file) {
    std::error_code error;
    if (!std::filesystem::exists(file, error)) return {};
    // The extra 10,000 bytes leave room for the header line beside the biggest save.
    auto text = files::read(file, LocalCloudSlot::biggestSave + 10'000);
    if (auto save = text ? fromFile(*text) : std::nullopt) return *save;
    report("The cloud's copy of the game is broken; it is kept in " + files::setAside(file).string());
    return {};
}

void LocalCloudSlot::signIn(std::function<void(bool)> answer) {
    later.in(delay, [this, answer = std::move(answer)] {
        // Someone already signed in stays so, even if the service can't be reached now.
        signedIn = signedIn || (acceptsSignIn && isReachable);
        answer(signedIn);
    });
}

void LocalCloudSlot::read(std::function<void(std::optional<Contents>)> answer) {
    later.in(delay, [this, answer = std::move(answer)] {
        if (isOpen())
            answer(load(file));
        else
            answer(std::nullopt);
    });
}

void LocalCloudSlot::write(Contents save, std::function<void(bool)> answer) {
    bool written = isOpen() && save.bytes.size() <= biggestSave && files::write(file, toFile(save));
    later.in(delay, [=, answer = std::move(answer)] { answer(written); });
}

void LocalCloudSlot::remove(std::function<void(bool)> answer) {
    std::error_code error;
    if (isOpen()) std::filesystem::remove(file, error);
    // A slot without a file counts as removed too, because the library reports no error for a
    // missing one.
    later.in(delay, [removed = isOpen() && !error, answer = std::move(answer)] { answer(removed); });
}
