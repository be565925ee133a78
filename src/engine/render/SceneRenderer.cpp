/*
 * Turns a draw list into OpenGL calls. Draw sorts the visible items into batches, writes one
 * Instance for each sorted item in the same order, then walks the batches pass by pass; an index
 * into _sorted is therefore also an index into the instance buffer. Programs are built on first
 * use from feature bits and kept. AddShadows has to fill the list's shadows before Draw binds
 * them, and EndFrame closes the frame for meshes, pages and statistics. The passes hand OpenGL
 * state on to each other, so their order in Draw matters.
 */
#include "engine/render/SceneRenderer.h"

#include "engine/render/Device.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/SceneShaders.h"
#include "engine/render/ShaderProgram.h"

#include <GLES3/gl3.h>
#include <algorithm>
#include <cmath>
#include <cstddef>
#include <glm/gtc/matrix_access.hpp>
#include <string>
#include <utility>

namespace engine {

namespace {

// Bits that choose a variant of the surface shader; their sum is the key in _programs. FeaturesOf
// never sets kFlat: only DrawOutlines asks for it.
enum Feature : std::uint32_t {
    kSkin = 1,
    kPicture = 2,
    kBlend = 4,
    kOver = 8,
    kCutOut = 16,
    kFlat = 32,
};
// The names must match the #ifdefs in SceneShaders.h. Each text ends its own line, so any number
// of them can stand before the source.
constexpr std::array<std::pair<std::uint32_t, const char*>, 6> kDefinitions{{
    {kSkin, "#define SKIN\n"},
    {kPicture, "#define PICTURE\n"},
    {kBlend, "#define BLEND\n"},
    {kOver, "#define OVER\n"},
    {kCutOut, "#define CUTOUT\n"},
    {kFlat, "#define FLAT\n"},
}};

// BoneRow in the shader divides by the same 1024; the two must change together.
constexpr int kBoneTexels = 1024; // in each row of the texture
constexpr std::size_t kFlushedTriangles = 15'000;
// Locations 0 to 4 belong to the mesh's own vertices; the eight vectors of Instance take 5 to 12.
constexpr int kFirstInstanceAttribute = 5;

// A blended second picture needs kPicture too, because the shader mixes it into the first
// picture's colour. A skinned item with such a picture gets 1 + 4 + 2 = 7. With Over, the second
// picture is laid on whatever colour there is, so the first may be missing.
std::uint32_t FeaturesOf(const SceneDrawList::Item& item, const Material::Look& look) {
    std::uint32_t features = 0;
    if (item.firstBone >= 0) features |= kSkin;
    if (look.picture) features |= kPicture;
    if (look.amount > 0) {
        const bool over = item.material->shader().second == Shader::Second::Over;
        features |= over ? kOver : kBlend | kPicture;
    }
    if (look.cutoff > 0) features |= kCutOut;
    return features;
}

Vec4 ToVector(const Color& c) {
    return {c.r, c.g, c.b, c.a};
}

// Flips y, since targets keep their top row first.
Mat4 TopDown(Mat4 projection) {
    // The first index of a glm matrix is the column, so this negates the row that yields y.
    for (int column = 0; column < 4; ++column)
        projection[column][1] = -projection[column][1];
    return projection;
}

} // namespace

// Needs a current OpenGL context. The empty array serves the triangles that cover the whole
// target, whose corners come from gl_VertexID alone. The bone texture is left to UploadBones,
// which knows the size it needs.
SceneRenderer::SceneRenderer() {
    glGenBuffers(1, &_instanceBuffer);
    glGenBuffers(1, &_spriteBuffer);
    glGenVertexArrays(1, &_spriteArray);
    glGenVertexArrays(1, &_emptyArray);
}

SceneRenderer::~SceneRenderer() {
    glDeleteBuffers(1, &_instanceBuffer);
    glDeleteBuffers(1, &_spriteBuffer);
    glDeleteVertexArrays(1, &_spriteArray);
    glDeleteVertexArrays(1, &_emptyArray);
    if (_bones) glDeleteTextures(1, &_bones);
}

// Builds a variant when it is first asked for. The map holds pointers, so a returned reference
// stays valid when more variants are added, and DrawPass can compare addresses. Callers still have
// to call Use, since a variant that exists already is not made current here.
ShaderProgram& SceneRenderer::Program(std::uint32_t features) {
    auto& program = _programs[features];
    if (!program) {
        std::string definitions;
        for (const auto& [feature, text] : kDefinitions)
            if (features & feature) definitions += text;
        program = std::make_unique<ShaderProgram>(
            "surface", definitions + std::string(shaders::kSurfaceVertex),
            definitions + std::string(shaders::kSurfaceFragment));
        program->Use();
        // A program remembers its samplers' units, so setting them once is enough. The texture
        // bindings in DrawPass, DrawBatch, UploadBones and Draw must keep to the same numbers.
        program->Set("u_picture", 0);
        program->Set("u_second", 1);
        program->Set("u_bones", 2);
        program->Set("u_shapes", 3);
        program->Set("u_shadows", 4);
    }
    return *program;
}

// --- Sorting ---

void SceneRenderer::Sort(const SceneDrawList& list) {
    _sorted.clear();
    for (const SceneDrawList::Item& item : list.items) {
        // Such an item matters to the shadow map at most.
        if (!item.inView) continue;
        const Material::Look& look = item.material->look();
        const std::uint32_t features = FeaturesOf(item, look);
        // Skinned surfaces count as covering even if the item does not say so: drawn after the
        // ground shades, a figure is not darkened by the shade at its own feet.
        const bool covers =
            look.pass == Shader::Pass::Solid && (item.hidesShades || (features & kSkin));
        // A page of -1 means no picture, so that plain surfaces compare equal and share a batch.
        // The last comparison relies on the order of the values in Shader::Pass.
        Batch batch{look.pass, covers, features, item.mesh, item.part, -1, -1,
                    item.outlined && look.pass < Shader::Pass::Light};
        // A solid thing with a see-through material would show its own inner surfaces; the Faded
        // pass draws it so that only the nearest one is seen.
        if (look.pass == Shader::Pass::Transparent && item.isSolid)
            batch.pass = Shader::Pass::Faded;
        // The batch holds the page and not the texture: surfaces with different pictures on one
        // page still share a call, and each instance carries its own layer.
        if (features & kPicture) batch.picturePage = _pages.Find(look.picture).page;
        if (features & (kBlend | kOver)) batch.secondPage = _pages.Find(look.second).page;
        float distance = item.distance;
        if (batch.pass == Shader::Pass::Solid) {
            // To the far side, so that a lawn comes after the house on it. A landscape's own
            // surfaces all reach far, and keep the order of their middles.
            constexpr float Most = 20;
            // The extent of the bounds along the view. Bounds of 10 x 2 x 30 seen along z are 30
            // deep and add 15 to the distance; if they were 60 deep, the 30 would be cut to 20.
            const float depth = glm::dot(item.bounds.Size(), glm::abs(list.view.forward));
            distance += std::min(depth / 2, Most);
        }
        // The nearest distance is filled in below, once all items are known. The pointer leads
        // into the list, which therefore must not change while it is drawn.
        _sorted.push_back({batch, distance, 0, &item});
    }
    std::map<Batch, float> nearest;
    for (const Sorted& each : _sorted) {
        // For a batch that is known already, emplace changes nothing and returns the existing
        // entry, so the next line can take the minimum in both cases.
        const auto [batch, isNew] = nearest.emplace(each.batch, each.distance);
        batch->second = std::min(batch->second, each.distance);
    }
    for (Sorted& each : _sorted)
        each.nearest = nearest.at(each.batch);

    // Surfaces that let light through are drawn from back to front. The others are drawn batch by
    // batch, the nearest first, since hidden surfaces then cost little.
    std::ranges::stable_sort(_sorted, [](const Sorted& a, const Sorted& b) {
        if (a.batch.pass != b.batch.pass) return a.batch.pass < b.batch.pass;
        // Here the distance goes before the batch, because blending depends on the order. Only
        // neighbours that happen to be of the same batch then share a call.
        if (a.batch.pass >= Shader::Pass::Transparent) return a.distance > b.distance;
        // Keeps a batch together at the place of its nearest item: with A at 3 and 9 and B at 5,
        // the order is A3, A9, B5.
        if (a.nearest != b.nearest) return a.nearest < b.nearest;
        // Two batches with the same nearest distance would otherwise mix, and ForEachBatch would
        // split them into more calls.
        if (a.batch != b.batch) return a.batch < b.batch;
        return a.distance < b.distance;
    });
}

// Packs an item into the eight vectors that the surface shader reads as attributes 5 to 12. The
// batch supplies the features and pages that Sort found, so both agree on the variant that will
// read the data.
SceneRenderer::Instance SceneRenderer::MakeInstance(const SceneDrawList& list,
                                                    const SceneDrawList::Item& item,
                                                    const Batch& batch) {
    const Material::Look& look = item.material->look();
    Instance instance;
    // The fourth row of a placing matrix is 0, 0, 0, 1, so the shader does without it.
    for (int row = 0; row < 3; ++row)
        instance.place[row] = glm::row(item.place, row);
    if (batch.features & kSkin) {
        // The bones hold the whole placing of a skinned surface, so these vectors are free for the
        // first bone, the shapes' indices and their weights.
        instance.place = {Vec4(float(item.firstBone)), Vec4(0), Vec4(0)};
        // Takes the four strongest shapes, which are more than a face needs at once.
        std::array<std::pair<float, int>, 4> strongest{};
        // Each weight replaces the weakest of the four kept so far if it is greater. After 0.1,
        // 0.5, 0.3 and 0.2, a weight of 0.4 pushes out the 0.1. Weights of zero or less never get
        // in, and an unused place keeps shape 0 with weight 0, which moves nothing.
        for (std::size_t i = 0; item.shapes >= 0 && i < item.mesh->shapes().size(); ++i) {
            const float weight = list.shapeWeights[std::size_t(item.shapes) + i];
            auto weakest = std::ranges::min_element(strongest);
            if (weight > weakest->first) *weakest = {weight, int(i)};
        }
        for (int i = 0; i < 4; ++i) {
            instance.place[1][i] = float(strongest[i].second);
            instance.place[2][i] = strongest[i].first;
        }
    }
    instance.color = ToVector(look.color);
    // The vertex shader multiplies the colour by alpha, so an alpha above 1 would brighten the
    // surface.
    instance.color.a = std::min(instance.color.a, 1.0f);
    instance.uv = look.pictureUv;
    instance.uv2 = look.secondUv;
    instance.color2 = ToVector(look.secondColor);
    const auto layer = [this](int page, const Texture* texture) {
        return page < 0 ? 0.0f : float(_pages.Find(texture).layer);
    };
    // Two of the values do double duty. The third is the second picture's amount if there is one,
    // else the glass, so a surface cannot have both. The fourth is the rim, or the glow with its
    // sign turned: a glow of 0.4 arrives as -0.4 and keeps the light from falling below 0.4.
    instance.values = {layer(batch.picturePage, look.picture), layer(batch.secondPage, look.second),
                       look.second ? look.amount : look.glass,
                       look.glow > 0 ? -look.glow : look.rim};
    return instance;
}

// --- Drawing ---

static void PointToInstances(std::size_t first, std::size_t stride) {
    // OpenGL ES 3.0 cannot start a draw at a later instance, so the pointers are moved instead. An
    // Instance has 128 bytes: for the tenth index, attribute 5 starts at byte 1280 and attribute 6
    // at 1296. The vertex array and the instance buffer have to be bound before.
    for (int i = 0; i < 8; ++i) {
        const auto attribute = unsigned(kFirstInstanceAttribute + i);
        glEnableVertexAttribArray(attribute);
        glVertexAttribDivisor(attribute, 1);
        glVertexAttribPointer(attribute, 4, GL_FLOAT, GL_FALSE, GLsizei(stride),
                              reinterpret_cast<const void*>(first * stride + sizeof(Vec4) * i));
    }
}

// The fraction of light that a full shadow takes from red, green and blue. A shadow of 0.45 takes
// 0.423, 0.432 and 0.405, so a little more blue is left. Surfaces and ground shades both use it,
// and so match in tint.
static Vec3 ShadeOf(const SceneDrawList::Lighting& lighting) {
    return lighting.shadow * Vec3(0.94f, 0.96f, 0.90f);
}

// Sets what stays the same for a program during one Draw. DrawPass makes the program current first
// and calls this once per Draw, keeping track in _lit.
void SceneRenderer::SetViewAndLight(ShaderProgram& program, const SceneDrawList& list) const {
    const SceneDrawList::Lighting& light = list.lighting;
    program.Set("u_viewProjection", _viewProjection);
    program.Set("u_keyDirection", light.key.direction);
    program.Set("u_keyColor", light.key.color);
    program.Set("u_fillDirection", light.fill.direction);
    program.Set("u_fillColor", light.fill.color);
    program.Set("u_fromAbove", light.fromAbove);
    program.Set("u_fromBelow", light.fromBelow);
    // One direction serves the whole picture, also under perspective; the shader does not work out
    // a separate one for each vertex.
    program.Set("u_toEye", -list.view.forward);
    program.Set("u_toShadows", list.shadows.fromWorld);
    program.Set("u_shadowDepth", list.shadows.depth);
    program.Set("u_shadowEnd", list.shadows.end);
    program.Set("u_shade", ShadeOf(light));
    program.Set("u_farShade", light.farShadow);
}

static void BindPage(int unit, unsigned name) {
    glActiveTexture(GLenum(GL_TEXTURE0 + unit));
    glBindTexture(GL_TEXTURE_2D_ARRAY, name);
}

// Joins only neighbours in _sorted, so it depends on the order Sort made: A, A, B, A gives the
// calls (0, 2), (2, 1) and (3, 1). The callback must not change _sorted.
template<class Use>
void SceneRenderer::ForEachBatch(Use&& use) const {
    for (std::size_t first = 0; first < _sorted.size();) {
        std::size_t end = first + 1;
        while (end < _sorted.size() && _sorted[end].batch == _sorted[first].batch)
            ++end;
        use(first, end - first);
        first = end;
    }
}

// Draws the batches of one pass in sorted order. Sort sets hidesShades for solid surfaces only, so
// the other passes go with the default.
void SceneRenderer::DrawPass(const SceneDrawList& list, Shader::Pass pass, bool hidesShades) {
    ShaderProgram* program = nullptr;
    ForEachBatch([&](std::size_t first, std::size_t count) {
        const Batch& batch = _sorted[first].batch;
        if (batch.pass != pass || batch.hidesShades != hidesShades) return;
        ShaderProgram& wanted = Program(batch.features);
        // The pointer starts as null in each pass, so the first batch always calls Use: shades,
        // sky or outlines may have left another program current.
        if (&wanted != program) {
            program = &wanted;
            program->Use();
            if (_lit.insert(program).second) SetViewAndLight(*program, list);
        }
        if (batch.picturePage >= 0) BindPage(0, _pages.name(batch.picturePage));
        if (batch.secondPage >= 0) BindPage(1, _pages.name(batch.secondPage));
        if (pass != Shader::Pass::Faded) return DrawBatch(*program, first, count);
        // Draws each item into the depth buffer first, so that only its nearest surface is seen.
        for (std::size_t each = first; each < first + count; ++each) {
            // The first round writes depth without colour, the second colour without depth. The
            // second passes the depth test because GL_LEQUAL accepts equal distances. Afterwards
            // the colour mask is on and the depth mask off, as Draw had them.
            for (const GLboolean isSeen : {GL_FALSE, GL_TRUE}) {
                glColorMask(isSeen, isSeen, isSeen, isSeen);
                glDepthMask(!isSeen);
                DrawBatch(*program, each, 1);
            }
        }
    });
}

// Draws `count` instances from index `first` on, with the current program. All of them share the
// mesh, part and features of the first.
void SceneRenderer::DrawBatch(ShaderProgram& program, std::size_t first, std::size_t count) {
    const Batch& batch = _sorted[first].batch;
    const GpuMeshes::Entry& mesh = _meshes.Find(*batch.mesh);
    if (batch.features & kSkin) {
        // The offsets of the shapes lie one after another, one texel per vertex, so shape 2 starts
        // at twice the vertex count. A stride of 0 tells the shader to read none; the bone texture
        // is then bound just to give the sampler something valid.
        program.Set("u_shapeStride", mesh.shapes ? float(mesh.vertexCount) : 0.0f);
        glActiveTexture(GL_TEXTURE3);
        glBindTexture(GL_TEXTURE_2D, mesh.shapes ? mesh.shapes : _bones);
    }
    glBindVertexArray(mesh.array);
    glBindBuffer(GL_ARRAY_BUFFER, _instanceBuffer);
    PointToInstances(first, sizeof(Instance));
    // These constants stand in for the missing attributes: the first bone with the full weight. A
    // skinned item whose mesh has no weights thus follows that one bone rigidly.
    if (!mesh.weights) {
        glVertexAttrib4f(3, 0, 0, 0, 0);
        glVertexAttrib4f(4, 1, 0, 0, 0);
    }
    const MeshData::Part& part = batch.mesh->parts()[batch.part];
    glDrawElementsInstanced(GL_TRIANGLES, int(part.indexCount), GL_UNSIGNED_INT,
                            reinterpret_cast<const void*>(part.firstIndex * sizeof(std::uint32_t)),
                            int(count));
    ++_statistics.drawCalls;
    _statistics.triangles += part.indexCount / 3 * count;

    // A flush lets a software driver's threads start drawing while the rest is being prepared.
    _unflushed += part.indexCount / 3 * count;
    // The count goes on over batches and frames: two batches of 8,000 triangles make 16,000 and
    // flush after the second.
    if (Device::Get().isSoftware() && _unflushed > kFlushedTriangles) {
        glFlush();
        _unflushed = 0;
    }
}

// The outlined surfaces are marked where they can be seen, then drawn again where there is no mark,
// shifted a little in each direction.
void SceneRenderer::DrawOutlines(const SceneDrawList& list, const RenderTarget& target) {
    if (list.outline.width <= 0) return;
    constexpr float Nearer = 0.06f; // drawn nearer to the eye, or ground and walls would hide it
    // The flat variant ignores pictures and cut-outs, so the line follows the mesh and not the
    // holes in its picture. Its uniforms are set here each time, as these programs do not take
    // part in _lit.
    const auto draw = [&](Vec2 aside, float nearer) {
        ForEachBatch([&](std::size_t first, std::size_t count) {
            const Batch& batch = _sorted[first].batch;
            if (!batch.outlined) return;
            ShaderProgram& program = Program(kFlat | (batch.features & kSkin));
            program.Use();
            program.Set("u_viewProjection", _viewProjection);
            program.Set("u_toEye", -list.view.forward);
            program.Set("u_color", ToVector(list.outline.color));
            program.Set("u_aside", aside);
            program.Set("u_nearer", nearer);
            DrawBatch(program, first, count);
        });
    };
    glClear(GL_STENCIL_BUFFER_BIT);
    glEnable(GL_STENCIL_TEST);
    // Marks a pixel only where the depth test passes too. The depth mask is off already, so
    // marking leaves no trace but the stencil.
    glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
    glStencilFunc(GL_ALWAYS, 1, 1);
    glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
    // A hanging object reaches into the wall. Were its hidden part marked too, there would be a gap
    // between the line and the visible edge.
    draw(Vec2(0), list.outline.hangs ? 0.002f : Nearer);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    // GL_REPLACE stays in force, so the line marks its own pixels as well. The eight shifted
    // copies overlap, but a half-transparent line is blended only once at each pixel.
    glStencilFunc(GL_NOTEQUAL, 1, 1);
    // The width is given for a picture 360 pixels high: a width of 1 becomes 3 pixels at a height
    // of 1080.
    const float pixels = list.outline.width * float(target.height()) / 360;
    // Pushes the line back: a shifted floor would otherwise cover the feet of what stands on it.
    glEnable(GL_POLYGON_OFFSET_FILL);
    // The first number multiplies the surface's slope in depth, so a floor seen at a flat angle
    // moves back by about as much as the shift brought it forward, and a surface facing the eye
    // stays.
    glPolygonOffset(pixels, 0);
    for (int direction = 0; direction < 8; ++direction) {
        // An eighth of a turn.
        const float angle = float(direction) * 0.7854f;
        // Clip space is 2 wide, hence the doubling: 3 pixels of 1920 are 0.003125.
        draw(Vec2(std::cos(angle), std::sin(angle)) * pixels * 2.0f /
                 Vec2(target.width(), target.height()),
             Nearer);
    }
    glDisable(GL_POLYGON_OFFSET_FILL);
    glDisable(GL_STENCIL_TEST);
}

void SceneRenderer::DrawShades(const SceneDrawList& list) {
    if (list.shades.empty()) return;
    if (!_shade)
        _shade = std::make_unique<ShaderProgram>("shade", shaders::kShadeVertex,
                                                 shaders::kShadeFragment);
    glBindVertexArray(_spriteArray);
    glBindBuffer(GL_ARRAY_BUFFER, _spriteBuffer);
    // A Shade goes to the shader as it is: its centre and radius are the four floats of attribute
    // 0. A new field in it would shift the data.
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(list.shades.size() * sizeof(list.shades[0])),
                 list.shades.data(), GL_STREAM_DRAW);
    glEnableVertexAttribArray(0);
    glVertexAttribDivisor(0, 1);
    glVertexAttribPointer(0, 4, GL_FLOAT, GL_FALSE, sizeof(list.shades[0]), nullptr);
    _shade->Use();
    _shade->Set("u_viewProjection", _viewProjection);
    _shade->Set("u_toEye", -list.view.forward);
    _shade->Set("u_shade", ShadeOf(list.lighting));
    glEnable(GL_BLEND);
    // Multiplies the picture by the shader's output. White leaves it as it is, and an output alpha
    // of 1 keeps the target's alpha.
    glBlendFunc(GL_DST_COLOR, GL_ZERO);
    glDisable(GL_CULL_FACE);
    // The discs are drawn nearer to the eye than they lie; their depth would hide feet drawn
    // later. Depth, culling and blending are put back below, since more solid surfaces follow.
    glDepthMask(GL_FALSE);
    glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, int(list.shades.size()));
    glDepthMask(GL_TRUE);
    glEnable(GL_CULL_FACE);
    glDisable(GL_BLEND);
    ++_statistics.drawCalls;
}

