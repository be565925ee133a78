// The components of the scene tools/Walking: a figure goes where one clicks.

#include "engine/animation/Animator.h"
#include "engine/assets/Assets.h"
#include "engine/core/Fields.h"
#include "engine/core/SceneObject.h"
#include "engine/core/World.h"
#include "engine/input/Input.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"

namespace {

// Loads walkable ground that was computed before. Disabling this component removes it for good.
class NavMeshLoadNavmesh : public engine::Component {
public:
    void Fields(engine::FieldList& f) override { f("m_NavMeshData", m_NavMeshData); }

protected:
    void OnStarted() override {
        auto& navigation = world().System<engine::Navigation>();
        navigation.SetMesh(world().System<engine::Assets>().Get<engine::NavMesh>(m_NavMeshData));
    }
    // Takes the ground from the whole world's navigation, even if something else has set another
    // mesh in the meantime.
    void OnDisabled() override { world().System<engine::Navigation>().SetMesh(nullptr); }

private:
    std::string m_NavMeshData; // the asset's key
};
ENGINE_COMPONENT(NavMeshLoadNavmesh);

// Sends the agent to the point of the physics world that a touch hits, and passes the agent's
// speed to the animator. Camera and agent come from the scene's fields, while the animator is
// looked up below this object on creation.
class NavMeshPlayerController : public engine::Component {
public:
    void Fields(engine::FieldList& f) override { f("cam", cam)("agent", agent); }

protected:
    void OnCreated() override { _animator = object().GetComponentBelow<engine::Animator>(); }
    void OnUpdate() override {
        for (const engine::Touch& touch : world().System<engine::Input>().touches()) {
            // Only the start of a touch counts, so a finger that is held or dragged doesn't set a
            // new destination in each frame.
            if (touch.phase != engine::Touch::Phase::Began) continue;
            const auto hit =
                world().System<engine::Physics>().Raycast(cam->ScreenRay(touch.position));
            // A ray into the void keeps the old destination. If several touches begin in one
            // frame, the last one that hits wins.
            if (hit) agent->SetDestination(hit->point);
        }
        // Stands outside the loop, so the animator follows the speed in frames without touches
        // too. A velocity of (3, 0, 4) gives 5.
        _animator->SetFloat("Velocity", glm::length(agent->velocity()));
    }

private:
    engine::Ref<engine::Camera> cam;
    engine::Ref<engine::NavAgent> agent;
    engine::Ref<engine::Animator> _animator;
};
ENGINE_COMPONENT(NavMeshPlayerController);

} // namespace
