/*
 * Turns one chat line into a card: a label with the bold name and the message, and a portrait of
 * the speaker. SetUpCard builds the text first and then looks the speaker up among the avatars of
 * the current room. OnReturnToPool cancels the portrait when the card goes back.
 */
#include "social/UI_ChatHistoryCardController.h"

#include "avatars/AvatarsManager.h"
#include "engine/ui/Label.h"
#include "rooms/scene/CurrentRoom.h"
#include "social/OpenChatHistoryColorManager.h"
#include "social/UI_AvatarSnapshot.h"

ENGINE_COMPONENT(UI_ChatHistoryCardController);
ENGINE_COMPONENT(UI_ChatHistoryCardPool);

void UI_ChatHistoryCardController::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractCardController::Fields(f);
    f("_txtChat", _txtChat)("_avatarSnapshot", _avatarSnapshot);
}

void UI_ChatHistoryCardController::SetUpCard(const OpenChatHistoryData& line,
                                             CardCallback callback) {
    Qelm_UI_AbstractCardController::SetUpCard(line, std::move(callback));
    // Name and message are escaped before the tags are added, so markup typed by a player shows as
    // plain text.
    std::string text = "<b>" + engine::EscapeMarkup(line.userName) + ":</b> " +
                       engine::EscapeMarkup(line.chatMessage);
    // The colour tag goes in front of the finished text, so it covers the name as well as the
    // message.
    if (_colors)
        text = "<color=#" + std::string(_colors->GetColorFromIdUser(line.userId)) + ">" + text;
    _txtChat->SetText(text);

    // If the speaker has left the room, only his race is known.
    const CurrentRoom* room = CurrentRoom::Instance();
    const AvatarsManager* avatars = room ? room->avatarsManager() : nullptr;
    if (const auto* speaker = avatars ? avatars->GetAvatarUserInformation(line.userId) : nullptr)
        return _avatarSnapshot->SetAvatar(*speaker);
    UserInformation gone;
    gone.userId = line.userId;
    gone.userRaceType = line.userRaceType;
    gone.userRaceIndex = line.userRaceIndex;
    _avatarSnapshot->SetAvatar(gone);
}

void UI_ChatHistoryCardController::OnReturnToPool() {
    _avatarSnapshot->Cancel();
}
