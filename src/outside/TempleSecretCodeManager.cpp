/*
 * Runs the temple's code ritual for the player and shows the visits of others through the colour
 * of the eyes. Entering a zone starts EnterTemple, which holds the player, opens the panel and
 * begins a countdown. Sending a code or closing the panel stops the countdown; the server's answer
 * then picks the success or failure routine. Timeout, closing and both results lead to
 * UserLeaveTemple, which lets the player go. _flagInTemple keeps the statuses of others from
 * changing the eyes during the player's own visit.
 */
#include "outside/TempleSecretCodeManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "avatars/AvatarsManager.h"
#include "data/GameData.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/RenderFields.h"
#include "engine/render/VirtualCamera.h"
#include "outside/TempleCollisionArea.h"
#include "outside/UI_TempleSecretCode.h"
#include "progression/UI_RewardPanelAuraManager.h"
#include "protocol/avatar/Walking.h"
#include "protocol/outside/Stations.h"
#include "protocol/room/RoomUsers.h"
#include "protocol/user/GivePrize.h"
#include "rooms/scene/CameraSystem.h"
#include "rooms/scene/CurrentRoom.h"

#include <random>

ENGINE_COMPONENT(TempleSecretCodeManager);

using engine::Finished;
using engine::Routine;
using engine::Seconds;
using engine::Vec3;

namespace {

constexpr int FacingTheTemple = 4; // an avatar's orientation
constexpr int PriorityInCircle = 1000, PriorityOutside = 0;
constexpr float SecondsToLookUp = 1.2f;
constexpr float SecondsToFade = 0.5f;
constexpr float SecondsOfPrize = 0.5f; // how long the prize stays after all of it has appeared

void FadeOutLoop() {
    AudioManager::Instance().FadeOut(AUDIO_CLIPS::TEMPLE_SECRET_CODE_LOOP, SecondsToFade, false);
}
void ReportTemple(const std::string& what) {
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_temple_" + what);
}
void TellOthers(TempleEyes status) {
    Qelm_Multiuser::Instance().Send(OutputTempleEyesStatus({status}));
}

// Null if there is no room, no avatars manager or no such avatar, so callers test the result.
AbstractAvatarController* AvatarOf(const std::string& userId) {
    const CurrentRoom* room = CurrentRoom::Instance();
    AvatarsManager* avatars = room ? room->avatarsManager() : nullptr;
    return avatars ? avatars->GetAvatar(userId) : nullptr;
}
AbstractAvatarController* MyAvatar() {
    return AvatarOf(GameData::userInformation().userId);
}

} // namespace

void TempleSecretCodeManager::Fields(engine::FieldList& f) {
    f("_blueEyes", _blueEyes)("_redEyes", _redEyes)("_greenEyes", _greenEyes);
    f("_whiteEyes", _whiteEyes)("_yellowEyes", _yellowEyes);
    f("_listTempleZoneAreas", _listTempleZoneAreas)("_virtualCamera", _virtualCamera);
    f("_exitPoints", _exitPoints);
}

void TempleSecretCodeManager::OnStarted() {
    if (const auto* eyes = Part("Ground/Things/Temple/Eyes"))
        _powerMeshRenderer = eyes->GetComponent<engine::MeshRenderer>();
    // Only entering is subscribed to: a visit ends through the panel, the countdown or the
    // server's answer, not by stepping out of the circle.
    for (const auto& area : _listTempleZoneAreas) {
        area->OnUserEnterZone += {this, &TempleSecretCodeManager::OnUserEnterZone};
    }
    Qelm_Multiuser::Instance().Suscribe(
        this, {IncomingSecretCode::Id, IncomingTempleEyesStatus::Id, IncomingUserLeaveRoom::Id});
    _uiTempleSecretCode = dynamic_cast<UI_TempleSecretCode*>(
        UI_SystemManager::Instance().GetElementByElementType(UI_ElementType::TEMPLE_SECRET_CODE));
    // Without the panel OnUserEnterZone starts no visit, so the routines of a visit can rely on
    // having it.
    if (_uiTempleSecretCode) {
        _uiTempleSecretCode->OnEnterCodeToSend +=
            {this, &TempleSecretCodeManager::OnEnterCodeToSend};
        _uiTempleSecretCode->OnClosePanel += {this, &TempleSecretCodeManager::OnClosePanel};
    }
    CameraSystem::ConfigureBlendCamera(*_virtualCamera, SecondsToLookUp, SecondsToLookUp);
    ChangeEyeMaterial(_blueEyes);
}

void TempleSecretCodeManager::ChangeEyeMaterial(const engine::MaterialRef& material) {
    _eyes = material;
    if (_powerMeshRenderer) _powerMeshRenderer->SetMaterial(material);
}

// --- The player comes ---

void TempleSecretCodeManager::OnUserEnterZone(int) {
    if (!_flagInTemple && _uiTempleSecretCode) StartRoutine(EnterTemple());
}

