/*
 * Sends the chosen skin to the server and turns the answer into one ChangeSkinResult. A request is
 * first checked against the player's coins, then marked as awaited and sent while the loader
 * covers the screen. ReceiveTrama ends the wait and raises OnChangeSkin; StopWaiting can end it
 * earlier, which makes a successful answer LATE.
 */
#include "wardrobe/UI_AvatarCustomizationChangeSkin.h"

#include "Scripts/Qelm_Framework/Notice.h"
#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_LoaderScreen.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "data/catalogs/AbstractCatalogItem.h"
#include "data/players/UserInformation.h"
#include "protocol/avatar/Skin.h"

ENGINE_COMPONENT(UI_AvatarCustomizationChangeSkin);

SkinPrice::SkinPrice(const Skin& skin) {
    const auto missing = GetListObjectsToBuyFromSkin(skin);
    gold = AbstractCatalogItem::GetGoldCoinsAmount(missing);
    silver = AbstractCatalogItem::GetSilverCoinsAmount(missing);
}

static void ReportDice(const char* event) {
    Qelm_AnalyticsManager::Instance().CustomEvent(event);
}

static void OfferCoins() {
    ReportDice("avatar_customization_show_bank");
    // The notice is the fallback for when the bank panel doesn't open.
    if (UI_SystemManager::Instance().Open(UI_ElementType::BANK_PANEL)) return;
    Notice(Qelm_Language::GetTextByKey("label.notEnoughCoins"));
}

void UI_AvatarCustomizationChangeSkin::OnCreated() {
    Qelm_Multiuser::Instance().Suscribe(this, OutputUserChangeSkin::Id);
}

bool UI_AvatarCustomizationChangeSkin::OnClickButtonComplete(const Skin& skin) {
    const UserInformation& user = GameData::userInformation();
    const SkinPrice price(skin);
    // Each currency must suffice by itself: plenty of gold doesn't make up for missing silver.
    if (user.coins < price.gold || user.silverCoins < price.silver) {
        OfferCoins();
        return false;
    }
    // Both flags are set before sending, since ReceiveTrama reads them to judge the answer.
    _isWaiting = true;
    _hasBought = !price.isFree();
    // Gold decides the event when both are due: 10 gold and 50 silver is reported as gold.
    ReportDice(price.gold > 0 ? "avatar_customization_change_skin_gold"
               : _hasBought   ? "avatar_customization_change_skin_silver"
                              : "avatar_customization_change_skin");
    if (auto* loader = UI_LoaderScreen::Instance()) {
        loader->OpenBlack(Qelm_Language::GetTextByKey("generic.label.changingClothes"), false);
    }
    Qelm_Multiuser::Instance().Send(OutputUserChangeSkin({skin}));
    return true;
}

bool UI_AvatarCustomizationChangeSkin::StopWaiting() {
    // The flag is cleared as it is read, so only the first call after a request closes the loader
    // and returns true.
    if (!std::exchange(_isWaiting, false)) return false;
    if (auto* loader = UI_LoaderScreen::Instance()) loader->Close();
    return true;
}

void UI_AvatarCustomizationChangeSkin::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    const auto* changed = trama.As<IncomingUserChangeSkin>();
    const bool succeeded = changed && trama.state() == Qelm_TramaResult::OPERATION_SUCCEED;
    // The wait ends before the event is raised, so listeners find the loader closed.
    const bool isLate = !StopWaiting();
    using enum ChangeSkinResult;
    // Failure is tested first, so a failed answer is REFUSED even when it is late. The skin is
    // read only after success, which implies that changed isn't null.
    OnChangeSkin.Invoke(!succeeded || !changed->skin ? REFUSED
                        : isLate                     ? LATE
                        : _hasBought                 ? BOUGHT
                                                     : CHANGED);
}
