/*
 * Lists the packs of the selected currency tab and takes a purchase from the tap to the
 * celebration. MouseDownElement chooses between two ways: packs with store integration go to
 * Qelm_IAP_Manager and come back through CallBackFunctionIAP, while the others are paid in coins,
 * go out as OutputBuyBankBundle and come back through ReceiveTrama. The loading panel goes up
 * before either request, and Celebrate and ShowError take it down again. While _isCelebrating is
 * set, taps on packs are ignored.
 */
#include "store/bank/UI_BankBundleManager.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Notice.h"
#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_IAP_Manager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "engine/render/ParticleSystem.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Shape.h"
#include "protocol/SharedWait.h"
#include "protocol/store/Purchases.h"
#include "protocol/user/GivePrize.h"
#include "store/bank/UI_BankBundleCardController.h"
#include "store/bank/UI_BankPanelNoGold.h"

ENGINE_COMPONENT(UI_BankBundleManager);

void UI_BankBundleManager::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractUIElementWithScroll::Fields(f);
    f("_bankBundleCardPool", _bankBundleCardPool)("_loadingPanel", _loadingPanel);
    f("_confettyExplosion1", _confettyExplosion1)("_confettyExplosion2", _confettyExplosion2);
    f("_confettyExplosion3", _confettyExplosion3)("_txtTitle", _txtTitle)("_btnClose", _btnClose);
    f("_buttonTabGold", _buttonTabGold)("_buttonTabSilver", _buttonTabSilver);
    f("_panelNoGold", _panelNoGold)("_timeFade", _timeFade);
}

void UI_BankBundleManager::OnStarted() {
    _buttonTabGold->Clicked += {this, &UI_BankBundleManager::OnPressTabGold};
    _buttonTabSilver->Clicked += {this, &UI_BankBundleManager::OnPressTabSilver};
    _btnClose->Clicked += {this, &UI_BankBundleManager::Close};
    Qelm_Multiuser::Instance().Suscribe(this, OutputBuyBankBundle::Id);
    StartRoutine(RegisterForPurchases());
}

// --- What is shown ---

void UI_BankBundleManager::OpenWithParameters(std::any currency) {
    // The pointer form of any_cast gives null instead of throwing when the argument is empty or no
    // int; the last tab then stays selected. The tab is set before the base call because OnOpen
    // lists the packs by it.
    if (const int* chosen = std::any_cast<int>(&currency)) {
        _tabTypeSelected = *chosen == CurrencyGold ? TAB_TYPE::GOLD_TAB : TAB_TYPE::SILVER_TAB;
    }
    Qelm_UI_AbstractUIElementWithScroll::OpenWithParameters(std::move(currency));
}

void UI_BankBundleManager::OnOpen() {
    _txtTitle->SetText(Qelm_Utils::UpperCase(Qelm_Language::GetTextByKey("generic.label.bank")));
    AudioManager::Instance().Play(AUDIO_CLIPS::BANK_OPEN);
    // Both tabs start at normal size, so the selected one visibly grows on each opening.
    for (const auto& tab : {_buttonTabGold, _buttonTabSilver}) {
        tab->object().SetLocalScale(engine::Vec3(1));
    }
    ShowBundles();
    _panelNoGold->Close();
    // A purchase that began in another scene's bank may still wait for its answer.
    if (SharedWait::IsWaitingFor(OutputBuyBankBundle::Id)) _loadingPanel->SetActive(true);
}

// It also closes by itself, when coins have come.
void UI_BankBundleManager::OnClose() {
    _panelNoGold->Close();
}

void UI_BankBundleManager::SelectTab(TAB_TYPE tab) {
    // A tap on the tab that is already shown would otherwise replay the sound and the fade.
    if (tab == _tabTypeSelected) return;
    AudioManager::Instance().Play(AUDIO_CLIPS::BANK_OPEN);
    _tabTypeSelected = tab;
    ShowBundles();
}

void UI_BankBundleManager::ShowBundles() {
    ShowObjects(0);
    FadeInCards(0.08f, _timeFade);
    // The selected tab lies over the other.
    engine::SceneObject *selected = &_buttonTabGold->object(), *other = &_buttonTabSilver->object();
    // After the swap the rest of the method needs no second case for the silver tab.
    if (_tabTypeSelected == TAB_TYPE::SILVER_TAB) std::swap(selected, other);
    // Taking the other's place is enough: with indexes 2 and 3, the selected tab goes to 3. If it
    // already has the higher index, nothing moves.
    if (selected->siblingIndex() < other->siblingIndex()) {
        selected->SetSiblingIndex(other->siblingIndex());
    }
    engine::ScaleTo(*selected, engine::Vec3(1.1f), 0.25f);
    engine::ScaleTo(*other, engine::Vec3(1), 0.25f);
    selected->GetComponent<engine::Shape>()->SetStyle("drawerTabSelected");
    other->GetComponent<engine::Shape>()->SetStyle("drawerTab");
}

