/*
 * Draws the shadow casters as seen along the light, then blurs the result into a texture of half
 * the size, once for each of two edge widths. Update leads the way: it collects the casters, looks
 * for kept shadows that still fit, and only otherwise fits the map, draws and blurs. FindKept
 * selects _current, which the later steps read and fill, so their order matters. The sharp, half
 * and depth targets are shared, while each kept entry owns its final texture and framebuffer.
 */
#include "engine/render/ShadowMap.h"

#include "engine/render/GpuMeshes.h"
#include "engine/render/GpuTexture.h"
#include "engine/render/SceneShaders.h"
#include "engine/render/ShaderProgram.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <glm/gtc/matrix_access.hpp>
#include <glm/gtc/matrix_transform.hpp>
#include <limits>

namespace engine {

// Width of the soft edge between light and shadow, in world units.
static constexpr float kShadowEdge = 0.15f, kCornerEdge = 0.5f;
// Free space around the casters, as wide as the softest edge, so that the blur can fade out inside
// the map.
static constexpr float kShadowMargin = kCornerEdge;
static constexpr std::uint32_t kMany = 50'000; // a place with more triangles is large
// In a large place, moving shadows are drawn anew only every so many calls of `Update`.
static constexpr std::uint64_t kPause = 15;

// Lives only during one Update and borrows the mesh. Three rows are enough because the fourth is
// 0, 0, 0, 1, which Frame adds again. The rows are also copied unchanged into the instance buffer.
struct ShadowMap::Caster {
    const Mesh* mesh;
    std::uint32_t part;
    std::array<Vec4, 3> place; // rows of its matrix
};

// Names are zero until something is first drawn, hence the checks. The graphics context must still
// be current.
ShadowMap::~ShadowMap() {
    for (const Kept& kept : _kept) {
        if (kept.shadows.texture) glDeleteTextures(1, &kept.shadows.texture);
        if (kept.frame) glDeleteFramebuffers(1, &kept.frame);
    }
    for (const unsigned texture : {_sharp, _half})
        if (texture) glDeleteTextures(1, &texture);
    for (const unsigned frame : {_sharpFrame, _halfFrame})
        if (frame) glDeleteFramebuffers(1, &frame);
    if (_depthBuffer) glDeleteRenderbuffers(1, &_depthBuffer);
    if (_instances) glDeleteBuffers(1, &_instances);
    if (_empty) glDeleteVertexArrays(1, &_empty);
}

static unsigned MakeTexture(GLenum format, int size) {
    glActiveTexture(GL_TEXTURE0);
    return MakeGpuTexture(format, size, size);
}

// Leaves the new framebuffer bound, which MakeTargets relies on.
static unsigned MakeFrame(unsigned texture) {
    unsigned name = 0;
    glGenFramebuffers(1, &name);
    glBindFramebuffer(GL_FRAMEBUFFER, name);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
    return name;
}

std::vector<ShadowMap::Caster> ShadowMap::FindCasters(const SceneDrawList& list) const {
    std::vector<Caster> casters;
    casters.reserve(list.items.size());
    for (const SceneDrawList::Item& item : list.items) {
        // Items with bones are left out: a caster carries one matrix and no bones.
        if (!item.castsShadow || item.firstBone >= 0) continue;
        // Outside the solid pass, an item casts a shadow only if it brings its own shadowPlace,
        // which then replaces its normal place.
        if (item.material->look().pass != Shader::Pass::Solid && !item.shadowPlace) continue;
        const Mat4& place = item.shadowPlace ? *item.shadowPlace : item.place;
        casters.push_back(
            {item.mesh, item.part, {glm::row(place, 0), glm::row(place, 1), glm::row(place, 2)}});
    }
    return casters;
}

SceneDrawList::Shadows ShadowMap::Update(const SceneDrawList& list, GpuMeshes& meshes,
                                         int pictureSize) {
    std::vector<Caster> casters = FindCasters(list);
    // Pictures of up to 512 use a quarter of the map's side, a sixteenth of its texels. The value
    // is part of both fingerprints, so large and small pictures don't take each other's shadows.
    const float part = pictureSize > 512 ? 1.0f : 0.25f;
    // Covers the light and which meshes are drawn, but not where they are. The second fingerprint
    // adds the places, so comparing the two tells mere movement from a change of light or content.
    Fingerprint things;
    things.Add(part, list.lighting.key.direction);
    std::uint32_t triangles = 0;
    for (const Caster& caster : casters) {
        things.Add(caster.mesh->id(), caster.part);
        triangles += caster.mesh->parts()[caster.part].indexCount / 3;
    }
    Fingerprint fingerprint = things;
    for (const Caster& caster : casters)
        fingerprint.Add(caster.place);
    _drawCalls = 0;
    const bool isKept = FindKept(fingerprint, things, triangles > kMany);
    SceneDrawList::Shadows& shadows = _current->shadows;
    if (isKept) return shadows;
    // A reused entry may still hold the matrix of older shadows. Clearing it first makes the early
    // returns below mean "no shadows", and that answer is kept like any other.
    shadows.fromWorld = Mat4(0); // everything is in the light
    if (casters.empty()) return shadows;
    if (!_sharp) MakeTargets();
    if (!_canDraw) return shadows;
    if (!shadows.texture) {
        shadows.texture = MakeTexture(GL_RGBA16F, kSize / 2);
        _current->frame = MakeFrame(shadows.texture);
    }
    // Brings equal mesh parts together so that DrawCasters can draw them in one call. Sorting is
    // left until it is known that something will be drawn.
    std::ranges::stable_sort(casters, {}, [](const Caster& caster) {
        return std::pair(caster.mesh->id(), caster.part);
    });
    _current->part = part;
    // The centre of the last used texel in the half-size texture: texels there are 2 / kSize wide,
    // so it lies 1 / kSize before the edge.
    shadows.end = part - 1.0f / kSize;
    Frame(casters, list.lighting.key.direction);
    DrawCasters(casters, meshes);
    Blur(kCornerEdge); // fills all channels
    // The mask also holds for the step through _half, so blue and alpha keep the wide blur. In the
    // reverse order the wide blur would overwrite the narrow one. The mask must be opened again
    // afterwards, as it would limit later clears and draws too.
    glColorMask(GL_TRUE, GL_TRUE, GL_FALSE, GL_FALSE);
    Blur(kShadowEdge); // replaces the first two
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    return shadows;
}

// Selects the kept shadows that fit. If there are none, selects the oldest, to be drawn anew, and
// returns false. In a large place, moving shadows are drawn anew only a few times a second.
bool ShadowMap::FindKept(const Fingerprint& fingerprint, const Fingerprint& things, bool areMany) {
    // Counts calls and serves as the clock for both lastUse and version.
    ++_uses;
    // In a large place, shadows drawn at call 100 serve moved casters through call 114, and call
    // 115 draws them anew. A changed light or mesh does not wait, because then the things differ
    // as well.
    const auto same = std::ranges::find_if(_kept, [&](const Kept& kept) {
        return kept.fingerprint == fingerprint ||
               (areMany && kept.things == things && kept.shadows.version + kPause > _uses);
    });
    const auto oldest = std::ranges::min_element(_kept, {}, &Kept::lastUse);
    _current = same != _kept.end() ? &*same : &*oldest;
    // Moves on with every use, while version changes only when shadows are drawn anew; otherwise
    // the pause would never end.
    _current->lastUse = _uses;
    if (same != _kept.end()) return true;
    _current->fingerprint = fingerprint;
    _current->things = things;
    _current->shadows.version = _uses;
    return false;
}

// The side of the square in use, in texels: 2048 at a part of 0.25 gives 512.
int ShadowMap::SideOf(int texture) const {
    return int(float(texture) * _current->part);
}

// Fits the map around all casters, as they are seen along the light.
void ShadowMap::Frame(const std::vector<Caster>& casters, const Vec3& direction) {
    const Vec3 forward = glm::normalize(direction);
    // The up vector must not be parallel to the light, or lookAtLH has no sideways axis. A light
    // straight down therefore takes z instead of y.
    const Vec3 side = std::abs(forward.y) > 0.99f ? Vec3(0, 0, 1) : Vec3(0, 1, 0);
    const Mat4 turn = glm::lookAtLH(Vec3(0), forward, side);
    // Starts inside out, so that the first caster sets both corners. Update never comes here
    // without casters.
    Bounds all{Vec3(std::numeric_limits<float>::max()), Vec3(std::numeric_limits<float>::lowest())};
    for (const Caster& caster : casters) {
        // The constructor takes columns, but these are rows, hence the transpose.
        const Mat4 place = glm::transpose(
            Mat4(caster.place[0], caster.place[1], caster.place[2], Vec4(0, 0, 0, 1)));
        const Bounds each = TransformBounds(turn * place, caster.mesh->bounds());
        all = {glm::min(all.min, each.min), glm::max(all.max, each.max)};
    }
    // Also keeps each side at least 1 unit long, so a flat caster can't lead to a division by zero
    // below.
    all = {all.min - kShadowMargin, all.max + kShadowMargin};
    const Vec3 size = all.Size();
    const float part = _current->part, reach = std::max(size.x, size.y);
    _current->texelsPerUnit = float(kSize) * part / reach;
    _current->shadows.depth = size.z;
    // Read from right to left: turn towards the light, move the lowest corner to zero, scale. One
    // scale for x and y keeps texels square: with a reach of 20 and a part of 0.25, 20 units
    // become 0.25 of the texture. Depth runs from 0 to 1 away from the light.
    _current->shadows.fromWorld = glm::scale(Mat4(1), Vec3(Vec2(part / reach), 1 / size.z)) *
                                  glm::translate(Mat4(1), -all.min) * turn;
}

// --- Drawing ---

void ShadowMap::MakeTargets() {
    _sharp = MakeTexture(GL_R16F, kSize);
    _half = MakeTexture(GL_RGBA16F, kSize / 2);
    _halfFrame = MakeFrame(_half);
    // Made last so that it is still bound for the check and for attaching the depth buffer, which
    // the blur targets don't need.
    _sharpFrame = MakeFrame(_sharp);
    // Some old phones can't draw into float textures: they show no shadows.
    _canDraw = glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE;
    glGenRenderbuffers(1, &_depthBuffer);
    glBindRenderbuffer(GL_RENDERBUFFER, _depthBuffer);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT16, kSize, kSize);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, _depthBuffer);
    glGenBuffers(1, &_instances);
    // The blur draws without vertex attributes and binds this instead of some mesh's array.
    glGenVertexArrays(1, &_empty);
    _depth =
        std::make_unique<ShaderProgram>("shadow", shaders::kShadowVertex, shaders::kShadowFragment);
    // Defines u_depth as a constant in front of the source, so Blur has no such uniform to set.
    _blur = std::make_unique<ShaderProgram>(
        "blur", "const float u_depth = 0.0;\n" + std::string(shaders::kScreenVertex),
        shaders::kBlurFragment);
}

