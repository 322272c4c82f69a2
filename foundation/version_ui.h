#pragma once

#include "engine/scene/object.h"

// Shows which version of the game this is, from assets/BundleData.json, in the text beside it.
class VersionUI : public Component {
public:
    std::string format = "{0} ({1})";  // version, build

    void created() override;
    static void describe(Type<VersionUI>& type);
};
