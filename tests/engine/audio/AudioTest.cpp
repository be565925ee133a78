/*
 * Checks the mixing of sounds by rendering into memory and looking at the sample values. The clips
 * hold one constant level, so every change of volume, gap or fade shows directly in the numbers.
 * In the fixture, time passes for a sound when Listen or Render pulls samples from the output; in
 * the test without a sound card, stepping the world moves it on.
 */
#include "engine/audio/Audio.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstring>

using namespace engine;

namespace {

constexpr int Rate = 44100;

// The default level of 16384 is half of 32768, so an unchanged tone is heard as 0.5. Both channels
// are stored in turn, hence twice the rate for each second.
AudioClipRef Tone(float seconds, std::int16_t level = 16384) {
    AudioClip clip{.channels = 2, .rate = Rate, .length = seconds};
    clip.samples.assign(std::size_t(seconds * Rate) * 2, level);
    return std::make_shared<AudioClip>(clip);
}

// A mono wave file whose samples all have one level.
std::vector<std::uint8_t> WaveFile(int seconds, std::int16_t level = 16384) {
    const std::uint32_t rate = 8000, bytes = std::uint32_t(seconds) * rate * 2;
    std::vector<std::uint8_t> file;
    // Appends the bytes of the value as they lie in memory, so the type of the argument decides
    // the width of the field: 16u takes four bytes, a uint16_t two.
    const auto add = [&](auto value) {
        const auto* raw = reinterpret_cast<const std::uint8_t*>(&value);
        file.insert(file.end(), raw, raw + sizeof(value));
    };
    const auto word = [&](const char* text) { file.insert(file.end(), text, text + 4); };
    // The header is 44 bytes long, and the RIFF size leaves out the first 8 of them: 36 plus the
    // samples.
    word("RIFF"), add(36 + bytes), word("WAVE"), word("fmt "), add(16u);
    add(std::uint16_t(1)), add(std::uint16_t(1)), add(rate), add(rate * 2);
    add(std::uint16_t(2)), add(std::uint16_t(16)), word("data"), add(bytes);
    for (std::uint32_t i = 0; i < bytes / 2; ++i) {
        add(level);
    }
    return file;
}

class AudioTest : public testing::Test {
protected:
    void SetUp() override { audio.SetOutput(OpenSoundMemory()); }

    // The level that is heard at the end of the next stretch of time.
    float Listen(float seconds = 0.1f) { return audio.output().Render(seconds).back(); }

    World world;
    Audio& audio = world.System<Audio>();
    AudioSource& source = world.AddObject("radio").AddComponent<AudioSource>();
};

} // namespace

TEST_F(AudioTest, GoesOnInSilenceAndIsHeardAgain) {
    source.SetClip(Tone(60));
    source.Play();
    EXPECT_FLOAT_EQ(Listen(), 0.5f);
    audio.SetOutput(OpenSilence(world)); // headphones have been pulled out
    world.Step(0.1f);
    EXPECT_TRUE(source.isPlaying());
    audio.SetOutput(OpenSoundMemory());
    EXPECT_FLOAT_EQ(Listen(), 0.5f);
}

TEST_F(AudioTest, ASoundThatIsCutOffDoesNotClick) {
    source.SetClip(Tone(60));
    source.Play();
    float before = Listen(), largestJump = 0;
    source.Stop();
    const std::vector<float> heard = audio.output().Render(0.1f);
    // Steps by two to stay in one channel; both carry the same level. Falling from 0.5 to 0 with
    // jumps below 0.05 takes more than ten steps, so an abrupt stop would fail.
    for (std::size_t i = 0; i < heard.size(); i += 2) {
        largestJump = std::max(largestJump, std::abs(heard[i] - before));
        before = heard[i];
    }
    EXPECT_LT(largestJump, 0.05f);
    EXPECT_EQ(before, 0);
}

