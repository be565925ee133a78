#pragma once

#include "engine/core/Component.h"
#include "engine/core/Math.h"
#include "engine/render/Texture.h"

#include <filesystem>
#include <string>

namespace engine {
class Camera;
}

// How a model stands before the camera that takes its picture.
struct Qelm_SnapshotPose {
    int width = 256, height = 256; // pixels
    engine::Vec3 position{0, 0, 5};
    engine::Vec3 rotation{-19, 52, -22.7f}; // degrees
    engine::Vec3 scale{1};
    float sizeFactor = 1.5f; // a larger factor shows a larger model
};

// Takes pictures of single models, on a transparent background. It brings its own camera, which
// draws nothing else.
class Qelm_CameraSnapshot : public engine::Component {
public:
    // Takes the picture and destroys the object. Returns null if there is no object.
    engine::TextureRef TakeObjectSnapshot(engine::SceneObject* object,
                                          const Qelm_SnapshotPose& pose);

    // Puts the object into the container, and the container before the camera, so that the object
    // fills the picture.
    static void AligntObjectForSnapshotOnCamera(engine::SceneObject& object, engine::Camera& camera,
                                                engine::SceneObject& container,
                                                const Qelm_SnapshotPose& pose);

    // For developers. The default name is the date and time; the default folder is `Snapshots`,
    // beside the content. Returns false, with a line in the log, if the file can't be written.
    static bool SavePNG(const engine::Image& picture, std::string filename,
                        std::filesystem::path directory);

protected:
    void OnCreated() override;

private:
    engine::Ref<engine::SceneObject> _containerSnapshot;
    engine::Ref<engine::Camera> _camera;
};
