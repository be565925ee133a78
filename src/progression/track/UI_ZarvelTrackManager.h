#pragma once

#include "Scripts/Qelm_Framework/IAndroidBackButton.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractUIElementWithScroll.h"
#include "Scripts/Qelm_Framework/UI_MsgPanelManager.h"
#include "data/bags/BagItems.h"
#include "progression/track/UI_ZarvelTrackCardController.h"
#include "protocol/user/Prizes.h"

#include <optional>

class UI_LeavesEffectManager;

// The progression track: a card for each level, with what it gives. It opens behind a curtain of
// leaves, at the player's level.
//
// Opened with the IncomingAddExperience that has raised the level, it presents the new level: its
// card opens its lock, the reward is shown and ticked off, and the list moves on. Until then the
// player can neither leave nor scroll.
class UI_ZarvelTrackManager
    : public Qelm_UI_AbstractUIElementWithScroll<UI_ZarvelTrackCardController>,
      public IAndroidBackButton {
public:
    using Step = std::shared_ptr<ZarvelTrackBagItem>;

    // Raised with the idItem of the step just reached if the track was opened for a new level,
    // otherwise with -1.
    inline static engine::Event<int> OnZarvelTrackClose;

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::ZARVEL_TRACK; }
    void Open() override { OpenWithParameters({}); }
    void OpenWithParameters(std::any parameters) override;
    bool OnAndroidBackButtonPressed() override;

    void ShowReward(const ZarvelTrackBagItem& step); // called by the card with the open lock

protected:
    void OnCreated() override;
    void OnOpen() override;
    void OnClose() override;

    std::vector<Step> GetListElements() override;
    Pool& cardPool() override { return *_zarvelTrackCardPool; }
    Card& GetNewCard() override;

private:
    using Answer = UI_MsgPanelManager::BUTTON_RESULT;

    void OnEffectInComplete();
    void OnEffectOutComplete();
    void HoldPlayer(bool hold);

    void EndLevelBefore();
    void OnRewardPanelClose(Qelm_UI_AbstractElement&) { GoOn(); }
    void GoOn();
    engine::Routine EndLevelUp();
    UI_ZarvelTrackCardController* GetCardSelected() const;

    void OnBtnHelpPressed() { ShowMessageHelp({}); }
    void ShowMessageHelp(UI_MsgPanelManager::ResultCallback whenRead);
    void ShowMessage(const std::string& text, UI_MsgPanelManager::ResultCallback whenRead);
    void ShowMessageFirstLevelUp();
    void OnFirstMessageRead(Answer);
    void Leave(Answer = {});

    engine::Ref<engine::Button> _btnClose, _btnHelp;
    engine::Ref<UI_LeavesEffectManager> _leavesEffectManager;
    engine::Ref<UI_ZarvelTrackCardPool> _zarvelTrackCardPool;

    std::optional<AddedExperience> _tramaAddExperience; // kept until its reward is shown
    engine::RoutineHandle _ending;
    int _idReached = -1;
};