void SceneRenderer::UploadBones(const SceneDrawList& list) {
    if (list.bones.empty()) return;
    // Three texels for each bone, rounded up to whole rows: 341 bones fill 1023 texels and one
    // row, 342 need two. A bone may run over into the next row, as the shader finds the place of
    // each texel separately.
    const int height = int(list.bones.size() * 3 + kBoneTexels - 1) / kBoneTexels;
    std::vector<Vec4> rows(std::size_t(height) * kBoneTexels);
    auto next = rows.begin();
    for (const Mat4& bone : list.bones) {
        // After transposing, the first three columns are the matrix's rows, ready for dot products
        // in the shader.
        const Mat4 turned = glm::transpose(bone);
        next = std::copy_n(&turned[0], 3, next);
    }

    glActiveTexture(GL_TEXTURE2);
    // Storage made by glTexStorage2D cannot grow, so a larger texture replaces it. It never
    // shrinks, and starts with 4 rows, enough for 1365 bones.
    if (height > _boneRows) {
        if (_bones) glDeleteTextures(1, &_bones);
        _boneRows = std::max(height, 4);
        glGenTextures(1, &_bones);
        glBindTexture(GL_TEXTURE_2D, _bones);
        glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA32F, kBoneTexels, _boneRows);
        // OpenGL ES 3.0 does not filter 32-bit floats; with the default linear filters the texture
        // would be incomplete.
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
    }
    glBindTexture(GL_TEXTURE_2D, _bones);
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, kBoneTexels, height, GL_RGBA, GL_FLOAT, rows.data());
}

