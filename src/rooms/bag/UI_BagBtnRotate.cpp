/*
 * Passes each press of the button on its own object to the current room, which must exist by then.
 */
#include "rooms/bag/UI_BagBtnRotate.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/Button.h"
#include "rooms/scene/CurrentRoom.h"

ENGINE_COMPONENT(UI_BagBtnRotate);

void UI_BagBtnRotate::OnCreated() {
    GetComponent<engine::Button>()->Pressed += {this, &UI_BagBtnRotate::OnMouseDown};
}

void UI_BagBtnRotate::OnMouseDown() {
    CurrentRoom::Instance()->RotateObject();
}
