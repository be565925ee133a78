#pragma once

#include "engine/core/Component.h"
#include "engine/core/Math.h"

#include <vector>

namespace engine {

// Walks its object over the scene's ground. If the ground isn't ready yet, the agent waits for it.
// If the destination can't be reached, it walks as near to it as possible.
class NavAgent : public Component {
public:
    void Fields(FieldList& f) override;

    float speed = 3.5f;         // units per second
    float acceleration = 8;     // also for slowing down before the end
    float angularSpeed = 120;   // degrees per second when it turns to face its path
    float stoppingDistance = 0; // how far from the destination it stops

    void SetDestination(const Vec3& destination);
    const Vec3& destination() const { return _destination; }
    void Stop(); // at once, where it stands

    bool isPathPending() const { return _pending; }
    bool hasPath() const { return !_corners.empty(); }
    float remainingDistance() const; // along the path; 0 without a path
    Vec3 velocity() const { return _direction * _pace; }

protected:
    void OnCreated() override;
    void OnUpdate() override;
    void OnDisabled() override { Stop(); }

private:
    void FindWay();
    void FindWayAgain();
    void Walk(float distance);
    void Face(float degrees);

    Vec3 _destination{0};
    bool _pending = false;
    std::vector<Vec3> _corners; // the corners of the path that are still ahead
    Vec3 _position{0};          // where the agent last put the object
    Vec3 _direction{0, 0, 1};
    float _pace = 0;
};

} // namespace engine
