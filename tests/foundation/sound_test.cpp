/*
 * Exercises the effects and the music against a speaker that the fixture owns and hands to the
 * game. Nothing is judged by ear: the tests pull samples out of the speaker with mix and look at
 * peaks, sums or overlap, so a pull also moves the sound forward in time. Reported lines are
 * joined into one string, which shows whether anything was complained of. Where a component has to
 * react to a touch, to waking or to a loaded scene, a small scene is built in the world first.
 */
#include "engine/core/log.h"
#include "engine/data/files.h"
#include "engine/game.h"
#include "engine/platform/speaker.h"
#include "engine/scene/world.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "foundation/sound/audio_manager.h"
#include "foundation/sound/sound_handler.h"
#include "foundation/spare/sound_components.h"
#include "hud/setting_binders.h"
#include "hud/volume_setting.h"
#include "save/device_settings.h"
#include "save/game_data_player_prefs.h"
#include "save/save_data.h"

// The game holds only a pointer to the speaker. The destructor takes it back before the member is
// destroyed, so nothing can mix into a dead speaker after a test.
class Sounds : public testing::Test {
protected:
    Sounds() {
        onReport([this](const std::string& line) { said += line; });
        speaker.pause(true);  // or the device would take samples away from the test
        game::setSpeaker(&speaker);
    }
    ~Sounds() override { game::setSpeaker(nullptr); }
    // Uses up 20 blocks of a tenth of a second, two seconds of sound per call, and gives the
    // highest peak of both sides. A sound shorter than that is therefore over at the next call,
    // which the tests rely on when they expect 0.
    float loudness() {
        std::vector<float> samples(2 * Speaker::rate / 10);
        float loudest = 0;
        for (int i = 0; i < 20; ++i) {
            speaker.mix(samples);
            for (float sample : samples) loudest = std::max(loudest, std::abs(sample));
        }
        return loudest;
    }
    Speaker speaker;
    std::string said;
};

TEST_F(Sounds, EveryEffectOfTheTableIsThere) {
    for (auto sound : {Sound::plate, Sound::counter, Sound::foodDone, Sound::foodDown, Sound::cookingStarts,
                       Sound::coins, Sound::click, Sound::upgrade, Sound::levelWon, Sound::gemWon, Sound::grillCounter})
        EXPECT_GT(SoundHandler::playSound(sound), 0) << int(sound);
    // A second argument of 1 is valid for these two effects but not for coins, which answers 0.
    // Neither that nor a number outside the enum may be reported, since said must stay empty.
    for (auto sound : {Sound::plate, Sound::cookingStarts})
        EXPECT_GT(SoundHandler::playSound(sound, 1), 0) << int(sound);
    EXPECT_EQ(SoundHandler::playSound(Sound::coins, 1), 0);
    EXPECT_EQ(SoundHandler::playSound(Sound(99)), 0);
    EXPECT_EQ(said, "");
}

TEST_F(Sounds, ATapIsHeardOnce) {
    // The press makes the sound of the tap already, so a click asked for at the same moment is
    // refused with 0.
    SoundHandler::playPress(true);
    EXPECT_EQ(SoundHandler::playSound(Sound::click), 0);
    // Six steps of 0.1 come to 0.6 seconds, enough for a click to be let through again.
    for (int i = 0; i < 6; ++i) Time::advance(0.1);
    EXPECT_GT(SoundHandler::playSound(Sound::click), 0);
}

