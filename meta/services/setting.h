#pragma once

#include "engine/platform/services/services.h"

// An address or key from assets/services/settings.json; empty: the player uses no such service.
inline std::string setting(const std::string& name) {
    auto found = services().settings.find(name);
    return found == services().settings.end() ? "" : found->second;
}
