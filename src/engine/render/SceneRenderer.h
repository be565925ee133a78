#pragma once

#include "engine/render/DrawList.h"
#include "engine/render/GpuMeshes.h"
#include "engine/render/TexturePages.h"

#include <array>
#include <map>
#include <memory>
#include <vector>

namespace engine {

class RenderTarget;
class ShaderProgram;

// Draws draw lists. Surfaces that differ only in place, colour and picture go in one call.
class SceneRenderer {
public:
    SceneRenderer();
    ~SceneRenderer();

    void Draw(const DrawList& list, RenderTarget& target);
    void EndFrame();

    struct Statistics {
        std::size_t triangles = 0, drawCalls = 0;
    };
    const Statistics& statistics() const { return _statistics; } // since EndFrame

private:
    // What is given to the shader for each surface.
    struct Instance {
        std::array<Vec4, 3> place;
        Vec4 color, uv, values, uv2, color2;
    };
    // Surfaces that one call can draw.
    struct Batch {
        Shader::Pass pass;
        std::uint32_t features;
        const Mesh* mesh;
        std::uint32_t part;
        std::int16_t picturePage, secondPage;
        auto operator<=>(const Batch&) const = default;
    };
    struct Sorted {
        Batch batch;
        float distance;
        const DrawList::Item* item;
    };

    void Sort(const DrawList& list);
    Instance MakeInstance(const DrawList& list, const DrawList::Item& item, const Batch& batch);
    void DrawPass(const DrawList& list, Shader::Pass pass);
    void DrawSky(const DrawList& list);
    void DrawSprites(const DrawList& list);
    void UploadBones(const DrawList& list);
    ShaderProgram& Program(std::uint32_t features);

    GpuMeshes _meshes;
    TexturePages _pages;
    std::map<std::uint32_t, std::unique_ptr<ShaderProgram>> _programs;
    std::unique_ptr<ShaderProgram> _sky, _sprite;
    std::vector<Sorted> _sorted;
    std::vector<Instance> _instances;
    unsigned _instanceBuffer = 0, _spriteBuffer = 0, _spriteArray = 0, _emptyArray = 0;
    unsigned _bones = 0;
    int _boneRows = 0;
    Mat4 _viewProjection{1};
    Statistics _statistics;
};

} // namespace engine
