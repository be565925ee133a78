#pragma once

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"

#include <memory>
#include <string_view>
#include <vector>

struct Command;

// Makes sure that every request that a screen waits for is answered. After some seconds of silence,
// or when the connection is lost, it delivers the refusal that the command describes (Commands.h),
// whichever transport is installed. So screens need no clock of their own.
//
// A request that costs the player something isn't refused after silence alone: the server may have
// taken the price, and he might pay again. The screen keeps waiting until the answer comes or he
// presses the back key. After a minute the connection is treated as lost: the next sign-in shows
// what was paid for.
class SharedWait : public Qelm_Singleton<SharedWait>,
                   public ISendTramaCallback,
                   public IReceiveTrama {
public:
    static constexpr double Patience = 10, LongestPatience = 60; // seconds, not counting sleep

    void Initialize() override;

    void SendTramaCallback(const Qelm_AbstractTrama& request) override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& answer) override;

    static bool IsWaitingFor(std::string_view command); // no matter which screen sent it

    // Stops waiting for all answers, and tells no screen.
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
