/*
 * Draws a DrawList with few OpenGL calls by turning each quad into one instance and drawing quads
 * of the same kind, shader variant and texture together. Sort assigns the quads to batches without
 * changing what lies over what, Fill writes the instances to a buffer batch by batch, and Draw
 * issues one instanced call per batch. Batches and buffer are kept until a list with another
 * version comes, so a changed list needs a new version to be seen. The shaders output colors
 * multiplied by their alpha, which the blending in Draw relies on.
 */
#include "engine/ui/CanvasRenderer.h"

#include "engine/render/Device.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/ShaderProgram.h"

#include <GLES3/gl3.h>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include <algorithm>
#include <array>
#include <cstddef>
#include <string>

namespace engine {

namespace {

// A quad as the shaders read it.
struct Instance {
    // The order of the fields is fixed by Draw, which computes attribute offsets from it: seven
    // vectors of 16 bytes, then four colors of 4 bytes, 128 bytes together.
    Vec4 originAndRight;
    Vec4 upAndEdge; // edge: the first two numbers of DrawQuad::detail
    // Texture coordinates, but a shape uses them for its shadow: x and y are the offset, z is the
    // reach, and 0 there means no shadow.
    Vec4 texels;
    // For a shape the radii at upper left, upper right, lower right and lower left. For a picture
    // x is where a visible sector begins and y how much of a full turn it takes; with y = 0 the
    // whole picture shows.
    Vec4 corners;
    Vec4 clipArea;
    Vec4 clipRound;
    Vec4 rest;               // the third number of `detail`, radius of the clip
    std::uint32_t colors[4]; // red first
};

// There is no buffer of corners: the two bits of gl_VertexID, 0 to 3, give (0, 0), (1, 0), (0, 1)
// and (1, 1), a strip of two triangles. Pixel row 0 becomes 1 in OpenGL's coordinates, the upper
// edge. `place` is interpolated in pixels, so the distances in the fragment shaders are pixels
// too.
constexpr std::string_view VertexShader = R"(
layout(location = 0) in vec4 originAndRight;
layout(location = 1) in vec4 upAndEdge;
layout(location = 2) in vec4 texels;
layout(location = 3) in vec4 cornersIn;
layout(location = 4) in vec4 clipAreaIn;
layout(location = 5) in vec4 clipRoundIn;
layout(location = 6) in vec4 rest;
layout(location = 7) in vec4 topColor;
layout(location = 8) in vec4 bottomColor;
layout(location = 9) in vec4 borderColor;
layout(location = 10) in vec4 shadowColor;
uniform vec2 screen;

out vec2 pixel;
out vec2 texel;
out vec2 place; // from the middle, in pixels
flat out vec2 halfSize;
flat out vec4 corners, clipArea, clipRound;
flat out vec4 detail; // DrawQuad::detail, then the clip's radius
flat out vec4 border, shadow;
flat out vec3 shadowEdge;
out vec4 color;

void main() {
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    vec2 right = originAndRight.zw, up = upAndEdge.xy;
    pixel = originAndRight.xy + right * corner.x + up * corner.y;
    gl_Position = vec4(pixel.x / screen.x * 2.0 - 1.0, 1.0 - pixel.y / screen.y * 2.0, 0, 1);
    texel = mix(texels.xw, texels.zy, corner);
    halfSize = vec2(length(right), length(up)) * 0.5;
    place = (corner * 2.0 - 1.0) * halfSize;
    corners = cornersIn;
    clipArea = clipAreaIn;
    clipRound = clipRoundIn;
    detail = vec4(upAndEdge.zw, rest.xy);
    color = corner.y > 0.5 ? topColor : bottomColor;
    border = borderColor;
    shadow = shadowColor;
    shadowEdge = texels.xyz;
}
)";

// ToRoundedRectangle returns the distance to the outline, negative inside. For a half size of (10,
// 10) and a radius of 2, the point (10, 0) gives 2 + 0 - 2 = 0, and the middle gives 0 - 8 - 2 =
// -10. Clamping 0.5 minus the distance to 0..1 fades the edge over one pixel. PLAIN leaves out the
// rounded clip here and the sector of a picture below, for quads that need neither.
constexpr std::string_view FragmentCommon = R"(
in vec2 pixel;
in vec2 texel;
in vec2 place;
flat in vec2 halfSize;
flat in vec4 corners, clipArea, clipRound;
flat in vec4 detail;
flat in vec4 border, shadow;
flat in vec3 shadowEdge;
in vec4 color;
uniform sampler2D picture;
out vec4 result;

float ToRoundedRectangle(vec2 at, vec2 halfSize, float radius) {
    vec2 beyond = abs(at) - halfSize + radius;
    return length(max(beyond, 0.0)) + min(max(beyond.x, beyond.y), 0.0) - radius;
}

// How much of the pixel the clip leaves.
float Seen() {
    vec2 inside = step(clipArea.xy, pixel) * step(pixel, clipArea.zw);
    float seen = inside.x * inside.y;
#ifndef PLAIN
    if (detail.w > 0.0) {
        vec2 size = (clipRound.zw - clipRound.xy) * 0.5;
        seen *= clamp(0.5 - ToRoundedRectangle(pixel - clipRound.xy - size, size, detail.w), 0.0, 1.0);
    }
#endif
    return seen;
}
)";

