#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "engine/core/Component.h"

class ExtraPropsManager;
class ObjectRoomController;

// One interactive property of an object. A tap asks the server for the next state. The server's
// message then changes the object for everyone in the room: its record, the cells that it takes and
// its look. It also plays a sound.
class AbstractExtraProp : public engine::Component, public IReceiveTrama {
public:
    void Initialice(ExtraPropsManager& manager, ObjectRoomController& object,
                    ObjectExtraPropsObjCat property);

    void ShowCurrentState();
    void OnObjectSelected();
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    virtual bool IsReady() const { return true; }
    enum class Entry { Quiet, Played };
    virtual void Show(int state, Entry entry) = 0;
    virtual void OnPartDressed(engine::SceneObject&) {}

    ExtraPropsManager& extraPropsManager() const { return *_extraPropsManager; }
    ObjectRoomController& objectRoomController() const { return *_objectRoomController; }
    const ObjectExtraPropsObjCat& extraProp() const { return _extraProp; }

private:
    ObjectExtraPropsInstance* Instance() const; // its state in the record; null: it has none
    bool IsState(int state) const {
        return state >= 0 && state < static_cast<int>(_extraProp.states.size());
    }
    void ChangeState(int state);

    ExtraPropsManager* _extraPropsManager = nullptr; // these two are on the same object
    ObjectRoomController* _objectRoomController = nullptr;
    ObjectExtraPropsObjCat _extraProp;
    bool _waitingServer = false; // one tap at a time
};
