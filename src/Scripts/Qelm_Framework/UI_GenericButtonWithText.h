#pragma once

#include "engine/core/Component.h"

#include <string_view>

namespace engine {
class Label;
}

// A button whose text is set in code.
class UI_GenericButtonWithText : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

    void SetText(std::string_view text);

private:
    engine::Ref<engine::Label> _textLabel;
};
