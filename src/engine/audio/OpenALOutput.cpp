/*
 * Plays clips through OpenAL, on a sound card or into memory. Each Voice has a Sound, which is one
 * OpenAL source: a short clip plays from a buffer that OpenDevice shares among voices, a long one
 * through a Stream that decodes piece by piece. The device's thread refills the streams; for
 * output to memory, Render does. The output and its voices share the device, which closes when the
 * last of them is gone. A destroyed voice leaves its source to the device, to run out unheard.
 */
#include "engine/audio/AudioOutput.h"
#include "engine/core/Log.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <dlfcn.h>

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <cstdlib>
#include <map>
#include <mutex>
#include <thread>

namespace engine {

namespace {

constexpr int MemoryRate = 44100;

// Turns mono into stereo: OpenAL would place mono in 3D space, and play it softer.
void Upload(ALuint buffer, const AudioClip& clip, std::span<const std::int16_t> samples) {
    std::vector<std::int16_t> both;
    if (clip.channels == 1) {
        both.reserve(samples.size() * 2);
        for (std::int16_t sample : samples) {
            both.insert(both.end(), 2, sample);
        }
        samples = both;
    }
    alBufferData(buffer, AL_FORMAT_STEREO16, samples.data(), ALsizei(samples.size_bytes()),
                 clip.rate);
}

// Keeps a long clip's next second decoded ahead of the playing source.
class Stream {
public:
    Stream(AudioClipRef clip, ALuint source)
        : _clip(std::move(clip)), _decoder(_clip->file), _source(source),
          _piece(std::size_t(_clip->rate * _clip->channels / 4)) {
        alGenBuffers(ALsizei(_buffers.size()), _buffers.data());
        _free.assign(_buffers.begin(), _buffers.end());
    }
    // Destroy it only after its source has been stopped and emptied.
    ~Stream() { alDeleteBuffers(ALsizei(_buffers.size()), _buffers.data()); }

    void Refill() {
        ALint done = 0;
        alGetSourcei(_source, AL_BUFFERS_PROCESSED, &done);
        // Played buffers leave the queue first: otherwise there would be none to fill, and a
        // source that has run dry would start over with them.
        for (; done > 0; --done) {
            alSourceUnqueueBuffers(_source, 1, &_free.emplace_back());
        }
        while (!_free.empty() && FillOne(_free.back())) {
            _free.pop_back();
        }
        ALint state = 0;
        alGetSourcei(_source, AL_SOURCE_STATE, &state);
        // True while some buffer is still in the queue. If the file is at its end and one buffer
        // is left to play, 3 of 4 are free and the stream goes on; only when all 4 are free has it
        // ended.
        const bool queued = _free.size() < _buffers.size();
        if (state != AL_PLAYING && queued) alSourcePlay(_source); // not started yet, or run dry
        if (!queued) ended = true;
    }

    // These two are used without the device's lock: a voice sets `loop` and reads `ended` while
    // the feeder runs.
    std::atomic<bool> loop = false;
    std::atomic<bool> ended = false;

private:
    bool FillOne(ALuint buffer) {
        std::size_t filled = 0;
        while (filled < _piece.size()) {
            const std::size_t read = _decoder.Read(std::span(_piece).subspan(filled));
            filled += read;
            _readSinceStart += read;
            if (read > 0) continue;
            // Goes back to the start within the piece, so that no gap is heard: with 1000 samples
            // left, a piece of 22050 takes the other 21050 from the beginning. If nothing has been
            // read since the last start, rewinding again would go on for ever.
            if (!loop || _readSinceStart == 0 || !_decoder.Rewind()) break;
            _readSinceStart = 0;
        }
        if (filled == 0) return false;
        Upload(buffer, *_clip, std::span(_piece).first(filled));
        alSourceQueueBuffers(_source, 1, &buffer);
        return true;
    }

    AudioClipRef _clip;
    AudioDecoder _decoder;
    ALuint _source;
    std::vector<std::int16_t> _piece; // a quarter of a second
    std::array<ALuint, 4> _buffers{};
    std::vector<ALuint> _free;
    std::size_t _readSinceStart = 0;
};

// An OpenAL source, and what feeds it if its clip is long.
struct Sound {
    explicit Sound(const AudioClipRef& clip) {
        alGenSources(1, &id);
        if (!clip->file.empty()) stream = std::make_unique<Stream>(clip, id);
    }
    ~Sound() {
        // The order matters: OpenAL deletes no buffer that a source still holds, and a source
        // gives up its queue only when it has stopped.
        alSourceStop(id);
        alSourcei(id, AL_BUFFER, 0);
        stream.reset();
        alDeleteSources(1, &id);
    }
    bool isPlaying() const {
        ALint state = 0;
        alGetSourcei(id, AL_SOURCE_STATE, &state);
        return state == AL_PLAYING;
    }

