#pragma once

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"

#include <memory>
#include <string_view>
#include <vector>

struct Command;

// Every request that a screen waits for ends in an answer: after some seconds of silence, or when
// the line is lost, the bus hears the refusal that the request's command describes (Commands.h),
// whichever transport is installed. So screens need no clock of their own.
//
// Silence alone refuses nothing that costs something: the server may have taken the price, and who
// reads of a failure pays again. The screen waits on, and lets the player go by the back key. A
// minute of it counts as a lost line: who signs in again sees what he has paid.
class SharedWait : public Qelm_Singleton<SharedWait>,
                   public ISendTramaCallback,
                   public IReceiveTrama {
public:
    static constexpr double Patience = 10, LongestPatience = 60; // seconds, but none asleep

    void Initialize() override;

    void SendTramaCallback(const Qelm_AbstractTrama& request) override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& answer) override;

    static bool IsWaitingFor(std::string_view command); // whoever has asked

    // Nobody waits any more.
    static void Forget();

protected:
    void OnUpdate() override;

private:
    void OnConnectionLost();

    struct Wait {
        const Command* command;
        std::shared_ptr<const Qelm_AbstractIncomingTrama> refusal;
        double until;
    };
    std::vector<Wait> _waits; // the oldest first
};
