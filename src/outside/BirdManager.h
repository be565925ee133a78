#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "engine/core/Fields.h"
#include "outside/AbstractStationManager.h"

class BirdController;

// The birds of the forest, and what they bring.
class BirdManager final : public AbstractStationManager, public IReceiveTrama {
public:
    void Fields(engine::FieldList& f) override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

    BirdController* GetBirdControllerFromId(int idBird) const; // they are counted from 1
    void ShowAnimatedReward(const BirdController& bird, const std::vector<StructItemData>& reward);

protected:
    void OnCreated() override;

private:
    engine::Ref<engine::SceneObject> _bird;      // what each bird of the model gets
    engine::Ref<engine::SceneObject> _birdTimer; // and what is shown at its nest
    engine::Ref<engine::SceneObject> _canvasBird;
    std::vector<engine::Ref<BirdController>> _listBirdController;
};
