#pragma once

#include "avatars/AbstractStationController.h"
#include "engine/core/SceneObject.h"

class BirdController;
class BirdManager;
struct BirdState;

// A nest of the forest. A tap sends its bird out, which costs energy, or takes the gift that the
// bird has brought.
class NestController final : public AbstractStationController {
public:
    // Camera offsets with which the guides show the nest.
    static constexpr engine::Vec3 alignCameraPosition1{-1.8f, -3, 4.5f};
    static constexpr engine::Vec3 alignCameraPosition2{-1.8f, -3, 4.5f};

    void SetBird(int idBird, BirdController& bird, BirdManager& birds);

    StationType stationType() const override { return StationType::NEST; }
    float minDistance() const override { return 4; }
    engine::Vec3 GetDestinationPoint() const override { return object().position(); }
    int GetId() const override { return _idBird; }
    void OnTap() override;
    BirdController* GetBirdController() const { return _birdController; }

    void OnFlight(const BirdState& state); // the server has sent the bird out, or refused to

private:
    int _idBird = 0;
    engine::Ref<BirdController> _birdController;
    engine::Ref<BirdManager> _birds;
    bool _waitingServerFlyResponse = false;
};
