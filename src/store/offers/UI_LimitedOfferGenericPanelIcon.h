#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"

class BankBundleCatalogItem;

namespace engine {
class Button;
class Label;
class Picture;
} // namespace engine

// In the hub: the offer that runs, and how long it still does. Without one it isn't seen.
class UI_LimitedOfferGenericPanelIcon : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    // Once in a run, until it has been bought.
    void TryOpenPanelAutomatically() { StartRoutine(OpenWhenReady()); }

protected:
    void OnStarted() override;
    void OnUpdate() override;

private:
    engine::Routine ChooseOffer();
    engine::Routine OpenWhenReady();
    void OnMouseDown();
    const BankBundleCatalogItem* GetObjCat() const; // null: none runs

    std::vector<int> _bankBundleId; // that it may show, the most wanted first
    engine::Ref<engine::Label> _txtCounter;
    engine::Ref<engine::SceneObject> _container;
    engine::Ref<engine::Button> _button;
    engine::Ref<engine::Picture> _icon;
    int _objCat = -1; // chosen, by its id: rows go with the sign-in
    bool _ready = false;
};
