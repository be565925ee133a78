#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/core/Math.h"
#include "engine/physics/Physics.h"
#include "rooms/scene/CameraTarget.h"
#include "rooms/scene/Permission.h"

#include <optional>
#include <vector>

class AbstractAvatarController;

namespace engine {
class Camera;
class CameraBrain;
class VirtualCamera;
struct Touch;
} // namespace engine

// The room's camera. One finger drags the view, two fingers or the wheel zoom; a tap selects an
// avatar or is offered to whoever makes avatars walk. Others take it over for a while: it follows
// an object, or glides to a place and says when it has arrived.
//
// Its own object is the point of the room that is looked at; the CameraTarget follows it.
class CameraSystem : public engine::Component {
public:
    using Hits = std::vector<engine::RayHit>; // nearest first

    engine::Event<const Hits&, bool /* canMoveCamera */> OnClickToWalk;
    engine::Event<AbstractAvatarController&> OnUserSelected;
    engine::Event<> OnInterruptAvatarWalk;
    engine::Event<engine::SceneObject&> OnLookAtObjectReached;

    void Fields(engine::FieldList& f) override;

    // --- Where it looks ---
    void SetDirectPosition(const engine::Vec3& position); // at once
    void SetLookAtObject(engine::SceneObject& target, const engine::Vec3& offset = engine::Vec3(0),
                         engine::Callback<void()> callback = {});
    void SetLookAtPosition(const engine::Vec3& position,
                           const engine::Vec3& offset = engine::Vec3(0),
                           engine::Callback<void()> callback = {});
    void SetObjectToFollow(engine::SceneObject& target, bool isAvatarAndCanBeInterrupt);
    void StopFollowingObject();
    void InterruptWalk(); // ends only what can be interrupted

    // A second, closer view of an object, until it is switched off.
    void SetCloserCameraOn(engine::SceneObject& target);
    void SetCloserCameraOff();

    // --- Lens and zoom; the zoom is the distance to what it looks at ---
    void SetFieldOfView(float degrees); // narrower screens see more above and below instead of less
    void SetZoomRange(float minZoom, float maxZoom);
    void SetCameraZoomMoveForward(float zoomValue);

    // --- What the player may do ---
    Permission canMoveCamera;
    Permission canSelectUser;
    engine::Vec3 limitsTopLeft{-18, 0, -18}, limitsDownRight{47, 0, 67}; // x and z count
    bool canMakeRayCastForYPosition = false;                             // the ground has hills

    bool HasDragScene() const { return _hasDragTheScene; } // the finger that is down is no tap

    // --- What lies under a point of the screen ---
    static Hits GetRaycastHit(); // under the pointer
    static Hits GetRaycastHit(const engine::Vec2& screenPoint);
    static AbstractAvatarController* GetAvatarUnderRay(const Hits& hits);

    engine::Camera* GetActiveCamera() const;

    // How long the way to that view takes, and the way back from it.
    static void ConfigureBlendCamera(engine::VirtualCamera& virtualCamera, float time0,
                                     float time1);

protected:
    void OnCreated() override;
    void OnUpdate() override;

private:
    bool FollowOrGlide(); // true: the player moves nothing in this frame
    void HandleFingers();
    void ForgetFingers();
    void Press(const engine::Vec2& pointer);
    void Drag(const engine::Vec2& pointer, float seconds);
    void DragToTheEnd(const engine::Touch& finger);
    void Release(std::optional<engine::Vec2> pointer);
    void Throw();
    void Tap(const engine::Vec2& pointer);
    void InputKeyboard(); // for developers: the arrow keys move the view
    void FitLens();
    void HandleZoom();
    void Zoom(float change, float easePerSecond);
    void Move();
    float GroundHeight(const engine::Vec3& position) const;
    float PartOfZoom() const; // 0 for near views, 1 for far ones

    engine::Ref<engine::CameraBrain> brain;
    engine::Ref<engine::VirtualCamera> virtualCamera, virtualCameraCloser;
    engine::Ref<CameraTarget> cameraTarget;
    engine::Ref<engine::SceneObject> alignCameraToposition;

    float minZoom = 30, maxZoom = 70;
    float _fieldOfView = 0;                // 0: as the scene has it
    engine::Vec3 _viewDirection{0, 0, -1}; // from what it looks at to the camera
    float _followOffsetMagnitude = 70;     // the distance that it has, or is on its way to
    float _zoomEasePerSecond = 10;

    engine::Ref<engine::SceneObject> _objectToFollow, _lookAtObject;
    engine::Vec3 _offsetLookAtObject{0};
    engine::Callback<void()> _callbackSetLookAtObject;
    bool _isAvatarAndCanBeInterrupt = false;

    std::vector<int> _fingers; // that are down in the room
    float _fingerDistance = 0; // between two
    bool _isMouseDown = false;
    bool _hasDragTheScene = false, _hasPinch = false, _canWalkOnMouseUp = true;
    engine::Vec2 _lastMousePosition{0}, _clickMousePosition{0};
    engine::Vec2 _swing{0};    // pixels that it made in a frame of the usual length
    engine::Vec2 _inputDir{0}; // to the right and into the picture
    int _countRaycastFrecuence = 0;
};
