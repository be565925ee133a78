#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/ui/Inscription.h"

// Writes one of the temple's codes on something in the park, for players who look around. The
// object becomes as wide as the text, and is hidden if the settings have no such code. Needs a
// MeshRenderer.
class HiddenCode : public engine::Component {
public:
    void Fields(engine::FieldList& f) override {
        f("index", _index)("paper", _writing.paper)("ink", _writing.ink);
        f("digits", _writing.digits);
    }

protected:
    void OnCreated() override;

private:
    int _index = 0; // which of the settings' parkCodes to write
    engine::Inscription _writing;
};
