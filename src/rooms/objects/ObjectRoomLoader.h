#pragma once

#include "Scripts/Qelm_Framework/Qelm_Loader.h"

class ExtraPropsManager;
class ObjectRoomController;

// Brings the model of an object that stands in the room. Until it is there, or for good when it
// cannot be read, blocks show which cells the object takes.
class ObjectRoomLoader : public engine::Component, public IReceiveLoadedItem {
public:
    void Initialice(ObjectRoomController& controller);
    void ReceiveLoadedItem(Qelm_LoaderAbstractItem& item) override;

private:
    void CreateBlockPreview();
    void TakeModel(engine::SceneObject& model);

    engine::Ref<engine::SceneObject> containerBlocks;
    engine::Ref<ObjectRoomController> _objectRoomController;
    engine::Ref<ExtraPropsManager> _extraProperties; // null: a tap changes nothing about it
};
