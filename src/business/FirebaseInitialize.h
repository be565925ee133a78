#pragma once

#include <string>

// Starts the cloud services. The outcome arrives as the start-up step "ConnectFirebase". A success
// stands for the whole process; after a failure they can be started again.
class FirebaseInitialize {
public:
    // Without an answer after this time the step has failed.
    static constexpr float TimeOut = 30;

    static void Initialize(bool useAnalytics);
    static bool IsReady();

    // A new process, for tests.
    static void Forget();
};

// The user who is still signed in to the cloud's sign-in service.
class FirebaseAuthManager {
public:
    static void Initialize();
    static std::string GetUserId(); // empty: nobody
};
