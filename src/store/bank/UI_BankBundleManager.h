#pragma once

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractUIElementWithScroll.h"
#include "data/bags/BagItems.h"
#include "data/players/UserStatisticInformation.h"
#include "store/bank/UI_BankBundleCardController.h"

class UI_BankPanelNoGold;

namespace engine {
class Button;
class Label;
class ParticleSystem;
} // namespace engine

// The bank sells gold for money and silver for gold. Open it with a currency (CurrencyGold ...) to
// begin with that, otherwise it opens on the tab that was shown last.
class UI_BankBundleManager
    : public Qelm_UI_AbstractUIElementWithScroll<UI_BankBundleCardController>,
      public IReceiveTrama {
public:
    enum class TAB_TYPE { GOLD_TAB, SILVER_TAB }; // each is the bundleType that the tab lists

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::BANK_PANEL; }
    void OpenWithParameters(std::any currency) override;
    void Close() override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

    void OnPressTabGold() { SelectTab(TAB_TYPE::GOLD_TAB); }
    void OnPressTabSilver() { SelectTab(TAB_TYPE::SILVER_TAB); }

protected:
    void OnStarted() override;
    void OnOpen() override;
    void OnClose() override;
    std::vector<Item> GetListElements() override;
    Pool& cardPool() override { return *_bankBundleCardPool; }
    void MouseDownElement(const Item& item, Card& card) override; // buys on press, not on release

private:
    void SelectTab(TAB_TYPE tab);
    void ShowBundles();

    engine::Routine RegisterForPurchases();
    void CallBackFunctionIAP(const std::string& eventValue, const std::string& idItem,
                             bool isRestorePurchase, const std::any& extraParams);
    engine::Routine Celebrate(std::vector<UserStatisticInformation> numbers);
    void ShowError();

    engine::Ref<UI_BankBundleCardPool> _bankBundleCardPool;
    engine::Ref<engine::SceneObject> _loadingPanel; // covers the bank while a purchase runs
    engine::Ref<engine::ParticleSystem> _confettyExplosion1, _confettyExplosion2,
        _confettyExplosion3;
    engine::Ref<engine::Label> _txtTitle;
    engine::Ref<engine::Button> _buttonTabGold, _buttonTabSilver, _btnClose;
    engine::Ref<UI_BankPanelNoGold> _panelNoGold;
    float _timeFade = 0.5f;
    bool _isCelebrating = false;

    inline static TAB_TYPE _tabTypeSelected = TAB_TYPE::GOLD_TAB;
};