// Indexed by DrawQuad::Kind.
constexpr std::string_view FragmentMain[] = {
    R"(
vec4 Opaque(vec4 straight) { return vec4(straight.rgb * straight.a, straight.a); }

void main() {
    float width = detail.x, margin = detail.y;
    vec2 side = place.x < 0.0 ? corners.xw : corners.yz;
    vec2 size = halfSize - margin;
    float radius = place.y > 0.0 ? side.x : side.y;
    float edge = ToRoundedRectangle(place, size, radius);
    float covered = clamp(0.5 - edge, 0.0, 1.0);
    vec4 fill = Opaque(color);
    if (width > 0.0) fill = mix(fill, Opaque(border), clamp(0.5 + edge + width, 0.0, 1.0));
    result = fill * covered;
    if (shadowEdge.z > 0.0) {
        // Draws the shadow only beside the shape: it would shine through a faded one.
        float reach = shadowEdge.z;
        float shaded = ToRoundedRectangle(place - shadowEdge.xy, size,
                                          min(max(radius, reach), min(size.x, size.y)));
        result += Opaque(shadow) * ((1.0 - smoothstep(-reach, reach, shaded)) * (1.0 - covered));
    }
    result *= Seen();
}
)",
    R"(
void main() {
    float seen = Seen();
#ifndef PLAIN
    if (corners.y > 0.0) {
        float turn = fract(atan(place.y, place.x) / 6.2831853 - corners.x);
        seen *= step(turn, corners.y);
    }
#endif
    // Where a picture has mipmaps, -0.5 prefers the larger ones, which look sharper. It changes no
    // other picture.
    result = texture(picture, texel, -0.5) * vec4(color.rgb * color.a, color.a) * seen;
}
)",
    R"(
void main() {
    float range = detail.x, weight = detail.y, softness = detail.z;
    float edge = (texture(picture, texel).r * 255.0 - 128.0) / 127.0 * range + weight;
    float covered = clamp(0.5 + edge / (2.0 * softness), 0.0, 1.0);
    result = vec4(color.rgb * color.a, color.a) * (covered * Seen());
}
)"};

// Adding 0.5 rounds to the nearest step: 0.5 becomes 127.5 + 0.5 = 128, and 1 stays 255. Clamping
// first keeps a channel from spilling into its neighbor's bits. Red takes the lowest byte, which
// comes first in memory on little-endian machines.
std::uint32_t Pack(Color color) {
    const auto channel = [](float value) {
        return static_cast<std::uint32_t>(std::clamp(value, 0.0f, 1.0f) * 255 + 0.5);
    };
    return channel(color.r) | channel(color.g) << 8 | channel(color.b) << 16 |
           channel(color.a) << 24;
}

} // namespace

