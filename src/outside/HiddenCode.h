#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/ui/Inscription.h"

// One of the codes for the temple, written on a thing of the park for those who look around. It is
// as wide as the code needs; without such a code there is nothing. Beside a MeshRenderer.
class HiddenCode : public engine::Component {
public:
    void Fields(engine::FieldList& f) override {
        f("index", _index)("paper", _writing.paper)("ink", _writing.ink);
        f("digits", _writing.digits);
    }

protected:
    void OnCreated() override;

private:
    int _index = 0; // in the settings' parkCodes
    engine::Inscription _writing;
};
