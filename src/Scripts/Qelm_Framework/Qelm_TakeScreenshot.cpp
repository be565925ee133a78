/*
 * Renders the camera on its own object at screen size over a transparent background and saves the
 * result as a numbered PNG, in a routine that TakeScreenshot starts.
 */
#include "Scripts/Qelm_Framework/Qelm_TakeScreenshot.h"

#include "Scripts/Qelm_Framework/Qelm_CameraSnapshot.h"
#include "engine/core/Fields.h"
#include "engine/core/World.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"

ENGINE_COMPONENT(Qelm_TakeScreenshot);

void Qelm_TakeScreenshot::Fields(engine::FieldList& f) {
    f("_folder", _folder)("_prefix", _prefix);
}

void Qelm_TakeScreenshot::TakeScreenshot() {
    StartRoutine(Capture());
}

engine::Routine Qelm_TakeScreenshot::Capture() {
    // Static, so several of these components share one count and don't repeat a number within a
    // run.
    static int taken = 0; // the number of pictures in this run
    co_await engine::EndOfFrame();
    co_await engine::EndOfFrame();
    auto& camera = *GetComponent<engine::Camera>();
    const engine::Vec2 size = world().System<engine::Screen>().size();
    // The camera's own settings are put back right after the picture, with no wait between, so
    // normal frames keep their background.
    const auto clear = std::exchange(camera.clear, engine::CameraClear::Color);
    const auto background = std::exchange(camera.background, {0, 0, 0, 0});
    const engine::Image picture =
        camera.Snapshot(static_cast<int>(size.x), static_cast<int>(size.y));
    camera.clear = clear;
    camera.background = background;
    Qelm_CameraSnapshot::SavePNG(picture, _prefix + std::to_string(++taken), _folder);
}
