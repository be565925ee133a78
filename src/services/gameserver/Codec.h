#pragma once

#include "services/gameserver/DataObject.h"

#include <cstddef>
#include <cstdint>
#include <optional>
#include <span>
#include <stdexcept>
#include <vector>

namespace services {

using Bytes = std::vector<std::uint8_t>;

// Thrown when data isn't in the game server's protocol, or breaks its limits. The connection ends.
class ProtocolError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// These turn an object into the body of a frame, and back. Decoding trusts nothing: counts and
// lengths must fit into what is left, texts must be UTF-8, nesting is limited.
Bytes EncodeBody(const DataObject& object);
DataObject DecodeBody(std::span<const std::uint8_t> body);

// A body above `compressAbove` bytes is compressed.
Bytes EncodeFrame(const DataObject& object, std::size_t compressAbove = SIZE_MAX);

// Turns the bytes that arrive, in pieces of any size, back into the objects that were sent.
class FrameReader {
public:
    // The largest body in bytes, before and after decompression, unless SetBodyLimit sets another.
    static constexpr std::size_t DefaultLimit = 500'000;

    void SetBodyLimit(std::size_t bytes) { _bodyLimit = bytes; }
    void Add(std::span<const std::uint8_t> bytes);

    // The next whole object. Throws ProtocolError; nothing can be read after that.
    std::optional<DataObject> Next();
    std::size_t lastBodySize() const { return _lastBodySize; } // after decompression

private:
    Bytes _buffer;
    std::size_t _start = 0; // the bytes before this one have been read
    std::size_t _bodyLimit = DefaultLimit;
    std::size_t _lastBodySize = 0;
};

} // namespace services
