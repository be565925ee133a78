#pragma once

#include "Scripts/Qelm_Framework/Qelm_GenericObjectPool.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractCardController.h"
#include "data/players/OpenChatHistoryData.h"

class OpenChatHistoryColorManager;
class UI_AvatarSnapshot;

namespace engine {
class Label;
}

// One line of a chat, with the portrait, the name and the colour of who said it.
class UI_ChatHistoryCardController : public Qelm_UI_AbstractCardController<OpenChatHistoryData> {
public:
    void Fields(engine::FieldList& f) override;

    // Null: the label keeps its colour. The manager must live as long as the card is shown.
    void SetOpenChatHistoryColorManager(OpenChatHistoryColorManager* colors) { _colors = colors; }

    void SetUpCard(const OpenChatHistoryData& line, CardCallback callback) override;
    void OnReturnToPool() override;

private:
    engine::Ref<engine::Label> _txtChat;
    engine::Ref<UI_AvatarSnapshot> _avatarSnapshot;
    OpenChatHistoryColorManager* _colors = nullptr;
};

struct UI_ChatHistoryCardPool : Qelm_GenericObjectPool<UI_ChatHistoryCardController> {
    UI_ChatHistoryCardPool() : Qelm_GenericObjectPool(15) {}
};
