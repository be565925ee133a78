/*
 * Sells products through the phone's store and lets the game server credit them. BuyItem first
 * asks the server, with an empty purchase id, whether it would credit the item, and only a yes
 * leads to the store. A paid product waits in _unconfirmed, is sent to the server at once or at
 * the next sign-in, and is confirmed to the store after the server's success. A payment that was
 * refused or not answered therefore stays open and is sent again.
 */
#include "business/IAP_OstrandManager.h"

#include "Scripts/Qelm_Framework/Qelm_IAP_Manager.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "business/Trace.h"
#include "data/GameData.h"
#include "protocol/store/Purchases.h"
#include "protocol/user/GivePrize.h"
#include "services/device/OperatingSystem.h"

#include <algorithm>
#include <utility>

using services::Done;
using services::PhoneStore;
using services::Result;

static void TracePurchase(const std::string& text) {
    Trace(LOG_TYPE::IAP, "IAP_OstrandManager:" + text);
}

static bool IsSignedIn() {
    return GameData::userStatus() == "active";
}

void IAP_OstrandManager::Raise(const char* eventValue, const std::string& idItem, bool isRestored,
                               const std::any& extraParams) {
    OnCallBackFunction.Invoke(eventValue, idItem, isRestored, extraParams);
}

// --- The store ---

void IAP_OstrandManager::Initialize(const Products& products) {
    _items = products;
    PhoneStore* store = PhoneStore::Get();
    // Without a store the failure is reported at once and nothing is subscribed. _isInitialized
    // stays false, and the methods that use PhoneStore::Get() check it first, so they don't reach
    // the null pointer.
    if (!store) return OnInitialized(Result<Done>::Failed({{}, "there is no store"}));
    TracePurchase("InitializePurchasing");
    std::vector<PhoneStore::Product> listed;
    for (const Qelm_IAP_Item& item : products) {
        // The cast needs both enums to give the same number to the same type.
        listed.push_back({item.name, static_cast<PhoneStore::ProductType>(item.itemType),
                          item.idApple, item.idGoogle});
    }
    Qelm_Multiuser::Instance().Suscribe(IncomingCreditPurchase::Id,
                                        {this, &IAP_OstrandManager::OnCreditPurchase});
    Qelm_IAP_Manager::Instance().StartRoutine(CreditAtEverySignIn());
    // Subscribed before Start, so that a payment left over from an earlier run finds its handler
    // even if the store reports it while starting.
    store->Paid += {this, &IAP_OstrandManager::ProcessPurchase};
    store->Failed += {this, &IAP_OstrandManager::OnPurchaseFailed};
    store->Start(std::move(listed), {this, &IAP_OstrandManager::OnInitialized});
}

void IAP_OstrandManager::OnInitialized(const Result<Done>& result) {
    _isInitialized = result.isOk();
    TracePurchase(_isInitialized ? "OnInitialized"
                                 : "OnInitializeFailed reason:" + result.error.message);
    Raise(_isInitialized ? "INIT_SUCCESS" : "INIT_FAIL");
}

std::string IAP_OstrandManager::GetPriceByItem(const std::string& idItem) const {
    const auto* listed = _isInitialized ? PhoneStore::Get()->Find(idItem) : nullptr;
    return listed ? listed->price : "";
}

void IAP_OstrandManager::RestorePurchases() {
    if (!_isInitialized) return TracePurchase("RestorePurchases Fail. API Not initialized.");
    if (!PhoneStore::Get()->canRestore()) {
        return TracePurchase("RestorePurchases FAIL. Not supported on this platform. Current = " +
                             services::OperatingSystem());
    }
    TracePurchase("RestorePurchases started...");
    PhoneStore::Get()->Restore({this, &IAP_OstrandManager::OnRestored});
}

void IAP_OstrandManager::OnRestored(const Result<Done>& result) {
    TracePurchase(std::string("RestorePurchases continuing: ") +
                  (result.isOk() ? "True" : "False") +
                  ". If no further messages, no purchases available to restore.");
    Raise(result.isOk() ? "RESTORE_PURCHASE_COMPLETE" : "RESTORE_PURCHASE_FAIL");
}

// --- Buying ---

void IAP_OstrandManager::BuyItem(const std::string& idItem) {
    TracePurchase("BuyItem idItem:" + idItem);
    if (!_isInitialized) {
        TracePurchase("BuyItem Fail. API Not initialized, idItem:" + idItem);
        return Raise("PURCHASE_FAIL", idItem);
    }
    // One purchase at a time, since all subscribers hear how it ends.
    if (_isBuying || IsBeingCredited(idItem)) return;
    const auto* listed = PhoneStore::Get()->Find(idItem);
    if (!listed || !listed->isAvailable) {
        TracePurchase("BuyItem Fail. Product not Found, idItem:" + idItem);
        return Raise("PURCHASE_FAIL", idItem);
    }
    // Set before the server is asked, so that a second tap does nothing until the purchase has
    // failed or been paid.
    _isBuying = true;
    _currentItemIdInProccess = idItem;
    // Silence counts as a no: after SecondsOfPatience the purchase fails before the store has
    // asked for money. While the timer is active, the question is open, and OnCreditPurchase
    // relies on that.
    _askingServer =
        engine::CallLater(*this, SecondsOfPatience, {this, [this] { OnMayBuy(false); }});
    Qelm_Multiuser::Instance().Send(OutputCreditPurchase({.purchaseId = "", .iapItemId = idItem}));
}

