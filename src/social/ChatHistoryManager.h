#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "data/players/OpenChatHistoryData.h"
#include "engine/core/Callback.h"

#include <vector>

class AvatarsManager;

// What has been said in the room since the player came, by who was there.
class ChatHistoryManager final : public engine::Trackable, public IReceiveTrama {
public:
    explicit ChatHistoryManager(const AvatarsManager& avatars);

    engine::Event<const OpenChatHistoryData&> OnAddOpenChat;

    const std::vector<OpenChatHistoryData>& GetChatList() const { return _listChats; }

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

private:
    const AvatarsManager& _avatars;
    std::vector<OpenChatHistoryData> _listChats;
};
