/*
 * Points a panel's camera at one container and stands a given model in it. Creation sets up the
 * camera; a preview opens the panel, then scales the view and places the model.
 */
#include "Scripts/Qelm_Framework/PreviewObjectManager.h"

#include "Scripts/Qelm_Framework/Qelm_CameraSnapshot.h"
#include "engine/render/Camera.h"

void PreviewObjectManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_camera", _camera)("_containerPreview3DObject", _containerPreview3DObject);
    f("sizeFactor", sizeFactor);
}

void PreviewObjectManager::OnCreated() {
    Qelm_UI_AbstractElement::OnCreated();
    _camera->orthographic = true;
    _camera->nearPlane = 0.1f;
    _camera->subject = _containerPreview3DObject;
}

void PreviewObjectManager::StartPreview(engine::SceneObject& object) {
    Open();
    // This call empties the container, which destroys the model shown before.
    Qelm_CameraSnapshot::AligntObjectForSnapshotOnCamera(
        object, *_camera, *_containerPreview3DObject, {.sizeFactor = sizeFactor});
}
