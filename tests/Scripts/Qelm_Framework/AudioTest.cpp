/*
 * Plays sounds through the audio manager into a silent output and looks at the manager's audio
 * sources after a number of frames. The fixture gives each test a new world and a data store in
 * memory, so that switches and sounds of one test don't reach the next. Tests that need exact
 * lengths or volumes put in their own table of sounds before they play.
 */
#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "engine/assets/Assets.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/ContentPath.h"
#include "engine/core/World.h"
#include "engine/ui/Interface.h"
#include "support/LogCapture.h"

#include <gtest/gtest.h>

#include <set>

using enum AUDIO_CLIPS;
using enum AUDIO_SOURCE_TYPE;
using engine::MixerVolume;

namespace {

class Sounds : public testing::Test {
protected:
    void SetUp() override {
        Qelm_PersistentDataManager::OpenInMemory();
        world.System<engine::Audio>().SetOutput(engine::OpenSilence(world));
    }
    // A frame is a thirtieth of a second, so Run(15) lasts half a second.
    void Run(int frames) {
        for (int i = 0; i < frames; ++i) {
            world.Step(1 / 30.0f);
        }
    }
    // Counts on the manager's object holding one other component at index 0, followed by the
    // sources in the order of the enum. A change to either order makes the tests look at the wrong
    // channel.
    engine::AudioSource& Source(AUDIO_SOURCE_TYPE channel) {
        return *dynamic_cast<engine::AudioSource*>(
            AudioManager::Instance().object().components()[1 + std::size_t(channel)].get());
    }

    engine::World world;
};

} // namespace

TEST_F(Sounds, HaveARowAndAFileForEveryName) {
    auto& assets = world.System<engine::Assets>();
    std::set<AUDIO_CLIPS> names;
    for (const auto& sound : AudioManager::ReadSounds(engine::ContentPath("sounds.xml"))) {
        names.insert(sound.name);
        EXPECT_GT(sound.pitch, 0);
        ASSERT_TRUE(assets.Exists<engine::AudioClip>(sound.clip)) << sound.clip;
        EXPECT_GT(assets.Get<engine::AudioClip>(sound.clip)->length, 0) << sound.clip;
        // When a clip on MUSIC2 ends by itself, the room's loop starts. Only the intro may do that.
        EXPECT_TRUE(sound.audioSourceType != MUSIC2 || sound.loop || sound.name == MUSIC_ROOM_INTRO)
            << sound.clip;
    }
    // The null pointer only selects the enum whose names are wanted. The loop above goes from file
    // to names, this one from names to file, so a name without a row is found too.
    for (const auto& [name, value] : NamesOf(static_cast<AUDIO_CLIPS*>(nullptr)).entries()) {
        EXPECT_TRUE(names.contains(static_cast<AUDIO_CLIPS>(value))) << name << " is missing";
    }
}

TEST_F(Sounds, TheSwitchesAreRemembered) {
    struct Switch {
        const char* key;
        MixerVolume volume;
        void (AudioManager::*tap)();
    };
    auto& audio = world.System<engine::Audio>();
    for (const auto& [key, volume, tap] :
         {Switch{"Qelm_MuteMusix", MixerVolume::volumeMusic, &AudioManager::SwitchMuteMusic},
          Switch{"Qelm_MuteSfx", MixerVolume::volumeSFX, &AudioManager::SwitchMuteSfx}}) {
        (AudioManager::Instance().*tap)();
        EXPECT_TRUE(Qelm_PersistentDataManager::GetBoolean(key));
        // Stands for a restart: the next Instance() has to build a manager that knows the switch
        // only from the data store.
        AudioManager::Instance().object().DestroyNow();
        // Turned up by hand, so that the -80 below can only come from the new manager.
        audio.SetVolume(volume, 0);

        AudioManager& next = AudioManager::Instance();
        EXPECT_EQ(audio.Volume(volume), -80) << key << " after a restart";
        // The tap at the end of a round takes the mute back, so in each round just one of the two
        // is muted. If both followed one key, they would be equal here.
        EXPECT_NE(next.IsMusicMuted(), next.IsSfxMuted()) << "each has its own";
        (next.*tap)();
        EXPECT_EQ(audio.Volume(volume), 0) << key;
    }
}

