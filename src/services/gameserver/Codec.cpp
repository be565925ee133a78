/*
 * Translates between DataObject trees and the binary frames of the game server. On the way out,
 * EncodeFrame has a Writer turn the object into a body, compresses a large one and puts flags and
 * a length in front. On the way in, FrameReader gathers bytes until a whole frame is there,
 * unpacks it and has a Reader rebuild the object. Numbers travel with their highest byte first,
 * and each value starts with a byte for its type. Data that breaks the rules ends in a
 * ProtocolError.
 */
#include "services/gameserver/Codec.h"

#include "services/gameserver/DataValue.h"

#include <array>
#include <bit>
#include <limits>
#include <type_traits>
#include <zlib.h>

namespace services {

namespace {
// Bounds the recursion of ReadValue, and so the stack that arriving data can use. The outermost
// object has depth 0, so depth 32 still passes and 33 throws.
constexpr int MaximumNesting = 32;

// The bits of a frame's first byte. A compressed body with a four-byte length, for example, starts
// with 0x80 + 0x20 + 0x08 = 0xA8.
enum FrameFlag : std::uint8_t {
    Always = 0x80,
    Encrypted = 0x40,
    Compressed = 0x20,
    Tunnelled = 0x10,
    LongLength = 0x08,
};

// The unsigned type as wide as a number, so that the bits of a float can be shifted like those of
// an integer.
template<std::size_t Size>
using UnsignedOf = std::conditional_t<
    Size == 1, std::uint8_t,
    std::conditional_t<Size == 2, std::uint16_t,
                       std::conditional_t<Size == 4, std::uint32_t, std::uint64_t>>>;

template<class T>
concept Number = std::is_arithmetic_v<T>;

// --- Writing ---

class Writer {
public:
    // The type byte is the index in DataValue's variant. The order of the variant's types is
    // therefore part of the protocol, and the cases in ReadValue and the list in typeName must
    // follow it.
    void WriteValue(const DataValue& value) {
        Write(static_cast<std::uint8_t>(value.data.index()));
        std::visit([this](const auto& data) { Write(data); }, value.data);
    }

    Bytes Take() && { return std::move(_out); }

private:
    void Write(std::monostate) {}
    void Write(DataValue::Unused) {}
    // The two kinds of text differ in their length field: two bytes here, so 65,535 bytes at most,
    // and four for a plain string.
    void Write(const ShortText& value) { WriteText<std::uint16_t>(value.text); }
    void Write(const std::string& text) { WriteText<std::uint32_t>(text); }
    void Write(const DataObject& object) {
        WriteCount(object.size());
        for (const auto& entry : object.entries()) {
            WriteText<std::uint16_t>(entry.key);
            WriteValue(entry.value);
        }
    }
    void Write(const DataArray& array) {
        WriteCount(array.size());
        for (const auto& value : array.values()) {
            WriteValue(value);
        }
    }
    void Write(const DataValue::Bytes& bytes) {
        Write(static_cast<std::uint32_t>(bytes.size()));
        _out.insert(_out.end(), bytes.begin(), bytes.end());
    }
    void Write(const std::vector<std::string>& texts) {
        WriteCount(texts.size());
        for (const auto& text : texts) {
            WriteText<std::uint16_t>(text);
        }
    }
    // Bools come through here too and take a whole byte each, as ReadBools expects.
    template<Number T>
    void Write(const std::vector<T>& numbers) {
        WriteCount(numbers.size());
        for (const T number : numbers) {
            Write(number);
        }
    }
    template<Number T>
    void Write(T number) {
        const auto bits = std::bit_cast<UnsignedOf<sizeof(T)>>(number);
        // Highest byte first: the int 258 goes out as 00 00 01 02.
        for (int shift = 8 * (sizeof(T) - 1); shift >= 0; shift -= 8) {
            _out.push_back(static_cast<std::uint8_t>(bits >> shift));
        }
    }

    void WriteCount(std::size_t count) { Write(Fitting<std::uint16_t>(count)); }