TEST_F(AudioTest, VolumesMultiplyAndMinusEightyDecibelsAreMute) {
    source.SetClip(Tone(60));
    source.SetMixer(MixerVolume::volumeMusic);
    source.Play();
    EXPECT_FLOAT_EQ(Listen(), 0.5f);
    source.SetVolume(0.5f);
    EXPECT_FLOAT_EQ(Listen(), 0.25f);
    audio.SetVolume(MixerVolume::volumeMusic, -20);
    // Minus 20 decibels is a factor of 0.1, and 0.25 times 0.1 is 0.025.
    EXPECT_NEAR(Listen(), 0.025f, 1e-5f);
    audio.SetVolume(MixerVolume::volumeMusic, -80);
    // By the same formula -80 would leave a factor of 0.0001, but the test demands exact silence.
    EXPECT_EQ(Listen(), 0);
    audio.SetVolume(MixerVolume::volumeMusic, 0);
    // The source belongs to the music group, so muting the other group must not touch it.
    audio.SetVolume(MixerVolume::volumeSFX, -80);
    EXPECT_FLOAT_EQ(Listen(), 0.25f);
    EXPECT_TRUE(source.isPlaying());
    source.object().SetActive(false);
    EXPECT_EQ(Listen(), 0);
    EXPECT_FALSE(source.isPlaying());
}

TEST_F(AudioTest, LongClipsPlayWithoutGapsAndLoopOrEnd) {
    const auto music = std::make_shared<AudioClip>(DecodeAudio(WaveFile(9)));
    // A clip of this length keeps no decoded samples, though its duration is known from the start.
    EXPECT_TRUE(music->samples.empty());
    EXPECT_FLOAT_EQ(music->length, 9);
    source.SetClip(music);
    source.SetLoop(true);
    source.Play();
    Listen();
    // Twenty seconds of a nine-second clip cross two seams, at 9 and 18. A gap at either would
    // pull the minimum below 0.5.
    const auto heard = audio.output().Render(20);
    EXPECT_NEAR(*std::ranges::min_element(heard), 0.5f, 1e-3f);

    source.SetLoop(false);
    // About 2.1 seconds of the third round have been heard, so nine more run well past its end.
    audio.output().Render(9);
    EXPECT_EQ(Listen(), 0);
    EXPECT_FALSE(source.isPlaying());
}

TEST(Audio, WithoutASoundCardClipsLastAsLongAsTheyWould) {
    World world;
    auto& source = world.AddObject("radio").AddComponent<AudioSource>();
    source.SetClip(Tone(1));
    source.Play();
    world.Step(0.9f);
    EXPECT_TRUE(source.isPlaying());
    source.SetPitch(0.5f);
    // At half pitch 0.15 seconds use up only 0.075 of the clip, which makes 0.975 of 1. The next
    // 0.1 add 0.05 and pass the end.
    world.Step(0.15f);
    EXPECT_TRUE(source.isPlaying());
    world.Step(0.1f);
    EXPECT_FALSE(source.isPlaying());
}

TEST(Audio, BrokenFilesAreRefused) {
    const auto wave = WaveFile(1);
    // Overwrites four bytes in a copy. At 22 that covers the channel count and the lower half of
    // the rate: 0x0009 makes nine channels, while 0x1f40 is the 8000 that was there before.
    const auto changed = [&](std::size_t at, std::uint32_t value) {
        auto file = wave;
        std::memcpy(&file[at], &value, sizeof(value));
        return file;
    };
    for (const auto& file : {
             std::vector<std::uint8_t>(100, 'x'),
             std::vector<std::uint8_t>(wave.begin(), wave.begin() + 20), // cut in the header
             std::vector<std::uint8_t>(wave.begin(), wave.begin() + 44), // no samples
             changed(22, 0x1f400009),                                    // nine channels
             changed(24, 0xffffffff), // an impossible sample rate
         }) {
        EXPECT_THROW(DecodeAudio(file), std::runtime_error);
    }
    // A false length is ignored.
    EXPECT_FLOAT_EQ(DecodeAudio(changed(40, 0x7ffffff0)).length, 1);
}
