#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "data/players/UserStatisticInformation.h"

#include <optional>
#include <vector>

namespace engine {
class Button;
}

// A plain panel that hands over a present, for scenes whose buttons open REWARD_PANEL. It is opened
// with the numbers that the present brings, and passes them on when the player accepts.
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
