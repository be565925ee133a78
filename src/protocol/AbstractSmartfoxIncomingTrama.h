#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"

#include <string>
#include <utility>

// A reply that may carry the server's word for what went wrong.
class AbstractSmartfoxIncomingTrama : public Qelm_AbstractIncomingTrama {
public:
    std::string errorCode;
    std::string errorMessage;
};

// The reply of commands that answer with a state alone.
class IncomingGeneralTrama : public Qelm_AbstractIncomingTrama {
public:
    IncomingGeneralTrama(std::string_view tramaId, int state) : _tramaId(tramaId) {
        _state = state;
    }

    std::string_view TramaID() const override { return _tramaId; }

private:
    std::string _tramaId;
};
