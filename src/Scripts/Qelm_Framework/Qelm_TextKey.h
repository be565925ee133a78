#pragma once

#include "engine/core/Component.h"

#include <string>

// Gives the label of its object a localised text, in the current language, also when that changes
// while it is to be seen:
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
