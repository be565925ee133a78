/*
 * Decides after two events, the hub being ready and the track closing, whether to ask for a
 * rating, then carries the question through the store's sheet or the game's own prompt. Both
 * events weigh the saved answer and the session number against the remote rules. Both routes end
 * in Answer, which saves the status that the next event reads. Only "Nothing" and "Later" can lead
 * to another question; a sheet that fails saves no status, so a later event may try again.
 */
#include "startup/RateMeManager.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "business/EventConnectionState.h"
#include "business/GameSettings.h"
#include "business/RemoteConfigManager.h"
#include "engine/core/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasTweens.h"
#include "engine/ui/Label.h"
#include "progression/track/UI_ZarvelTrackManager.h"
#include "services/device/Links.h"
#include "services/device/ReviewSheet.h"
#include "startup/UI_ZaredoZadedScreen.h"

ENGINE_COMPONENT(RateMeManager);

using services::Result;
using services::ReviewSheet;

namespace {

constexpr const char* Status = "Qelm_RateStatus"; // Nothing, Later, Rated, DoNotAskAgain

const std::string& StorePage() {
    return GameSettings::Instance().GameSettingsData().storeUrl;
}

void TrackRating(const char* event) {
    Qelm_AnalyticsManager::Instance().CustomEvent(event);
}

// Whether `number` is a multiple of `of`. -1 accepts every number, 0 only the number 0.
bool IsMultiple(int number, int of) {
    if (of == -1) return true;
    // Zero has to be handled apart, since a remainder by 0 is undefined. With `of` 3, the numbers
    // 0, 3 and 6 pass and 4 doesn't.
    return of == 0 ? number == 0 : number % of == 0;
}

} // namespace

// An address that isn't a web address counts as no page, which keeps RequestReview from showing a
// prompt whose button leads nowhere.
bool RateMeManager::CanRate() {
    return services::IsWebAddress(StorePage());
}

void RateMeManager::RateGame() {
    services::OpenLink(StorePage());
}

void RateMeManager::Fields(engine::FieldList& f) {
    Qelm_Singleton::Fields(f);
    f("_container", _container)("_popUp", _popUp)("_txtTitle", _txtTitle)("_txtDesc", _txtDesc);
    f("_txtBtnGo", _txtBtnGo)("_txtBtnLater", _txtBtnLater);
    f("_txtBtnDoNotAskAgain", _txtBtnDoNotAskAgain);
    f("_btnGo", _btnGo)("_btnLater", _btnLater)("_btnDoNotAskAgain", _btnDoNotAskAgain);
}

// The handlers are attached before the rules have arrived. An event that comes earlier is dropped,
// not kept for later.
void RateMeManager::Initialize() {
    UI_ZaredoZadedScreen::OnZaredoZadedRoomReady += {this, &RateMeManager::OnZaredoZadedRoomReady};
    UI_ZarvelTrackManager::OnZarvelTrackClose += {this, &RateMeManager::OnZarvelTrackClose};
    _btnGo->Clicked += {this, &RateMeManager::OnButtonRatePressDown};
    _btnLater->Clicked += {this, &RateMeManager::OnButtonLaterPressDown};
    _btnDoNotAskAgain->Clicked += {this, &RateMeManager::OnButtonDoNotAskAgainPressDown};
    StartRoutine(SetRateMeConfig());
}

engine::Routine RateMeManager::SetRateMeConfig() {
    const EventPhaseResult* step = nullptr;
    // Looks once a frame until the phase has succeeded. A missing or failed phase only prolongs
    // the wait, so a later success still counts; without one, no event ever asks.
    do {
        co_await engine::EndOfFrame();
        step = EventConnectionState::GetEventState("ConnectRemoteConfig");
    } while (!step || step->eventState != EventState::SUCCEED);
    _rateMeConfig = RemoteConfigManager::Instance().GetRateMeConfig();
}

// --- When ---

void RateMeManager::OnZaredoZadedRoomReady(int impression) {
    if (!_rateMeConfig || !_rateMeConfig->zaredoZadedActive) return;
    const RateMeConfig& rules = *_rateMeConfig;
    const std::string status = Qelm_PersistentDataManager::GetString(Status, "Nothing");
    const int run = Qelm_PersistentDataManager::GetSessionNumber();
    // The first question needs both minimums at least: with 3 sessions and 2 impressions, session
    // 5 at impression 4 still passes.
    const bool isFirst = status == "Nothing" && run >= rules.zaredoZadedMinSessionNumber &&
                         impression >= rules.zaredoZadedMinImpression;
    // After "Later" the impression must match exactly, so the following ones don't ask again. With
    // a delta of 5 and impression 2, session 10 asks at impression 2 but not at 3, and session 11
    // not at all.
    const bool isAgain = status == "Later" &&
                         IsMultiple(run, rules.zaredoZadedLaterDeltaSessionNumber) &&
                         impression == rules.zaredoZadedLaterMinImpression;
    if (isFirst || isAgain) RequestReview();
}

