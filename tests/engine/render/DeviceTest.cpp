/*
 * Draws small pictures into render targets, reads them back and compares exact bytes, then sends a
 * picture through a PNG file. In the drawing tests Upload turns a picture into a texture name,
 * DrawOver spreads it over the bound target, and Read brings the result back for Pixel to look up.
 * TestDevice() has to come first there, since uploads, targets and the shader all need a graphics
 * context.
 */
#include "engine/render/Device.h"

#include "engine/core/Log.h"
#include "engine/render/ImageFile.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/ShaderProgram.h"
#include "support/Graphics.h"

#include <GLES3/gl3.h>
#include <filesystem>
#include <gtest/gtest.h>

using namespace engine;

// Expects four bytes a pixel, rows stored one after the other from y = 0; x and y are not checked
// against the size.
static std::array<int, 4> Pixel(const Image& image, int x, int y) {
    const std::uint8_t* p = &image.pixels[(std::size_t(y) * image.width + x) * 4];
    return {p[0], p[1], p[2], p[3]};
}

// Draws the picture over all of the bound target, as the canvas does.
static void DrawOver(unsigned texture) {
    // Built at the first call, when a context is there, and kept for later calls. Vertices 0 to 3
    // get the uv (0,0), (1,0), (0,1) and (1,1), stretched to -1..1, so the strip covers the target
    // without a vertex buffer.
    static auto* program =
        new ShaderProgram("copy",
                          "out vec2 uv; void main() { uv = vec2(gl_VertexID & 1, gl_VertexID >> 1);"
                          "gl_Position = vec4(uv * 2.0 - 1.0, 0, 1); }",
                          "in vec2 uv; uniform sampler2D picture; out vec4 color;"
                          "void main() { color = texture(picture, uv); }");
    unsigned array = 0;
    glGenVertexArrays(1, &array);
    glBindVertexArray(array);
    program->Use();
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, texture);
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
    glDeleteVertexArrays(1, &array);
}

TEST(Device, PicturesKeepTheirTopRowOnTopThroughTargets) {
    Device& device = TestDevice();
    auto picture = std::make_shared<Texture>(
        Image{1, 2, Image::Format::Rgba, {255, 0, 0, 255, 0, 0, 128, 128}});
    for (const auto edges : {RenderTarget::Rough, RenderTarget::Smooth}) {
        RenderTarget first(8, 8, edges), second(8, 8);
        first.Clear(0, 0, 0, 0);
        DrawOver(device.Upload(picture));
        first.Resolve();
        second.Clear(0, 0, 0, 0);
        DrawOver(device.Upload(first.texture()));
        const Image result = second.Read();
        // Rows 0 and 7 are the furthest from the border between the two colours, which lies in the
        // middle of the 8 rows.
        EXPECT_EQ(Pixel(result, 4, 0), (std::array{255, 0, 0, 255}));
        EXPECT_EQ(Pixel(result, 4, 7), (std::array{0, 0, 128, 128}));
    }
}

TEST(Device, AChangedPictureIsUploadedAgain) {
    Device& device = TestDevice();
    auto picture = std::make_shared<Texture>(Image{1, 1, Image::Format::Alpha, {10}});
    RenderTarget target(2, 2);
    // Puts the value 10 on the device first; without this the later Upload would be the first one
    // and prove nothing about changes.
    device.Upload(picture);
    picture->Edit().pixels[0] = 200;
    target.Bind();
    DrawOver(device.Upload(picture));
    EXPECT_EQ(Pixel(target.Read(), 1, 1), (std::array{200, 200, 200, 200}));
}

TEST(ImageFile, PicturesSurviveAFileAndBrokenOnesGiveOneLine) {
    const Image image{2, 1, Image::Format::Rgba, {255, 0, 0, 255, 0, 64, 0, 128}};
    const auto file = std::filesystem::path(testing::TempDir()) / "picture.png";
    ASSERT_TRUE(SavePng(image, file));
    const auto read = ReadImage(file);
    ASSERT_TRUE(read);
    EXPECT_EQ(read->pixels, image.pixels);

    int lines = 0;
    const LogSink before = SetLogSink([&](LogLevel, std::string_view) { ++lines; });
    // A PNG starts with an 8 byte signature and a 25 byte header chunk, so 40 bytes end inside the
    // chunk that follows.
    std::filesystem::resize_file(file, 40);
    EXPECT_FALSE(ReadImage(file));
    std::filesystem::resize_file(file, 0);
    EXPECT_FALSE(ReadImage(file));
    EXPECT_FALSE(ReadImage("no such file"));
    // The sink counts into a local variable, so the former one has to be back before the test
    // returns.
    SetLogSink(before);
    EXPECT_EQ(lines, 3);
}