TEST_F(Sounds, OneTapIsHeardOnce) {
    AudioManager& audio = AudioManager::Instance();
    const auto press = [&] { world.System<engine::Interface>().SoundWanted.Invoke("MENU_CLICK"); };
    press();
    // Four frames are about 0.13 seconds, still so close to the press that the same click is
    // swallowed. A different clip gets through, and the 15 frames after the second press are long
    // enough for the same one.
    Run(4);
    const auto isHeardAnew = [&](AUDIO_CLIPS name) {
        // Silences the channel first, so that only this Play can make it sound.
        Source(UI1).Stop();
        audio.Play(name);
        return Source(UI1).isPlaying();
    };
    EXPECT_FALSE(isHeardAnew(MENU_CLICK)) << "the screen that it opened clicks as well";
    EXPECT_TRUE(isHeardAnew(HOME_CLICK));
    press();
    EXPECT_TRUE(Source(UI1).isPlaying()) << "quick fingers are heard each time";
    Run(15);
    EXPECT_TRUE(isHeardAnew(MENU_CLICK));
}

TEST_F(Sounds, UnknownNamesAreReported) {
    LogCapture log;
    // With an empty table even a name of the enum is unknown.
    AudioManager::Instance().SetSounds({});
    AudioManager::Instance().FadeOut(MENU_CLICK, 1, false);
    EXPECT_TRUE(log.Has("AudioManager:FadeOut"));
    EXPECT_TRUE(log.Has("Invaled sound name:MENU_CLICK"));
}

TEST_F(Sounds, ARoomsIntroLeadsIntoItsLoop) {
    AudioManager& audio = AudioManager::Instance();
    // Two short effects take the place of the music. The intro doesn't loop, so it ends by itself
    // within the 60 frames, and the different clips tell which of the two is on.
    audio.SetSounds(
        {{.name = MUSIC_ROOM_INTRO, .audioSourceType = MUSIC2, .clip = "MENU_CLICK"},
         {.name = MUSIC_ROOM_LOOP, .audioSourceType = MUSIC2, .clip = "BAG_OPEN", .loop = true}});
    const auto loop = world.System<engine::Assets>().Get<engine::AudioClip>("BAG_OPEN");
    audio.Play(MUSIC_ROOM_INTRO);
    EXPECT_NE(Source(MUSIC2).clip(), loop);
    Run(60);
    EXPECT_EQ(Source(MUSIC2).clip(), loop);
    EXPECT_TRUE(audio.IsAudioSourcePlaying(MUSIC2));

    // By now the intro has given way to the loop on the same channel. With false the fade must
    // leave the loop alone; with true it takes the loop as well, though the intro is named. Both
    // waits are longer than the fade's half second.
    audio.FadeOut(MUSIC_ROOM_INTRO, 0.5f, false);
    Run(30);
    EXPECT_TRUE(Source(MUSIC2).isPlaying()) << "it is the loop that plays";
    audio.FadeOut(MUSIC_ROOM_INTRO, 0.5f, true);
    Run(60);
    EXPECT_FALSE(Source(MUSIC2).isPlaying()) << "nothing follows a fade";
}

TEST_F(Sounds, FadesTakeTheirTimeOrNone) {
    AudioManager& audio = AudioManager::Instance();
    audio.SetSounds({{.name = MUSIC_LOOP,
                      .audioSourceType = MUSIC1,
                      .clip = "BAG_OPEN",
                      .volume = 0.8f,
                      .loop = true}});
    engine::AudioSource& source = Source(MUSIC1);
    // One second up to 0.5: after 15 frames half the way is done, which is 0.25. After 35 frames
    // the time is over and the volume must be exactly the target.
    audio.FadeIn(MUSIC_LOOP, 1, 0.5f);
    Run(15);
    EXPECT_NEAR(source.volume(), 0.25f, 0.03f);
    Run(20);
    EXPECT_EQ(source.volume(), 0.5f);

    // Playing anew goes back to the sound's own 0.8. Seven frames are 0.23 of the fade's 0.5
    // seconds, which leaves about 0.43, inside the tolerance around 0.4.
    audio.Play(MUSIC_LOOP);
    audio.FadeOut(MUSIC1, 0.5f);
    Run(7);
    EXPECT_NEAR(source.volume(), 0.4f, 0.06f);
    Run(10);
    EXPECT_FALSE(source.isPlaying());
    EXPECT_EQ(source.volume(), 0.8f) << "for whatever plays next";

    // A time of zero has to reach the end at once, without steps between: the target volume here,
    // silence below.
    audio.FadeIn(MUSIC_LOOP, 0, 0.5f);
    Run(2);
    EXPECT_EQ(source.volume(), 0.5f);
    audio.FadeOut(MUSIC1, 0);
    Run(2);
    EXPECT_FALSE(source.isPlaying());
}
