#pragma once

#include "Scripts/Qelm_Framework/Qelm_TabController.h"
#include "engine/core/Fields.h"

// A tab of the bag. The selected one belongs to the drawer.
class UI_BagTabController : public Qelm_TabController {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void OnSelectTab() override { Show(true); }
    void OnUnselectTab() override { Show(false); }

private:
    void Show(bool selected);

    engine::Ref<engine::SceneObject> _bgNormal, _bgSelected;
};
