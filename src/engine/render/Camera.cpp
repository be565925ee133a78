/*
 * Turns a camera's settings and its object's position and rotation into matrices, and converts
 * points between the world and the screen with them. Enabled cameras are listed in the Stage,
 * which also takes the snapshots. Sizes and the aspect come from the camera's own picture if it
 * has one, otherwise from the screen.
 */
#include "engine/render/Camera.h"

#include "engine/core/Fields.h"
#include "engine/core/World.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Screen.h"
#include "engine/render/Stage.h"

#include <algorithm>
#include <glm/gtc/matrix_transform.hpp>

namespace engine {

ENGINE_COMPONENT(Camera);

Camera::Camera() = default;
Camera::~Camera() = default;

void Camera::Fields(FieldList& f) {
    f("orthographic", orthographic)("fieldOfView", fieldOfView);
    f("orthographicSize", orthographicSize)("nearPlane", nearPlane)("farPlane", farPlane);
    f("drawOrder", drawOrder)("clear", clear)("background", background);
    f.Optional("subject", subject);
}

void Camera::OnEnabled() {
    world().System<Stage>().cameras.push_back(this);
}
void Camera::OnDisabled() {
    std::erase(world().System<Stage>().cameras, this);
}

Camera* Camera::Main(const World& world) {
    for (Camera* camera : const_cast<World&>(world).System<Stage>().cameras) {
        if (!camera->_picture) return camera;
    }
    return nullptr;
}

Mat4 Camera::ViewMatrix() const {
    // Ignores the scale that the object may have.
    const glm::mat3 turn = glm::mat3_cast(glm::conjugate(object().rotation()));
    // The point is moved first and turned second; the conjugate of a unit quaternion is its
    // inverse.
    return Mat4(turn) * glm::translate(Mat4(1), -object().position());
}

Mat4 Camera::ProjectionMatrix(float aspect) const {
    if (!orthographic)
        return glm::perspectiveLH_NO(glm::radians(fieldOfView), aspect, nearPlane, farPlane);
    const float height = orthographicSize, width = height * aspect;
    return glm::orthoLH_NO(-width, width, -height, height, nearPlane, farPlane);
}

static Vec2 PictureSize(const Camera& camera) {
    if (const TextureRef& picture = camera.picture()) return {picture->width(), picture->height()};
    return camera.world().System<Screen>().size();
}

float Camera::ScreenAspect() const {
    const Vec2 size = PictureSize(*this);
    // The height counts as at least 1, so that a picture without height doesn't divide by zero.
    return size.x / std::max(size.y, 1.0f);
}

Vec3 Camera::WorldToScreen(const Vec3& point) const {
    const Vec4 seen = ViewMatrix() * Vec4(point, 1);
    const Vec4 clip = ProjectionMatrix(ScreenAspect()) * seen;
    const Vec2 size = PictureSize(*this);
    return {(clip.x / clip.w * 0.5f + 0.5f) * size.x, (clip.y / clip.w * 0.5f + 0.5f) * size.y,
            seen.z};
}

Ray Camera::ScreenRay(const Vec2& pixel) const {
    // Maps pixels to -1..1, the reverse of WorldToScreen: in a picture 800 wide, pixel 600 becomes
    // 0.5.
    const Vec2 place = pixel / PictureSize(*this) * 2.0f - 1.0f;
    const Mat4 back = glm::inverse(ProjectionMatrix(ScreenAspect()) * ViewMatrix());
    const auto at = [&](float depth) {
        const Vec4 point = back * Vec4(place, depth, 1);
        return Vec3(point) / point.w;
    };
    // Depth -1 is the near plane and 1 the far plane, as the _NO projections define it. The ray
    // therefore starts on the near plane, not at the eye.
    const Vec3 from = at(-1);
    return {from, glm::normalize(at(1) - from)};
}

Image Camera::Snapshot(int width, int height) const {
    return world().System<Stage>().Snapshot(*this, width, height);
}

TextureRef Camera::ShowInPicture(int width, int height) {
    // Calls with the same size return the same picture. Another size makes a new one, and the
    // camera no longer draws into the old one, even if it is still shown somewhere.
    if (!_picture || _picture->width() != width || _picture->height() != height) {
        _target.reset();
        _picture = std::make_shared<Texture>(Image{width, height, Image::Format::Rgba, {}});
    }
    return _picture;
}

} // namespace engine
