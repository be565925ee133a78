/*
 * Runs the sale of a limited-time pack, which a derived class names through GetObjCat. Opening
 * fills in the title, price and contents, and each update redraws the clock and closes the panel
 * when the time is up. Buying hides both buttons and hands the product to the purchase manager,
 * which answers through CallBackFunctionIAP. That callback does not depend on the panel being
 * open, so a payment can still end after it has closed. Success leads to the prize screen, failure
 * to a notice, and both close the panel if it is open.
 */
#include "store/offers/UI_AbstractLimitedOfferPanel.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Notice.h"
#include "Scripts/Qelm_Framework/Qelm_AndroidBackButtonManager.h"
#include "Scripts/Qelm_Framework/Qelm_IAP_Manager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_TimeUtils.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "data/bags/BodyPartsBagManager.h"
#include "data/catalogs/BankBundleCatalogItem.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "progression/UI_RewardPanelAuraManager.h"
#include "protocol/store/Purchases.h"
#include "protocol/user/GivePrize.h"
#include "store/offers/OfferContents.h"

#include <algorithm>

using Page = UI_RewardPanelAuraParameters;

void UI_AbstractLimitedOfferPanel::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_txtTitle", _txtTitle)("_txtPrice", _txtPrice)("_txtTimer", _txtTimer);
    f("_btnBuy", _btnBuy)("_btnClose", _btnClose)("_contents", _contents);
}

void UI_AbstractLimitedOfferPanel::OnStarted() {
    _btnBuy->Clicked += {this, &UI_AbstractLimitedOfferPanel::OnBuyButtonMouseDown};
    _btnClose->Clicked += {this, &UI_AbstractLimitedOfferPanel::Close};
    Qelm_AndroidBackButtonManager::Instance().Suscribe(this,
                                                       Qelm_AndroidBackButtonManager::LAYER_0);
    StartRoutine(RegisterForPurchases());
}

void UI_AbstractLimitedOfferPanel::OnOpen() {
    const BankBundleCatalogItem* offer = GetObjCat();
    // A derived class may have no offer to show, and the code below needs one.
    if (!offer) return Close();
    // Set only once there is an offer, so that an opening without one does not count as seen.
    _hasShownLimitedOffer = true;
    _txtPrice->SetText("U$" + offer->priceString);
    Qelm_Language::SetTextByKey(*_txtTitle, "seasonal.snowySavings");
    _contents->Show(*offer);
    // Buying hides both buttons, and nothing else brings them back for the next opening.
    _btnBuy->object().SetActive(true);
    _btnClose->object().SetActive(true);
}

void UI_AbstractLimitedOfferPanel::OnUpdate() {
    const BankBundleCatalogItem* offer = isOpen() ? GetObjCat() : nullptr;
    if (!offer || !offer->activeInCatalog) return;
    _txtTimer->SetText(Qelm_TimeUtils::GetFormattedTimeWithDay(offer->GetTimeRemaining()));
    // The hidden buy button is the sign of a payment under way; no separate flag is kept.
    const bool isPaying = !_btnBuy->object().activeSelf();
    // An offer that runs out during a payment stays open until the purchase manager answers.
    if (!offer->IsTimeActive() && !isPaying) Close();
}

void UI_AbstractLimitedOfferPanel::Close() {
    Qelm_UI_AbstractElement::Close();
    AudioManager::Instance().Play(AUDIO_CLIPS::MENU_CLICK);
}

bool UI_AbstractLimitedOfferPanel::OnAndroidBackButtonPressed() {
    if (!isOpen()) return false;
    Close();
    return true;
}

// --- Buying ---

void UI_AbstractLimitedOfferPanel::OnBuyButtonMouseDown() {
    auto& purchases = Qelm_IAP_Manager::Instance();
    const BankBundleCatalogItem* offer = GetObjCat();
    // Checked before the buttons are hidden, so this error does not leave the panel looking as if
    // a payment were running.
    if (!offer || !purchases.IsInitialized()) return ShowError();
    // Hiding the button prevents a second press and tells OnUpdate that a payment has begun.
    _btnBuy->object().SetActive(false);
    _btnClose->object().SetActive(false);
    purchases.BuyItem(offer->iapItemId);
}

