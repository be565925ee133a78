#pragma once

#include <string>

// Starts the cloud services. The outcome arrives as the start-up step "ConnectFirebase". A success
// holds for the whole process; after a failure they can be started again.
class FirebaseInitialize {
public:
    // The step fails if there is no answer within this many seconds.
    static constexpr float TimeOut = 30;

    static void Initialize(bool useAnalytics);
    static bool IsReady();

    // Starts over, as a new process would; for tests.
    static void Forget();
};

// The user who is still signed in to the cloud's sign-in service.
class FirebaseAuthManager {
public:
    static void Initialize();
    static std::string GetUserId(); // empty: nobody
};
