/*
 * Turns each open chat message from the server into a history entry, stores it and announces it.
 */
#include "social/ChatHistoryManager.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "avatars/AvatarsManager.h"
#include "protocol/avatar/Actions.h"
#include "rooms/scene/CurrentRoom.h"

ENGINE_COMPONENT(ChatHistoryManager);

void ChatHistoryManager::OnCreated() {
    Qelm_Multiuser::Instance().Suscribe(this, IncomingUserOpenChat::Id);
}

void ChatHistoryManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* line = trama.As<IncomingUserOpenChat>();
    const AvatarsManager* avatars = CurrentRoom::Instance()->avatarsManager();
    const UserInformation* speaker =
        line && avatars ? avatars->GetAvatarUserInformation(line->idUser) : nullptr;
    // Skips other messages, and speakers whose information the room's avatars don't have.
    if (!speaker) return;
    const auto said = OpenChatHistoryData::From(*speaker, line->chatMessage);
    // Stored first, so a listener that reads GetChatList finds the new line there.
    _listChats.push_back(said);
    OnAddOpenChat.Invoke(said);
}
