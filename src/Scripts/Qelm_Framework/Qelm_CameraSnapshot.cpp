/*
 * Photographs single models with a camera of its own and writes pictures to PNG files. Creation
 * prepares the camera and a container; a snapshot then places the model in the container, draws
 * it, empties the container and returns a texture. The placing step is static and works on any
 * camera and container, so other code can pose a live model in the same way.
 */
#include "Scripts/Qelm_Framework/Qelm_CameraSnapshot.h"

#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "engine/core/ContentPath.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/render/Camera.h"
#include "engine/render/ImageFile.h"
#include "engine/render/MeshRenderer.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <ctime>
#include <iomanip>
#include <sstream>
#include <utility>

ENGINE_COMPONENT(Qelm_CameraSnapshot);

using engine::SceneObject;
using engine::Vec3;

// Relies on DestroyNow taking the child out at once: with a delayed removal, child(0) would stay
// the same and the loop wouldn't end.
static void Empty(SceneObject& container) {
    while (SceneObject* child = container.child(0)) {
        child->DestroyNow();
    }
}

void Qelm_CameraSnapshot::OnCreated() {
    _containerSnapshot = &object().AddChild("_containerSnapshot");
    _camera = GetComponent<engine::Camera>();
    if (!_camera) _camera = &object().AddComponent<engine::Camera>();
    _camera->SetEnabled(false); // it draws on demand only
    _camera->orthographic = true;
    _camera->clear = engine::CameraClear::Color;
    _camera->background = {0, 0, 0, 0};
    _camera->nearPlane = 0.1f;
    _camera->subject = _containerSnapshot;
}

engine::TextureRef Qelm_CameraSnapshot::TakeObjectSnapshot(SceneObject* object,
                                                           const Qelm_SnapshotPose& pose) {
    if (!object) return nullptr;
    // No shadows: they would take longer than all the rest, and are hardly seen in a small picture.
    for (auto* part : object->GetComponentsBelow<engine::MeshRenderer>()) {
        part->castsShadow = false;
    }
    AligntObjectForSnapshotOnCamera(*object, *_camera, *_containerSnapshot, pose);
    engine::Image picture = _camera->Snapshot(pose.width, pose.height);
    picture.hasMipmaps = true; // the same picture serves large panels and small cards
    // The model was moved into the container, so this destroys it too. It has to come after the
    // drawing.
    Empty(*_containerSnapshot);
    return std::make_shared<engine::Texture>(std::move(picture));
}

void Qelm_CameraSnapshot::AligntObjectForSnapshotOnCamera(SceneObject& object,
                                                          engine::Camera& camera,
                                                          SceneObject& container,
                                                          const Qelm_SnapshotPose& pose) {
    const auto& box = Qelm_SceneObjectUtils::AddBoxCollider(object);
    const Vec3 center = box.center(), size = box.size();
    // The lower bound keeps the view's size above zero for an empty or single-point model.
    const float largest = std::max({size.x, size.y, size.z, 0.001f});
    // A model with a square base needs more room: turned by the pose, it looks wider.
    const float ratio = size.x > 0 ? size.z / size.x : 0;
    const float room = ratio >= 0.8f && ratio <= 1.2f ? 1.2f : 1;
    // A box of 2 by 1 by 2.2 has a ratio of 1.1 and so gets room 1.2: with a factor of 1.5 the
    // size is 2.2 * 1.2 / 1.5 = 1.76.
    camera.orthographicSize = largest * room / std::max(pose.sizeFactor, 0.001f);

    // Destroys the previous model, so the new object must not be in this container already.
    Empty(container);
    object.SetParent(&container.AddChild("model"));
    // Brings the box's centre to the container's origin, so that the pose turns the model about
    // its middle.
    object.SetLocalPosition(-center);
    object.SetLocalRotation(engine::Quat(1, 0, 0, 0));
    container.SetPosition(camera.object().position() + pose.position);
    container.SetLocalEuler(pose.rotation);
    container.SetLocalScale(pose.scale);
}

// --- Files ---

static std::string NameFromTime() {
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    // Counts tenths of a millisecond, 10,000 to the second: 123,456 parts are 12 seconds and a
    // remainder of 3456. A remainder of 7 is written as 0007, which keeps names of equal length
    // and in order.
    const auto parts = std::chrono::duration_cast<std::chrono::microseconds>(now).count() / 100;
    const std::time_t seconds = parts / 10'000;
    std::ostringstream name;
    name << std::put_time(std::localtime(&seconds), "%Y-%m-%d-%H-%M-%S-") << std::setw(4)
         << std::setfill('0') << parts % 10'000;
    return name.str();
}

bool Qelm_CameraSnapshot::SavePNG(const engine::Image& picture, std::string filename,
                                  std::filesystem::path directory) {
    constexpr std::string_view Forbidden = "<>:\"/\\|?*"; // some systems refuse them in names
    for (char& character : filename) {
        // Without the cast, bytes of non-English letters could be negative where char is signed,
        // and would pass for control characters.
        const bool isControl = static_cast<unsigned char>(character) < ' ';
        if (isControl || Forbidden.find(character) != Forbidden.npos) character = '_';
    }
    // Replaces dots at the end only: "a.b.." becomes "a.b__".
    for (auto end = filename.rbegin(); end != filename.rend() && *end == '.'; ++end) {
        *end = '_';
    }
    // Replacing keeps the length, so the name is empty here only if it was passed empty.
    if (filename.empty()) filename = NameFromTime();
    if (directory.empty()) directory = engine::ContentPath("../Snapshots");
    std::error_code failure; // ignored: SavePng reports it
    std::filesystem::create_directories(directory, failure);
    return engine::SavePng(picture, directory / (filename + ".png"));
}
