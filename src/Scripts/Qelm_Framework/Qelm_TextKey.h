#pragma once

#include "engine/core/Component.h"

#include <string>

// Shows a localised text in the label of its object, and changes it with the language:
//
//     <Label style="title" align="center"/><Qelm_TextKey key="generic.label.settings"/>
class Qelm_TextKey : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void OnEnabled() override;

private:
    void Show();

    std::string _key;
};