void SceneRenderer::DrawSky(const SceneDrawList& list) {
    const Material* sky = list.background.sky;
    if (!sky) return;
    const Vec4 glow = sky->GetVector("_Glow");
    // A reference to the member, so that the program made below is kept there.
    auto& program = glow.a > 0 ? _glowingSky : _sky;
    if (!program)
        program = std::make_unique<ShaderProgram>(
            "sky", "const float u_depth = 1.0;\n" + std::string(shaders::kScreenVertex),
            (glow.a > 0 ? "#define GLOW\n" : "") + std::string(shaders::kSkyFragment));
    program->Use();
    // The scales of y and x differ by the picture's width over its height: 1.78 for 16:9. This
    // keeps the glowing lines from being stretched.
    program->Set("u_aspect", list.view.projection[1][1] / list.view.projection[0][0]);
    program->Set("u_top", sky->GetVector("_Top"));
    program->Set("u_horizon", sky->GetVector("_Horizon"));
    program->Set("u_ground", sky->GetVector("_Ground"));
    program->Set("u_glow", glow);
    glBindVertexArray(_emptyArray);
    glDrawArrays(GL_TRIANGLES, 0, 3);
    ++_statistics.drawCalls;
}

void SceneRenderer::DrawSprites(const SceneDrawList& list) {
    if (list.particles.empty()) return;
    if (!_sprite)
        _sprite = std::make_unique<ShaderProgram>("sprite", shaders::kSpriteVertex,
                                                  shaders::kSpriteFragment);
    // The layout of one instance in the buffer: ten floats, 40 bytes. Sine and cosine are worked
    // out here once and not at each corner.
    struct Placed {
        Vec4 place, color;
        Vec2 turn;
    };
    std::vector<Placed> placed;
    placed.reserve(list.sprites.size());
    for (const SceneDrawList::Sprite& sprite : list.sprites)
        placed.push_back({Vec4(sprite.position, sprite.size),
                          ToVector(sprite.color),
                          {std::cos(sprite.angle), std::sin(sprite.angle)}});
    // All groups share one upload; each then draws its own range of it.
    glBindVertexArray(_spriteArray);
    glBindBuffer(GL_ARRAY_BUFFER, _spriteBuffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(placed.size() * sizeof(Placed)), placed.data(),
                 GL_STREAM_DRAW);

    _sprite->Use();
    _sprite->Set("u_viewProjection", _viewProjection);
    // The first two rows of the view matrix are the camera's right and up in the world, so the
    // corners spread out parallel to the picture.
    _sprite->Set("u_right", Vec3(glm::row(list.view.view, 0)));
    _sprite->Set("u_up", Vec3(glm::row(list.view.view, 1)));
    _sprite->Set("u_picture", 0);
    for (const SceneDrawList::Sprites& group : list.particles) {
        const TexturePages::Place place = _pages.Find(group.picture);
        BindPage(0, _pages.name(place.page));
        _sprite->Set("u_layer", float(place.layer));
        // Moves the pointers to the group's first sprite, as in PointToInstances: sprite 100
        // starts at byte 4000.
        const std::size_t begin = group.first * sizeof(Placed);
        const std::array offsets{offsetof(Placed, place), offsetof(Placed, color),
                                 offsetof(Placed, turn)};
        for (unsigned i = 0; i < offsets.size(); ++i) {
            glEnableVertexAttribArray(i);
            glVertexAttribDivisor(i, 1);
            glVertexAttribPointer(i, i == 2 ? 2 : 4, GL_FLOAT, GL_FALSE, sizeof(Placed),
                                  reinterpret_cast<const void*>(begin + offsets[i]));
        }
        glDrawArraysInstanced(GL_TRIANGLE_STRIP, 0, 4, int(group.count));
        ++_statistics.drawCalls;
    }
    _statistics.triangles += list.sprites.size() * 2;
}