TEST_F(Sounds, ThePlayerSetsHowLoudTheyAre) {
    Ref<VolumeSetting> setting;
    World::the().build([&] {
        setting = World::the().add("settings").add<VolumeSetting>();
        setting->SFXAudio = World::the().add("effects").add<Slider>();
        setting->SoundAudio = World::the().add("music").add<Slider>();
    });
    // The setting stores a volume of 1 for both keys when it starts. The fallback of 0 in the
    // checks differs from that on purpose: a key that was not written would show up.
    World::the().update();
    EXPECT_EQ(GameDataPlayerPrefs::getFloat("SFX", 0), 1);
    EXPECT_EQ(GameDataPlayerPrefs::getFloat("BGM", 0), 1);

    SoundHandler::playSound(Sound::plate);
    EXPECT_GT(loudness(), 0.01f);
    setting->SFXAudio->set(0);
    SoundHandler::playSound(Sound::plate);
    EXPECT_EQ(loudness(), 0);
    EXPECT_EQ(GameDataPlayerPrefs::getFloat("SFX", 1), 0);

    // The slider stands at 0 here and takes up the stored 0.5 when the event of a finished load is
    // fired.
    GameDataPlayerPrefs::setFloat("SFX", 0.5f);  // another save is loaded
    SaveData::loadCompletedEvent();
    EXPECT_EQ(setting->SFXAudio->value(), 0.5f);
}

TEST_F(Sounds, MusicGoesOnThroughMenusAndChangesForPlay) {
    World::the().build([] { World::the().keep(World::the().add("settings").add<VolumeSetting>().object()); });
    World::the().update();
    // The old music is stopped and its tail used up before the scene is announced, so whatever is
    // heard afterwards was started by that scene.
    auto quietAfter = [&](const std::string& scene) {
        speaker.stopMusic();
        loudness();  // its last moment
        World::the().sceneLoaded(scene);
        return loudness() == 0;
    };
    for (auto scene :
         {"MainMenu", "BurgerLevelSelect", "UpgradeInteriorKitchenScene", "CookingScene", "NewNasiLemakScene"})
        EXPECT_FALSE(quietAfter(scene)) << scene;
    EXPECT_TRUE(quietAfter("FirstScene"));
}

TEST_F(Sounds, TheMusicOfTheLastSceneFadesAway) {
    auto tenthAfterOneSecond = [](bool changes) {
        // This speaker hides the one of the fixture. Each run gets a fresh one, so both hear the
        // music from the same sample on and the results can be compared one by one.
        Speaker speaker;
        speaker.pause(true);
        game::setSpeaker(&speaker);
        SoundHandler::playSoundBGM(Music::menu);
        std::vector<float> second(2 * Speaker::rate), tenth(2 * Speaker::rate / 10);
        speaker.mix(second);
        if (changes) SoundHandler::playSoundBGM(Music::play);
        speaker.mix(tenth);
        return tenth;
    };
    // The sum of before times after, divided by the sum of before squared, tells how much of the
    // old music is left: 1 for the same sound, about 0 for an unrelated one. Above 0.7, the first
    // tenth after the change is still mostly the menu music.
    auto before = tenthAfterOneSecond(false), after = tenthAfterOneSecond(true);
    float shared = 0, all = 0;
    for (std::size_t i = 0; i < before.size(); ++i) {
        shared += before[i] * after[i];
        all += before[i] * before[i];
    }
    EXPECT_GT(shared / all, 0.7f);
}

TEST_F(Sounds, OnlyTheSharedChannelIsCutOff) {
    auto loudnessAfterStop = [&](auto play) {
        play("click");
        play("click");
        AudioManager::stopSound();
        // The cut is a short fade, so a fiftieth of a second is mixed away first; otherwise the
        // tail of a stopped sound would count as loudness.
        std::vector<float> fade(2 * Speaker::rate / 50);
        speaker.mix(fade);
        return loudness();
    };
    EXPECT_EQ(loudnessAfterStop(AudioManager::playSound), 0);
    EXPECT_GT(loudnessAfterStop(AudioManager::playSoundOneShot), 0);

    AudioManager::playSoundOneShot("click");
    // True means mute, and it silences a one-shot that is already playing too.
    AudioManager::toggleSound(true);
    EXPECT_EQ(loudness(), 0);
    AudioManager::playSound("nothing");
    EXPECT_EQ(said, "Cannot find the sound clip named nothing");
}