void ShadowMap::DrawCasters(const std::vector<Caster>& casters, GpuMeshes& meshes) {
    glBindFramebuffer(GL_FRAMEBUFFER, _sharpFrame);
    glViewport(0, 0, SideOf(kSize), SideOf(kSize));
    // Clearing ignores the viewport but obeys the scissor box, so with this off the whole texture
    // is cleared, not only the part in use.
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_BLEND);
    glEnable(GL_CULL_FACE);
    // Draws the faces that GL counts as back, the reverse of its default; the end of this method
    // switches back for later drawing.
    glCullFace(GL_FRONT);
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LESS);
    glDepthMask(GL_TRUE);
    glClearColor(0.5f, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);

    // In the same order as the casters, so index i means the same in both.
    std::vector<std::array<Vec4, 3>> places;
    for (const Caster& caster : casters)
        places.push_back(caster.place);
    glBindBuffer(GL_ARRAY_BUFFER, _instances);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(places.size() * sizeof(places[0])), places.data(),
                 GL_STREAM_DRAW);
    _depth->Use();
    _depth->Set("u_fromWorld", _current->shadows.fromWorld);
    _depth->Set("u_part", _current->part);
    // Each round draws one run of equal mesh parts. Three casters of one part followed by one of
    // another make two calls, with 3 instances and 1.
    for (std::size_t i = 0; i < casters.size();) {
        const Caster& caster = casters[i];
        std::size_t end = i + 1;
        while (end < casters.size() && casters[end].mesh == caster.mesh &&
               casters[end].part == caster.part)
            ++end;
        glBindVertexArray(meshes.Find(*caster.mesh).array);
        // glVertexAttribPointer takes the buffer bound at that moment, so this comes after Find
        // and before the attributes, which are stored in the mesh's own vertex array.
        glBindBuffer(GL_ARRAY_BUFFER, _instances);
        // Attributes 5 to 7 take one matrix row each and advance once per instance. The offset
        // picks the start of the run: for i = 3, row 1 begins at 3 * 48 + 16 = 160 bytes.
        for (unsigned row = 0; row < 3; ++row) {
            glEnableVertexAttribArray(5 + row);
            glVertexAttribDivisor(5 + row, 1);
            glVertexAttribPointer(
                5 + row, 4, GL_FLOAT, GL_FALSE, sizeof(places[0]),
                reinterpret_cast<const void*>(i * sizeof(places[0]) + row * sizeof(Vec4)));
        }
        const MeshData::Part& part = caster.mesh->parts()[caster.part];
        glDrawElementsInstanced(
            GL_TRIANGLES, int(part.indexCount), GL_UNSIGNED_INT,
            reinterpret_cast<const void*>(part.firstIndex * sizeof(std::uint32_t)), int(end - i));
        ++_drawCalls;
        i = end;
    }
    glCullFace(GL_BACK);
}