// Shadows and surfaces share _meshes, so a mesh is looked up in the same place for both. The calls
// count towards this frame's statistics.
void SceneRenderer::AddShadows(SceneDrawList& list, int pictureSize) {
    list.shadows = _shadows.Update(list, _meshes, pictureSize);
    _statistics.drawCalls += _shadows.drawCalls();
}

void SceneRenderer::Draw(const SceneDrawList& list, RenderTarget& target) {
    _viewProjection = TopDown(list.view.projection) * list.view.view;
    // View and light may differ from the last Draw, so each program has to be given them anew.
    _lit.clear();
    Sort(list);
    // Erasing comes after sorting and keeps the order, so the parts of a picture agree on which
    // surface comes first, even if its batch's nearest item lies in another part.
    std::erase_if(_sorted, [this](const Sorted& each) {
        _meshes.Find(*each.item->mesh); // stays in graphics memory, drawn or not
        return !each.item->inPart;
    });
    _instances.clear();
    // One instance for each entry, in the same order, which lets DrawBatch use indices into
    // _sorted.
    for (const Sorted& each : _sorted)
        _instances.push_back(MakeInstance(list, *each.item, each.batch));
    glBindBuffer(GL_ARRAY_BUFFER, _instanceBuffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(_instances.size() * sizeof(Instance)),
                 _instances.data(), GL_STREAM_DRAW);
    UploadBones(list);
    glActiveTexture(GL_TEXTURE4);
    glBindTexture(GL_TEXTURE_2D, list.shadows.texture);
    glActiveTexture(GL_TEXTURE0);

    const Color& c = list.background.color;
    target.Bind();
    glDisable(GL_STENCIL_TEST);
    if (list.background.clear)
        target.Clear(c.r * c.a, c.g * c.a, c.b * c.a, c.a);
    else
        glClear(GL_DEPTH_BUFFER_BIT);

    glEnable(GL_DEPTH_TEST);
    // Equality must pass, both for the sky at the farthest depth and for the second round of the
    // Faded pass.
    glDepthFunc(GL_LEQUAL);
    glEnable(GL_CULL_FACE);
    glDisable(GL_BLEND);
    // The shades darken what is in the picture so far. Surfaces that hide them therefore come
    // afterwards, and the sky last of all, filling only the pixels that no solid surface has
    // taken.
    DrawPass(list, Shader::Pass::Solid);
    DrawShades(list);
    DrawPass(list, Shader::Pass::Solid, true);
    DrawSky(list);

    glEnable(GL_BLEND);
    // For colours already multiplied by their alpha. With alpha 0, a colour is simply added as
    // light.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glDepthMask(GL_FALSE);
    glEnable(GL_POLYGON_OFFSET_FILL);
    // Brings overlays slightly nearer, so that they win against the surface on which they lie.
    glPolygonOffset(-1, -1);
    DrawPass(list, Shader::Pass::Overlay);
    glDisable(GL_POLYGON_OFFSET_FILL);
    DrawPass(list, Shader::Pass::Transparent);
    DrawPass(list, Shader::Pass::Light);
    DrawPass(list, Shader::Pass::Effect);
    DrawOutlines(list, target);
    glDisable(GL_CULL_FACE);
    DrawSprites(list);
    glEnable(GL_CULL_FACE);
    DrawPass(list, Shader::Pass::Faded); // last: its depth would hide the rest

    glDisable(GL_CULL_FACE);
    // glClear obeys the depth mask: left off, it would keep the next Draw from clearing the depth.
    glDepthMask(GL_TRUE);
    glDisable(GL_DEPTH_TEST);
    glBindVertexArray(0);
}

// Reads single texels at the target's own coordinates, which is why both pictures need the same
// size. Depth test and blending are off so that each pixel is simply replaced.
void SceneRenderer::Smooth(const RenderTarget& from, RenderTarget& to) {
    if (!_smooth)
        _smooth = std::make_unique<ShaderProgram>(
            "smooth", "const float u_depth = 0.0;\n" + std::string(shaders::kScreenVertex),
            shaders::kSmoothFragment);
    to.BindResolved();
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_BLEND);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, Device::Get().Upload(from.texture()));
    _smooth->Use();
    _smooth->Set("u_picture", 0);
    glBindVertexArray(_emptyArray);
    glDrawArrays(GL_TRIANGLES, 0, 3);
    glBindVertexArray(0);
    ++_statistics.drawCalls;
}

void SceneRenderer::EndFrame() {
    // The last statistics stay too, so they describe the last frame in which something was drawn.
    if (_statistics.drawCalls == 0) return; // frees nothing: a still scene needs its meshes
    _meshes.EndFrame();
    _pages.EndFrame();
    _lastFrame = std::exchange(_statistics, {});
}

} // namespace engine
