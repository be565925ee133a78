/*
 * Keeps the chat lines in order of arrival, so that a view can fill itself from the list and then
 * follow the event.
 */
#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "data/players/OpenChatHistoryData.h"
#include "engine/core/Callback.h"
#include "engine/core/Component.h"

#include <vector>

// What players have said in the room since this player came.
class ChatHistoryManager final : public engine::Component, public IReceiveTrama {
public:
    engine::Event<const OpenChatHistoryData&> OnAddOpenChat;

    // A new line may move the elements, so keep no pointers to them.
    const std::vector<OpenChatHistoryData>& GetChatList() const { return _listChats; }

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnCreated() override;

private:
    std::vector<OpenChatHistoryData> _listChats;
};
