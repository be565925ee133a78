#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "engine/assets/Assets.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/ContentPath.h"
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
    void Run(int frames) {
        for (int i = 0; i < frames; ++i) {
            world.Step(1 / 30.0f);
        }
    }
    engine::AudioSource& Source(AUDIO_SOURCE_TYPE channel) {
        return *dynamic_cast<engine::AudioSource*>(
            AudioManager::Instance().object().components()[1 + std::size_t(channel)].get());
    }

    engine::World world;
};

} // namespace

TEST_F(Sounds, HaveARowForEveryName) {
    std::set<AUDIO_CLIPS> names;
    for (const auto& sound : AudioManager::ReadSounds(engine::ContentPath("sounds.xml"))) {
        names.insert(sound.name);
        EXPECT_GT(sound.pitch, 0);
    }
    EXPECT_EQ(names.size(), 70u);
}

TEST_F(Sounds, TheSwitchesAreRemembered) {
    AudioManager& audio = AudioManager::Instance();
    audio.SwitchMuteMusic();
    EXPECT_TRUE(Qelm_PersistentDataManager::GetBoolean("Qelm_MuteMusix"));
    audio.object().DestroyNow();
    world.System<engine::Audio>().SetVolume(MixerVolume::volumeMusic, 0);

    AudioManager& next = AudioManager::Instance();
    EXPECT_EQ(world.System<engine::Audio>().Volume(MixerVolume::volumeMusic), -80);
    next.SwitchMuteMusic();
    EXPECT_EQ(world.System<engine::Audio>().Volume(MixerVolume::volumeMusic), 0);
    EXPECT_FALSE(next.IsSfxMuted());
}

TEST_F(Sounds, UnknownNamesAreReported) {
    LogCapture log;
    AudioManager::Instance().SetSounds({});
    AudioManager::Instance().FadeOut(MENU_CLICK, 1, false);
    EXPECT_TRUE(log.Has("AudioManager:FadeOut"));
    EXPECT_TRUE(log.Has("Invaled sound name:MENU_CLICK"));
}
