#include "services/cloud/LocalCloud.h"
#include "engine/core/World.h"
#include "support/FullDisk.h"
#include "support/LogCapture.h"
#include "support/OwnFolder.h"

#include <gtest/gtest.h>

#include <fstream>

using namespace services;

namespace {

class LocalCloudTest : public testing::Test {
protected:
    // The outcome of a call, after the frame in which it arrives.
    template<class T>
    Result<T> Ended(const std::function<void(Completion<T>)>& call) {
        // Stays empty until the completion runs, which lets the test tell "not yet" from any
        // result, a failed one included.
        std::optional<Result<T>> ended;
        call({&owner, [&](const Result<T>& result) { ended = result; }});
        EXPECT_FALSE(ended) << "never inside the call";
        // One frame in which no time passes is enough to deliver the completion.
        world.Step(0);
        // A call that never answers becomes a failure with its own message, which the test for
        // hanging calls looks for.
        return ended.value_or(Result<T>::Failed({-1, "did not end"}));
    }

    engine::World world;
    // Named as the owner in every completion. As a member of the fixture it is there for the whole
    // test.
    struct : engine::Trackable {
    } owner;
    const OwnFolder folder;
    // Declared after the folder, from which its path is made.
    const std::filesystem::path file = folder / "cloud.json";
};

} // namespace

TEST_F(LocalCloudTest, AUserStaysSignedInAcrossRestartsUntilSignedOut) {
    std::string id;
    {
        LocalCloud cloud(file);
        id = Ended<User>([&](auto done) {
                 cloud.authentication().SignInAnonymously(done);
             }).value.userId;
        EXPECT_EQ(id.size(), 28u);
    }
    LocalCloud cloud(file);
    EXPECT_EQ(cloud.authentication().CurrentUser().userId, id);
    cloud.authentication().SignOut();
    EXPECT_FALSE(cloud.authentication().CurrentUser());
    // Opened while the second cloud still exists, so signing out must have reached the file at
    // once and not only when that cloud is destroyed.
    EXPECT_FALSE(LocalCloud(file).authentication().CurrentUser());
}

TEST_F(LocalCloudTest, MailSignInTellsWhyItFails) {
    LocalCloud cloud(file);
    auto& authentication = cloud.authentication();
    // Returns the error code alone, which is empty when the sign-in succeeds.
    const auto signIn = [&](const char* email, const char* password) {
        return Ended<User>([&](auto done) {
                   authentication.SignInWithEmailAndPassword(email, password, done);
               })
            .error.serviceCode;
    };
    Ended<User>(
        [&](auto done) { authentication.CreateUserWithEmailAndPassword("a@b", "pw", done); });
    EXPECT_EQ(signIn("a@b", "pw"), std::nullopt);
    EXPECT_EQ(signIn("a@b", "no"), Authentication::WrongPassword);
    EXPECT_EQ(signIn("x@y", "pw"), Authentication::UserNotFound);

    std::ifstream stream(file);
    const std::string stored((std::istreambuf_iterator<char>(stream)), {});
    // The quotes are part of the search, so it finds the password only as a whole JSON string and
    // not as two letters inside some other text.
    EXPECT_EQ(stored.find("\"pw\""), stored.npos) << "no password in the clear";
}