CanvasRenderer::CanvasRenderer() {
    static constexpr const char* Names[] = {"shape", "picture", "glyph"};
    // Draw picks the program by the number of DrawQuad::Kind, so the names and FragmentMain have
    // to keep the order of that enum.
    for (int kind = 0; kind < 3; ++kind) {
        const std::string fragment = std::string(FragmentCommon) + std::string(FragmentMain[kind]);
        for (const bool plain : {false, true})
            _programs[kind][plain] = std::make_unique<ShaderProgram>(
                Names[kind], VertexShader, (plain ? "#define PLAIN\n" : "") + fragment);
    }
    glGenVertexArrays(1, &_vertices);
    glGenBuffers(1, &_instances);
    glBindVertexArray(_vertices);
    for (unsigned i = 0; i < 11; ++i) {
        glEnableVertexAttribArray(i);
        // Advances the attribute once per quad instead of once per corner, so the four corners
        // share one instance.
        glVertexAttribDivisor(i, 1);
    }
    glBindVertexArray(0);
}

CanvasRenderer::~CanvasRenderer() {
    if (!Device::Exists()) return;
    glDeleteVertexArrays(1, &_vertices);
    glDeleteBuffers(1, &_instances);
}

// A quad may join the last batch that lies under it, or a later one. A coarse grid over the screen
// remembers the last batch that touched each of its cells. All batches from `Many` on count as one,
// so that a cell is a byte, and large quads are marked quickly.
void CanvasRenderer::Sort(const DrawList& list) {
    constexpr int Columns = 160, Rows = 96;
    constexpr std::size_t Many = 255;
    std::array<std::uint8_t, Columns * Rows> last{};
    // With a list size of 1600 x 960 a cell is 10 x 10 pixels, and a quad from x = 95 to 204 marks
    // columns 9 to 20. Cells touched only in part count fully: that may cost a batch, but never
    // puts a quad under one it should cover.
    const Vec2 cells = Vec2(Columns, Rows) / list.size;
    const Vec2 highest(Columns - 1, Rows - 1);
    _batches.clear();
    for (std::uint32_t i = 0; i < list.quads.size(); ++i) {
        const DrawQuad& quad = list.quads[i];
        const Rect& area = list.clips[quad.clip].area;
        const Rect bounds = quad.Area();
        // Only the part inside the clip counts, so a quad that is mostly cut off doesn't block
        // others. The clamping keeps indices within the grid for quads that reach beyond the
        // screen.
        const Vec2 low = glm::clamp(glm::max(bounds.min, area.min) * cells, Vec2(0), highest);
        const Vec2 high = glm::clamp(glm::min(bounds.max, area.max) * cells, Vec2(0), highest);

        const bool isPlain = list.clips[quad.clip].radius <= 0 &&
                             (quad.kind != DrawQuad::Kind::Picture || quad.corners.y <= 0);
        const int width = std::max(int(high.x) - int(low.x) + 1, 0);
        std::size_t batch = 0;
        for (int y = int(low.y); y <= int(high.y); ++y) {
            const std::uint8_t* row = &last[y * Columns + int(low.x)];
            // A row equal to the one above can't raise the maximum, so its cells needn't be looked
            // at one by one.
            const bool isLikeLast = y > int(low.y) && std::equal(row, row + width, row - Columns);
            for (int x = 0; x < width && !isLikeLast; ++x) {
                batch = std::max<std::size_t>(batch, row[x]);
            }
        }
        // The mark 255 doesn't tell which of the later batches it was, so the search begins at the
        // newest, which can't lie under any of them.
        if (batch == Many) batch = _batches.size() - 1;
        const auto isJoined = [&](const Batch& each) {
            return each.kind == quad.kind && each.plain == isPlain && each.texture == quad.texture;
        };
        // Say a picture is in batch 0 and a text over it in batch 1. Another picture with the
        // first one's texture joins batch 0 if it lies elsewhere, but over the text it starts at
        // 1, finds no match and opens batch 2. Joining the very batch it overlaps is fine, because
        // instances are drawn in the order of the list.
        while (batch < _batches.size() && !isJoined(_batches[batch])) {
            ++batch;
        }
        if (batch == _batches.size()) _batches.push_back({quad.kind, isPlain, quad.texture, {}, 0});
        _batches[batch].quads.push_back(i);
        // The batch is at least as high as every mark read above, so overwriting the cells never
        // lowers one.
        for (int y = int(low.y); y <= int(high.y); ++y) {
            std::fill_n(&last[y * Columns + int(low.x)], width,
                        static_cast<std::uint8_t>(std::min(batch, Many)));
        }
    }
}