TEST_F(Sounds, PartsOfASceneAreHeardWhenTouchedOrWoken) {
    Ref<Button> button;
    Ref<Toggle> toggle;
    Ref<Object> bell;
    World::the().build([&] {
        button = World::the().add("button").add<Button>();
        button->object().add<ButtonClickSound>().clip = "click";
        toggle = World::the().add("toggle").add<Toggle>();
        toggle->object().add<ToggleValueChangedSound>().clipOn = "click";
        bell = World::the().add("bell");
        // Switched off before the component is added, so building the scene doesn't ring the bell;
        // the first check for silence depends on it.
        bell->setActive(false);
        bell->add<PlaySoundOnEnable>().clip = "click";
    });
    EXPECT_EQ(loudness(), 0);
    button->fire();
    EXPECT_GT(loudness(), 0);
    toggle->set(true);
    EXPECT_GT(loudness(), 0);
    bell->setActive(true);
    EXPECT_GT(loudness(), 0);
    EXPECT_EQ(loudness(), 0);
}

TEST_F(Sounds, SixteenComeFromTheirSide) {
    // Sixteen clips on the far left take all the places, so the one on the right is dropped and
    // its side stays at exactly 0.
    for (int i = 0; i < 16; ++i) AudioManager::playSoundAtPoint("click", {-99, 0});
    AudioManager::playSoundAtPoint("click", {99, 0});
    std::vector<float> samples(2 * Speaker::rate);
    speaker.mix(samples);
    // Samples lie in pairs, left then right, so even indices add to the left sum and odd ones to
    // the right.
    float sides[2] = {};
    for (std::size_t i = 0; i < samples.size(); ++i) sides[i % 2] += std::abs(samples[i]);
    EXPECT_GT(sides[0], 0);
    EXPECT_EQ(sides[1], 0);

    World::the().build([] { World::the().add("bell").add<PlaySoundAtPointOnEnable>().clip = "click"; });
    game::frame(0.05);
    EXPECT_GT(loudness(), 0) << "there is room again";
}

TEST_F(Sounds, ASceneHasMusicOfItsOwnAsLoudAsTheDeviceSays) {
    World::the().build([] {
        Object& music = World::the().add("music");
        music.add<BackgroundMusicController>().musicClip = "map";
        music.add<AudioSettingsBinder>();
    });
    game::frame(0.05);
    EXPECT_EQ(AudioManager::musicVolume(), 0.2f);
    EXPECT_GT(loudness(), 0);
    AudioManager::pauseMusic();
    EXPECT_EQ(loudness(), 0);
    AudioManager::playMusic();
    EXPECT_GT(loudness(), 0);
    GameSettings::MusicVolume.set(0);
    EXPECT_EQ(loudness(), 0);

    // The setting has just brought the volume to 0; without raising it there would be nothing to
    // fade.
    AudioManager::setMusicVolume(1);
    // The fade takes one second and loudness two, so the first call holds the whole fade and the
    // second begins after its end.
    AudioManager::fadeOutMusic(1);
    EXPECT_GT(loudness(), 0);
    EXPECT_EQ(loudness(), 0);
}

TEST_F(Sounds, MusicCanBeMutedAndPlayedOnce) {
    AudioManager::playMusic("map");
    AudioManager::toggleMusic(true);
    EXPECT_TRUE(AudioManager::isMusicMute());
    EXPECT_FALSE(AudioManager::isSoundMute());
    loudness();  // its last moment
    EXPECT_EQ(loudness(), 0);
    AudioManager::toggleMusic(false);
    EXPECT_GT(loudness(), 0);

    // Without the loop the music has to end by itself. A call of loudness takes two seconds, so
    // 150 tries are 300 seconds, and tries reaches 0 only if the music was still heard at the end
    // of them.
    AudioManager::toggleMusicLoop(false);
    int tries = 150;  // five minutes of music
    while (loudness() > 0 && --tries) {
    }
    EXPECT_GT(tries, 0);
}