void RateMeManager::OnZarvelTrackClose(int level) {
    // Level -1 has to be turned away here, since a delta of -1 would accept it below.
    if (!_rateMeConfig || !_rateMeConfig->zarvelTrackActive || level == -1) return;
    const RateMeConfig& rules = *_rateMeConfig;
    const std::string status = Qelm_PersistentDataManager::GetString(Status, "Nothing");
    const int run = Qelm_PersistentDataManager::GetSessionNumber();
    const bool isFirst = status == "Nothing" && run >= rules.zarvelTrackMinSessionNumber &&
                         level >= rules.zarvelTrackMinLevel;
    // The reverse of the hub's rule: the session is a minimum and the level must be a multiple.
    // With a delta of 5, level 10 asks and level 11 doesn't.
    const bool isAgain = status == "Later" && run >= rules.zarvelTrackLaterMinSessionNumber &&
                         IsMultiple(level, rules.zarvelTrackLaterDeltaLevel);
    if (isFirst || isAgain) RequestReview();
}

// --- The store's sheet ---

void RateMeManager::RequestReview() {
    if (!ReviewSheet::Get()) {
        if (CanRate()) Show();
        return;
    }
    // Sets the flag and learns its former value in one step, so an event during a running request
    // is dropped.
    if (std::exchange(_isAsking, true)) return;
    TrackRating("custom_rateme_android");
    ReviewSheet::Get()->RequestTicket({this, &RateMeManager::TicketCame});
}

void RateMeManager::TicketCame(const Result<std::string>& result) {
    if (result.isOk()) {
        // The flag stays set while the sheet is open; SheetClosed clears it.
        return ReviewSheet::Get()->Launch(result.value, {this, &RateMeManager::SheetClosed});
    }
    // Without this, a failed request would block all later ones until the game restarts.
    _isAsking = false;
    Qelm_DebugConsole::ErrorLog("RateMeManager:RequestReviewAndroid",
                                "Error:" + result.error.message, "no ticket");
    TrackRating("custom_rateme_android_error2");
}

void RateMeManager::SheetClosed(const Result<services::Done>& result) {
    _isAsking = false;
    // A sheet that closes without an error is saved as "Rated"; nothing here checks whether a
    // rating was given.
    if (result.isOk()) return Answer("Rated", "custom_rateme_android_success");
    Qelm_DebugConsole::ErrorLog("RateMeManager:RequestReviewAndroid",
                                "Error:" + result.error.message, "no sheet");
    TrackRating("custom_rateme_android_error3");
}

// `Status` is the key of the saved entry, `status` the new value for it.
void RateMeManager::Answer(const char* status, const char* event) {
    Qelm_PersistentDataManager::SaveString(Status, status);
    TrackRating(event);
}

// --- The game's own prompt ---

void RateMeManager::Show() {
    // The texts are set at each opening, so they follow the language in use at that time.
    _container->SetActive(true);
    Qelm_Language::SetTextByKey(*_txtBtnGo, "generic.label.go");
    Qelm_Language::SetTextByKey(*_txtBtnLater, "label.later");
    Qelm_Language::SetTextByKey(*_txtTitle, "rateMe.title");
    Qelm_Language::SetTextByKey(*_txtDesc, "rateMe.desc");
    Qelm_Language::SetTextByKey(*_txtBtnDoNotAskAgain, "rateMe.doNotAskAgain");
    engine::PopUp(*_popUp);
    TrackRating("custom_rateme_show");
}

void RateMeManager::Hide() {
    _container->SetActive(false);
}

void RateMeManager::OnButtonRatePressDown() {
    Hide();
    // Saved before the link opens, since the store's page can take the player out of the game.
    Answer("Rated", "custom_rateme_rate");
    RateGame();
}

void RateMeManager::OnButtonLaterPressDown() {
    Hide();
    // The rules for a repeated question look for exactly this word.
    Answer("Later", "custom_rateme_later");
}

void RateMeManager::OnButtonDoNotAskAgainPressDown() {
    Hide();
    Answer("DoNotAskAgain", "custom_rateme_do_not_ask_again");
}
