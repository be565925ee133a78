#pragma once

#include "startup/AbstractConnectionPhase.h"

#include <span>
#include <vector>

class Qelm_AbstractIncomingTrama;

// Downloads what the game knows and what the player has, request by request, and ends when
// everything is stored and the account is in order. For a banned player it never calls back:
// AdminNotifyManager takes over.
class GetAllReadablesPhase : public AbstractConnectionPhase {
public:
    // One request, and where its answer goes.
    struct Readable {
        std::string_view tramaId;
        ErrorID error; // reported when the answer fails or is of no use
        void (*send)();
        bool (*store)(const Qelm_AbstractIncomingTrama& trama);
    };

protected:
    engine::Routine Run() override;

private:
    // Sends the next request when it is due. After a slow frame it doesn't catch up, since it was
    // the answers that made the frame slow.
    bool HasSentAll(std::span<const Readable> readables);
    void Ask(const Readable& readable);
    void Receive(const Qelm_AbstractIncomingTrama& trama);
    bool HasReceivedAll();

    static void FillBuiltInContent();
    void AskStatus();
    void ReceiveStatus(const Qelm_AbstractIncomingTrama& trama);
    bool IsStatusKnown();

    void ConnectionLost(const Qelm_AbstractIncomingTrama& trama);
    void SendError(ErrorID error);

    std::size_t _sent = 0; // requests sent from the current list
    double _nextSendAt = 0;
    std::vector<const Readable*> _awaited; // in the order in which they were asked for
    double _lastAnswerAt = 0;
    bool _hasError = false;
    bool _isSentAway = false; // banned or suspended
};
