/*
 * Checks how objects become frames and frames become objects again, byte for byte and through the
 * reader. Most tests go through ReadAll, which feeds a FrameReader and collects its objects, while
 * Frame builds input by hand that the encoder would not write. Broken input must end in a
 * ProtocolError, which ReadAll lets through to the test. The last test replays stored inputs
 * through FuzzCodec.
 */
#include "services/gameserver/Codec.h"

#include "services/gameserver/CodecFuzz.h"
#include "services/gameserver/DataValue.h"
#include "support/TestFile.h"

#include <fstream>
#include <gtest/gtest.h>

using services::Bytes;
using services::DataArray;
using services::DataObject;
using services::FrameReader;
using services::ProtocolError;
using namespace std::string_literals;

namespace {
// Feeds the bytes in pieces of the given size, or all at once by default. The inner loop empties
// the reader after each piece, since one piece may complete several frames or none. Bytes of an
// unfinished frame at the end yield no object and no error here.
std::vector<DataObject> ReadAll(const Bytes& bytes, std::size_t pieces = SIZE_MAX) {
    FrameReader reader;
    std::vector<DataObject> objects;
    for (std::size_t at = 0; at < bytes.size();) {
        const std::size_t count = std::min(pieces, bytes.size() - at);
        reader.Add(std::span(bytes).subspan(at, count));
        at += count;
        while (auto object = reader.Next()) {
            objects.push_back(*object);
        }
    }
    return objects;
}

// A frame around a body given as text, so that zeros and types read well.
Bytes Frame(std::string_view body, std::uint8_t flags = 0x80) {
    Bytes bytes{flags, static_cast<std::uint8_t>(body.size() >> 8),
                static_cast<std::uint8_t>(body.size())};
    bytes.insert(bytes.end(), body.begin(), body.end());
    return bytes;
}
} // namespace

TEST(Codec, WritesTheWireFormat) {
    using namespace std::string_view_literals;
    const DataObject object = DataObject{}
                                  .Put("c", {std::int8_t{1}})
                                  .PutInt("i", -2)
                                  .PutFloat("f", 1.0f)
                                  .PutText("t", "é")
                                  .PutTextArray("s", {"a"})
                                  .PutArray("o", DataArray{}.AddBool(true));
    // The literal is split before "c", "f" and "a" because they are hexadecimal digits: "\x01c"
    // would be read as the single byte 0x1C. The sv at the end keeps the zeros, which would
    // otherwise end the text. Lengths count bytes, not letters, so "é" has length 2.
    const Bytes expected = Frame("\x12\x00\x06"
                                 "\x00\x01"
                                 "c\x02\x01"
                                 "\x00\x01i\x04\xFF\xFF\xFF\xFE"
                                 "\x00\x01"
                                 "f\x06\x3F\x80\x00\x00"
                                 "\x00\x01t\x14\x00\x00\x00\x02\xC3\xA9"
                                 "\x00\x01s\x10\x00\x01\x00\x01"
                                 "a"
                                 "\x00\x01o\x11\x00\x01\x01\x01"sv);
    EXPECT_EQ(services::EncodeFrame(object), expected);
    EXPECT_EQ(ReadAll(expected), std::vector{object});
}

