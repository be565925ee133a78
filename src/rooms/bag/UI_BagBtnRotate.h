#pragma once

#include "engine/core/Component.h"

// Makes a button turn the selected object.
class UI_BagBtnRotate : public engine::Component {
protected:
    void OnCreated() override;

private:
    void OnMouseDown();
};
