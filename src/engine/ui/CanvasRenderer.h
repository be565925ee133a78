#pragma once

#include "engine/ui/DrawList.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace engine {

class RenderTarget;
class ShaderProgram;

// Draws a draw list with OpenGL. It reorders quads that don't overlap, so that many elements need
// only few draw calls.
class CanvasRenderer {
public:
    CanvasRenderer();
    ~CanvasRenderer();

    void Draw(const DrawList& list, RenderTarget& target);

    int drawCalls() const { return static_cast<int>(_batches.size()); } // in the last drawing

private:
    // Quads that one call draws, since they share a kind and a texture. Plain ones have neither a
    // rounded clip nor a radial fill, which cost much in each pixel.
    struct Batch {
        DrawQuad::Kind kind;
        bool plain;
        std::uint16_t texture;
        std::vector<std::uint32_t> quads;
        int first = 0;
    };

    void Sort(const DrawList& list);
    void Fill(const DrawList& list);

    std::unique_ptr<ShaderProgram> _programs[3][2]; // by kind, and whether plain
    unsigned _vertices = 0, _instances = 0;
    std::vector<Batch> _batches;
    std::uint64_t _drawn = 0; // version of the list that `_instances` holds
};

} // namespace engine
