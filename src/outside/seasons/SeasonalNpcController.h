#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "data/ItemType.h"
#include "data/PrizeBundleData.h"
#include "engine/core/Fields.h"
#include "rooms/scene/Permission.h"
#include "rooms/walk/GenericNpcController.h"

namespace engine {
class Animator;
class Collider;
class ParticleSystem;
class VirtualCamera;
} // namespace engine

// A trader who comes with a season and gives a prize for what has been collected in it. While he
// talks with the player, the view turns to him, the room is blocked, and UI_NpcPanelManager shows
// his offer. He is absent while his event doesn't run.
//
// Needs a trigger around him. The event and the station's id determine what he offers.
class SeasonalNpcController final : public GenericNpcController, public IReceiveTrama {
public:
    void Fields(engine::FieldList& f) override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

    bool CanTap() const override { return isUserInArea && !flagInNpc; }
    void OnNPCClicked() override;
    engine::Vec3 GetWalkPosition() const override { return _walkPosition->position(); }
    void WalkToNpc() override { walkingToNpc = true; }
    void CancelWalkToNpc() override { walkingToNpc = false; }

    bool isTalking() const { return flagInNpc; }

protected:
    void OnCreated() override;
    void OnStarted() override;

private:
    struct Manner; // his sounds and timing, which differ between the events

    void Enter(engine::Collider& who);
    void Leave(engine::Collider& who);
    engine::Routine Greet();
    engine::Routine OpenPanel();
    engine::Routine ShowTrade(PrizeBundleData prize);
    void ShowPrize(const PrizeBundleData& prize);
    void CountTrade();
    void OnRewardComplete();
    void CallbackClose();
    engine::Routine ReturnToMusic();
    void Report(const std::string& what) const;

    SeasonalEventId _seasonalEventId = SeasonalEventId::NONE;
    int _stationId = 0;
    const Manner* _manner = nullptr;
    engine::Ref<engine::SceneObject> _walkPosition;
    engine::Ref<engine::VirtualCamera> _virtualCamera;
    engine::Ref<engine::Animator> _animator;
    engine::Ref<engine::ParticleSystem> _dustEffect;

    bool isUserInArea = false;
    bool flagInNpc = false;
    bool walkingToNpc = false; // the player's avatar is on its way
    engine::RoutineHandle _greeting, _opening, _music;
    RoomHold _hold; // blocks the room while he talks with the player
};
