/*
 * Publishes catalogs to a LocalCloud and reads them back, to check what is replaced, what is kept
 * and what a failure leaves behind; the last test signs in with the account of the settings.
 * Publishing and connecting are routines of the world, so a test starts one, lets time pass with
 * Step and then looks at the nodes or the log. The cloud, the settings and the user's data are
 * global, and the fixture installs a new cloud for each test.
 */
#include "business/FirebaseInitialize.h"
#include "business/GameSettings.h"
#include "data/GameData.h"
#include "data/catalogs/BankBundleCatalogItem.h"
#include "data/catalogs/EmojiCatalogItem.h"
#include "data/players/UserInformation.h"
#include "engine/core/World.h"
#include "offline/tables/LocalCatalog.h"
#include "services/cloud/LocalCloud.h"
#include "support/LogCapture.h"
#include "tools/authoring/CatalogPublisher.h"
#include "tools/authoring/OE_FirebaseConnect.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

class Publishing : public testing::Test {
protected:
    using Children = std::map<std::string, std::string>;
    struct Owner : engine::Trackable {};

    // The new cloud starts without the nodes of an earlier test, and Forget drops what
    // FirebaseInitialize still holds from the one before.
    Publishing() {
        services::Cloud::Install(std::make_unique<services::LocalCloud>());
        FirebaseInitialize::Forget();
    }

    // Time passes in steps of a tenth, so routines and answers that need several turns get them:
    // Step(0.2f) gives two turns.
    void Step(float seconds) {
        for (float passed = 0; passed < seconds; passed += 0.1f) {
            world.Step(0.1f);
        }
    }
    services::Database& database() { return services::Cloud::Get().database(); }
    static std::string Node(const std::string& name) { return "version-0-0-6/readable/" + name; }
    // The answer is written into locals, so the time it needs must pass before they go out of
    // scope. A node without children and an answer that takes longer than 0.2 seconds both give an
    // empty map.
    Children Read(const std::string& name) {
        Children children;
        Owner owner;
        const auto keep = [&](const auto& answer) { children = answer.value; };
        database().Read(Node(name), {&owner, keep});
        Step(0.2f);
        return children;
    }

    engine::World world;
    LogCapture log;
};

TEST_F(Publishing, ReplacesCatalogsAndKeepsOldBundles) {
    // Row 999 is in neither local catalog. It must vanish from the emoji, which are replaced, and
    // stay among the bundles, which makes their count one higher than the catalog's.
    for (const char* node : {"catalog/emoji/999", "bankBundle/999"}) {
        database().Set(Node(node), "1");
    }
    CatalogPublisher publisher(database());
    world.StartRoutine(publisher.Publish({"emoji", "bankBundle", "objects"}));
    Step(1);
    const Children emoji = Read("catalog/emoji");
    EXPECT_EQ(emoji.size(), LocalCatalog::GetCatalogEmoji().size());
    EXPECT_FALSE(emoji.contains("999"));
    EXPECT_TRUE(emoji.at("1").find("UI_Emojis_01") != std::string::npos) << emoji.at("1");
    EXPECT_EQ(Read("bankBundle").size(), LocalCatalog::GetCatalogBankBundle().size() + 1);

    // Objects go up in portions of 25 with a pause between them: one portion is there after the
    // first second, two after five more.
    EXPECT_EQ(Read("catalog/objects").size(), 25u);
    Step(5);
    EXPECT_EQ(Read("catalog/objects").size(), 50u) << "the server gets its time";
    publisher.ReadCatalog();
    Step(0.2f);
    EXPECT_TRUE(log.Has("objItem:"));
    EXPECT_FALSE(publisher.hasFailed());
}

// A database that refuses updates after the first `taken`, as when a token has run out.
struct RefusingDatabase : services::Database {
    explicit RefusingDatabase(services::Database& other) : database(other) {}
    std::string NewKey(const std::string& path) override { return database.NewKey(path); }
    void Update(const std::string& path, const std::map<std::string, std::string>& children,
                services::Completion<services::Done> done) override {
        // The count falls with each call, even a refused one. With taken at 1 the first update
        // passes and leaves 0; the next finds 0, is refused and leaves -1, and so on. The initial
        // 0 refuses from the start.
        if (taken-- > 0) return database.Update(path, children, done);
        // The refusal is posted to the world, so the caller gets it after Update has returned, as
        // with an answer from a server. The completion is copied because the parameter is gone by
        // then.
        engine::World::Current().Post([done] {
            done(services::Result<services::Done>::Failed({401, "Permission denied"}));
        });
    }
    void Set(const std::string& path, const std::string& json) override {
        database.Set(path, json);
    }
    void Remove(const std::string& path, services::Completion<services::Done> done) override {
        database.Remove(path, done);
    }
    void Read(const std::string& path,
              services::Completion<std::map<std::string, std::string>> done) override {
        database.Read(path, done);
    }

    // Not owned: the wrapped database must outlive this one.
    services::Database& database;
    int taken = 0;
};