    template<class Length>
    void WriteText(const std::string& text) {
        Write(Fitting<Length>(text.size()));
        _out.insert(_out.end(), text.begin(), text.end());
    }

    // Throws instead of cutting the length off. As two bytes, 65,536 would become 0, and the
    // receiver would take the text itself for the next values.
    template<class Length>
    static Length Fitting(std::size_t length) {
        if (length > std::numeric_limits<Length>::max())
            throw ProtocolError("a text or list is too long to be sent");
        return static_cast<Length>(length);
    }

    Bytes _out;
};

// --- Reading ---

bool IsUtf8(std::string_view text) {
    const auto* next = reinterpret_cast<const std::uint8_t*>(text.data());
    const auto* const end = next + text.size();
    while (next < end) {
        const std::uint8_t first = *next++;
        if (first < 0x80) continue;
        const int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
        // Bytes 0x80 to 0xC1 cannot start a character, and those above 0xF4 lie beyond Unicode.
        // Comparing `more` with what is left keeps the reads below inside the text.
        if (first < 0xC2 || first > 0xF4 || end - next < more) return false;
        // The second byte rules out overlong forms, surrogates and what lies beyond Unicode.
        const std::uint8_t low = first == 0xE0 ? 0xA0 : first == 0xF0 ? 0x90 : 0x80;
        const std::uint8_t high = first == 0xED ? 0x9F : first == 0xF4 ? 0x8F : 0xBF;
        // E0 9F BF, a long form of U+07FF, fails since 0x9F is below 0xA0. ED A0 80, the surrogate
        // U+D800, fails since 0xA0 is above 0x9F.
        if (*next < low || *next > high) return false;
        for (int i = 1; i < more; ++i) {
            if ((next[i] & 0xC0) != 0x80) return false;
        }
        next += more;
    }
    return true;
}

// Eats its way through bytes that it doesn't own, so they must outlive it. Every read goes through
// Take, which is where the end is guarded.
class Reader {
public:
    explicit Reader(std::span<const std::uint8_t> bytes) : _bytes(bytes) {}

    bool isAtEnd() const { return _bytes.empty(); }

    DataValue ReadValue(int depth = 0) {
        if (depth > MaximumNesting) throw ProtocolError("values are nested too deeply");
        const auto type = Read<std::uint8_t>();
        switch (type) {
        case 0:
            return {};
        case 1:
            return {Read<std::uint8_t>() != 0};
        case 2:
            return {Read<std::int8_t>()};
        case 3:
            return {Read<std::int16_t>()};
        case 4:
            return {Read<std::int32_t>()};
        case 5:
            return {Read<std::int64_t>()};
        case 6:
            return {Read<float>()};
        case 7:
            return {Read<double>()};
        case 8:
            return {ShortText{ReadText<std::uint16_t>()}};
        case 9:
            return {ReadBools()};
        case 10:
            return {ReadBytes()};
        case 11:
            return {ReadNumbers<std::int16_t>()};
        case 12:
            return {ReadNumbers<std::int32_t>()};
        case 13:
            return {ReadNumbers<std::int64_t>()};
        case 14:
            return {ReadNumbers<float>()};
        case 15:
            return {ReadNumbers<double>()};
        case 16:
            return {ReadTexts()};
        case 17:
            return {ReadArray(depth)};
        case 18:
            return {ReadObject(depth)};
        // 19 has no case: it is the variant's unused slot, so it is refused like an unknown type.
        case 20:
            return {ReadText<std::uint32_t>()};
        default:
            throw ProtocolError("unknown type " + std::to_string(type));
        }
    }

private:
    std::span<const std::uint8_t> Take(std::size_t count) {
        if (count > _bytes.size()) throw ProtocolError("a length points past the end");
        const auto taken = _bytes.first(count);
        _bytes = _bytes.subspan(count);
        return taken;
    }

