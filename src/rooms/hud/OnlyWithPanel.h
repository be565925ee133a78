#pragma once

#include "Scripts/Qelm_Framework/UI_ElementType.h"
#include "engine/core/Component.h"
#include "engine/core/Fields.h"

// Keeps a button out of scenes that lack the panel it leads to:
//
//     <Button/><UI_IconController _elementType="CATALOG"/><OnlyWithPanel panel="CATALOG"/>
class OnlyWithPanel : public engine::Component {
public:
    void Fields(engine::FieldList& f) override { f("panel", panel); }

protected:
    void OnStarted() override;
    void OnEnabled() override;

private:
    void HideWithoutPanel();

    UI_ElementType panel = UI_ElementType::NONE;
    bool _hasStarted = false; // before that, the scene's panels aren't known yet
};
