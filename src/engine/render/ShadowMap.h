#pragma once

#include "engine/core/Fingerprint.h"
#include "engine/render/SceneDrawList.h"

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

namespace engine {

class GpuMeshes;
class ShaderProgram;

// The shadow map of the key light: how far from the light things are, blurred so that one look-up
// gives a soft shadow. It is blurred twice, a little for the shadow and widely for the darkness in
// corners and under things. It is drawn anew only when something that casts a shadow has moved. The
// last few maps are kept, since several cameras may see different things. Skinned meshes aren't in
// it, as they never stand still.
class ShadowMap {
public:
    ~ShadowMap();

    // pictureSize: the picture's width. For a small picture the map gets fewer texels.
    SceneDrawList::Shadows Update(const SceneDrawList& list, GpuMeshes& meshes, int pictureSize);
    std::size_t drawCalls() const { return _drawCalls; } // in the last update

private:
    struct Caster;
    struct Kept {
        SceneDrawList::Shadows shadows; // their version: `_uses` when they were drawn
        Fingerprint fingerprint;        // changes with the meshes and their matrices
        Fingerprint things;             // changes with the meshes, not with their matrices
        std::uint64_t lastUse = 0;
        float part = 1; // the fraction of the textures' width and height in use
        float texelsPerUnit = 1;
        unsigned frame = 0;
    };

    std::vector<Caster> FindCasters(const SceneDrawList& list) const;
    bool FindKept(const Fingerprint& fingerprint, const Fingerprint& things, bool areMany);
    int SideOf(int texture) const; // the used width of a texture, in texels
    void Frame(const std::vector<Caster>& casters, const Vec3& direction);
    void DrawCasters(const std::vector<Caster>& casters, GpuMeshes& meshes);
    void Blur(float softness);
    void MakeTargets();

    static constexpr int kSize = 1024;

    std::array<Kept, 4> _kept;
    Kept* _current = &_kept[0];
    std::uint64_t _uses = 0;
    bool _canDraw = true;
    std::size_t _drawCalls = 0;
    std::unique_ptr<ShaderProgram> _depth, _blur;
    unsigned _instances = 0, _empty = 0;
    unsigned _sharp = 0, _half = 0, _depthBuffer = 0;
    unsigned _sharpFrame = 0, _halfFrame = 0;
};

} // namespace engine
