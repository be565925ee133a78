/*
 * Turns the error stored in static state into a text, a button and a destination. The state is
 * written through static setters before the screen opens; opening looks the error up in a table
 * and remembers where its button leads. Pressing that button resets the game data, reconnects and
 * goes there. The offline message bypasses the table: its texts come from its own data, and its
 * button opens a link instead of changing the screen.
 */
#include "startup/UI_LostConnectionScreen.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "engine/core/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/DeviceKeyboard.h"
#include "engine/ui/Label.h"
#include "services/device/Links.h"

#include <algorithm>

ENGINE_COMPONENT(UI_LostConnectionScreen);

ErrorID UI_LostConnectionScreen::_errorState = ErrorID::NONE;
OfflineMessageData UI_LostConnectionScreen::_offlineMessageData;
std::string UI_LostConnectionScreen::_reportMsg;
int UI_LostConnectionScreen::_reportType = 0;
int UI_LostConnectionScreen::_hours = 0;

namespace {

using enum ErrorID;

// The defaults describe the common case, a reconnect button that leads to the login screen, so a
// row names just what differs from it.
struct Explanation {
    ErrorID error;
    const char* textKey;
    ZaredoZadedScreenType whereToGo = ZaredoZadedScreenType::LOGIN;
    bool hasButton = true;
    const char* buttonKey = "generic.label.reconnect";
};
// Rows that lead to INITIALIZE repeat the start-up from its first screen. A ban or a suspension
// has no button, so its destination isn't used.
constexpr Explanation Explanations[] = {
    {LOST_CONNECTION, "error.label.connectionLost"},
    {REMOTE_CONFIG, "error.label.connectingDatabase", ZaredoZadedScreenType::INITIALIZE},
    {CONNECT_FIREBASE_ERROR, "error.label.connectingDatabase", ZaredoZadedScreenType::INITIALIZE},
    {CONNECT_SMARTFOX_ERROR, "error.label.connectingServer"},
    {LOGIN_FIREBASE_ANONYMOUSLY, "error.label.loginDatabaseError"},
    {LOGIN_SMARTFOX, "error.label.loginServerError"},
    {REGISTER_USER, "error.label.registerUserError"},
    {RETREIVING_DATA, "error.label.retreivingDataError"},
    {BAN_USER, "generic.label.banUser", ZaredoZadedScreenType::LOGIN, false},
    {SUSPEND_USER, "generic.label.suspendUser", ZaredoZadedScreenType::LOGIN, false},
    {SERVER_IS_FULL, "label.serverIsFull"},
    {STORAGE_FULL, "error.label.storageFull", ZaredoZadedScreenType::INITIALIZE},
    {STORAGE_LOCKED, "error.label.storageLocked", ZaredoZadedScreenType::INITIALIZE},
    {GAME_MENDED, "error.label.gameMended", ZaredoZadedScreenType::INITIALIZE, true,
     "generic.label.ok"},
    {GAME_LOST, "error.label.gameLost", ZaredoZadedScreenType::INITIALIZE, true,
     "generic.label.ok"},
};
// Used for errors without a row, NONE among them: a general text, with the default button to the
// login screen.
constexpr Explanation AnyOther{NONE, "error.label.errorConnecting"};

const Explanation& Explain(ErrorID error) {
    const auto* found = std::ranges::find(Explanations, error, &Explanation::error);
    return found == std::end(Explanations) ? AnyOther : *found;
}

} // namespace

// Sets the state and its data together, because the data is read only while the state is
// OFFLINE_MSG. A later SetErrorState therefore needs no clean-up here.
void UI_LostConnectionScreen::SetOfflineMessageState(OfflineMessageData offlineMessageData) {
    _errorState = OFFLINE_MSG;
    _offlineMessageData = std::move(offlineMessageData);
}

void UI_LostConnectionScreen::Fields(engine::FieldList& f) {
    UI_AbstractZaredoZadedScreen::Fields(f);
    f("_btnReconnect", _btnReconnect)("_txtButton", _txtButton);
    f("_textDescription", _textDescription);
}

void UI_LostConnectionScreen::OnStarted() {
    _btnReconnect->Clicked += {this, &UI_LostConnectionScreen::OnButtonPress};
}

void UI_LostConnectionScreen::OnOpen() {
    HideLoader();
    // Whatever is open belongs to a game that cannot go on, and would cover the button.
    UI_SystemManager::Instance().CloseAll(*this);
    world().System<engine::DeviceKeyboard>().Close();

    // Returns before _whereToGo is set, which does no harm because OnButtonPress also handles this
    // state before it reads that field.
    if (_errorState == OFFLINE_MSG) return ShowOfflineMessage();
    const Explanation& explanation = Explain(_errorState);
    _whereToGo = explanation.whereToGo;
    Qelm_Language::SetTextByKey(*_textDescription, explanation.textKey);
    Qelm_Language::SetTextByKey(*_txtButton, explanation.buttonKey);
    _btnReconnect->object().SetActive(explanation.hasButton);
}

void UI_LostConnectionScreen::ShowOfflineMessage() {
    _textDescription->SetPlainText(_offlineMessageData.messageDescription);
    _txtButton->SetPlainText(_offlineMessageData.buttonText);
    _btnReconnect->object().SetActive(_offlineMessageData.showButton);
}

void UI_LostConnectionScreen::OnButtonPress() {
    if (_errorState == OFFLINE_MSG) return services::OpenLink(_offlineMessageData.androidUrl);
    GameData::ReInitialize();
    // Comes after the reset and before the change of screen, so the next screen starts with fresh
    // game data and a reconnection already requested.
    Qelm_Multiuser::Instance().ReConnect();
    GoScreen(_whereToGo);
}
