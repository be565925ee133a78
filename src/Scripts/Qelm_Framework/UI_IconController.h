#pragma once

#include "Scripts/Qelm_Framework/UI_ElementType.h"
#include "engine/core/Component.h"

NAMED_ENUM(UI_IconAction, OPEN, SWITCH, CLOSE);

// Makes a button open, switch or close a panel of the scene:
//
//     <Button/><UI_IconController _elementType="TASK_PANEL" action="SWITCH"/>
class UI_IconController : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void OnCreated() override;

private:
    void OnMouseDown();

    UI_ElementType _elementType = UI_ElementType::NONE;
    UI_IconAction _action = UI_IconAction::OPEN;
};