    ALuint id = 0;
    std::unique_ptr<Stream> stream;
};

// An open device with its context, the short clips it knows, and the thread that feeds the streams.
class OpenDevice {
public:
    OpenDevice(ALCdevice* device, const ALCint* attributes, bool feedsItself)
        : _device(device), _context(alcCreateContext(device, attributes)) {
        // The context is current for the whole process, so the feeder, which starts after this,
        // uses it too.
        alcMakeContextCurrent(_context);
        if (feedsItself) _feeder = std::jthread([this](std::stop_token stop) { Feed(stop); });
    }
    ~OpenDevice() {
        // The feeder goes first, as it uses the context. Then the sources go, before the buffers
        // that they may still hold.
        if (_feeder.joinable()) {
            _feeder.request_stop();
            _feeder.join();
        }
        _silenced.clear();
        for (const auto& [clip, buffer] : _buffers) {
            alDeleteBuffers(1, &buffer);
        }
        // Takes away whichever context is current, so a device must be gone before the next is
        // opened. Audio::KeepSounding goes silent in between for that.
        alcMakeContextCurrent(nullptr);
        alcDestroyContext(_context);
        alcCloseDevice(_device);
    }

    ALCdevice* device() const { return _device; }

    ALuint BufferOf(const AudioClipRef& clip) {
        // Uploads each short clip once. The map holds on to the clip, so no other can get its
        // address and be taken for it.
        const auto [known, isNew] = _buffers.try_emplace(clip, 0u);
        if (isNew) {
            alGenBuffers(1, &known->second);
            Upload(known->second, *clip, clip->samples);
        }
        return known->second;
    }

    // Stopped in the midst of its wave, a source may click. So it goes on without a sound, until
    // its clip or what is decoded of it ends.
    void Silence(std::unique_ptr<Sound> source) {
        alSourcef(source->id, AL_GAIN, 0);
        // A looping source would never end. A stream needs no such step: once the feeder has let
        // go of it, only its queued buffers are left, four at most.
        if (!source->stream) alSourcei(source->id, AL_LOOPING, AL_FALSE);
        _silenced.push_back(std::move(source));
    }
    void FreeSilenced() {
        std::erase_if(_silenced, [](const auto& source) { return !source->isPlaying(); });
    }

    void Add(Stream& stream) {
        std::scoped_lock lock(_mutex);
        _streams.push_back(&stream);
        _changed.notify_all();
    }
    void Remove(Stream& stream) {
        // Waits for a refill in progress. After this the feeder does not touch the stream, so it
        // may be destroyed.
        std::scoped_lock lock(_mutex);
        std::erase(_streams, &stream);
    }
    void Refill() {
        std::scoped_lock lock(_mutex);
        RefillLocked();
    }

private:
    void RefillLocked() {
        for (Stream* stream : _streams) {
            if (!stream->ended) stream->Refill();
        }
    }
    void Feed(std::stop_token stop) {
        std::unique_lock lock(_mutex);
        while (!stop.stop_requested()) {
            RefillLocked();
            if (_streams.empty()) {
                _changed.wait(lock, stop, [this] { return !_streams.empty(); });
            } else {
                // The first refill starts a stream, so a new one cuts the wait short: with 2
                // streams, a third makes 3 > 2.
                const auto before = _streams.size();
                _changed.wait_for(lock, stop, std::chrono::milliseconds(20),
                                  [&] { return _streams.size() > before; });
            }
        }
    }

    ALCdevice* _device;
    ALCcontext* _context;
    std::map<AudioClipRef, ALuint> _buffers;
    std::vector<std::unique_ptr<Sound>> _silenced;

    std::mutex _mutex; // guards the streams
    std::vector<Stream*> _streams;
    std::condition_variable_any _changed;
    std::jthread _feeder;
};

class Voice final : public AudioVoice {
public:
    Voice(std::shared_ptr<OpenDevice> device, const AudioClipRef& clip,
          const AudioSettings& settings)
        : _device(std::move(device)) {
        // Frees the ended sources before another is made, as a device has a limited number.
        _device->FreeSilenced();
        _source = std::make_unique<Sound>(clip);
        alSourcei(_source->id, AL_DIRECT_CHANNELS_SOFT, AL_TRUE);
        // Comes before the start, so that not even the first samples are heard with other
        // settings.
        Set(settings);
        if (_source->stream) {
            _device->Add(*_source->stream);
        } else {
            alSourcei(_source->id, AL_BUFFER, ALint(_device->BufferOf(clip)));
            alSourcePlay(_source->id);
        }
    }
    ~Voice() override {
        // Must come before Silence: a looping stream that is still fed would never run out.
        if (_source->stream) _device->Remove(*_source->stream);
        _device->Silence(std::move(_source));
    }

