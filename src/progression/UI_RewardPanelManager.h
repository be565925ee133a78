#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "data/players/UserStatisticInformation.h"

#include <optional>
#include <vector>

namespace engine {
class Button;
}

// An older, plain way to hand over a present, for scenes whose buttons open REWARD_PANEL. Opened
// with the numbers that it brings, it tells them to whoever waits for the player to accept.
class UI_RewardPanelManager : public Qelm_UI_AbstractElement {
public:
    using Numbers = std::vector<UserStatisticInformation>;

    inline static engine::Event<> OnOpenPanel;
    inline static engine::Event<> OnClosePanel;
    inline static engine::Event<const std::optional<Numbers>&> OnClickAccept;

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::REWARD_PANEL; }
    void Open() override { OpenWithParameters({}); }
    void OpenWithParameters(std::any numbers) override;

    void OnButtonClick();

protected:
    void OnStarted() override;
    void OnOpen() override;
    void OnClose() override;

private:
    engine::Ref<engine::Button> _btnAccept;
    std::optional<Numbers> _listUserStatisticInformation;
};
