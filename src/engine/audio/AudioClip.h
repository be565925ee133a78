#pragma once

#include <cstdint>
#include <filesystem>
#include <memory>
#include <span>
#include <vector>

namespace engine {

// A sound or a piece of music. Short ones are decoded when they load; of longer ones the file is
// kept as it is, and decoded while it plays.
struct AudioClip {
    int channels = 1; // 1 or 2
    int rate = 44100; // samples a second
    float length = 0; // seconds
    std::vector<std::int16_t> samples;
    std::vector<std::uint8_t> file; // when there are no samples
};

using AudioClipRef = std::shared_ptr<const AudioClip>;

// Throws std::runtime_error when the file is no sound that can be played.
AudioClip DecodeAudio(std::vector<std::uint8_t> file);

// Reads a clip piece by piece.
class AudioDecoder {
public:
    explicit AudioDecoder(std::span<const std::uint8_t> file); // must outlive the decoder
    ~AudioDecoder();

    int channels() const;
    int rate() const;
    float length() const; // seconds, as the file says

    // Fills the samples as far as the file goes; the number that was read.
    std::size_t Read(std::span<std::int16_t> samples);
    bool Rewind();

private:
    struct State;
    std::unique_ptr<State> _state;
};

} // namespace engine
