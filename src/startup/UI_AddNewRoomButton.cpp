/*
 * Lets the player add a room to the house, with the server deciding whether another one is
 * allowed. Show asks for that permission, a click opens a yes/no panel, and a yes sends the
 * request. Both of the server's answers arrive in ReceiveTrama, which sets the button's state or
 * announces the new room through OnGoToNewRoom. _isWaitingForRoom links the loader and the
 * announcement to a request made here.
 */
#include "startup/UI_AddNewRoomButton.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/UI_LoaderScreen.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "engine/ui/Button.h"
#include "protocol/chooseArea/Rooms.h"
#include "startup/ScreenTools.h"
#include "tutorials/TutorialStatusId.h"

ENGINE_COMPONENT(UI_AddNewRoomButton);

using BUTTON_RESULT = UI_MsgPanelManager::BUTTON_RESULT;

void UI_AddNewRoomButton::Fields(engine::FieldList& f) {
    f("_button", _button);
}

void UI_AddNewRoomButton::OnStarted() {
    Qelm_Multiuser::Instance().Suscribe(this, {OutputCanAddRoom::Id, OutputUserAddNewRoom::Id});
    _button->Clicked += {this, &UI_AddNewRoomButton::OnAddNewRoomClick};
}

void UI_AddNewRoomButton::Show() {
    _button->object().SetActive(true);
    AskCanAddRoom();
}

void UI_AddNewRoomButton::Hide() {
    _button->object().SetActive(false);
}

void UI_AddNewRoomButton::AskCanAddRoom() {
    // Disabled until the server has answered, so the player can't click on the strength of an
    // older permission.
    _button->SetInteractable(false);
    Qelm_Multiuser::Instance().Send(OutputCanAddRoom());
}

void UI_AddNewRoomButton::OnAddNewRoomClick() {
    UI_MsgPanelManager::SetDualButtonsType(Text("generic.label.yes"), Text("generic.label.no"),
                                           Text("generic.label.addNewRoomToYourHouse"),
                                           UI_MsgPanelManager::AnchorPanel::MIDDLE_CENTER, true,
                                           {this, &UI_AddNewRoomButton::OnResultModalAddNewRoom});
    UI_SystemManager::Instance().Open(UI_ElementType::MSG_PANEL);
}

void UI_AddNewRoomButton::OnResultModalAddNewRoom(BUTTON_RESULT result) {
    // Any other result leaves things as they were, with no loader and no request.
    if (result != BUTTON_RESULT::AGREE) return;
    if (auto* loader = UI_LoaderScreen::Instance()) {
        loader->OpenBlack(Text("generic.label.creatingRoom"), false);
    }
    // Set before sending, so that the answer finds it in place.
    _isWaitingForRoom = true;
    // A player called Ana gets "Ana's NEW Big Room".
    const NewRoom room{.roomName = GameData::userInformation().userName + "'s NEW Big Room"};
    Qelm_Multiuser::Instance().Send(OutputUserAddNewRoom(room));
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_add_new_room",
                                                  {{"typeRoom", room.typeRoom}});
}

void UI_AddNewRoomButton::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const bool isAllowed = trama.state() == Qelm_TramaResult::OPERATION_SUCCEED;
    if (trama.TramaID() == OutputCanAddRoom::Id) {
        // During the onboarding the answer is ignored, and the button stays disabled as
        // AskCanAddRoom left it.
        if (!TutorialStatusId::OnboardingRunning()) _button->SetInteractable(isAllowed);
        return;
    }
    // Reads and clears the flag in one step, so every path below leaves it false and a second
    // answer counts as not awaited.
    const bool isWaiting = std::exchange(_isWaitingForRoom, false);
    if (!isAllowed) {
        auto* loader = UI_LoaderScreen::Instance();
        // The loader is shared: unless this button is still waiting, an open one may belong to
        // something else.
        if (isWaiting && loader) loader->Close();
        return;
    }
    // The new room may have used up the allowance, so the permission is asked for again, even when
    // the answer came too late.
    AskCanAddRoom();
    // The loader has closed after the time-out: he finds the room in his list.
    if (!isWaiting) return;
    // The loader isn't closed here: on the way into the new room it stays open, with another text.
    const auto* added = trama.As<IncomingUserAddNewRoom>();
    if (added && added->roomInformation) OnGoToNewRoom.Invoke(*added->roomInformation);
}
