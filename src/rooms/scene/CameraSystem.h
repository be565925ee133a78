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
// avatar or is passed on to the walk manager. Other code can take the camera over for a while: it
// then follows an object, or glides to a position and reports when it has arrived.
//
// This component's object marks the point of the room to look at; the CameraTarget follows it.
class CameraSystem : public engine::Component {
public:
    using Hits = std::vector<engine::RayHit>; // nearest first

    engine::Event<const Hits&, bool /* canMoveCamera */> OnClickToWalk;
    engine::Event<AbstractAvatarController&> OnUserSelected;
    engine::Event<> OnInterruptAvatarWalk;
    engine::Event<engine::SceneObject&> OnLookAtObjectReached;

    void Fields(engine::FieldList& f) override;

    // --- Where it looks ---
    void SetDirectPosition(const engine::Vec3& position); // without gliding
    void SetLookAtObject(engine::SceneObject& target, const engine::Vec3& offset = engine::Vec3(0),
                         engine::Callback<void()> callback = {});
    void SetLookAtPosition(const engine::Vec3& position,
                           const engine::Vec3& offset = engine::Vec3(0),
                           engine::Callback<void()> callback = {});
    void SetObjectToFollow(engine::SceneObject& target, bool isAvatarAndCanBeInterrupt);
    void StopFollowingObject();
    void InterruptWalk(); // stops following, if that may be interrupted

    // Shows a closer view of an object until SetCloserCameraOff is called.
    void SetCloserCameraOn(engine::SceneObject& target);
    void SetCloserCameraOff();

    // --- Lens and zoom; the zoom is the distance to what it looks at ---
    void SetFieldOfView(float degrees); // narrow screens show more height instead of less width
    void SetZoomRange(float minZoom, float maxZoom);
    void SetCameraZoomMoveForward(float zoomValue);

    // --- What the player may do ---
    Permission canMoveCamera;
    Permission canSelectUser;
    engine::Vec3 limitsTopLeft{-18, 0, -18}, limitsDownRight{47, 0, 67}; // only x and z are used
    // True: the view follows the height of the ground.
    bool canMakeRayCastForYPosition = false;

    bool HasDragScene() const { return _hasDragTheScene; } // the touch has become a drag

    // --- What lies under a point of the screen ---
    static Hits GetRaycastHit(); // under the pointer
    static Hits GetRaycastHit(const engine::Vec2& screenPoint);
    static AbstractAvatarController* GetAvatarUnderRay(const Hits& hits);

    engine::Camera* GetActiveCamera() const;

    // Sets how many seconds the camera takes to change to `virtualCamera` (time0) and back (time1).
    static void ConfigureBlendCamera(engine::VirtualCamera& virtualCamera, float time0,
                                     float time1);

protected:
    void OnCreated() override;
    void OnUpdate() override;

private:
    bool FollowOrGlide(); // true: the player can't move the view in this frame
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
    float _fieldOfView = 0;                // 0: keeps the scene's own
    engine::Vec3 _viewDirection{0, 0, -1}; // from what it looks at to the camera
    float _followOffsetMagnitude = 70;     // the distance that the camera eases to
    float _zoomEasePerSecond = 10;

    engine::Ref<engine::SceneObject> _objectToFollow, _lookAtObject;
    engine::Vec3 _offsetLookAtObject{0};
    engine::Callback<void()> _callbackSetLookAtObject;
    bool _isAvatarAndCanBeInterrupt = false;

    std::vector<int> _fingers; // ids of the fingers that are down, except on the interface
    float _fingerDistance = 0; // between two fingers, in pixels
    bool _isMouseDown = false;
    bool _hasDragTheScene = false, _hasPinch = false, _canWalkOnMouseUp = true;
    engine::Vec2 _lastMousePosition{0}, _clickMousePosition{0};
    engine::Vec2 _swing{0};    // last movement of the drag, in pixels per FrameSeconds
    engine::Vec2 _inputDir{0}; // movement of the view: to the right, and into the picture
    int _countRaycastFrecuence = 0;
};