engine::Routine UI_AbstractLimitedOfferPanel::RegisterForPurchases() {
    // Registration waits for the purchase manager, which may become ready later than this panel
    // starts.
    co_await engine::Until([] { return Qelm_IAP_Manager::Instance().IsInitialized(); });
    Qelm_IAP_Manager::Instance().AddCallBack(
        {this, &UI_AbstractLimitedOfferPanel::CallBackFunctionIAP});
}

void UI_AbstractLimitedOfferPanel::ShowError() {
    Notice(Qelm_Language::GetTextByKey("error.label.unexpectedError"));
    // A failure can be reported while the panel is closed; the check then avoids the click sound
    // of Close.
    if (isOpen()) Close();
}

// The pages of the prize screen: the coins, the first garment that is new to the player, and all
// furniture as one pack.
static std::vector<Page> PagesOf(const CreditedPurchase& credit, int packIndex) {
    PrizeBundleData coins{.taskRewardType = RewardType::GOLD,
                          .listUserStatisticInformation = credit.listUserStatisticInformation};
    PrizeBundleData garment{.taskRewardType = RewardType::BODY_PARTS};
    PrizeBundleData furniture{.taskRewardType = RewardType::ITEM_PACK, .packIndex = packIndex};
    for (const auto& item : credit.listBagItems) {
        const ItemType type = item->geItemType();
        if (type == ItemType::OBJECT) furniture.listBagItems.push_back(item);
        // The bag is asked for the garment's catalog id, so one that the player already has is
        // passed over and the next is tried. Once one is chosen, later garments are ignored.
        if (type == ItemType::BODY_PARTS && garment.listBagItems.empty() &&
            !GameData::bodyPartsBagManager().GetItemById(item->getObjCat()->idItem)) {
            garment.listBagItems.push_back(item);
        }
    }
    std::vector<Page> pages;
    const auto add = [&](const PrizeBundleData& prize, const char* title) {
        auto page = Page::Of(prize, Qelm_Language::GetTextByKey(title));
        // A prize that yields no page is left out, so there can be fewer than three pages.
        if (!page) return;
        page->showClaimButton = true;
        pages.push_back(std::move(*page));
    };
    add(coins, "generic.label.awesome");
    add(garment, "generic.label.great");
    add(furniture, "generic.label.cool");
    return pages;
}

// Finds the offer by its product: a purchase from an earlier run may arrive while none is shown.
void UI_AbstractLimitedOfferPanel::CallBackFunctionIAP(const std::string& eventValue,
                                                       const std::string& idItem, bool,
                                                       const std::any& extraParams) {
    constexpr int Offer = 2;
    if (eventValue == "PURCHASE_FAIL") return ShowError();
    // The pointer form of any_cast gives null for other contents instead of throwing.
    const auto* credit = std::any_cast<CreditedPurchase>(&extraParams);
    // Purchases of the other bundle types reach this callback too and are not handled here.
    if (eventValue != "PURCHASE_COMPLETE" || !credit || credit->bundleType != Offer) return;
    const BankBundleCatalogItem* row = GameData::bankBundleCatalog().GetItemByIAPItemId(idItem);
    // The credit alone is enough for the prize screen; without a catalog row, the pack index is
    // just 0.
    const bool isShown = UI_SystemManager::Instance().OpenWithParameters(
        UI_ElementType::REWARD_PANEL_AURA, PagesOf(*credit, row ? row->packIndex : 0));
    if (!isShown) {
        // Copies the numbers, because the lambda runs after this call, when credit may no longer
        // point to anything.
        const auto show = [numbers = credit->listUserStatisticInformation] {
            ShowNumbers(numbers);
        };
        // In the next frame, when the player's record has the new numbers.
        engine::CallLater(*this, 0, {this, show});
    }
    if (isOpen()) Close();
}
