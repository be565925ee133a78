/*
 * Signs players in and links accounts through the providers, with kits whose answers each test
 * sets beforehand. A call to SignIn goes to a provider, which asks its kit and passes what it gets
 * to the local cloud, and the callback leaves the outcome in `result`. Kit answers are posted to
 * the world, so nothing arrives until the world is stepped. The kits live in a global place, and
 * the fixture puts the former ones back at the end.
 */
#include "startup/ProviderManager.h"

#include "business/GameSettings.h"
#include "engine/core/World.h"
#include "services/cloud/LocalCloud.h"
#include "services/signin/NonceGenerator.h"
#include "services/signin/SignInKits.h"
#include "support/AnalyticsCapture.h"

#include <gmock/gmock.h>

#include <optional>

using services::Authentication;
using services::Error;
using services::Result;
using OPERATION_TYPE = AbstractProvider::OPERATION_TYPE;
using enum GenericAuthFlowResult::ERROR_TYPE;

namespace {

template<class T>
void Answer(const services::Completion<T>& done, const Result<T>& result) {
    // Posting makes the answer arrive in a later step instead of inside the call, as with a real
    // kit. The lambda holds copies, so both the callback and the result outlive the caller.
    engine::World::Current().Post([=] { done(result); });
}

struct Google : services::GoogleSignIn {
    Result<Account> answer{.value = {.idToken = "token", .email = "ana@example.org"}};
    int signedOut = 0;

    void Configure(const Options&) override {}
    void SignIn(services::Completion<Account> done) override { Answer(done, answer); }
    void SignOut() override { ++signedOut; }
};

struct Facebook : services::FacebookLogin {
    // A success that holds false stands for a player who closed the dialog, whereas a failed
    // result stands for an error of the kit.
    Result<bool> answer{.value = true};

    bool isInitialized() const override { return true; }
    void Initialize(services::Completion<services::Done>) override {}
    void ActivateApp() override {}
    void LogAppEvent(const std::string&, const services::EventParameters&) override {}
    void LogIn(const std::vector<std::string>&, services::Completion<bool> done) override {
        Answer(done, answer);
    }
    std::string CurrentAccessToken() const override { return "token"; }
    void GraphGet(const std::string&,
                  services::Completion<std::map<std::string, std::string>> done) override {
        // The profile request fails every time, so the sign-ins that succeed also show that they
        // can do without it.
        Answer(done, Result<std::map<std::string, std::string>>::Failed({}));
    }
    void Share(const Link&, services::Completion<std::string>) override {}
    void LogOut() override {}
};

struct Apple : services::AppleSignIn {
    bool supported = true;
    std::string hashedNonce;

    bool isSupported() const override { return supported; }
    void Login(const std::string& nonce, services::Completion<AppleCredential> done) override {
        // Kept as received, so that a test can check that a hash was handed over and not the raw
        // nonce.
        hashedNonce = nonce;
        Answer(done, Result<AppleCredential>{.value = {.identityToken = "token"}});
    }
};

} // namespace

class Providers : public testing::Test {
protected:
    using Outcome = std::optional<GenericAuthFlowResult::ERROR_TYPE>; // none: never called back

    Providers() {
        // The members are ready before this body runs, so `former` has already taken the old kits
        // when the new ones are put in their place.
        services::Cloud::Install(std::make_unique<services::LocalCloud>());
        services::SignInKits::Get() = {std::make_unique<Google>(), std::make_unique<Facebook>(),
                                       std::make_unique<Apple>()};
    }
    ~Providers() override { services::SignInKits::Get() = std::move(former); }

    services::LocalCloud& cloud() {
        return static_cast<services::LocalCloud&>(services::Cloud::Get());
    }
    template<class T>
    static T& Kit(const auto& kit) {
        // The cast is unchecked. T must be the very type that the constructor put into this slot.
        return static_cast<T&>(*kit);
    }

    Outcome SignIn(ProviderType provider, OPERATION_TYPE operation = OPERATION_TYPE::Login) {
        int calls = 0;
        const auto keep = [&](const GenericAuthFlowResult& answer) {
            ++calls;
            result = answer;
        };
        ProviderManager::Instance().GetProvider(provider)->LoginSSO({&owner, keep}, operation);
        // Six steps give 0.18 seconds of game time, enough for the chain of posted answers from
        // kit and cloud to run out.
        for (int i = 0; i < 6; ++i)
            world.Step(0.03f);
        EXPECT_LE(calls, 1);
        // With no call, `result` still holds the answer of an earlier sign-in, so an empty outcome
        // is returned instead of its error.
        return calls == 0 ? Outcome() : result.ErrorType;
    }

    services::SignInKits former = std::move(services::SignInKits::Get());
    engine::World world;
    AnalyticsCapture analytics;
    struct : engine::Trackable {
    } owner;
    GenericAuthFlowResult result;
};

