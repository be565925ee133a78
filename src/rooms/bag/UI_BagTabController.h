#pragma once

#include "Scripts/Qelm_Framework/Qelm_TabController.h"
#include "engine/core/Fields.h"

// A tab of the bag. The selected one looks like a part of the drawer.
class UI_BagTabController : public Qelm_TabController {
public:
    void Fields(engine::FieldList& f) override { f("_bgSelected", _bgSelected); }

protected:
    void OnSelectTab() override { _bgSelected->SetActive(true); }
    void OnUnselectTab() override { _bgSelected->SetActive(false); }

private:
    engine::Ref<engine::SceneObject> _bgSelected;
};
