#pragma once

#include "engine/core/Component.h"
#include "engine/core/Tween.h"

// One tab of a strip, on the object of its button. Derive to react in OnSelectTab and
// OnUnselectTab.
class Qelm_TabController : public engine::Component {
public:
    void SelectTab();
    void UnselectTab();
    bool IsSelected() const { return _selected; }

protected:
    virtual void OnSelectTab() {}
    virtual void OnUnselectTab() {}

private:
    friend class Qelm_TabManager;

    bool _selected = false;
    engine::Tween _scaling;
};
