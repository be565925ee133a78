#pragma once

#include "Scripts/Qelm_Framework/Qelm_Loader.h"

class ExtraPropsManager;
class ObjectRoomController;

// Loads the model of an object in the room. Until the model is loaded, or for good if it can't be
// read, blocks show which cells the object takes.
class ObjectRoomLoader : public engine::Component, public IReceiveLoadedItem {
public:
    void Initialice(ObjectRoomController& controller);
    void ReceiveLoadedItem(Qelm_LoaderAbstractItem& item) override;

private:
    void CreateBlockPreview();
    void TakeModel(engine::SceneObject& model);

    engine::Ref<engine::SceneObject> containerBlocks;
    engine::Ref<ObjectRoomController> _objectRoomController;
    engine::Ref<ExtraPropsManager> _extraProperties; // null: the object isn't interactive
};