TEST_F(Providers, SignInWithWhatTheirKitGives) {
    for (const auto provider :
         {ProviderType::GOOGLE, ProviderType::FACEBOOK, ProviderType::APPLE}) {
        SCOPED_TRACE(engine::EnumName(provider));
        EXPECT_EQ(SignIn(provider), NONE);
        // The user reported to the caller must be the one the cloud now holds as signed in.
        EXPECT_EQ(result.UserFirebase.userId, cloud().authentication().CurrentUser().userId);
        EXPECT_FALSE(result.UserFirebase.userId.empty());
    }
    // This provider has no kit behind it, and the caller gets no answer at all.
    EXPECT_EQ(SignIn(ProviderType::EMAIL), std::nullopt);
}

TEST_F(Providers, ExplainWhatWentWrong) {
    auto& google = Kit<Google>(services::SignInKits::Get().google);
    google.answer = Result<Google::Account>::Cancelled();
    EXPECT_EQ(SignIn(ProviderType::GOOGLE), CANCELED);
    google.answer = Result<Google::Account>::Failed({Authentication::DifferentCredentials, ""});
    EXPECT_EQ(SignIn(ProviderType::GOOGLE), DIFFERENT_PROVIDER);

    auto& facebook = Kit<Facebook>(services::SignInKits::Get().facebook);
    facebook.answer = {.value = false};
    EXPECT_EQ(SignIn(ProviderType::FACEBOOK), CANCELED);
    facebook.answer = Result<bool>::Failed({});
    // An error of this kit leaves the error type at NONE, so callers must look at the state to
    // tell it from a success.
    EXPECT_EQ(SignIn(ProviderType::FACEBOOK), NONE);
    EXPECT_EQ(result.State, GenericAuthFlowResult::STATE::ERROR);

    // When the cloud refuses, the same error means something else for each provider.
    google.answer = {};
    facebook.answer = {.value = true};
    const Error other{Authentication::DifferentCredentials, ""};
    // The order applies to one call, so it is given again before each sign-in. The same cloud
    // error then becomes a credential error for Google but a different provider for Facebook.
    cloud().FailNext("SignInWithCredential", other);
    EXPECT_EQ(SignIn(ProviderType::GOOGLE), ERROR_SIGNING_WITH_CREDENTIAL);
    cloud().FailNext("SignInWithCredential", other);
    EXPECT_EQ(SignIn(ProviderType::FACEBOOK), DIFFERENT_PROVIDER);
    cloud().CancelNext("SignInWithCredential");
    EXPECT_EQ(SignIn(ProviderType::FACEBOOK), CANCELED);
}

TEST_F(Providers, LinkToTheGuestWhoIsSignedIn) {
    auto& google = Kit<Google>(services::SignInKits::Get().google);
    // Linking needs a signed-in user to attach the credential to. Nobody is signed in yet, so the
    // attempt fails although the kit has answered.
    EXPECT_EQ(SignIn(ProviderType::GOOGLE, OPERATION_TYPE::Link), ERROR_SIGNING_WITH_CREDENTIAL);
    ASSERT_EQ(SignIn(ProviderType::GUEST), NONE);
    const std::string guest = result.UserFirebase.userId;

    // The error carries no code, just a text, and on linking it still has to be reported as an
    // account that belongs to someone else.
    cloud().FailNext("LinkWithCredential", {{}, "the account is already taken"});
    EXPECT_EQ(SignIn(ProviderType::GOOGLE, OPERATION_TYPE::Link), DIFFERENT_PROVIDER);
    // Two links have failed by now, the one without a guest and the refused one, and each has
    // signed Google out.
    EXPECT_EQ(google.signedOut, 2); // the next attempt asks again for the account

    EXPECT_EQ(SignIn(ProviderType::GOOGLE, OPERATION_TYPE::Link), NONE);
    // Linking keeps the guest's user id, so whatever is stored under that id stays with the
    // player. The address comes from the kit's account.
    EXPECT_EQ(result.UserFirebase.userId, guest);
    EXPECT_EQ(result.Email, "ana@example.org");
    EXPECT_EQ(analytics.events().back(), "custom_sso_google_linkProv_succeed");

    EXPECT_TRUE(ProviderManager::Instance().CanLink());
    GameSettings::Instance().Set({.ip = "192.168.1.20"});
    EXPECT_FALSE(ProviderManager::Instance().CanLink()) << "in a world of friends, without a cloud";
}

TEST_F(Providers, AppleGetsTheHashOfANonceOrThePageOfTheCloud) {
    auto& apple = Kit<Apple>(services::SignInKits::Get().apple);
    ASSERT_EQ(SignIn(ProviderType::APPLE), NONE);
    // A SHA-256 hash has 256 bits, which makes 64 hex digits of 4 bits each.
    EXPECT_THAT(apple.hashedNonce, testing::MatchesRegex("[0-9a-f]{64}"));
    // The known digest of "abc" checks the hash itself, which the pattern above cannot do.
    EXPECT_EQ(services::NonceGenerator::GenerateSHA256NonceFromRawNonce("abc"),
              "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");

    apple.supported = false;
    // Without support on the device the login still succeeds by way of the cloud, but linking has
    // no such way and ends as canceled.
    EXPECT_EQ(SignIn(ProviderType::APPLE), NONE);
    EXPECT_EQ(SignIn(ProviderType::APPLE, OPERATION_TYPE::Link), CANCELED);
}
