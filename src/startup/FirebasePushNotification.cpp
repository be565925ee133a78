/*
 * Connects the game to the cloud's messaging service and writes what arrives to the auth flow
 * trace. InitPushNotification attaches both handlers, then subscribes to the topic and asks for
 * the token. The two requests answer separately, so neither waits for the other, and a failed one
 * is only logged.
 */
#include "startup/FirebasePushNotification.h"

#include "startup/AuthFlowTrace.h"

ENGINE_COMPONENT(FirebasePushNotification);

using services::Messaging;
using services::Result;

static Messaging& Service() {
    return services::Cloud::Get().messaging();
}

// Adds no separator, so the text brings its own: ": OnMessageReceived" becomes
// "FirebasePushNotification: OnMessageReceived".
static void Trace(const std::string& text) {
    TraceAuthFlow("FirebasePushNotification" + text);
}

void FirebasePushNotification::InitPushNotification() {
    // The handlers are attached before the requests below, so that a token or message which these
    // bring about finds them in place.
    Service().TokenReceived += {this, &FirebasePushNotification::OnTokenReceived};
    Service().MessageReceived += {this, &FirebasePushNotification::OnMessageReceived};
    Suscribe();
    PrintToken();
}

void FirebasePushNotification::Suscribe() {
    const auto subscribed = [](const Result<services::Done>& result) {
        if (result.isOk()) return Trace(": Successfully subscribed to topic:");
        Qelm_DebugConsole::ErrorLog("FirebasePushNotification:Suscribe",
                                    "Failed to subscribe to topic:ERROR", result.error.message);
    };
    Service().Subscribe("topicPellwick", {this, subscribed});
}

// Traces only the token's first letters: whoever has all of it can write to this device.
void FirebasePushNotification::PrintToken() {
    const auto received = [](const Result<std::string>& result) {
        if (result.isOk()) return Trace(", token:" + ShortId(result.value));
        Qelm_DebugConsole::ErrorLog("FirebasePushNotification:PrintToken", "GetTokenAsync:ERROR",
                                    result.error.message);
    };
    Service().GetToken({this, received});
}

void FirebasePushNotification::OnTokenReceived(const std::string& token) {
    Trace(": OnTokenReceived, Token: " + ShortId(token));
}

void FirebasePushNotification::OnMessageReceived(const Messaging::Message& message) {
    Trace(": OnMessageReceived");
    Trace(": Received a new message from:" + message.from);
    Trace(": Message ID:" + message.messageId);
    // Title and body are traced only for messages that carry a notification; the data pairs below
    // are traced either way.
    if (message.hasNotification) {
        Trace(": Notification Title:" + message.title);
        Trace(": Notification Body:" + message.body);
    }
    for (const auto& [key, value] : message.data) {
        Trace(" Key: " + key + ", Value: " + value);
        // A "topic" entry gets a second trace line, without the class name in front.
        if (key == "topic") TraceAuthFlow("Received a message for topic " + value);
    }
}
