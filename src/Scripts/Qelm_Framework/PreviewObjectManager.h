#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

namespace engine {
class Camera;
}

// Base of panels that show a single model in three dimensions. The model stands in a container of
// its own, which only the panel's camera sees; both lie in the panel's container:
//
//     <object name="picture"><CameraPicture camera="_camera"/></object>
//     <object name="_containerPreview3DObject"/>
//     <object name="_camera"><Camera clear="Color"/></object>
class PreviewObjectManager : public Qelm_UI_AbstractElement {
public:
    void Fields(engine::FieldList& f) override;

    // Opens the panel with that model, which now belongs to it, in place of the one before.
    void StartPreview(engine::SceneObject& object);

protected:
    void OnCreated() override;

private:
    engine::Ref<engine::Camera> _camera;
    engine::Ref<engine::SceneObject> _containerPreview3DObject;
    float sizeFactor = 1.2f; // the larger, the larger the model in the picture
};
