#pragma once

#include "engine/core/Component.h"
#include "engine/core/Math.h"

#include <vector>

namespace engine {

// Walks its object over the scene's ground. A destination that comes before there is ground waits
// for it; one that cannot be reached leads as near to it as possible.
class NavAgent : public Component {
public:
    void Fields(FieldList& f) override;

    float speed = 3.5f;         // units per second
    float acceleration = 8;     // also for slowing down before the end
    float angularSpeed = 120;   // degrees per second, towards where it walks
    float stoppingDistance = 0; // how far from the destination it stops

    void SetDestination(const Vec3& destination);
    const Vec3& destination() const { return _destination; }
    void Stop(); // at once, where it stands

    bool isPathPending() const { return _pending; }
    bool hasPath() const { return !_corners.empty(); }
    float remainingDistance() const; // along the way; 0 without one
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
    std::vector<Vec3> _corners; // still ahead
    Vec3 _position{0};          // where the last step led
    Vec3 _direction{0, 0, 1};
    float _pace = 0;
};

} // namespace engine
