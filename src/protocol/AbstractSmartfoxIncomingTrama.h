#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"

#include <string>
#include <utility>

// A reply that may carry the server's error code and message.
class AbstractSmartfoxIncomingTrama : public Qelm_AbstractIncomingTrama {
public:
    std::string errorCode;
    std::string errorMessage;
};

// The reply to commands that are answered with nothing but a state.
class IncomingGeneralTrama : public Qelm_AbstractIncomingTrama {
public:
    IncomingGeneralTrama(std::string_view tramaId, int state) : _tramaId(tramaId) {
        _state = state;
    }

    std::string_view TramaID() const override { return _tramaId; }

private:
    std::string _tramaId;
};