Routine TempleSecretCodeManager::EnterTemple() {
    ReportTemple("enterCircle");
    TellOthers(TempleEyes::IN_CIRCLE);
    // Otherwise a running ShowResultOfOther would repaint the eyes during this visit.
    StopColors();
    _flagInTemple = true;
    StopAvatar();
    _virtualCamera->priority = PriorityInCircle;
    // Kept until UserLeaveTemple clears it, so a new way out of the visit has to end there as
    // well.
    _hold = CurrentRoom::Instance()->HoldPlayer();
    co_await Seconds(0.7f);
    PlaySound(AUDIO_CLIPS::TEMPLE_SECRET_CODE_LOOP);
    ChangeEyeMaterial(_whiteEyes);
    co_await Seconds(0.4f);
    UI_SystemManager::Instance().Open(UI_ElementType::TEMPLE_SECRET_CODE);
    CleanCounter();
    _countDown = StartRoutine(CountDown());
}

void TempleSecretCodeManager::StopAvatar() {
    AbstractAvatarController* avatar = MyAvatar();
    if (!avatar) return;
    avatar->StopWalking();
    avatar->LookAt(FacingTheTemple);
}

// Shows each remaining second down to 1, then ends the visit. With a time of 3 it shows 3, 2 and
// 1, and runs out after about 3 seconds.
Routine TempleSecretCodeManager::CountDown() {
    for (int seconds = TEMPLE_CODE_TIME; seconds > 0; --seconds) {
        _uiTempleSecretCode->SetCounter(seconds);
        co_await Seconds(1);
    }
    ReportTemple("timeOut");
    TellOthers(TempleEyes::LEFT);
    StartRoutine(UserLeaveTemple());
}

void TempleSecretCodeManager::CleanCounter() {
    StopRoutine(_countDown);
    _uiTempleSecretCode->CleanCounter();
}

void TempleSecretCodeManager::OnClosePanel() {
    ReportTemple("close");
    // Stops the countdown first, so that its timeout cannot start a second UserLeaveTemple.
    CleanCounter();
    TellOthers(TempleEyes::LEFT);
    StartRoutine(UserLeaveTemple());
}

// --- What the temple thinks of the code ---

void TempleSecretCodeManager::OnEnterCodeToSend(const std::string& code) {
    CleanCounter();
    // Tells ReceiveTrama that the next answer belongs to a code that is still being judged.
    _isWaitingForAnswer = true;
    Qelm_Multiuser::Instance().Send(OutputSecretCode({code, "templeCode"}));
}

void TempleSecretCodeManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const bool succeeded = trama.state() == Qelm_TramaResult::OPERATION_SUCCEED;
    if (const auto* answer = trama.As<IncomingSecretCode>()) {
        // All three conditions count: a successful reply with status 0 but NO_PRIZE is still
        // treated as a wrong code.
        const bool isValid = succeeded && answer->secretCodeStatus == 0 &&
                             answer->taskRewardType != RewardType::NO_PRIZE;
        // Testing also clears the flag, so only the first answer starts a result routine. A failed
        // request counts as an answer too and leads to ShowFailedAndClose.
        if (std::exchange(_isWaitingForAnswer, false)) {
            StartRoutine(isValid ? ShowSuccess(*answer) : ShowFailedAndClose());
        } else if (isValid) { // late: the temple has refused the code already
            // Captures a copy of the prize, because the message behind `answer` may be gone when
            // the call runs.
            engine::CallLater(*this, 0, {this, [this, prize = *answer] { ShowPrize(prize); }});
        }
    } else if (const auto* eyes = trama.As<IncomingTempleEyesStatus>()) {
        if (succeeded && !_flagInTemple) ReceiveTempleEyesStatus(eyes->eyesStatus, eyes->userId);
    } else if (const auto* left = trama.As<IncomingUserLeaveRoom>()) {
        // Leaving the room counts as leaving the temple, but only for the user whose status was
        // last shown.
        if (succeeded && !_userInTemple.empty() && left->idUser == _userInTemple)
            ReceiveTempleEyesStatus(TempleEyes::LEFT, left->idUser);
    }
}

// The common start of both results: closes the panel and lets the eyes be yellow for 2.5 seconds.
// The callers wait for its end before they show their own colour.
Routine TempleSecretCodeManager::Think() {
    FadeOutLoop();
    co_await Seconds(0.2f);
    _uiTempleSecretCode->Close();
    PlaySound(AUDIO_CLIPS::TEMPLE_SECRET_CODE_THINK);
    ChangeEyeMaterial(_yellowEyes);
    co_await Seconds(2.5f);
}

Routine TempleSecretCodeManager::ShowFailedAndClose() {
    ReportTemple("invalidCode");
    // Sent before the thinking starts, because the others play their own 3 yellow seconds in
    // ShowResultOfOther. Here the eyes turn red after 0.2 + 2.5 + 0.5 = 3.2 seconds.
    TellOthers(TempleEyes::WRONG_CODE);
    const auto thinking = StartRoutine(Think());
    co_await Finished(thinking);
    PlaySound(AUDIO_CLIPS::TEMPLE_SECRET_CODE_FAILED);
    co_await Seconds(0.5f);
    ChangeEyeMaterial(_redEyes);
    co_await Seconds(3);
    StartRoutine(UserLeaveTemple());
}

