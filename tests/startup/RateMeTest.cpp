/*
 * Checks when the game asks for a rating, and what it remembers afterwards. Two events can lead to
 * the question: the hub being ready, with its impression number, and the track being closed, with
 * the level reached. Each decision also depends on the stored session number and rating status.
 * The tests launch once and rewrite the stored values between events, so these must be read when
 * the event comes and not at the start.
 */
#include "startup/Fixture.h"

#include "progression/track/UI_ZarvelTrackManager.h"
#include "services/device/Links.h"
#include "services/device/ReviewSheet.h"

using services::Result;
using services::ReviewSheet;

namespace {

struct ScriptedSheet : ReviewSheet {
    int asked = 0;
    bool fails = false;

    void RequestTicket(services::Completion<std::string> done) override { done({.value = "t"}); }
    void Launch(const std::string&, services::Completion<services::Done> done) override {
        // Counts launches of the sheet, including those that fail. Both callbacks run within the
        // call, so no step is needed before the status is checked.
        ++asked;
        done(fails ? Result<services::Done>::Failed({{}, "no sheet"}) : Result<services::Done>{});
    }
};

class RateMe : public StartUpTest {
protected:
    ~RateMe() override { ReviewSheet::Install(nullptr); }

    // Prepares a later run of the game, on a device that remembers `status`.
    static void Run(int number, const char* status) {
        Qelm_PersistentDataManager::OpenInMemory();
        // One less than the run is stored, so run 3 leaves a 2 behind.
        Qelm_PersistentDataManager::SaveInteger("Qelm_SessionNumber", number - 1);
        Qelm_PersistentDataManager::SaveString("Qelm_RateStatus", status);
    }
    static std::string Status() { return Qelm_PersistentDataManager::GetString("Qelm_RateStatus"); }
    static void OpenHub(int impression) {
        UI_ZaredoZadedScreen::OnZaredoZadedRoomReady.Invoke(impression);
    }
};

} // namespace

TEST_F(RateMe, TheStoreAsksWhenTheRulesSaySo) {
    auto made = std::make_unique<ScriptedSheet>();
    // The pointer is taken before ownership moves to ReviewSheet, and it stays valid until the
    // fixture removes the sheet.
    ScriptedSheet* const sheet = made.get();
    ReviewSheet::Install(std::move(made));
    Launch();
    Step(1);

    struct Moment {
        const char* status;
        int run, impression, level; // impression 0: he has reached `level` instead
        bool asks;
    };
    // The rows lie on both sides of each limit. With "Nothing", run 3 and impression 3 ask, but a
    // 2 in either place does not. After "Later" the hub asks in run 6 but not in run 5, and there
    // impression 4 is too late. Level 3 is enough at first, while after "Later" level 4 is not and
    // 6 is.
    constexpr Moment Moments[] = {
        {"Nothing", 3, 2, 0, false}, {"Nothing", 2, 3, 0, false}, {"Nothing", 3, 3, 0, true},
        {"Nothing", 5, 4, 0, true},  {"Later", 5, 3, 0, false},   {"Later", 6, 3, 0, true},
        {"Later", 6, 4, 0, false},   {"Rated", 6, 3, 0, false},   {"DoNotAskAgain", 6, 3, 0, false},
        {"Nothing", 5, 0, 2, false}, {"Nothing", 5, 0, 3, true},  {"Nothing", 5, 0, -1, false},
        {"Later", 4, 0, 4, false},   {"Later", 4, 0, 6, true},    {"Rated", 5, 0, 6, false},
    };
    for (const Moment& moment : Moments) {
        SCOPED_TRACE(testing::Message() << moment.status << " run " << moment.run << " hub "
                                        << moment.impression << " level " << moment.level);
        Run(moment.run, moment.status);
        sheet->asked = 0;
        for (sheet->fails = true;; sheet->fails = false) { // it fails first, then works
            if (moment.impression) {
                OpenHub(moment.impression);
            } else {
                UI_ZarvelTrackManager::OnZarvelTrackClose.Invoke(moment.level);
            }
            if (!sheet->fails) break;
            // A sheet that fails must leave the status alone, or the second event could not ask
            // again.
            EXPECT_EQ(Status(), moment.status);
        }
        // One failed and one successful launch make 2. A sheet that is not due is not launched in
        // either pass.
        EXPECT_EQ(sheet->asked, moment.asks ? 2 : 0);
        EXPECT_EQ(Status(), moment.asks ? "Rated" : moment.status);
    }
}

TEST_F(RateMe, WithoutASheetAPromptLeadsToTheGamesPage) {
    GameSettingsSO settings = GameSettings::Instance().GameSettingsData();
    settings.storeUrl = "https://example.org/zaredo";
    GameSettings::Instance().Set(settings);
    Launch();
    Step(1);
    Run(3, "Nothing");
    OpenHub(3);
    Tap("RateMeManager/_container/_popUp/buttons/_btnLater");
    EXPECT_FALSE(IsSeen("RateMeManager/_container"));
    EXPECT_EQ(Status(), "Later");

    std::string opened;
    services::SetLinkOpener([&](const std::string& address) { opened = address; });
    OpenHub(3);
    Tap("RateMeManager/_container/_popUp/buttons/_btnGo");
    // The opener refers to the local `opened`, so it is removed before that string goes.
    services::SetLinkOpener(nullptr);
    EXPECT_EQ(opened, settings.storeUrl);
    EXPECT_EQ(Status(), "Rated");
}
