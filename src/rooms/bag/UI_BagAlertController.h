#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"

enum class BagAlert;

namespace engine {
class OpacityGroup;
}

// Colours the drawer red while an object is dragged: faintly when it could be dropped there, fully
// when letting go now puts it back into the bag.
class UI_BagAlertController : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void OnStarted() override;

private:
    void OnBagAlert(BagAlert alert);

    engine::Ref<engine::OpacityGroup> _imageBackgroungAlert;
};
