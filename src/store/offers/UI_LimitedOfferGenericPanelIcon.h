#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"

class BankBundleCatalogItem;

namespace engine {
class Button;
class Label;
class Picture;
} // namespace engine

// Shows the current offer in the hub, with the time left. Hidden while there is none.
class UI_LimitedOfferGenericPanelIcon : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    // Opens the offer's panel once in a run, unless the offer has been bought.
    void TryOpenPanelAutomatically() { StartRoutine(OpenWhenReady()); }

protected:
    void OnStarted() override;
    void OnUpdate() override;

private:
    engine::Routine ChooseOffer();
    engine::Routine OpenWhenReady();
    void OnMouseDown();
    const BankBundleCatalogItem* GetObjCat() const; // null: there is no current offer

    std::vector<int> _bankBundleId; // ids of offers; the first that is active is shown
    engine::Ref<engine::Label> _txtCounter;
    engine::Ref<engine::SceneObject> _container;
    engine::Ref<engine::Button> _button;
    engine::Ref<engine::Picture> _icon;
    int _objCat = -1; // the chosen offer's id, as its row is replaced at each sign-in
    bool _ready = false;
};
