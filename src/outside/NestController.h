#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "avatars/AbstractStationController.h"
#include "engine/core/SceneObject.h"

class BirdController;

// A nest of the forest. A tap sends its bird out for energy, or takes what it has brought.
class NestController final : public AbstractStationController, public IReceiveTrama {
public:
    // From where guided scenes look at it.
    static constexpr engine::Vec3 alignCameraPosition1{-1.8f, -3, 4.5f};
    static constexpr engine::Vec3 alignCameraPosition2{-1.8f, -3, 4.5f};

    // Asks the server where the bird is.
    void SetBird(int idBird, BirdController& bird);

    StationType stationType() const override { return StationType::NEST; }
    float minDistance() const override { return 4; }
    engine::Vec3 GetDestinationPoint() const override { return object().position(); }
    int GetId() const override { return _idBird; }
    void OnTap() override;
    BirdController* GetBirdController() const { return _birdController; }

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

private:
    void AssumeAtHome(); // unless it is known where the bird is

    int _idBird = 0;
    engine::Ref<BirdController> _birdController;
    double _waitingServerFlyResponse = 0; // until then
};
