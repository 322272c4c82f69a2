#include "engine/game.h"
#include "engine/platform/speaker.h"
#include "foundation/sound/sound_handler.h"
#include "tests/play/counter.h"

namespace {
struct Heard : Counter {
    Heard() : Counter("CookingScene") {
        speaker.pause(true);  // or the device would take samples away from the test
        speaker.setMusicVolume(0);
        game::setSpeaker(&speaker);
    }
    ~Heard() override { game::setSpeaker(nullptr); }

    // In the next moments, while the game's clock stands still.
    float loudness(double seconds) {
        std::vector<float> samples(2 * std::size_t(seconds * Speaker::rate));
        speaker.mix(samples);
        return std::ranges::max(samples);
    }
    Speaker speaker;
};
}  // namespace

TEST_F(Heard, ThePauseSilencesTheCounterButNoButtonAndNoMusic) {
    play.tap("KopiDispenser").tap("KopiDispenser").tap("Ayam").wait(0.3f);
    EXPECT_GT(loudness(0.02), 0);
    play.tap("MenuButton").wait(1);
    loudness(0.1);  // the button is heard out
    EXPECT_EQ(loudness(10), 0);

    play.tap("Malay");
    EXPECT_GT(loudness(0.1), 0);
    EXPECT_EQ(loudness(10), 0);

    SoundHandler::playSoundBGM(Music::play);
    speaker.setMusicVolume(1);
    EXPECT_GT(loudness(1), 0);
    speaker.setMusicVolume(0);

    play.tap("GoOn").wait(0.1f);
    loudness(3);  // whatever short sounds remained
    EXPECT_GT(loudness(1), 0) << "coffee and oil go on";
}
