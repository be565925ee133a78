#pragma once

#include "data/outside/DropsAndRankings.h"
#include "engine/core/Component.h"

struct DropSystemGenericPool;

namespace engine {
class Collider;
}

// A drop that lies in the forest or the park. When the player's avatar walks into it, the server is
// asked whether the player gets it. Until the answer comes, the drop stays where it is. Needs a
// trigger.
class GenericDropSystemController : public engine::Component {
public:
    void Initialize(const engine::SceneObject& spot, engine::SceneObject& container,
                    const DropSystemDropInstanceData& drop, bool flagSound);

    // Shows that the player has got the drop, then returns it to the pool.
    void UserCollect(DropSystemGenericPool& pool);

    const DropSystemDropInstanceData& dropItem() const { return _dropItem; }
    bool IsActive() const { return _isActive; } // false once the player has got the drop
    bool isAskedFor() const { return _hasSent; }

protected:
    void OnCreated() override;
    virtual void OnInit(bool flagSound);
    virtual void OnWalkedInto(engine::Collider&) {} // by the player, who may get it
    virtual void ReturnToPool(DropSystemGenericPool& pool);

private:
    void Enter(engine::Collider& who);

    DropSystemDropInstanceData _dropItem;
    bool _hasSent = false; // the server has been asked whether the player gets it
    bool _isActive = false;
};
