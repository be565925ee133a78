#pragma once

#include "startup/AbstractConnectionPhase.h"

#include <optional>
#include <string_view>

// Brings the player onto the game server: records this login in the cloud's database, connects
// anew, and sends the request of the derived phase. The first step that fails ends the phase.
class AbstractEntryPhase : public AbstractConnectionPhase {
protected:
    AbstractEntryPhase(std::string_view request, ErrorID unexplained, std::string_view trace)
        : _request(request), _trace(trace), _unexplained(unexplained) {}

    engine::Routine Run() override;

    virtual void SendRequest() const = 0;
    // Explains the server's error codes that only this request can get.
    virtual std::optional<ErrorID> Explain(std::string_view errorCode) const = 0;

private:
    void Answered(const Qelm_AbstractIncomingTrama& trama);
    void ConnectionLost(const Qelm_AbstractIncomingTrama& trama);
    ErrorID ReasonOf(std::string_view errorCode) const;

    std::string _request, _trace;
    ErrorID _unexplained;
};