void IAP_OstrandManager::OnMayBuy(bool wouldBeCredited) {
    // Closes the question. Otherwise the timer could report a failure while the store is already
    // selling, and a repeated answer could start a second sale.
    _askingServer.Kill();
    if (!wouldBeCredited) {
        return OnPurchaseFailed(_currentItemIdInProccess, "the game server doesn't credit it");
    }
    TracePurchase("BuyItem. Purchasing product asychronously:" + _currentItemIdInProccess);
    PhoneStore::Get()->Buy(_currentItemIdInProccess);
}

void IAP_OstrandManager::OnPurchaseFailed(const std::string& idItem, const std::string& reason) {
    TracePurchase("OnPurchaseFailed, Product: '" + idItem + "', PurchaseFailureReason: " + reason);
    // Cleared before the event, so that a subscriber may start the next purchase from its handler.
    _isBuying = false;
    // Copies the id, because `idItem` may refer to _currentItemIdInProccess, which changes if a
    // subscriber calls BuyItem.
    Raise("PURCHASE_FAIL", std::string(idItem));
}

// --- Crediting ---

void IAP_OstrandManager::ProcessPurchase(const Purchase& purchase) {
    TracePurchase("ProcessPurchase idItem:" + purchase.key);
    // A payment for another item than the one last asked for counts as restored. If
    // BANK_GOLD_TIER_2 is being bought and an old payment for BANK_GOLD_TIER_1 arrives, the old
    // one is restored and _isBuying stays true.
    const bool isRestored = purchase.key != _currentItemIdInProccess;
    if (!isRestored) _isBuying = false;
    if (!std::ranges::count(_items, purchase.key, &Qelm_IAP_Item::name)) {
        Qelm_DebugConsole::ErrorLog("IAP_OstrandManager:ProcessPurchase",
                                    "FAIL. Unrecognized product:" + purchase.key);
        // Confirmed although nothing is credited, since the store would otherwise keep reporting a
        // product that the game doesn't know.
        PhoneStore::Get()->Confirm(purchase.id);
        return Raise("PURCHASE_FAIL", purchase.key);
    }
    // The store may report a payment more than once. One that is already credited only needs its
    // confirmation again, and one that is still waiting must not get a second record.
    if (std::ranges::count(_confirmed, purchase.id)) return PhoneStore::Get()->Confirm(purchase.id);
    if (std::ranges::count(_unconfirmed, purchase.id, &Purchase::id)) return;
    _unconfirmed.push_back({purchase, isRestored});
    // When nobody is signed in, the payment stays in the list until CreditAtEverySignIn sends it.
    if (IsSignedIn()) Credit(_unconfirmed.back());
}

engine::Routine IAP_OstrandManager::CreditAtEverySignIn() {
    while (true) {
        // Sends the list once for each sign-in, refused payments included. The wait for the
        // sign-out below keeps the loop from sending it over and over.
        co_await engine::Until([] { return IsSignedIn(); });
        for (std::size_t i = _unconfirmed.size(); i-- > 0;) { // backwards: answers remove elements
            Credit(_unconfirmed[i]);
        }
        co_await engine::Until([] { return !IsSignedIn(); });
    }
}

void IAP_OstrandManager::Credit(const Purchase& purchase) {
    Qelm_Multiuser::Instance().Send(OutputCreditPurchase({purchase.id, purchase.key}));
}

// BuyItem uses this to keep a player from paying twice for an item whose credit is still under
// way. A refused payment doesn't block a new purchase, though its record stays and is sent again
// at the next sign-in.
bool IAP_OstrandManager::IsBeingCredited(const std::string& idItem) const {
    return std::ranges::any_of(_unconfirmed, [&idItem](const Unconfirmed& paid) {
        return paid.key == idItem && !paid.isRefused;
    });
}

void IAP_OstrandManager::OnCreditPurchase(const Qelm_AbstractIncomingTrama& trama) {
    const auto* credit = trama.As<IncomingCreditPurchase>();
    if (!credit) return;
    const bool isCredited = trama.state() == Qelm_TramaResult::OPERATION_SUCCEED;
    // An empty id marks the answer to BuyItem's question, for which no payment exists yet.
    if (credit->purchaseId.empty()) {
        const bool isAsked = credit->iapItemId == _currentItemIdInProccess; // not a late answer
        if (isAsked && _askingServer.isActive()) OnMayBuy(isCredited);
        return;
    }
    const auto found = std::ranges::find(_unconfirmed, credit->purchaseId, &Purchase::id);
    if (found == _unconfirmed.end()) return; // answered twice
    found->isRefused = !isCredited;
    if (!isCredited) return Raise("PURCHASE_FAIL", credit->iapItemId);

    // Read before erase, which invalidates `found`.
    const bool isRestored = found->isRestored;
    _unconfirmed.erase(found);
    // Remembered before the store is told, so that a repeated report is recognized by
    // ProcessPurchase and not credited again.
    _confirmed.push_back(credit->purchaseId);
    PhoneStore::Get()->Confirm(credit->purchaseId);
    TracePurchase("ProcessPurchase Complete idItem:" + credit->iapItemId);
    // std::any keeps the exact type, so the cast decides what subscribers must ask for:
    // CreditedPurchase, not the message's own class.
    Raise("PURCHASE_COMPLETE", credit->iapItemId, isRestored,
          static_cast<const CreditedPurchase&>(*credit));
    if (!isRestored) return;
    // Shows what a restored purchase brought, because the screen that normally does so may be
    // closed. Waits a frame: the player is credited only after this event.
    const auto show = [numbers = credit->listUserStatisticInformation] { ShowNumbers(numbers); };
    // `show` owns a copy of the numbers, because the message may be gone by the next frame.
    engine::CallLater(*this, 0, {this, show});
}