void CanvasRenderer::Fill(const DrawList& list) {
    std::vector<Instance> instances;
    instances.reserve(list.quads.size());
    for (Batch& batch : _batches) {
        // Batches lie one after another in the buffer: with 3 quads in the first, the second
        // begins at instance 3.
        batch.first = static_cast<int>(instances.size());
        for (std::uint32_t index : batch.quads) {
            const DrawQuad& quad = list.quads[index];
            const DrawClip& clip = list.clips[quad.clip];
            instances.push_back(
                {Vec4(quad.origin, quad.right),
                 Vec4(quad.up, quad.detail.x, quad.detail.y),
                 quad.texels,
                 quad.corners,
                 Vec4(clip.area.min, clip.area.max),
                 Vec4(clip.round.min, clip.round.max),
                 Vec4(quad.detail.z, clip.radius, 0, 0),
                 {Pack(quad.top), Pack(quad.bottom), Pack(quad.border), Pack(quad.shadow)}});
        }
    }
    // Goes to the buffer that is bound at this moment, so Draw has to bind `_instances` before
    // calling Fill.
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(instances.size() * sizeof(Instance)),
                 instances.data(), GL_STREAM_DRAW);
}

// The texture's OpenGL name. 0 if its pixels can't be read: then it isn't drawn.
static unsigned NameOf(const TextureRef& texture) {
    try {
        return Device::Get().Upload(texture);
    } catch (const std::exception&) {
        return 0;
    }
}

void CanvasRenderer::Draw(const DrawList& list, RenderTarget& target) {
    if (list.quads.empty()) return;
    std::vector<unsigned> textures;
    for (const TextureRef& texture : list.textures) {
        // A texture that fails still gets its entry, 0, as batches refer to textures by their
        // index in the list.
        textures.push_back(NameOf(texture));
    }
    target.BindResolved();
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glDisable(GL_STENCIL_TEST);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glEnable(GL_BLEND);
    glBlendEquation(GL_FUNC_ADD);
    // Suits colors already multiplied by alpha: red at half opacity arrives as (0.5, 0, 0, 0.5)
    // and turns white into (1, 0.5, 0.5).
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glActiveTexture(GL_TEXTURE0);
    glBindVertexArray(_vertices);
    // Needed even when the buffer isn't filled anew, since glVertexAttribPointer below ties the
    // attributes to the buffer bound here.
    glBindBuffer(GL_ARRAY_BUFFER, _instances);
    if (_drawn != list.version) {
        Sort(list);
        Fill(list);
        _drawn = list.version;
    }
    for (const Batch& batch : _batches) {
        ShaderProgram& program = *_programs[static_cast<int>(batch.kind)][batch.plain];
        program.Use();
        program.Set("screen", list.size);
        program.Set("picture", 0);
        // Shapes read no texture, so their index isn't looked up. A batch whose texture has no
        // name is left out, and the others are still drawn.
        if (batch.kind != DrawQuad::Kind::Shape) {
            if (textures[batch.texture] == 0) continue;
            glBindTexture(GL_TEXTURE_2D, textures[batch.texture]);
        }
        // OpenGL ES 3.0 always begins at the first instance: the attributes are shifted instead.
        const std::size_t start = batch.first * sizeof(Instance);
        // For a batch that begins at instance 3, `start` is 3 * 128 = 384, and attribute 2 is read
        // from byte 416 on.
        for (unsigned i = 0; i < 7; ++i) {
            glVertexAttribPointer(i, 4, GL_FLOAT, GL_FALSE, sizeof(Instance),
                                  reinterpret_cast<const void*>(start + i * sizeof(Vec4)));
        }
        // Attributes 7 to 10 are the packed colors; normalizing turns their bytes back into 0 to 1
        // for the shader.
        for (unsigned i = 0; i < 4; ++i) {
            const std::size_t color = start + offsetof(Instance, colors) + i * 4;
            glVertexAttribPointer(7 + i, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Instance),
                                  reinterpret_cast<const void*>(color));
        }
        glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, static_cast<GLsizei>(batch.quads.size()));
    }
    // Blending is switched off again, but depth test, culling and stencil test stay off: later
    // drawing that needs them has to enable them itself.
    glBindVertexArray(0);
    glBindBuffer(GL_ARRAY_BUFFER, 0);
    glDisable(GL_BLEND);
}

} // namespace engine
