#pragma once

#include "Scripts/Qelm_Framework/WordFilter.h"
#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/ui/TextEntry.h"
#include "social/OpenChatHistoryColorManager.h"
#include "social/UI_ChatHistoryCardController.h"

#include <optional>
#include <string>
#include <vector>

namespace engine {
class Button;
class ScrollArea;
} // namespace engine

// What the two players of a trade write to each other. A line appears when the server relays it,
// also the player's own.
class UI_TradeInternalChat : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    void Reset(int tradeIdInstance);         // prepares the chat for a new trade
    void SetInteractable(bool interactable); // whether the player can write
    void AddChatMessage(const UserInformation& speaker, const std::string& chatMessage);

protected:
    void OnCreated() override;

private:
    void SendInternalChat();
    void ProcessDonePressed(engine::KeyboardStatus status);
    engine::Routine ScrollToEnd();

    engine::Ref<engine::TextEntry> _inputField;
    engine::Ref<engine::Button> _btnSend;
    engine::Ref<engine::ScrollArea> _scroll;
    engine::Ref<engine::SceneObject> _chatScrollContainer;
    engine::Ref<engine::SceneObject> _txtTitleScrollChat; // shown while nobody has written
    engine::Ref<UI_ChatHistoryCardPool> _charCardPool;

    std::vector<engine::Ref<UI_ChatHistoryCardController>> _lines;
    OpenChatHistoryColorManager _openChatHistoryColorManager;
    std::optional<WordFilter> _wordFilter; // made when the player sends his first line
    int _tradeIdInstance = 0;
};
