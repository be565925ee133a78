/*
 * Sends a new skin to the server and reports how that ended. A click checks the price, covers the
 * screen and starts a timer before sending. The server's reply or the timer then leads to End,
 * which uncovers the screen and tells the listeners. Whether the change was a purchase is
 * remembered from the click, and the reply only confirms it.
 */
#include "avatars/wardrobe/UI_AvatarCustomizationChangeSkin.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/UI_LoaderScreen.h"
#include "Scripts/Qelm_Framework/UI_MsgPanelManager.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "protocol/avatar/Skin.h"

ENGINE_COMPONENT(UI_AvatarCustomizationChangeSkin);

// Without a reply for this long, the change counts as refused, so the player isn't left behind the
// black screen.
static constexpr float SecondsOfPatience = 20;

// Counts only the parts that the player must still buy, so a skin made of owned parts costs
// nothing.
SkinPrice::SkinPrice(const Skin& skin) {
    const auto missing = GetListObjectsToBuyFromSkin(skin);
    gold = AbstractCatalogItem::GetGoldCoinsAmount(missing);
    silver = AbstractCatalogItem::GetSilverCoinsAmount(missing);
}

static void Report(const char* event) {
    Qelm_AnalyticsManager::Instance().CustomEvent(event);
}

static std::string Text(const char* key) {
    return Qelm_Language::GetTextByKey(key);
}

static void OfferCoins() {
    using Messages = UI_MsgPanelManager;
    Report("avatar_customization_show_bank");
    auto& panels = UI_SystemManager::Instance();
    // The message is only the substitute for a bank panel that didn't open.
    if (panels.Open(UI_ElementType::BANK_PANEL)) return;
    Messages::SetCloseTextButtonType(Text("generic.label.ok"), Text("label.notEnoughCoins"),
                                     Messages::AnchorPanel::MIDDLE_CENTER, true, {});
    panels.ShowMessage();
}

void UI_AvatarCustomizationChangeSkin::OnCreated() {
    Qelm_Multiuser::Instance().Suscribe(this, OutputUserChangeSkin::Id);
}

bool UI_AvatarCustomizationChangeSkin::OnClickButtonComplete(const Skin& skin) {
    const UserInformation& user = GameData::userInformation();
    const SkinPrice price(skin);
    // Each currency must suffice by itself: with 10 gold and 0 silver, a price of 5 gold and 1
    // silver is refused.
    if (user.coins < price.gold || user.silverCoins < price.silver) {
        OfferCoins();
        return false;
    }
    _hasBought = !price.isFree();
    // A price in both currencies is reported as gold.
    Report(price.gold > 0 ? "avatar_customization_change_skin_gold"
           : _hasBought   ? "avatar_customization_change_skin_silver"
                          : "avatar_customization_change_skin");
    if (auto* loader = UI_LoaderScreen::Instance()) {
        loader->OpenBlack(Text("generic.label.changingClothes"), false);
    }
    _patience.Kill();
    // Started before sending, so that even a reply handled during Send would find the timer and
    // stop it.
    _patience = engine::CallLater(*this, SecondsOfPatience,
                                  {this, [this] { End(ChangeSkinResult::REFUSED); }});
    Qelm_Multiuser::Instance().Send(OutputUserChangeSkin({skin}));
    return true;
}

void UI_AvatarCustomizationChangeSkin::ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) {
    if (Qelm_DebugConsole::isLogTypeEnable(LOG_TYPE::TRAMA_IN_WITH_STATE)) {
        Qelm_DebugConsole::TraceLog(LOG_TYPE::TRAMA_IN_WITH_STATE,
                                    "UserChangeSkin:" + std::to_string(trama.state()));
    }
    const auto* changed = trama.As<IncomingUserChangeSkin>();
    const bool succeeded = changed && trama.state() == Qelm_TramaResult::OPERATION_SUCCEED;
    if (!succeeded || !changed->skin) return End(ChangeSkinResult::REFUSED);
    // Stored before End, so that listeners already find the new skin in the user's data.
    GameData::userInformation().skin = changed->skin;
    End(_hasBought ? ChangeSkinResult::BOUGHT : ChangeSkinResult::CHANGED);
}

void UI_AvatarCustomizationChangeSkin::End(ChangeSkinResult result) {
    _patience.Kill();
    if (auto* loader = UI_LoaderScreen::Instance()) loader->Close();
    OnChangeSkin.Invoke(result);
}