    void Set(const AudioSettings& settings) override {
        _loops = settings.loop;
        alSourcef(_source->id, AL_GAIN, settings.gain);
        alSourcef(_source->id, AL_PITCH, settings.pitch);
        if (_source->stream) {
            // The stream's decoder does the looping. AL_LOOPING would repeat the queued buffers
            // and never release them.
            _source->stream->loop = settings.loop;
        } else {
            alSourcei(_source->id, AL_LOOPING, settings.loop);
        }
    }
    bool isPlaying() const override {
        if (_loops) return true; // even when a lost device has stopped it
        // A stream's source also stands still before its first refill and when it has run dry, so
        // its state does not tell whether the clip has ended.
        return _source->stream ? !_source->stream->ended : _source->isPlaying();
    }

private:
    std::shared_ptr<OpenDevice> _device;
    std::unique_ptr<Sound> _source;
    bool _loops = false;
};

class OpenALOutput final : public AudioOutput {
public:
    explicit OpenALOutput(std::shared_ptr<OpenDevice> device) : _device(std::move(device)) {}

    std::unique_ptr<AudioVoice> Play(AudioClipRef clip, const AudioSettings& settings) override {
        return std::make_unique<Voice>(_device, clip, settings);
    }
    bool isLost() const override {
        ALCint isConnected = ALC_TRUE;
        alcGetIntegerv(_device->device(), ALC_CONNECTED, 1, &isConnected);
        return !isConnected;
    }
    void SetPaused(bool paused) override {
        if (!alcIsExtensionPresent(_device->device(), "ALC_SOFT_pause_device")) return;
        paused ? alcDevicePauseSOFT(_device->device()) : alcDeviceResumeSOFT(_device->device());
    }
    std::vector<float> Render(float seconds) override {
        std::vector<float> samples;
        // Renders in pieces that are shorter than what a stream keeps ready.
        for (int left = int(seconds * MemoryRate + 0.5f); left > 0;) {
            // A second is 44100 frames: eight pieces of 5512 and one of 4. Each frame takes two
            // floats.
            const int piece = std::min(left, MemoryRate / 8);
            _device->Refill();
            const std::size_t at = samples.size();
            samples.resize(at + std::size_t(piece) * 2);
            alcRenderSamplesSOFT(_device->device(), &samples[at], piece);
            left -= piece;
        }
        _device->Refill(); // marks the streams that have ended
        return samples;
    }

private:
    std::shared_ptr<OpenDevice> _device;
};

// Silences ALSA, which OpenAL tries on Linux: without a sound card it writes to standard error.
class QuietAlsa {
public:
    QuietAlsa() : _setHandler(Find()) {
        if (_setHandler) _setHandler(SayNothing);
    }
    ~QuietAlsa() {
        if (_setHandler) _setHandler(nullptr);
    }

private:
    using Handler = void (*)(const char*, int, const char*, int, const char*, ...);
    using SetHandler = int (*)(Handler);

    static void SayNothing(const char*, int, const char*, int, const char*, ...) {}

    static SetHandler Find() {
        // Looked up at run time, so that the engine also runs where ALSA is not installed. The
        // library stays open, since the destructor still calls into it.
        void* library = dlopen("libasound.so.2", RTLD_NOW);
        return library ? reinterpret_cast<SetHandler>(dlsym(library, "snd_lib_error_set_handler"))
                       : nullptr;
    }

    SetHandler _setHandler;
};

} // namespace

std::unique_ptr<AudioOutput> OpenSoundCard() {
    // The last 0 keeps a level that the environment already sets.
    setenv("ALSOFT_LOGLEVEL", "0", 0);
    const QuietAlsa quiet;
    ALCdevice* device = alcOpenDevice(nullptr);
    if (!device) return nullptr;
    return std::make_unique<OpenALOutput>(std::make_shared<OpenDevice>(device, nullptr, true));
}

std::unique_ptr<AudioOutput> OpenSoundMemory() {
    // Render relies on this format: two floats a frame, at MemoryRate.
    const ALCint attributes[] = {ALC_FREQUENCY,
                                 MemoryRate,
                                 ALC_FORMAT_CHANNELS_SOFT,
                                 ALC_STEREO_SOFT,
                                 ALC_FORMAT_TYPE_SOFT,
                                 ALC_FLOAT_SOFT,
                                 ALC_OUTPUT_LIMITER_SOFT,
                                 ALC_FALSE,
                                 0};
    // There is no feeder here: Render refills the streams itself, so its result does not depend on
    // a thread's timing.
    return std::make_unique<OpenALOutput>(
        std::make_shared<OpenDevice>(alcLoopbackOpenDeviceSOFT(nullptr), attributes, false));
}

} // namespace engine