Routine TempleSecretCodeManager::ShowSuccess(RedeemedCode prize) {
    ReportTemple("validCode");
    TellOthers(TempleEyes::RIGHT_CODE);
    const auto thinking = StartRoutine(Think());
    co_await Finished(thinking);
    PlaySound(AUDIO_CLIPS::TEMPLE_SECRET_CODE_SUCCEED);
    ChangeEyeMaterial(_greenEyes);
    co_await Seconds(3.5f);
    // If no screen has opened, this is false and the wait below ends without one. Otherwise the
    // page's callback clears it.
    _isPrizeShown = ShowPrize(prize);
    co_await engine::Until([this] { return !_isPrizeShown; });
    co_await Seconds(1.5f);
    StartRoutine(UserLeaveTemple());
}

// False: no prize screen has opened.
bool TempleSecretCodeManager::ShowPrize(const RedeemedCode& prize) {
    // Without a page for this prize, only its statistics are passed on to ShowNumbers.
    auto page = UI_RewardPanelAuraParameters::Of(
        prize, Qelm_Language::GetTextByKey("generic.label.awesome"));
    if (!page) {
        ShowNumbers(prize.listUserStatisticInformation);
        return false;
    }
    page->autoClaimTime = SecondsOfPrize;
    page->callback = {this, [this](const auto&) { _isPrizeShown = false; }};
    return UI_SystemManager::Instance().OpenWithParameters(
        UI_ElementType::REWARD_PANEL_AURA, UI_RewardPanelAuraManager::Pages{*std::move(page)});
}

// --- The player goes ---

Routine TempleSecretCodeManager::UserLeaveTemple() {
    // Needed after a timeout, when nothing has closed the panel yet; after a result, Think has
    // already done so.
    _uiTempleSecretCode->Close();
    _virtualCamera->priority = PriorityOutside;
    FadeOutLoop();
    co_await Seconds(SecondsToFade);
    PlaySound(AUDIO_CLIPS::MUSIC_ROOM_INTRO);
    ChangeEyeMaterial(_blueEyes);
    co_await Seconds(0.8f);
    _hold.clear();
    // Without an avatar or exit points nobody is moved. The test for empty also keeps the
    // remainder below from dividing by zero: with 3 points, a random 7 picks index 1.
    if (AbstractAvatarController* avatar = MyAvatar(); avatar && !_exitPoints.empty()) {
        static std::minstd_rand random{std::random_device{}()};
        const Vec3 exit = _exitPoints[random() % _exitPoints.size()];
        avatar->SetPosition(exit);
        Qelm_Multiuser::Instance().Send(
            OutputWalkOutside({avatar->userId(), exit.x, exit.y, exit.z}));
    }
    co_await Seconds(0.8f);
    // Comes last, after 0.5 + 0.8 + 0.8 = 2.1 seconds. Until then, entering a zone starts no new
    // visit and the statuses of others are ignored.
    _flagInTemple = false;
}

// --- The others ---

void TempleSecretCodeManager::ReceiveTempleEyesStatus(TempleEyes status,
                                                      const std::string& userId) {
    // Each known status stops the running colours first, so an older result cannot repaint the
    // eyes later. StopColors also forgets the user, which is why _userInTemple is set only after
    // the switch; LEFT returns before that, so nobody is remembered.
    switch (status) {
    case TempleEyes::LEFT:
        StopColors();
        return ChangeEyeMaterial(_blueEyes);
    case TempleEyes::IN_CIRCLE:
        StopColors();
        ChangeEyeMaterial(_whiteEyes);
        break;
    case TempleEyes::WRONG_CODE:
    case TempleEyes::RIGHT_CODE:
        StopColors();
        _colors = StartRoutine(
            ShowResultOfOther(status == TempleEyes::RIGHT_CODE ? _greenEyes : _redEyes));
        break;
    default:
        return;
    }
    _userInTemple = userId;
    OtherUserLookAt(userId);
}

// Yellow for 3 seconds, the result for 3, then blue again, unless StopColors ends it earlier. The
// user stays remembered after the last change.
Routine TempleSecretCodeManager::ShowResultOfOther(engine::MaterialRef result) {
    ChangeEyeMaterial(_yellowEyes);
    co_await Seconds(3);
    ChangeEyeMaterial(result);
    co_await Seconds(3);
    ChangeEyeMaterial(_blueEyes);
}

void TempleSecretCodeManager::StopColors() {
    StopRoutine(_colors);
    _userInTemple.clear();
}

void TempleSecretCodeManager::OtherUserLookAt(const std::string& userId) {
    if (AbstractAvatarController* avatar = AvatarOf(userId)) avatar->LookAt(FacingTheTemple);
}
