/*
 * Counts the triangles a list describes: two for each sprite, one per three indices otherwise.
 */
#include "engine/render/SceneDrawList.h"

namespace engine {

std::size_t SceneDrawList::CountTriangles() const {
    std::size_t count = sprites.size() * 2;
    for (const Item& item : items)
        count += item.mesh->parts()[item.part].indexCount / 3;
    return count;
}

} // namespace engine
