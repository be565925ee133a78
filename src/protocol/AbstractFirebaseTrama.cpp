/*
 * Sends a request as its command describes, or settles what happens when it can't go out. Send
 * finds the command by TramaID and checks connection and room; then it either delivers the refusal
 * on the bus or passes Payload to SmartfoxManager. The error functions turn a cloud service's code
 * into text.
 */
#include "protocol/AbstractFirebaseTrama.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "engine/core/Log.h"
#include "protocol/Commands.h"
#include "protocol/Deliver.h"
#include "protocol/SmartfoxManager.h"
#include "services/cloud/Cloud.h"

void AbstractFirebaseTrama::Send() const {
    using enum Command::SentTo;
    const Command* command = Commands::Find(TramaID());
    if (!command) return engine::LogError("no command \"" + std::string(TramaID()) + "\"");

    const bool isConnected = SmartfoxManager::isConnected();
    if (!isConnected || (command->to == Room && !SmartfoxManager::hasRoom())) {
        // With a connection but no room, a Room command set to WithoutConnection is dropped
        // silently, while one set to Always fails at once. Unanswered is never refused here:
        // SharedWait does that later.
        const bool isRefused =
            command->refused == Command::Refused::Always ||
            (command->refused == Command::Refused::WithoutConnection && !isConnected);
        if (command->refuse && isRefused) Deliver(*command->refuse(*this));
        return;
    }
    // RoomIfAny also passes true; SendExtension falls back to no room if there is none.
    SmartfoxManager::SendExtension(*command, Payload(), command->to != Zone);
    if (!command->analytics.empty()) {
        Qelm_AnalyticsManager::Instance().CustomEvent(std::string(command->analytics));
    }
}

std::string AbstractFirebaseTrama::FaultedError(const std::string& prefix,
                                                const services::Error& error) {
    if (!error.serviceCode) return {};
    const std::string text = GetErrorMessage(*error.serviceCode);
    engine::Log(prefix + text);
    return text;
}

std::string AbstractFirebaseTrama::GetErrorMessage(int errorCode) {
    using services::Authentication;
    switch (errorCode) {
    case Authentication::DifferentCredentials:
        return "DifferentCredentials";
    case Authentication::AlreadyInUse:
        return "AlreadyInUse";
    case Authentication::WrongPassword:
        return "WrongPassword";
    case Authentication::UserNotFound:
        return "UserNotFound";
    default:
        return std::to_string(errorCode);
    }
}
