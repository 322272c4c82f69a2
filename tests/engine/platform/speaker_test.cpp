/*
 * Plays sounds without a device and judges them by their samples. The tests start something on the
 * speaker, then pull the mix with listen() or take its highest peak with loudness(). Both move the
 * playback on, so the order and length of these calls are the clock of each test.
 */
#include "engine/platform/speaker.h"

#include <gtest/gtest.h>
#include <cstdlib>

namespace {

const std::string sound = PROJECT_DIR "/assets/sound/";

// No device: the tests listen themselves.
struct Sound : testing::Test {
    // Members are set up in the order they are declared, so this must stand before the speaker for
    // the variable to be set when its constructor runs.
    bool silent = setenv("SDL_AUDIODRIVER", "nonsense", 1) == 0;
    Speaker speaker;

    std::vector<float> listen(double seconds) {
        std::vector<float> samples;
        std::vector<float> part(2 * 441);
        // Each part is 10 ms: 441 frames of two samples at 44100 Hz. The 0.5 rounds to the nearest
        // count, as a product like 0.29 * 100 comes out just below 29.
        for (int i = 0; i < int(seconds * 100 + 0.5); ++i) {
            speaker.mix(part);
            samples.insert(samples.end(), part.begin(), part.end());
        }
        return samples;
    }
    float loudness(double seconds) {
        float most = 0;
        for (float sample : listen(seconds)) most = std::max(most, std::abs(sample));
        return most;
    }
};

}  // namespace

TEST_F(Sound, MusicLoopsWithoutAGap) {
    speaker.playMusic(sound + "music/map.ogg");
    auto heard = listen(83);
    const std::size_t length = 2 * 80 * 44100;  // of this file; then its first sample comes again
    ASSERT_GT(heard.size(), length + 2 * 44100);
    float difference = 0;
    // Compares the three seconds after the loop with the beginning. The first 2000 samples, about
    // 23 ms, are left out.
    for (std::size_t i = 2000; i < length && i + length < heard.size(); ++i)
        difference = std::max(difference, std::abs(heard[i] - heard[i + length]));
    EXPECT_LT(difference, 0.01f);
}

TEST_F(Sound, AnEffectEndsAndALoopGoesOnUntilItIsStopped) {
    speaker.play(sound + "effects/click.ogg", 0.5f);
    EXPECT_GT(loudness(0.2), 0.2f);
    EXPECT_EQ(loudness(0.2), 0);

    int sizzle = speaker.play(sound + "effects/sizzle-loop.ogg", 1, 1, true);
    listen(4);
    EXPECT_GT(loudness(0.1), 0.1f);
    speaker.stop(sizzle);
    // Leaves a stopped sound a moment to die away before complete silence is demanded.
    listen(0.02);
    EXPECT_EQ(loudness(0.2), 0);
}

TEST_F(Sound, ManyStartsInOneMomentAreNoBlast) {
    auto loudest = [&](int starts) {
        for (int i = 0; i < starts; ++i) speaker.play(sound + "effects/food-done.ogg", 0.5f);
        return loudness(1);
    };
    const float one = loudest(1);
    EXPECT_GT(loudest(2), one * 1.1f);
    // Twenty starts at once may be louder than one, but by less than 1.65 times rather than
    // twenty.
    EXPECT_LT(loudest(20), one * 1.65f);
    EXPECT_FLOAT_EQ(loudest(1), one) << "the next moment knows nothing of them";
}

TEST_F(Sound, AHigherPitchIsOverSooner) {
    auto length = [&](float pitch) {
        speaker.play(sound + "effects/level-won.ogg", 1, pitch);
        // Counts steps of 10 ms until it is quiet, but at least 50, so that a soft beginning isn't
        // taken for the end. A pitch of 1.25 should need 1 / 1.25 = 0.8 of the time.
        int hundredths = 0;
        while (loudness(0.01) > 0.001f || hundredths < 50) ++hundredths;
        return hundredths;
    };
    EXPECT_NEAR(length(1.25f) / double(length(1)), 0.8, 0.03);
}

TEST_F(Sound, OneMusicFadesIntoTheNext) {
    speaker.playMusic(sound + "music/map.ogg");
    listen(2);
    speaker.playMusic(sound + "music/play.ogg", 0, 1);  // so that only the first is heard
    EXPECT_GT(loudness(0.5), 0.02f);
    // With the half second before, 1.1 seconds have passed, so the fade of one second is over and
    // the first music must be gone.
    listen(0.6);
    EXPECT_EQ(loudness(0.5), 0);
}

TEST_F(Sound, MissingAndBrokenFilesAreSilent) {
    // 0 stands for a sound that didn't start. The next file exists but holds no sound, and it must
    // end the same way.
    EXPECT_EQ(speaker.play("no/such.ogg"), 0);
    EXPECT_EQ(speaker.play(sound + "volumes.json"), 0);
    speaker.playMusic("no/such.ogg");
    EXPECT_EQ(loudness(0.1), 0);
}
