/*
 * Follows the player's level and experience and plays the passage into a new level. ReceiveTrama
 * stores the new goal in _told, stops the count under way and either starts CountUp or shows the
 * goal directly. During a level-up CountUp holds the touch block, then lifts it and opens the
 * track with the server's message. Because the routine can be cut short, StopCounting also lifts
 * the block.
 */
#include "rooms/hud/UI_HolderLevelExperience.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/ConfigWithClient.h"
#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "engine/render/ParticleSystem.h"
#include "engine/ui/Label.h"
#include "rooms/edit/InputBuildManager.h"
#include "rooms/hud/StatisticBar.h"
#include "rooms/scene/CurrentRoom.h"

#include <algorithm>

ENGINE_COMPONENT(UI_HolderLevelExperience);

// Blocks all touches while the counter passes into a new level.
static void BlockRoom(bool block) {
    auto* blocker =
        UI_SystemManager::Instance().GetElementByElementType(UI_ElementType::BLOCKER_PANEL);
    // Nothing happens when the panel is already in the wanted state, so repeated calls do no harm.
    if (blocker && blocker->isOpen() != block) block ? blocker->Open() : blocker->Close();
}

void UI_HolderLevelExperience::Fields(engine::FieldList& f) {
    f("_txtLevel", _txtLevel)("_txtExperience", _txtExperience)("_bar", _bar);
    f.Optional("_confettyExplosion1", _confettyExplosion1);
    f("_isMainExperienceHolder", _isMainExperienceHolder);
}

void UI_HolderLevelExperience::OnStarted() {
    Qelm_Multiuser::Instance().Suscribe(this, IncomingAddExperience::Id);
}

void UI_HolderLevelExperience::OnDisabled() {
    // A level-up cut short by switching the holder off never reaches its own unblocking, and the
    // room would stay blocked without this.
    StopCounting();
    UI_AbstractHolder::OnDisabled();
}

void UI_HolderLevelExperience::ShowCurrent() {
    _told = {GameData::userInformation().level, GameData::userInformation().experience};
    ShowProgress(_told);
}

void UI_HolderLevelExperience::OnTap() {
    if (_isMainExperienceHolder) UI_SystemManager::Instance().Open(UI_ElementType::ZARVEL_TRACK);
}

void UI_HolderLevelExperience::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* added = trama.As<IncomingAddExperience>();
    if (!added || added->state() != Qelm_TramaResult::OPERATION_SUCCEED) return;
    const auto& changes = added->listUserStatisticInformation;
    const auto find = [&changes](UserStatistic id) {
        return std::ranges::find(changes, id, &UserStatisticInformation::userStatisticId);
    };
    const auto level = find(UserStatistic::LEVEL), experience = find(UserStatistic::EXPERIENCE);
    // Experience counts from the start of a level, so one value without the other cannot be shown
    // and the message is dropped.
    if (level == changes.end() || experience == changes.end()) return;

    // The new goal replaces the old one even if its count is unfinished, so the next count starts
    // from the last number the server gave.
    const Progress before =
        std::exchange(_told, {level->userStatisticValue, experience->userStatisticValue});
    // Only the main holder reports a new level, so other holders that get the same message do not
    // repeat the events. It does so even while it is switched off.
    if (_isMainExperienceHolder && _told.level > before.level) {
        auto& analytics = Qelm_AnalyticsManager::Instance();
        analytics.CustomEvent("custom_level_up");
        analytics.CustomEvent("custom_level_up_level_" +
                              Qelm_Utils::GetNumberWithZero(_told.level));
    }
    StopCounting();
    if (_isMainExperienceHolder && object().isActive()) {
        _counting = StartRoutine(CountUp(before, _told, *added));
    } else {
        ShowProgress(_told);
    }
}

// The message is taken by value because the routine goes on after ReceiveTrama has returned and
// passes it to the track at the end.
engine::Routine UI_HolderLevelExperience::CountUp(Progress before, Progress now,
                                                  IncomingAddExperience added) {
    const bool levelUp = now.level > before.level;
    if (levelUp) {
        BlockRoom(true);
        CurrentRoom* room = CurrentRoom::Instance();
        if (room && room->GetInputBuildManager())
            room->GetInputBuildManager()->ResetIfDraggingToDefault();
    }
    AudioManager::Instance().Play(AUDIO_CLIPS::ADD_ENERGY);
    ShowProgress(before);
    ResetScale();
    co_await engine::EndOfFrame();
    Grow();
    co_await engine::Seconds(SecondsToGrow + 0.1f);
    if (_confettyExplosion1) _confettyExplosion1->Play();

    constexpr int Steps = 20;
    const int full = GameData::configWithClient().GetExperienceToLevelUpFromLevel(before.level);
    // On a level-up the old level's full amount is added, since experience starts again. With 100
    // to fill, going from 80 to 30 in the next level gives 30 - 80 + 100 = 50 to count. Step 8
    // reaches 100 and shows the new level with 0; step 19 reaches 127 and shows 27.
    const auto more = std::int64_t(now.experience) - before.experience + (levelUp ? full : 0);
    for (int step = 1; step < Steps; ++step) {
        co_await engine::Seconds(0.5f / Steps);
        const auto reached = static_cast<int>(before.experience + more * step / Steps);
        if (levelUp && reached >= full) {
            ShowProgress({now.level, reached - std::max(full, 0)});
        } else {
            ShowProgress({before.level, reached});
        }
    }
    co_await engine::Seconds(0.5f / Steps);
    // The twentieth step shows the goal itself, not a calculated number, so the count ends right
    // whatever the configuration says about the old level.
    ShowProgress(now);
    co_await engine::Seconds(0.2f);
    Shrink();
    co_await engine::Seconds(0.7f);
    // From here StopCounting finds nothing to stop, even if opening the track switches this holder
    // off.
    _counting = {};
    if (!levelUp) co_return;
    BlockRoom(false);
    UI_SystemManager::Instance().OpenWithParameters(UI_ElementType::ZARVEL_TRACK, added);
}

void UI_HolderLevelExperience::StopCounting() {
    // Only a running count may lift the block; a holder that counts nothing must leave it alone.
    if (!_counting) return;
    StopRoutine(std::exchange(_counting, {}));
    BlockRoom(false);
}

void UI_HolderLevelExperience::ShowProgress(const Progress& progress) {
    const int full = GameData::configWithClient().GetExperienceToLevelUpFromLevel(progress.level);
    // std::clamp needs an upper bound that is not below the lower one, so a negative amount to
    // fill is raised to 0 for the limit.
    const int shown = std::clamp(progress.experience, 0, std::max(full, 0));
    _txtLevel->SetText(std::to_string(progress.level));
    _txtExperience->SetText(std::to_string(shown) + "/" + std::to_string(full));
    FillStatisticBar(*_bar, shown, full);
}
