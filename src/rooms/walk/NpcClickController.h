#pragma once

#include "engine/core/Fields.h"
#include "rooms/walk/GenericNpcController.h"

// Put it beside a collider: a tap on the collider is then a tap on the trader.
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