// Keeps the bag's order. The catalog's bundleType is compared with the number behind TAB_TYPE, so
// those enumerators can't be renumbered without the catalog. The cast isn't checked and relies on
// the bag holding nothing but BankBundleBagItem.
std::vector<UI_BankBundleManager::Item> UI_BankBundleManager::GetListElements() {
    std::vector<Item> listed;
    for (const auto& each : GameData::bankBundleBag().items()) {
        auto item = std::static_pointer_cast<BankBundleBagItem>(each);
        if (item->objCat->bundleType == static_cast<int>(_tabTypeSelected)) {
            listed.push_back(std::move(item));
        }
    }
    return listed;
}

// Adds the click for the close button and for ShowError; Celebrate calls CloseFade instead.
void UI_BankBundleManager::Close() {
    Qelm_UI_AbstractUIElementWithScroll::Close();
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
}

// --- Buying ---

void UI_BankBundleManager::MouseDownElement(const Item& item, Card&) {
    if (_isCelebrating) return; // most likely the second half of a double tap
    const BankBundleCatalogItem& row = *item->objCat;
    if (row.iapIntegration) {
        auto& purchases = Qelm_IAP_Manager::Instance();
        if (!purchases.IsInitialized()) return ShowError();
        // Raised before the request, so that an answer arriving at once would lower it last.
        _loadingPanel->SetActive(true);
        return purchases.BuyItem(row.iapItemId);
    }
    // Having exactly the price is enough: at a price of 20, 20 coins go through and 19 open the
    // panel. It returns before the loading panel is raised, because no answer would come to lower
    // it.
    if (GameData::userInformation().coins < row.price) return _panelNoGold->Open();
    _loadingPanel->SetActive(true);
    Qelm_Multiuser::Instance().Send(OutputBuyBankBundle({.idBankBundle = row.idItem}));
}

void UI_BankBundleManager::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    // The answer may belong to a purchase that began in another scene's bank.
    const auto* bought = trama.As<IncomingBuyBankBundle>();
    const BankBundleCatalogItem* row =
        bought ? GameData::bankBundleCatalog().GetItem(bought->bankBundleId) : nullptr;
    // A good state alone isn't enough: the pack must be in the catalog and belong to the silver
    // tab, whose packs are paid for in gold. The row is tested for null before its type is read.
    const bool succeeded = trama.state() == Qelm_TramaResult::OPERATION_SUCCEED && row &&
                           row->bundleType == static_cast<int>(TAB_TYPE::SILVER_TAB);
    if (!succeeded) return ShowError();
    Qelm_AnalyticsManager::Instance().EventBuyItem(std::to_string(row->idItem), row->namePrefab,
                                                   engine::EnumName(row->itemType()),
                                                   static_cast<float>(row->price), CurrencyGold);
    // Celebrate takes the list by value, since it runs on after this method has returned and the
    // trama may be gone.
    StartRoutine(Celebrate(bought->listUserStatisticInformation));
}

engine::Routine UI_BankBundleManager::RegisterForPurchases() {
    // OnStarted may run before the store is ready, so the registration waits here without holding
    // up the scene.
    co_await engine::Until([] { return Qelm_IAP_Manager::Instance().IsInitialized(); });
    Qelm_IAP_Manager::Instance().AddCallBack({this, &UI_BankBundleManager::CallBackFunctionIAP});
}

void UI_BankBundleManager::CallBackFunctionIAP(const std::string& eventValue, const std::string&,
                                               bool, const std::any& extraParams) {
    if (eventValue == "PURCHASE_FAIL") return ShowError();
    // Gives null when the extra value is something else. Such a completion is ignored, like any
    // event besides these two.
    const auto* credit = std::any_cast<CreditedPurchase>(&extraParams);
    if (eventValue != "PURCHASE_COMPLETE" || !credit) return;
    _loadingPanel->SetActive(false); // he may have tapped a pack while an offer was being paid for
    // What was in an offer is shown by a panel that only the hub has.
    const bool isShown =
        credit->bundleType != 0 &&
        UI_SystemManager::Instance().GetElementByElementType(UI_ElementType::LIMITED_OFFER_GENERIC);
    if (!isShown) StartRoutine(Celebrate(credit->listUserStatisticInformation));
}

// Runs even while the bank is closed, for a purchase that was paid for in an earlier run.
engine::Routine UI_BankBundleManager::Celebrate(std::vector<UserStatisticInformation> numbers) {
    // Set before the first wait, so the very next tap is already ignored.
    _isCelebrating = true;
    _loadingPanel->SetActive(false);
    AudioManager::Instance().Play(AUDIO_CLIPS::BUY_CREDITS);
    for (const auto& confetti : {_confettyExplosion1, _confettyExplosion2, _confettyExplosion3}) {
        confetti->Play();
    }
    co_await engine::Seconds(2);
    // The player may have closed the bank during the two seconds.
    if (isOpen()) CloseFade(0.5f);
    // As long as the fade, so the numbers follow once the bank is gone, 2.5 seconds after the
    // start. The pause is the same if the bank was closed all along.
    co_await engine::Seconds(0.5f);
    _isCelebrating = false;
    ShowNumbers(std::move(numbers));
}

void UI_BankBundleManager::ShowError() {
    Notice(Qelm_Language::GetTextByKey("error.label.unexpectedError"));
    // Lowered even when the bank is closed, because OnOpen never lowers it and it would cover the
    // packs next time.
    _loadingPanel->SetActive(false);
    // Close plays a click, which would be out of place if the bank isn't showing.
    if (isOpen()) Close();
}