TEST_F(Publishing, LosesNoRowWhenAWriteIsRefused) {
    for (const char* node : {"catalog/emoji/999", "catalog/emoji/1", "catalog/objects/1071"}) {
        database().Set(Node(node), "\"old\"");
    }
    RefusingDatabase refusing(database());
    refusing.taken = 1; // the first portion of the objects, or the emoji
    CatalogPublisher publisher(refusing);
    world.StartRoutine(publisher.Publish({"objects", "emoji"}));
    Step(6);
    EXPECT_TRUE(publisher.hasFailed());
    // The first 25 objects got through and the second portion was refused. Object 1071 still has
    // its old row, and so do both emoji, including 999, which is no longer in the catalog: old
    // rows may go only once the new ones are in.
    EXPECT_TRUE(log.Has("objects: not published: Permission denied; 25 of"));
    EXPECT_EQ(Read("catalog/objects").at("1071"), "\"old\"");
    EXPECT_TRUE(log.Has("emoji: not published"));
    EXPECT_EQ(Read("catalog/emoji"), (Children{{"1", "\"old\""}, {"999", "\"old\""}}));
}

TEST_F(Publishing, EveryCatalogCanBePublished) {
    CatalogPublisher publisher(database());
    const auto& kinds = CatalogPublisher::Kinds();
    world.StartRoutine(publisher.Publish({kinds.begin(), kinds.end()}));
    // One second is enough even for the objects, since a node passes with its first portion.
    Step(1);
    for (const char* node :
         {"catalog/textures", "catalog/stickers", "catalog/colors", "catalog/components",
          "catalog/objects", "catalog/bodyParts", "catalog/zarvelTrack", "catalog/emoji",
          "catalog/animation", "catalog/secretCode", "catalog/dropSystem", "crafting/objects",
          "bankBundle", "roomData", "tasks"}) {
        EXPECT_FALSE(Read(node).empty()) << node;
    }
}

TEST_F(Publishing, LeavesWhatIsPublishedWhenItsFileCannotBeRead) {
    // A process looks up the content's folder only once, so this test needs one of its own.
    const auto content = std::filesystem::temp_directory_path() / "publishing-broken";
    std::filesystem::create_directories(content / "catalogs");
    // A lone brace is no complete JSON, so reading this catalog fails.
    std::ofstream(content / "catalogs" / LocalCatalog::TexturesFile) << "{";
    // Runs in the child process and ends it with the verdict as exit code: 1 when row 999 is still
    // the only one and the log gives the reason, otherwise 0. _Exit leaves without running
    // destructors.
    const auto publish = [this] {
        database().Set(Node("catalog/textures/999"), "1");
        CatalogPublisher publisher(database());
        world.StartRoutine(publisher.Publish({"textures"}));
        Step(1);
        std::_Exit(Read("catalog/textures").size() == 1 &&
                   log.Has("textures: not published: cannot be read"));
    };
    // In this style the child starts the test program anew instead of going on from a fork, so it
    // has not looked up the folder yet.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    // Set before the child starts, because it inherits the environment, and removed afterwards for
    // the tests that follow.
    setenv("ZAREDO_CONTENT", content.c_str(), 1);
    EXPECT_EXIT(publish(), testing::ExitedWithCode(1), "");
    unsetenv("ZAREDO_CONTENT");
}

TEST_F(Publishing, BeginsWithTheAccountOfTheSettings) {
    GameSettingsSO settings;
    // Both pairs hold the same account, so the one that is registered is also the one that signs
    // in.
    settings.userMail = settings.newUserMail = "tools@example.org";
    settings.userMailPassword = settings.newUserMailPassword = "secret";
    settings.toolsNick = "Tools";
    GameSettings::Instance().Set(settings);

    // Nobody has registered yet, so the same settings that work further down are refused here.
    OE_FirebaseConnect refused;
    world.StartRoutine(refused.Connect());
    Step(1);
    EXPECT_FALSE(refused.ready());
    EXPECT_TRUE(log.Has("Invalid Credentials"));

    OE_FirebaseConnect connection;
    connection.RegisterUser();
    world.StartRoutine(connection.Connect());
    Step(1);
    EXPECT_TRUE(connection.ready());
    EXPECT_TRUE(log.Has("tools@example.org"));
    // The address may appear in the log, the password may not.
    EXPECT_FALSE(log.Has("secret"));
    const UserInformation& user = GameData::userInformation();
    EXPECT_EQ(user.userName, "Tools");
    EXPECT_EQ(user.userId, services::Cloud::Get().authentication().CurrentUser().userId);

    connection.GenerateHashForUserConnected();
    Children marks;
    const auto keep = [&](const auto& answer) { marks = answer.value; };
    Owner owner;
    database().Read("version-0-0-6/writeable/usersConnected", {&owner, keep});
    Step(0.2f);
    ASSERT_EQ(marks.size(), 1u);
    // The user's id is looked for in the value of the mark, not in its key.
    EXPECT_NE(marks.begin()->second.find(user.userId), std::string::npos);
}
