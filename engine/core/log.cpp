#include "engine/core/log.h"

#include <cstdio>
#include <cstdlib>
#include <mutex>
#include <unordered_set>

static std::function<void(const std::string&)>& listener() {
    static std::function<void(const std::string&)> one;
    return one;
}

void onReport(std::function<void(const std::string&)> hear) { listener() = std::move(hear); }

void report(const std::string& line) {
    static std::mutex lock;  // files are also read in the background
    static std::unordered_set<std::string> said;
    {
        std::lock_guard guard(lock);
        if (said.size() < 1000 && said.insert(line).second) std::fprintf(stderr, "%s\n", line.c_str());
    }
    if (listener()) listener()(line);
}

void inform(const std::string& line) {
    if (std::getenv("GERAI_VERBOSE")) std::fprintf(stderr, "%s\n", line.c_str());
}
