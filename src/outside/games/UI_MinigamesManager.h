#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "data/StructItemData.h"

#include <vector>

struct UI_MinigamesItemControllerPool;
class UI_MinigamesItemController;

namespace engine {
class Button;
class Label;
} // namespace engine

// Shows what a minigame has brought. There is nothing to play yet: opening this panel completes the
// chosen game, and what the server gives for it flies into the bag.
class UI_MinigamesManager : public Qelm_UI_AbstractElement,
                            public IReceiveTrama,
                            public IAndroidBackButton {
public:
    inline static engine::Event<> OnMinigameComplete;
    inline static engine::Event<> OnOpenPanel;
    inline static engine::Event<> OnClosePanel;

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::MINI_GAMES_PANEL; }
    void CloseFade(float time) override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;
    // The back key collects the items, because a game counts as played only once this panel has
    // closed.
    bool OnAndroidBackButtonPressed() override;

protected:
    void OnStarted() override;
    void OnOpen() override;

private:
    void ShowItems(const std::vector<StructItemData>& items);
    void ReturnItems();
    void Collect();

    engine::Ref<engine::SceneObject> _loadingPanel, _containerComponets;
    engine::Ref<UI_MinigamesItemControllerPool> _itemControllerPool;
    engine::Ref<engine::Button> _btnCollect, _btnClose;
    engine::Ref<engine::Label> _txtTitlePanel, _txtDescPanel;
    std::vector<engine::Ref<UI_MinigamesItemController>> _rewardedItemsArray;
};
