#pragma once

#include "data/outside/DropsAndRankings.h"
#include "engine/core/Component.h"

struct DropSystemGenericPool;

namespace engine {
class Collider;
}

// A drop that lies in the forest or the park. When the player's avatar walks into it, it asks the
// server for itself; until the answer comes it stays where it is. Beside a trigger.
class GenericDropSystemController : public engine::Component {
public:
    void Initialize(const engine::SceneObject& spot, engine::SceneObject& container,
                    const DropSystemDropInstanceData& drop, bool flagSound);

    // The player has got it: it returns to the pool when it has shown that.
    void UserCollect(DropSystemGenericPool& pool);

    const DropSystemDropInstanceData& dropItem() const { return _dropItem; }
    bool IsActive() const { return _isActive; } // lies there, and the player hasn't got it

protected:
    void OnCreated() override;
    virtual void OnInit(bool flagSound);
    virtual void ReturnToPool(DropSystemGenericPool& pool);

private:
    void Enter(engine::Collider& who);

    DropSystemDropInstanceData _dropItem;
    bool _hasSent = false; // the server has been asked
    bool _isActive = false;
};