TEST_F(LocalCloudTest, ACredentialBelongsToOneUser) {
    LocalCloud cloud(file);
    auto& authentication = cloud.authentication();
    const Credential credential{.token = "t"}, second{.token = "u"};
    const auto link = [&](const Credential& with) {
        return Ended<User>([&](auto done) { authentication.LinkWithCredential(with, done); });
    };
    EXPECT_FALSE(link(credential).isOk()) << "nobody is signed in";
    const auto signIn = [&] {
        return Ended<User>([&](auto done) { authentication.SignInAnonymously(done); }).value.userId;
    };
    const std::string guest = signIn();
    authentication.SignOut();
    // Without a linked credential, signing in anonymously again leads back to the same guest. Once
    // one is linked, the same call creates somebody new.
    EXPECT_EQ(signIn(), guest);
    EXPECT_EQ(link(credential).value.userId, guest);
    EXPECT_EQ(link(second).value.userId, guest);
    EXPECT_EQ(link(second).value.userId, guest) << "it is his own";
    authentication.SignOut();
    EXPECT_NE(signIn(), guest) << "who has an account proves it";
    // The new user is signed in now, and the credential already belongs to the guest, so it isn't
    // moved over.
    EXPECT_EQ(link(credential).error.serviceCode, Authentication::AlreadyInUse);
    for (const Credential& each : {credential, second}) {
        // A new cloud for each credential has only the file to go by, so both links must have been
        // stored.
        LocalCloud later(file);
        const auto user = Ended<User>(
            [&](auto done) { later.authentication().SignInWithCredential(each, done); });
        EXPECT_EQ(user.value.userId, guest);
    }
}

TEST_F(LocalCloudTest, RemoteValuesCountOnceActivated) {
    LocalCloud cloud;
    auto& configuration = cloud.remoteConfiguration();
    EXPECT_EQ(configuration.GetString("port"), "");
    Ended<Done>([&](auto done) { configuration.SetDefaults({{"port", "1"}}, done); });
    cloud.SetRemoteValue("port", "2");
    Ended<Done>([&](auto done) { configuration.Fetch(done); });
    // The fetched "2" is held back: the default "1" remains in force until Activate is called.
    EXPECT_EQ(configuration.GetString("port"), "1");
    Ended<Done>([&](auto done) { configuration.Activate(done); });
    EXPECT_EQ(configuration.GetString("port"), "2");
}

TEST_F(LocalCloudTest, TheDatabaseKeepsItsChildren) {
    LocalCloud cloud(file);
    // The clock is set in seconds while the database stores milliseconds, so ServerTime becomes
    // 1000000 in the check below.
    world.SetUtcNow(1000);
    auto& database = cloud.database();
    const std::string path = "v/users/" + database.NewKey("v/users");
    Ended<Done>([&](auto done) {
        // Values are JSON text: a string carries its own quotes and comes back with them, while
        // the time comes back as a bare number.
        database.Update(path, {{"os", "\"linux\""}, {"at", std::string(Database::ServerTime)}},
                        done);
    });
    const auto read = [&] {
        return Ended<std::map<std::string, std::string>>(
                   [&](auto done) { database.Read(path, done); })
            .value;
    };
    EXPECT_EQ(read(), (std::map<std::string, std::string>{{"at", "1000000"}, {"os", "\"linux\""}}));
    Ended<Done>([&](auto done) { database.Remove(path, done); });
    EXPECT_TRUE(read().empty());
}

TEST_F(LocalCloudTest, GoesWrongWhenAsked) {
    LocalCloud cloud;
    cloud.FailNext("Fetch", {7, "no network"});
    const auto fetch = [&] {
        return Ended<Done>([&](auto done) { cloud.remoteConfiguration().Fetch(done); });
    };
    EXPECT_EQ(fetch().error.message, "no network");
    EXPECT_EQ(cloud.remoteConfiguration().LastFetchStatus(),
              RemoteConfiguration::FetchStatus::Failure);
    // The failure was meant for one call only, so the next one succeeds without any reset.
    EXPECT_TRUE(fetch().isOk());
    cloud.CancelNext("Fetch");
    EXPECT_TRUE(fetch().isCancelled());
    cloud.HangNext("Fetch");
    EXPECT_EQ(fetch().error.message, "did not end");
}

