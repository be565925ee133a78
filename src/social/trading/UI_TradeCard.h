#pragma once

#include "data/bags/ObjectBagItem.h"
#include "engine/core/Callback.h"
#include "engine/core/Component.h"
#include "engine/core/Fields.h"

class AutoLoadSnapshotObjBag;
namespace engine {
class Label;
}

// A slot for one object on a player's side of a trade.
class UI_TradeCard : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    // A null item empties the card. Taps raise OnClickCard only while the object can be taken back.
    void SetItem(std::shared_ptr<ObjectBagItem> item, bool canDelete);

    engine::Event<const ObjectBagItem&> OnClickCard;

protected:
    void OnCreated() override;

private:
    void OnClick();

    engine::Ref<AutoLoadSnapshotObjBag> _snapshotObject;
    engine::Ref<engine::Label> _txtEmpty;
    engine::Ref<engine::SceneObject> _imgDeleteItem;
    std::shared_ptr<ObjectBagItem> _objBag;
};
