/*
 * Fills a card of the bank with one pack and lets the bundle type decide how price and coins look.
 * The cards are pooled, so SetUpCard sets every part on each use, and leaving the pool's service
 * stops a picture still loading.
 */
#include "store/bank/UI_BankBundleCardController.h"

#include "Scripts/Qelm_Framework/AudioManager.h"
#include "Scripts/Qelm_Framework/Load2DObject.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"

ENGINE_COMPONENT(UI_BankBundleCardController);
ENGINE_COMPONENT(UI_BankBundleCardPool);

void UI_BankBundleCardController::Fields(engine::FieldList& f) {
    Qelm_UI_Card::Fields(f);
    f("_txtAmount", _txtAmount)("_txtPrice", _txtPrice)("_imgCoin", _imgCoin);
    f("_imgCoinButton", _imgCoinButton)("_load2dObject", _load2dObject);
}

void UI_BankBundleCardController::SetUpCard(const std::shared_ptr<BankBundleBagItem>& item,
                                            CardCallback callback) {
    Qelm_UI_AbstractCardController::SetUpCard(item, std::move(callback));
    const BankBundleCatalogItem& row = *item->objCat;
    const bool isForGold = row.bundleType != 0;
    _load2dObject->Load(row.namePrefab);
    _txtAmount->SetText(Qelm_Utils::GetNumberWithGroups(row.amount));
    _txtPrice->SetText(isForGold ? Qelm_Utils::GetNumberWithGroups(row.price) : row.priceString);
    // The icon shows what the pack holds, not what it costs. A pack of type 0 shows a gold coin
    // and its ready-made price text; one of another type shows a silver coin and, for a price of
    // 20, the number 20 with the button's coin.
    _imgCoin->SetSprite(isForGold ? "UI_IconSilverCoin" : "UI_IconGoldCoin");
    _imgCoinButton->SetActive(isForGold);
}

void UI_BankBundleCardController::OnReturnToPool() {
    // Otherwise a late picture could appear on a card that already shows another pack.
    _load2dObject->Cancel();
}

void UI_BankBundleCardController::MouseDown() {
    AudioManager::Instance().Play(AUDIO_CLIPS::BANK_ITEM_CLICK);
    Qelm_UI_AbstractCardController::MouseDown();
}
