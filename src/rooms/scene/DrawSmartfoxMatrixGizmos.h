#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "rooms/scene/DrawMatrixGizmos.h"

// Shows one layer of the server's grid, if the server sends it, instead of the client's grid.
class DrawSmartfoxMatrixGizmos final : public DrawMatrixGizmos, public IReceiveTrama {
public:
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnStarted() override;
    void OnUpdate() override {}
};