// Blurs horizontally, then vertically, into a texture of half the size.
void ShadowMap::Blur(float softness) {
    glViewport(0, 0, SideOf(kSize / 2), SideOf(kSize / 2));
    glDisable(GL_DEPTH_TEST);
    glBindVertexArray(_empty);
    glActiveTexture(GL_TEXTURE0);
    _blur->Use();
    _blur->Set("u_picture", 0);
    _blur->Set("u_part", _current->part);
    _blur->Set("u_end", _current->shadows.end);
    // In texture coordinates, so it fits both texture sizes. With 20 texels per unit, a softness
    // of 0.5 gives 2.5 texels of the sharp map, while 0.15 gives 0.75 and is raised to 1.
    const float step = std::max(softness * _current->texelsPerUnit / 4, 1.0f) / float(kSize);
    // Goes through _half because a texture can't be read while it is drawn into. _sharp is left as
    // it was, so Update can blur it a second time.
    for (const auto& [from, to, by] : {std::tuple(_sharp, _halfFrame, Vec2(step, 0)),
                                       std::tuple(_half, _current->frame, Vec2(0, step))}) {
        glBindFramebuffer(GL_FRAMEBUFFER, to);
        glBindTexture(GL_TEXTURE_2D, from);
        _blur->Set("u_step", by);
        glDrawArrays(GL_TRIANGLES, 0, 3);
        ++_drawCalls;
    }
}

} // namespace engine