TEST(Codec, EveryTypeSurvivesWholeAndInPieces) {
    using services::DataValue;
    DataObject object;
    const DataValue values[] = {{},
                                {true},
                                {std::int8_t{-1}},
                                {std::int16_t{-300}},
                                {70000},
                                {std::int64_t{1} << 40},
                                {0.1f},
                                {0.1},
                                {services::ShortText{"x"}},
                                {std::vector<bool>{true, false}},
                                {DataValue::Bytes{1, 2}},
                                {std::vector<std::int16_t>{1}},
                                {std::vector<std::int32_t>{2}},
                                {std::vector<std::int64_t>{3}},
                                {std::vector<float>{4}},
                                {std::vector<double>{5}},
                                {std::vector<std::string>{"a", ""}},
                                {DataArray{}.AddText("t")},
                                {DataObject{}.PutInt("i", 1)},
                                {std::string("🙂")}};
    for (const DataValue& value : values) {
        // The type's name serves as the key, so every value needs a type of its own; a second one
        // of the same type would replace the first.
        object.Put(value.typeName(), value);
    }
    // More than the 65535 bytes that a two-byte size can tell, so the frame needs a longer one.
    const DataObject large = DataObject{}.PutText("text", std::string(100'000, 'x'));

    Bytes stream;
    for (const auto& frame : {services::EncodeFrame(object), services::EncodeFrame(large),
                              services::EncodeFrame(large, 1000)}) {
        stream.insert(stream.end(), frame.begin(), frame.end());
    }
    const std::vector expected{object, large, large};
    EXPECT_EQ(ReadAll(stream), expected);
    // Pieces of 7 bytes cut through heads, lengths and texts, so the reader has to keep its place
    // between calls.
    EXPECT_EQ(ReadAll(stream, 7), expected);
}

TEST(Codec, RefusesWhatBreaksTheProtocol) {
    using namespace std::string_view_literals;
    std::string deep;
    for (int i = 0; i < 40; ++i) {
        deep += "\x11\x00\x01"sv;
    }
    // The text alone fills the limit, and its key and type bring the body above it.
    const Bytes bomb = services::EncodeFrame(
        DataObject{}.PutText("text", std::string(FrameReader::DefaultLimit, 'x')), 1000);
    // Makes sure that the frame itself is small. Otherwise it could be refused for its own size,
    // and the limit on what comes out would go untested.
    ASSERT_LT(bomb.size(), 10'000u);

    // Each case breaks one rule. "Count past the end" promises 65535 entries and brings none,
    // "length past the end" does the same with a text, and "more than its object" adds one byte to
    // a complete empty object. The literals carry sv or s so that their zeros count.
    const struct {
        const char* what;
        Bytes bytes;
    } cases[] = {
        {"another protocol", {'H', 'T', 'T', 'P'}},
        {"encrypted", Frame("\x12\x00\x00"sv, 0xC0)},
        {"too long", {0x88, 0x7F, 0xFF, 0xFF, 0xFF}},
        {"decompresses to too much", bomb},
        {"broken compression", Frame("xyz"sv, 0xA0)},
        {"no object", Frame("\x04\x00\x00\x00\x01"sv)},
        {"empty", Frame(""sv)},
        {"more than its object", Frame("\x12\x00\x00\x00"sv)},
        {"a serialised class", Frame("\x12\x00\x01\x00\x01k\x13"sv)},
        {"count past the end", Frame("\x12\xFF\xFF"sv)},
        {"length past the end", Frame("\x12\x00\x01\x00\x01k\x14\x7F\xFF\xFF\xFF"sv)},
        {"not UTF-8", Frame("\x12\x00\x01\x00\x01k\x08\x00\x02\xC0\x80"sv)},
        {"nested too deeply", Frame("\x12\x00\x01\x00\x01k"s + deep + "\x00"s)},
    };
    for (const auto& each : cases) {
        EXPECT_THROW(ReadAll(each.bytes), ProtocolError) << each.what;
    }
}

// Inputs that a coverage-guided run found interesting: they must neither crash nor be misread.
TEST(Codec, StandsTheFuzzersFindings) {
    std::ifstream findings(TestFile("services/gameserver/CodecFuzz.txt"));
    std::string line;
    int count = 0;
    while (std::getline(findings, line)) {
        Bytes bytes;
        // Two digits make a byte, so "80ff" gives 0x80 and 0xFF. A single character left at the
        // end of the line is ignored.
        for (std::size_t i = 0; i + 1 < line.size(); i += 2) {
            bytes.push_back(static_cast<std::uint8_t>(std::stoi(line.substr(i, 2), nullptr, 16)));
        }
        // Refused input returns quietly, but a difference after writing and reading again aborts
        // the whole test program.
        FuzzCodec(bytes);
        ++count;
    }
    // A file that is missing or cut short would run no inputs and pass, were it not for this
    // count.
    EXPECT_GT(count, 10);
}
