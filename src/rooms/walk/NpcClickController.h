#pragma once

#include "engine/core/Fields.h"
#include "rooms/walk/GenericNpcController.h"

// Where a trader can be tapped: beside a collider.
class NpcClickController final : public engine::Component {
public:
    void Fields(engine::FieldList& f) override {
        f("_genericNpcController", _genericNpcController);
    }

    void SetNpcController(GenericNpcController& npc) { _genericNpcController = &npc; }
    GenericNpcController* GetNpcController() const { return _genericNpcController; }

private:
    engine::Ref<GenericNpcController> _genericNpcController;
};
