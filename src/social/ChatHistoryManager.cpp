#include "social/ChatHistoryManager.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "avatars/AvatarsManager.h"
#include "protocol/avatar/Actions.h"

ChatHistoryManager::ChatHistoryManager(const AvatarsManager& avatars) : _avatars(avatars) {
    Qelm_Multiuser::Instance().Suscribe(this, IncomingUserOpenChat::Id);
}

void ChatHistoryManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* line = trama.As<IncomingUserOpenChat>();
    const UserInformation* speaker =
        line ? _avatars.GetAvatarUserInformation(line->idUser) : nullptr;
    if (!speaker) return;
    const auto said = OpenChatHistoryData::From(*speaker, line->chatMessage);
    _listChats.push_back(said);
    OnAddOpenChat.Invoke(said);
}
