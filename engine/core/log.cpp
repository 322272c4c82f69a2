#include "engine/core/log.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <mutex>
#include <unordered_set>

static std::function<void(const std::string&)>& listener() {
    static std::function<void(const std::string&)> one;
    return one;
}

void onReport(std::function<void(const std::string&)> hear) { listener() = std::move(hear); }

// A line may quote a server, which must neither fill the terminal nor write lines of its own into it.
static std::string printable(const std::string& text) {
    constexpr std::size_t longest = 1000;
    std::string line = text.substr(0, longest);
    std::ranges::replace_if(
        line, [](unsigned char letter) { return letter < ' '; }, ' ');
    return text.size() > longest ? line + "..." : line;
}

void report(const std::string& line) {
    static std::mutex lock;  // files are also read in the background
    static std::unordered_set<std::string> said;
    {
        std::lock_guard guard(lock);
        const std::string shown = printable(line);
        if (said.size() < 1000 && said.insert(shown).second) std::fprintf(stderr, "%s\n", shown.c_str());
    }
    if (listener()) listener()(line);
}

void inform(const std::string& line) {
    if (std::getenv("GERAI_VERBOSE")) std::fprintf(stderr, "%s\n", line.c_str());
}
