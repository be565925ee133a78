#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

namespace engine {
class Camera;
}

// Base of panels that show a single model in three dimensions. The model stands in a container of
// its own, which only the panel's camera sees. The panel's container holds:
//
//     <object name="picture"><CameraPicture camera="_camera"/></object>
//     <object name="_containerPreview3DObject"/>
//     <object name="_camera"><Camera clear="Color"/></object>
class PreviewObjectManager : public Qelm_UI_AbstractElement {
public:
    void Fields(engine::FieldList& f) override;

    // Opens the panel with this model, which replaces the last one. The panel owns it.
    void StartPreview(engine::SceneObject& object);

protected:
    void OnCreated() override;

private:
    engine::Ref<engine::Camera> _camera;
    engine::Ref<engine::SceneObject> _containerPreview3DObject;
    float sizeFactor = 1.2f; // a larger factor shows a larger model
};