    template<Number T>
    T Read() {
        UnsignedOf<sizeof(T)> bits = 0;
        for (const std::uint8_t byte : Take(sizeof(T))) {
            // Shifts in 64 bits and narrows afterwards, so one line serves all widths. The bytes
            // 01 02 give 1, then 1 * 256 + 2 = 258.
            bits = static_cast<UnsignedOf<sizeof(T)>>(std::uint64_t{bits} << 8 | byte);
        }
        return std::bit_cast<T>(bits);
    }

    // The count of a list whose elements take at least `size` bytes each.
    std::size_t ReadCount(std::size_t size) {
        const std::size_t count = Read<std::uint16_t>();
        // Runs before the callers make room for the elements: 65,535 longs announced with ten
        // bytes left are refused here. The product cannot overflow, as the count has 16 bits and
        // `size` is at most 8.
        if (count * size > _bytes.size()) throw ProtocolError("a count points past the end");
        return count;
    }

    template<class Length>
    std::string ReadText() {
        const auto bytes = Take(Read<Length>());
        std::string text(reinterpret_cast<const char*>(bytes.data()), bytes.size());
        if (!IsUtf8(text)) throw ProtocolError("a text is not UTF-8");
        return text;
    }

    template<Number T>
    std::vector<T> ReadNumbers() {
        std::vector<T> numbers(ReadCount(sizeof(T)));
        for (T& number : numbers) {
            number = Read<T>();
        }
        return numbers;
    }

    std::vector<bool> ReadBools() {
        // With one byte for each bool, Take itself checks the count. Any byte but 0 is true.
        const auto bytes = Take(Read<std::uint16_t>());
        return {bytes.begin(), bytes.end()};
    }

    DataValue::Bytes ReadBytes() {
        const auto bytes = Take(Read<std::uint32_t>());
        return {bytes.begin(), bytes.end()};
    }

    std::vector<std::string> ReadTexts() {
        // Even an empty text takes the two bytes of its length.
        std::vector<std::string> texts(ReadCount(2));
        for (std::string& text : texts) {
            text = ReadText<std::uint16_t>();
        }
        return texts;
    }

    // Lists grow as their elements arrive: a count alone reserves nothing.
    DataArray ReadArray(int depth) {
        std::vector<DataValue> values;
        for (std::size_t left = ReadCount(1); left > 0; --left) {
            values.push_back(ReadValue(depth + 1));
        }
        return DataArray::FromValues(std::move(values));
    }

    DataObject ReadObject(int depth) {
        std::vector<DataObject::Entry> entries;
        // The smallest entry has three bytes: two for the length of an empty key and one for the
        // type of a null.
        for (std::size_t left = ReadCount(3); left > 0; --left) {
            std::string key = ReadText<std::uint16_t>();
            entries.push_back({std::move(key), ReadValue(depth + 1)});
        }
        return DataObject::FromEntries(std::move(entries));
    }

