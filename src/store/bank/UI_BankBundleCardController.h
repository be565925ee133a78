/*
 * Declares the card for one pack and the pool such cards are drawn from.
 */
#pragma once

#include "Scripts/Qelm_Framework/Qelm_GenericObjectPool.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractCardController.h"
#include "data/bags/BagItems.h"
#include "data/catalogs/BankBundleCatalogItem.h"

class Load2DObject;

namespace engine {
class Label;
class Picture;
} // namespace engine

// A pack of coins, with its price.
class UI_BankBundleCardController
    : public Qelm_UI_AbstractCardController<std::shared_ptr<BankBundleBagItem>> {
public:
    void Fields(engine::FieldList& f) override;
    // A card is reused for other packs, so whatever is set here for one kind must also be set or
    // cleared for the other.
    void SetUpCard(const std::shared_ptr<BankBundleBagItem>& item, CardCallback callback) override;
    void OnReturnToPool() override;

protected:
    void MouseDown() override;

private:
    engine::Ref<engine::Label> _txtAmount, _txtPrice;
    engine::Ref<engine::Picture> _imgCoin;
    engine::Ref<engine::SceneObject> _imgCoinButton; // the coin in front of a price in gold
    // Kept as a member so that OnReturnToPool can stop the load that SetUpCard began.
    engine::Ref<Load2DObject> _load2dObject;
};

struct UI_BankBundleCardPool : Qelm_GenericObjectPool<UI_BankBundleCardController> {
    UI_BankBundleCardPool() : Qelm_GenericObjectPool(6) {}
};
