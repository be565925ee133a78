#pragma once

#include "engine/core/Component.h"
#include "engine/core/Enum.h"
#include "engine/core/Math.h"
#include "engine/render/Texture.h"

#include <memory>

namespace engine {

class RenderTarget;

NAMED_ENUM(CameraClear, Sky, Color, Nothing);

// Looks along its object's forward direction and draws what it sees, either to the screen or into a
// picture of its own.
class Camera : public Component {
public:
    Camera();
    ~Camera() override;
    void Fields(FieldList& f) override;

    bool orthographic = false;
    float fieldOfView = 60;     // degrees from top to bottom
    float orthographicSize = 5; // half the height that is seen, in world units
    float nearPlane = 0.3f, farPlane = 200;
    int drawOrder = 0; // smaller ones draw first
    CameraClear clear = CameraClear::Sky;
    Color background{0, 0, 0, 0};

    // When set, the camera sees only what is below this object, in a light of its own, and no other
    // camera sees that. Otherwise it sees everything but the subjects of other cameras.
    Ref<SceneObject> subject;

    // The first active camera that draws to the screen; null when there is none.
    static Camera* Main(const World& world);

    Mat4 ViewMatrix() const;
    Mat4 ProjectionMatrix(float aspect) const;

    // Converts between the world and the screen, in pixels from the lower left corner. The result's
    // z is the distance along the view; it is negative behind the camera.
    Vec3 WorldToScreen(const Vec3& world) const;
    Ray ScreenRay(const Vec2& pixel) const;

    // Draws at once and returns the pixels. A transparent background stays transparent.
    Image Snapshot(int width, int height) const;

    // Returns a picture that can be shown anywhere. From now on the camera draws into it, not to
    // the screen.
    TextureRef ShowInPicture(int width, int height);
    const TextureRef& picture() const { return _picture; }

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Stage;
    float ScreenAspect() const;

    TextureRef _picture;
    std::unique_ptr<RenderTarget> _target; // made when first drawn
};

} // namespace engine