// A guest has no other way back to his home than this file.
TEST_F(LocalCloudTest, AGuestOutlivesDamageToHisFile) {
    const LogCapture log;
    const auto signIn = [&](LocalCloud& cloud) {
        return Ended<User>([&](auto done) { cloud.authentication().SignInAnonymously(done); });
    };
    const auto text = [&] {
        std::ifstream stream(file);
        return std::string(std::istreambuf_iterator<char>(stream), {});
    };
    std::string guest;
    {
        LocalCloud cloud(file);
        guest = signIn(cloud).value.userId;
    }
    for (const std::size_t byte : {0, 20, 60, 90}) {
        // Reads the file anew each time, as the last round has left it, and flips the lowest bit
        // of one byte, which turns "{" into "z", for example. Other places can leave the JSON
        // readable, so it isn't enough for the file to parse: the same guest has to come back.
        std::string damaged = text();
        damaged[byte] ^= 1;
        std::ofstream(file) << damaged;
        LocalCloud cloud(file);
        EXPECT_EQ(cloud.OpenStorage(), StorageState::Kept) << damaged;
        EXPECT_EQ(cloud.authentication().CurrentUser().userId, guest) << damaged;
    }

    for (int i = 0; i < 2; ++i) { // each time there is a copy again
        std::filesystem::remove(file);
        LocalCloud cloud(file);
        EXPECT_EQ(cloud.OpenStorage(), StorageState::Kept);
        EXPECT_EQ(cloud.authentication().CurrentUser().userId, guest);
    }

    // The disk is full for a moment.
    LocalCloud cloud(file);
    {
        // The disk is full only while this object lives. The same cloud reports Full inside the
        // block and Kept after it, without being opened anew.
        const FullDisk full;
        EXPECT_FALSE(signIn(cloud).isOk()) << "he would be a stranger at the next start";
        EXPECT_EQ(cloud.OpenStorage(), StorageState::Full);
    }
    EXPECT_EQ(cloud.OpenStorage(), StorageState::Kept);
}

TEST_F(LocalCloudTest, WhatIsNoAccountIsSetAside) {
    const LogCapture log;
    // Cut off or empty text, values of the wrong type at several depths, and a current user who is
    // not among the users. Much of this is valid JSON, so the content has to be checked as well.
    for (const char* damaged :
         {"{\"users\": {\"a\"", "", R"({"current": 5})", R"({"users": {"a": "b"}})",
          R"({"users": {"a": {"email": 5}}})", R"({"current": "a"})", R"({"database": 5})"}) {
        std::ofstream(file) << damaged;
        // With the copy in place, the account could be brought back from there and nothing would
        // be lost.
        std::filesystem::remove(file.string() + ".copy");
        LocalCloud cloud(file);
        EXPECT_EQ(cloud.OpenStorage(), StorageState::Lost) << damaged;
        EXPECT_EQ(cloud.OpenStorage(), StorageState::Kept) << "told once";
        // After the loss the cloud can be used again, and a new user can be stored.
        EXPECT_TRUE(
            Ended<User>([&](auto done) { cloud.authentication().SignInAnonymously(done); }).isOk())
            << damaged;
    }
}

TEST_F(LocalCloudTest, AFileThatCannotBeOpenedIsLeftAlone) {
    const LogCapture log;
    // A link to itself can't be resolved, so opening it fails whatever the permissions are.
    std::filesystem::create_symlink(file, file); // not even root can open it
    LocalCloud cloud(file);
    EXPECT_EQ(cloud.OpenStorage(), StorageState::Locked);
    // Signing in fails too, so nobody gets an account that couldn't be kept.
    EXPECT_FALSE(
        Ended<User>([&](auto done) { cloud.authentication().SignInAnonymously(done); }).isOk());
    // The link is still there, so neither the failed opening nor the sign-in has replaced it with
    // a new file.
    EXPECT_TRUE(std::filesystem::is_symlink(file));
    std::filesystem::remove(file);
    // The same cloud tries again when asked, so it recovers without a restart once the obstacle is
    // gone.
    EXPECT_EQ(cloud.OpenStorage(), StorageState::Kept);
}
