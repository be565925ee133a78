#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "rooms/scene/DrawMatrixGizmos.h"

// The same for the grid that the server has: one layer of it, if the server tells.
class DrawSmartfoxMatrixGizmos final : public DrawMatrixGizmos, public IReceiveTrama {
public:
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnStarted() override;
    void OnUpdate() override {}
};
