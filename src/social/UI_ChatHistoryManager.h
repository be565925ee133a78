#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractUIElementWithScroll.h"
#include "social/OpenChatHistoryColorManager.h"
#include "social/UI_ChatHistoryCardController.h"

// What has been said in the room, the newest at the bottom. The list scrolls to each new line
// unless the player is reading older ones.
class UI_ChatHistoryManager
    : public Qelm_UI_AbstractUIElementWithScroll<UI_ChatHistoryCardController> {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::OPEN_CHAT; }

protected:
    void OnOpen() override;
    void OnClose() override;

    std::vector<OpenChatHistoryData> GetListElements() override;
    Pool& cardPool() override { return *_chatHistoryPool; }
    Card& GetNewCard() override;

private:
    void OnAddOpenChat(const OpenChatHistoryData& line);
    bool IsAtEnd() const;
    void ShowLastObjects(bool glide);
    void CheckCentralMessage();

    engine::Ref<UI_ChatHistoryCardPool> _chatHistoryPool;
    engine::Ref<engine::SceneObject> _txtCentralMsg; // shown while nobody has said anything
    OpenChatHistoryColorManager _openChatHistoryColorManager;
};
