#pragma once

#include "engine/render/GpuMeshes.h"
#include "engine/render/SceneDrawList.h"
#include "engine/render/ShadowMap.h"
#include "engine/render/TexturePages.h"

#include <array>
#include <map>
#include <memory>
#include <set>
#include <vector>

namespace engine {

class RenderTarget;
class ShaderProgram;

// Renders draw lists. Surfaces that differ only in matrix, colour and picture share a draw call.
class SceneRenderer {
public:
    SceneRenderer();
    ~SceneRenderer();

    // To be called before `Draw`. Small pictures get coarser shadows.
    void AddShadows(SceneDrawList& list, int pictureSize);
    void Draw(const SceneDrawList& list, RenderTarget& target);

    // Copies a finished picture of the same size with its edges smoothed. Where OpenGL runs in
    // software, this takes a tenth of the time of multisampling.
    void Smooth(const RenderTarget& from, RenderTarget& to);
    void EndFrame();

    struct Statistics {
        std::size_t triangles = 0, drawCalls = 0;
    };
    const Statistics& statistics() const { return _lastFrame; }

private:
    // The data of one surface for the shader.
    struct Instance {
        std::array<Vec4, 3> place;
        Vec4 color, uv, values, uv2, color2;
    };
    // Surfaces that one call can draw.
    struct Batch {
        Shader::Pass pass;
        bool hidesShades; // solid, and drawn after the ground shades, which darken the rest
        std::uint32_t features;
        const Mesh* mesh;
        std::uint32_t part;
        std::int16_t picturePage, secondPage;
        bool outlined;
        auto operator<=>(const Batch&) const = default;
    };
    struct Sorted {
        Batch batch;
        float distance;
        float nearest; // the smallest distance in its batch
        const SceneDrawList::Item* item;
    };

    void Sort(const SceneDrawList& list);
    Instance MakeInstance(const SceneDrawList& list, const SceneDrawList::Item& item,
                          const Batch& batch);
    void SetViewAndLight(ShaderProgram& program, const SceneDrawList& list) const;
    void DrawPass(const SceneDrawList& list, Shader::Pass pass, bool hidesShades = false);
    // Calls `use` for each batch, with its first instance's index and the number of its instances.
    template<class Use>
    void ForEachBatch(Use&& use) const;
    void DrawBatch(ShaderProgram& program, std::size_t first, std::size_t count);
    void DrawOutlines(const SceneDrawList& list, const RenderTarget& target);
    void DrawShades(const SceneDrawList& list);
    void DrawSky(const SceneDrawList& list);
    void DrawSprites(const SceneDrawList& list);
    void UploadBones(const SceneDrawList& list);
    ShaderProgram& Program(std::uint32_t features);

    GpuMeshes _meshes;
    TexturePages _pages;
    ShadowMap _shadows;
    std::map<std::uint32_t, std::unique_ptr<ShaderProgram>> _programs;
    std::set<const ShaderProgram*> _lit; // have this drawing's view and light
    std::unique_ptr<ShaderProgram> _sky, _glowingSky, _sprite, _shade, _smooth;
    std::vector<Sorted> _sorted;
    std::vector<Instance> _instances;
    unsigned _instanceBuffer = 0, _spriteBuffer = 0, _spriteArray = 0, _emptyArray = 0;
    unsigned _bones = 0;
    int _boneRows = 0;
    std::size_t _unflushed = 0; // triangles since the last glFlush
    Mat4 _viewProjection{1};
    Statistics _statistics, _lastFrame;
};

} // namespace engine
