/*
 * Lets only web and store addresses without blanks out of the game, remembers each one accepted
 * and, if isReal, passes it to SDL.
 */
#include "engine/platform/services/browser.h"

#include "engine/core/log.h"

#include <SDL_misc.h>
#include <SDL_platform.h>

#include <algorithm>

static bool isSafe(const std::string& url) {
    bool known = url.starts_with("https://") || url.starts_with("http://") || url.starts_with("market://");
    // Taken as unsigned, bytes above 127 pass; as negative chars they would count as control
    // characters and be refused.
    return known && std::ranges::all_of(url, [](unsigned char c) { return c > ' ' && c != 127; });
}

bool Browser::canOpen(const std::string& url) const {
    bool hasStore = !isReal || std::string(SDL_GetPlatform()) == "Android";
    return isSafe(url) && (hasStore || !url.starts_with("market://"));
}

bool Browser::open(const std::string& url) {
    if (!canOpen(url)) {
        report("Not a page to open: " + url);
        return false;
    }
    opened.push_back(url);
    return !isReal || SDL_OpenURL(url.c_str()) == 0;  // starts the browser without a shell
}
