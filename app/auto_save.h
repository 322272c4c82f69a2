#pragma once

#include "engine/scene/component.h"

// Keeps the player's file up to date, so that a crash or a power cut costs the running level at most.
// It saves in the frame in which a level ends or coins, gems or boosts change. Any other change is saved within a
// second, unless a level runs: its counters change all the time. What a full disk refused is tried again each second.
class AutoSave : public Component {
public:
    void created() override;
    void lateUpdate() override;

private:
    // What is cheap enough to compare in every frame.
    struct Belongings {
        float coins = 0;
        int gems = 0;
        long long powerUps = 0;

        static Belongings now();
        bool operator==(const Belongings&) const = default;
    };

    Belongings saved;
    bool isLoaded = false;  // earlier, a save would add play time to a file that the cloud's copy may have to beat
    bool levelEnded = false;
    double nextLook = 0;  // real time
};
