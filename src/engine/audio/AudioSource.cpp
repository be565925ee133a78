/*
 * Plays a clip through the world's current audio output and holds the one voice that sounds. A
 * changed setting goes to that voice at once, and so do the mixer volumes, through VolumeChanged.
 * When the output is replaced, the voice is dropped and, if it was still playing, made anew on the
 * next output.
 */
#include "engine/audio/AudioSource.h"

#include "engine/assets/Assets.h"
#include "engine/core/Fields.h"
#include "engine/core/World.h"

namespace engine {

ENGINE_COMPONENT(AudioSource);

void AudioSource::Fields(FieldList& f) {
    f("clip", _clipKey)("volume", _volume)("pitch", _pitch)("loop", _loop);
    f("playOnAwake", _playOnAwake)("mixer", _mixer);
}

void AudioSource::OnCreated() {
    world().System<Audio>().VolumeChanged += {this, &AudioSource::Apply};
    world().System<Audio>().OutputChanged += {this, &AudioSource::ChangeOutput};
    if (!_clipKey.empty()) _clip = world().System<Assets>().Get<AudioClip>(_clipKey);
}

void AudioSource::OnEnabled() {
    if (_playOnAwake) Play();
}

// Frees the voice of a clip that has ended, since a device has only some 200.
void AudioSource::OnUpdate() {
    if (_voice && !_voice->isPlaying()) _voice.reset();
}

void AudioSource::Play() {
    // Cuts off the old clip even if no new one may start, as when the component is disabled.
    _voice.reset();
    if (_clip && object().isActive() && enabled()) {
        _voice = world().System<Audio>().output().Play(_clip, Settings());
    }
}

// Starts the clip over: nobody knows how far it had played.
void AudioSource::ChangeOutput() {
    // Both ways free the old voice, which would otherwise keep the replaced device open.
    isPlaying() ? Play() : Stop();
}

void AudioSource::Stop() {
    _voice.reset();
}

AudioSettings AudioSource::Settings() const {
    const float gain = _volume * world().System<Audio>().Gain(_mixer);
    // At a pitch of 0 the clip would never end.
    return {.gain = std::max(gain, 0.0f), .pitch = std::max(_pitch, 0.01f), .loop = _loop};
}

void AudioSource::Apply() {
    if (_voice) _voice->Set(Settings());
}

void AudioSource::SetVolume(float volume) {
    _volume = volume;
    Apply();
}

void AudioSource::SetPitch(float pitch) {
    _pitch = pitch;
    Apply();
}

void AudioSource::SetLoop(bool loop) {
    _loop = loop;
    Apply();
}

void AudioSource::SetMixer(MixerVolume mixer) {
    _mixer = mixer;
    Apply();
}

} // namespace engine