    std::span<const std::uint8_t> _bytes;
};

// --- Compression ---

Bytes Compress(const Bytes& body) {
    // The bound covers the worst case, in which compression makes the body larger. The result is
    // then cut to its real size.
    uLongf size = compressBound(body.size());
    Bytes out(size);
    if (compress(out.data(), &size, body.data(), body.size()) != Z_OK)
        throw ProtocolError("a message cannot be compressed");
    out.resize(size);
    return out;
}

Bytes Decompress(std::span<const std::uint8_t> packed, std::size_t limit) {
    // Frees zlib's memory on every way out, including the throws below. The zeroed base selects
    // zlib's own allocator.
    struct Stream : z_stream {
        Stream() : z_stream{} {
            if (inflateInit(this) != Z_OK) throw ProtocolError("no memory to decompress");
        }
        ~Stream() { inflateEnd(this); }
    } stream;
    stream.next_in = const_cast<std::uint8_t*>(packed.data());
    stream.avail_in = static_cast<uInt>(packed.size());

    Bytes out;
    std::array<std::uint8_t, 16384> chunk;
    int result = Z_OK;
    // Z_OK means that there was progress and the end hasn't come. If the input stops early,
    // inflate reports that it can't go on, the loop ends, and the check below it throws.
    while (result == Z_OK) {
        stream.next_out = chunk.data();
        stream.avail_out = chunk.size();
        result = inflate(&stream, Z_NO_FLUSH);
        out.insert(out.end(), chunk.data(), stream.next_out);
        // Checked after each chunk, so a small message that unpacks to a huge one is stopped at
        // most 16,384 bytes past the limit.
        if (out.size() > limit) throw ProtocolError("a message is too large once decompressed");
    }
    if (result != Z_STREAM_END) throw ProtocolError("a compressed message is broken");
    return out;
}
} // namespace

// The object goes in as a value, with its type byte. An empty one becomes 12 00 00 in hex: type 18
// and a count of zero.
Bytes EncodeBody(const DataObject& object) {
    Writer writer;
    writer.WriteValue({object});
    return std::move(writer).Take();
}

DataObject DecodeBody(std::span<const std::uint8_t> body) {
    Reader reader(body);
    const DataValue value = reader.ReadValue();
    const auto* object = value.As<DataObject>();
    if (!object) throw ProtocolError("a message is no object");
    if (!reader.isAtEnd()) throw ProtocolError("a message is longer than its object");
    return *object;
}

// An empty object makes the frame 80 00 03 12 00 00: flags, a length of three, then the body. With
// the default for `compressAbove`, nothing is compressed.
Bytes EncodeFrame(const DataObject& object, std::size_t compressAbove) {
    Bytes body = EncodeBody(object);
    std::uint8_t flags = Always;
    if (body.size() > compressAbove) {
        body = Compress(body);
        flags |= Compressed;
    }
    // Must follow the compression, because the length field counts the bytes that are really sent.
    const bool isLong = body.size() > 0xFFFF;
    if (isLong) flags |= LongLength;

    Bytes frame{flags};
    for (int shift = isLong ? 24 : 8; shift >= 0; shift -= 8) {
        frame.push_back(static_cast<std::uint8_t>(body.size() >> shift));
    }
    frame.insert(frame.end(), body.begin(), body.end());
    return frame;
}

// Bytes already read are dropped here and not in Next, so the rest of the buffer moves once for
// each arrival instead of once for each message.
void FrameReader::Add(std::span<const std::uint8_t> bytes) {
    _buffer.erase(_buffer.begin(), _buffer.begin() + static_cast<std::ptrdiff_t>(_start));
    _start = 0;
    _buffer.insert(_buffer.end(), bytes.begin(), bytes.end());
}

// Returns nothing while a frame is incomplete and leaves `_start` alone, so the next call begins
// again at its flags. One Add may bring several frames: call this until it returns nothing.
std::optional<DataObject> FrameReader::Next() {
    const std::span<const std::uint8_t> left = std::span(_buffer).subspan(_start);
    if (left.empty()) return {};
    const std::uint8_t flags = left[0];
    if (!(flags & Always)) throw ProtocolError("what arrives is not the game server's protocol");
    if (flags & (Encrypted | Tunnelled)) throw ProtocolError("an encrypted or tunnelled message");

    const std::size_t header = flags & LongLength ? 5 : 3;
    if (left.size() < header) return {};
    std::size_t length = 0;
    for (const std::uint8_t byte : left.subspan(1, header - 1)) {
        length = length << 8 | byte;
    }
    // Comes before the wait for the body, so a length that is too large fails at once and the
    // buffer doesn't fill up first.
    if (length > _bodyLimit) throw ProtocolError("a message is too large");
    if (left.size() - header < length) return {};

    _start += header + length;
    std::span<const std::uint8_t> body = left.subspan(header, length);
    Bytes decompressed;
    // `body` is only a view, so the unpacked bytes need `decompressed` to hold them until
    // DecodeBody is done.
    if (flags & Compressed) body = decompressed = Decompress(body, _bodyLimit);
    _lastBodySize = body.size();
    return DecodeBody(body);
}

} // namespace services
