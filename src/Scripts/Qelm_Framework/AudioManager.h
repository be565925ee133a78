#pragma once

#include "Scripts/Qelm_Framework/AUDIO_CLIPS.h"
#include "Scripts/Qelm_Framework/Qelm_Singleton.h"
#include "engine/core/Callback.h"

#include <array>
#include <filesystem>
#include <optional>
#include <vector>

namespace engine {
class AudioSource;
enum class MixerVolume;
} // namespace engine

// Plays every sound of the game by name, on the channel that content/sounds.xml gives it: two
// channels for music, two for all else. What a channel played before is cut off.
//
// A button's own sound needs no code: <Button sound="MENU_CLICK"/>. If what the tap opens plays the
// same sound too, it is heard once.
class AudioManager : public Qelm_Singleton<AudioManager> {
public:
    struct Sound {
        AUDIO_CLIPS name{};
        AUDIO_SOURCE_TYPE audioSourceType = AUDIO_SOURCE_TYPE::UI1;
        std::string clip; // the clip's asset key
        float volume = 1;
        float pitch = 1;
        bool loop = false;
    };
    static std::vector<Sound> ReadSounds(const std::filesystem::path& file);

    void Initialize() override;
    void SetSounds(std::vector<Sound> sounds) { _sounds = std::move(sounds); }

    void Play(AUDIO_CLIPS name);
    void FadeIn(AUDIO_CLIPS name, float fadeTime, float finalVolume);

    // The overloads that take a sound act only if its channel played that sound last, or if
    // `forceChannel` is set.
    void Stop(AUDIO_CLIPS name, bool forceChannel);
    void Stop(AUDIO_SOURCE_TYPE channel);
    void FadeOut(AUDIO_CLIPS name, float fadeTime, bool forceChannel);
    void FadeOut(AUDIO_SOURCE_TYPE channel, float fadeTime);

    // Stays true when a sound has ended by itself, for example between a room's intro and its loop.
    bool IsAudioSourcePlaying(AUDIO_SOURCE_TYPE channel) const;

    // The player's switches; they are remembered.
    void MuteMusic();
    void UnmuteMusic();
    bool IsMusicMuted() const;
    void SwitchMuteMusic();
    void MuteSfx();
    void UnmuteSfx();
    bool IsSfxMuted() const;
    void SwitchMuteSfx();
    engine::Event<> OnMuteChanged;

protected:
    void OnUpdate() override;

private:
    struct Channel {
        bool isPlaying = false;
        std::string clip; // the asset key of its last sound
        engine::RoutineHandle fadeRoutine;
        engine::Ref<engine::AudioSource> audioSource;
    };

    void SetMuted(const char* key, engine::MixerVolume volume, bool muted);
    Channel& ChannelOf(AUDIO_SOURCE_TYPE type) { return _channels[std::size_t(type)]; }
    const Sound* Find(AUDIO_CLIPS name, std::string_view operation) const;
    bool IsOnItsChannel(const Sound& sound) const;
    void Play(const Sound& sound);
    void StopFade(Channel& channel);
    engine::Routine FadeOutRoutine(engine::AudioSource& source, float fadeTime);
    engine::Routine FadeInRoutine(engine::AudioSource& source, float fadeTime, float finalVolume);
    void OnSoundWanted(const std::string& name);

    struct Pressed {
        std::optional<AUDIO_CLIPS> clip;
        double at = 0;
    } _pressed; // the sound that a button played last, and when
    std::vector<Sound> _sounds;
    std::array<Channel, 4> _channels; // by AUDIO_SOURCE_TYPE
};

inline void PlaySound(AUDIO_CLIPS name) {
    AudioManager::Instance().Play(name);
}
