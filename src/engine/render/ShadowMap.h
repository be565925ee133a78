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

// Where the key light does not reach: how far from the light things are, blurred so that one look
// at it gives a soft shade. It is blurred twice, a little for the shadow and widely for the
// darkness in corners and under things. Drawn anew only when something has moved that is in the
// light's way, and kept for each of the last few places that were drawn. Figures are not in it,
// since they never stand still.
class ShadowMap {
public:
    ~ShadowMap();

    // A small picture is content with fewer texels.
    SceneDrawList::Shadows Update(const SceneDrawList& list, GpuMeshes& meshes, int pictureSize);
    std::size_t drawCalls() const { return _drawCalls; } // of the last update

private:
    struct Caster;
    struct Kept {
        SceneDrawList::Shadows shadows; // their version: the use that they were drawn for
        Fingerprint fingerprint;        // of what is in it and where
        Fingerprint things;             // the same, wherever it is
        std::uint64_t lastUse = 0;
        float part = 1; // of the textures' sides that is used
        float texelsPerUnit = 1;
        unsigned frame = 0;
    };

    std::vector<Caster> FindCasters(const SceneDrawList& list) const;
    bool FindKept(const Fingerprint& fingerprint, const Fingerprint& things, bool areMany);
    int SideOf(int texture) const; // what is used of it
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
