#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "engine/core/Fields.h"
#include "engine/core/SceneObject.h"
#include "engine/render/Material.h"
#include "outside/AbstractStationManager.h"
#include "protocol/user/Prizes.h"
#include "rooms/scene/Permission.h"

#include <string>
#include <vector>

class TempleCollisionArea;
class UI_TempleSecretCode;
enum class TempleEyes;

namespace engine {
class MeshRenderer;
class VirtualCamera;
} // namespace engine

// The temple of the forest. It asks every player who steps into the circle in front of it for a
// code. Its eyes show everyone how that goes: white while it waits, yellow while it thinks, then
// green and a prize, or red.
class TempleSecretCodeManager final : public AbstractStationManager, public IReceiveTrama {
public:
    static constexpr int TEMPLE_CODE_TIME = 20; // seconds to type a code

    void Fields(engine::FieldList& f) override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

    bool isInTemple() const { return _flagInTemple; }
    const engine::MaterialRef& eyes() const { return _eyes; } // the material that the eyes have now

protected:
    void OnStarted() override;

private:
    // --- The player ---
    void OnUserEnterZone(int templeAreaId);
    engine::Routine EnterTemple();
    void StopAvatar();
    engine::Routine CountDown();
    void CleanCounter();
    void OnEnterCodeToSend(const std::string& code);
    void OnClosePanel();
    engine::Routine Think();
    engine::Routine ShowSuccess(RedeemedCode prize);
    engine::Routine ShowFailedAndClose();
    bool ShowPrize(const RedeemedCode& prize);
    engine::Routine UserLeaveTemple();

    // --- The others ---
    void ReceiveTempleEyesStatus(TempleEyes status, const std::string& userId);
    engine::Routine ShowResultOfOther(engine::MaterialRef result);
    void StopColors();
    void OtherUserLookAt(const std::string& userId);

    void ChangeEyeMaterial(const engine::MaterialRef& material);

    engine::MaterialRef _blueEyes, _redEyes, _greenEyes, _whiteEyes, _yellowEyes;
    engine::MaterialRef _eyes;
    engine::Ref<engine::MeshRenderer> _powerMeshRenderer;
    std::vector<engine::Ref<TempleCollisionArea>> _listTempleZoneAreas;
    engine::Ref<engine::VirtualCamera> _virtualCamera;
    std::vector<engine::Vec3> _exitPoints; // the player is moved to one of them when he leaves
    engine::Ref<UI_TempleSecretCode> _uiTempleSecretCode;

    bool _flagInTemple = false;
    RoomHold _hold; // blocks the room while the player is at the temple
    bool _isWaitingForAnswer = false;
    bool _isPrizeShown = false;
    std::string _userInTemple; // another player at the temple; empty: nobody
    engine::RoutineHandle _countDown, _colors;
};
