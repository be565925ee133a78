/*
 * Checks on a stored world what the server keeps of a player and whom it lets in. A Visitor signs
 * in by name when it is constructed, Ask sends a request and returns the answer, and Heard returns
 * what the server has sent on its own account, such as the outcome of a registration. Restart and
 * Wait move the world on, so that the tests can tell what was stored from what was just in memory.
 */
#include "server/StoredWorldTest.h"
#include "support/FullDisk.h"

#include <gmock/gmock.h>

using services::DataObject;

using AccountTest = StoredWorldTest;

TEST_F(AccountTest, APlayerComesBackAsHeLeft) {
    // The id outlives the block, and the visitor doesn't: she has left before the world that she
    // refers to is restarted.
    std::string userId;
    {
        Visitor ana(*world, "Ana");
        userId = ana.me().userId;
        const DataObject told = *ana.Heard("RegisterUser").GetObject("userInformation");
        EXPECT_EQ(told.GetText("userName"), "Ana");
        EXPECT_EQ(told.GetInt("coins"), 200);
        EXPECT_EQ(ana.Ask("GetBagObjects").GetArray("objects").size(), 8u);
        EXPECT_EQ(ana.Ask("LinkAccount", R"({"providerType": "google", "email": "a@b.c"})")
                      .GetArray("userStatistics")
                      .GetObject(0)
                      .GetInt("userStatisticVariation"),
                  100);
    }
    Restart();
    Visitor ana(*world, "Ana");
    EXPECT_EQ(ana.Heard("LoginSmartfox").GetObject("userInformation")->GetText("providerType"),
              "google");
    EXPECT_EQ(ana.me().userId, userId);
    // The 200 coins of a new player and the 100 for linking the account, both read back after the
    // restart.
    EXPECT_EQ(ana.me().coins, 300);
    EXPECT_EQ(ana.Ask("GetBagObjects").GetArray("objects").size(), 8u);
    const DataObject rooms = ana.Ask("ChooseAreaGetRooms", R"({"roomsSearchType": 0})");
    ASSERT_EQ(rooms.GetArray("roomInformation").size(), 1u);
    EXPECT_TRUE(rooms.GetArray("roomInformation").GetObject(0).GetBool("isRoomEnterHome"));
}

TEST_F(AccountTest, NicksThatReadAlikeAreOne) {
    const Visitor ana(*world, "Ana 1");
    // Some of these equal "Ana 1" once case, spaces, hyphens, an invisible space or a full-width
    // letter are set aside. Others are refused for themselves, such as names with nothing to read.
    // The player hears the same error code in both cases.
    for (const char* taken : {"ana1", "A-N-A 1", "..", "xy", "   ", "A\u200Bna1", "\uFF21na1",
                              "\u2800\u2800\u2800", "Fuckyou"}) {
        const Visitor other(*world, taken);
        EXPECT_EQ(other.Heard("RegisterUser").GetText("errorCode"), "DuplicateNick") << taken;
    }
    // Only their vowels differ.
    for (const char* free : {"\u0930\u093E\u092E", "\u0930\u094B\u092E"}) {
        // The visitor is a temporary, so it is gone before the next name is tried.
        EXPECT_TRUE(Visitor(*world, free).player) << free;
    }
}

TEST_F(AccountTest, NobodyBorrowsALookalikesName) {
    // These names are taken first, in mixed case and three scripts, so a lookalike can be tried in
    // either direction: a foreign letter in a Latin name and a Latin name written wholly in
    // foreign letters.
    const Visitor others[] = {{*world, "Ana"},
                              {*world, "BOB"},
                              {*world, "Ian"},
                              {*world, "Zo\u00EB"},
                              {*world, "Alice"},
                              {*world, "\u05E2\u05D9\u05D3\u05D5"},
                              {*world, "\u0412\u0430\u0441\u044F"}};
    for (const char* taken : {
             "An\u0430",                       // Cyrillic in part
             "\u0412\u041E\u0412",             // all of it
             "\u0399an",                       // a Greek I
             "lan", "AIice",                   // a small L, a capital I
             "Zo\u0451",                       // with its dots
             "\u0432\u0430\u0441\u044F",       // in small letters
             "fu\u0441k you", "fu\u0441\u043A" // looks like a refused word
         }) {
        const Visitor other(*world, taken);
        EXPECT_EQ(other.Heard("RegisterUser").GetText("errorCode"), "DuplicateNick") << taken;
    }
    // The counterpart, so that the comparison doesn't grow too broad. "Zoe" stays free beside the
    // name with dots, and "Lian" beside "Ian".
    for (const char* free : {
             "\u0410\u043D\u043D\u0430", "\u0411\u043E\u0431", // Cyrillic
             "\u039D\u03AF\u03BA\u03BF\u03C2",                 // Greek
             "\u05E2\u05D9\u05D3\u05DF",                       // Hebrew
             "An\u00E1", "Zoe", "Torn", "Mia \U0001F98A",      // accents, m and rn, a fox
             "Lian", "ALINA", "Allna",                         // none reads like another
         }) {
        EXPECT_TRUE(Visitor(*world, free).player) << free;
    }
}

TEST_F(AccountTest, WhoSignsInAgainGoesOnThere) {
    Visitor phone(*world, "Ana");
    Visitor tablet(*world, "Ana");
    // The newer sign-in wins. The older connection is closed, and what it asks afterwards gets an
    // empty answer.
    EXPECT_EQ(phone.closed, WorldLine::Reason::Kick);
    EXPECT_FALSE(tablet.Ask("getUserStatus").empty());
    EXPECT_TRUE(phone.Ask("getUserStatus").empty());
}

TEST_F(AccountTest, WhatCannotBeStoredHasNotHappened) {
    Visitor ana(*world, "Ana");
    ana.me().energy = 90; // so that the next hour gives her some and stores her record
    {
        // The disk is full just until the end of this block.
        const FullDisk full;
        // An answer would promise a reward that isn't stored, so she gets none and the connection
        // is closed. Signing in again is refused too while nothing can be written.
        EXPECT_TRUE(ana.Ask("LinkAccount", R"({"providerType": "google", "email": ""})").empty());
        EXPECT_EQ(ana.closed, WorldLine::Reason::Unknown);
        ana.SignIn();
        EXPECT_EQ(ana.Heard("LoginSmartfox").GetText("errorCode"), "DatabaseNotReady");
    }

    Wait(3'600'000);
    ana.SignIn();
    // With the 100 for linking it would be 300. The failed request must leave no trace in memory
    // that a later store could save.
    EXPECT_EQ(ana.me().coins, 200);
}

TEST_F(AccountTest, EachDayHasItsSilver) {
    const auto collect = [](Visitor& visitor) {
        // Collecting also empties what is pending, so a second call on the same day returns 0.
        return visitor.Ask("CollectPendingPrizes").GetArray("prizeBundleData").size();
    };
    constexpr int Hour = 3'600'000;
    {
        Visitor ana(*world, "Ana");
        Wait(13 * Hour); // past midnight
        EXPECT_EQ(collect(ana), 0u);
    }
    // That makes 22 hours since she came. Midnight alone brought nothing after 13 hours, while now
    // there is one prize.
    Wait(9 * Hour);
    Visitor ana(*world, "Ana");
    EXPECT_EQ(collect(ana), 1u);
    // A new sign-in on the same day must not bring the prize again.
    ana.SignIn();
    EXPECT_EQ(collect(ana), 0u);
}
