#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "data/rooms/Tile.h"
#include "engine/core/Component.h"
#include "engine/core/Fields.h"

#include <vector>

// Raises dust along the edges of an object that has been put down, for everyone in the room: around
// the foot of what stands on the floor, and around the back of what hangs on a wall.
class DustManager : public engine::Component, public IReceiveTrama {
public:
    void Fields(engine::FieldList& f) override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

    // `footprint` comes from the catalog, because the model may still be loading.
    void OnAddObject(const std::vector<Tile>& footprint, const Tile& position, FlipTypes flip);

protected:
    void OnStarted() override;

private:
    struct Side;
    static const std::vector<Side>& SidesOf(bool hangs, FlipTypes flip);
    void AddDust(const Tile& cell, const Side& side);

    // Puffs are used again and again; there are as many as the largest object has needed.
    struct Pool {
        engine::Ref<engine::SceneObject> prefab;
        std::vector<engine::Ref<engine::SceneObject>> puffs;
        std::size_t used = 0;
    };
    Pool _big, _small;
};
