#pragma once

#include "engine/core/Component.h"
#include "engine/core/Trackable.h"

namespace engine {
class Label;
}

// Shows the frames per second, for developers: a new average after every ten frames.
class Qelm_Framerate : public engine::Component {
public:
    void Fields(engine::FieldList& f) override;

protected:
    void OnUpdate() override;

private:
    engine::Ref<engine::Label> _textFramerate;
    int _cont = 0;
    int _sumFramerates = 0;
};
