#pragma once

#include "engine/audio/Audio.h"
#include "engine/core/Component.h"

namespace engine {

// Plays one clip at a time: a new one cuts off the old.
class AudioSource : public Component {
public:
    void Fields(FieldList& f) override;

    const AudioClipRef& clip() const { return _clip; }
    void SetClip(AudioClipRef clip) { _clip = std::move(clip); } // heard from the next Play() on

    void Play(); // from the start
    void Stop();
    bool isPlaying() const { return _voice && _voice->isPlaying(); }

    // These take effect at once.
    float volume() const { return _volume; } // 0..1
    void SetVolume(float volume);
    void SetPitch(float pitch); // 2 is an octave higher, and twice as fast
    void SetLoop(bool loop);
    void SetMixer(MixerVolume mixer);

protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnUpdate() override;
    void OnDisabled() override { Stop(); }

private:
    AudioSettings Settings() const;
    void Apply();
    void ChangeOutput();

    std::string _clipKey;
    AudioClipRef _clip;
    float _volume = 1;
    float _pitch = 1;
    bool _loop = false;
    bool _playOnAwake = false;
    MixerVolume _mixer = MixerVolume::volumeSFX;
    std::unique_ptr<AudioVoice> _voice;
};

} // namespace engine
