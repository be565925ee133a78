// What each day brings, on machines with clocks of every kind.
#include "data/ItemType.h"
#include "engine/core/World.h"
#include "server/Visitor.h"
#include "support/OwnFolder.h"

#include <algorithm>
#include <memory>
#include <optional>

using services::DataObject;

namespace {

constexpr std::int64_t Minute = 60'000, Hour = 60 * Minute, Day = 24 * Hour;

// Ana's world, on a machine whose clock may be wrong.
class DayTest : public testing::Test {
protected:
    // What the machine's clock says. With `isStart`, the world's program is started anew then.
    struct Reading {
        // In milliseconds, and negative for a clock that is behind.
        std::int64_t sinceNoon;
        bool isStart = false;
    };
    // Moves the world through the readings in order. A world is made at the first reading, after
    // Close, or where isStart asks for it, and it gets the same time at its construction and in
    // the step that follows.
    void Read(const std::vector<Reading>& clock) {
        for (const Reading& reading : clock) {
            const std::int64_t now = Noon + reading.sinceNoon;
            if (reading.isStart || !_world) {
                // The old world has to let go of the file before a new one opens it.
                Close();
                _world = std::make_unique<WorldServer>(
                    WorldServer::Settings{.file = folder / "world.sqlite", .seed = 1}, now);
                _ana.emplace(*_world, "Ana");
            }
            _world->Step(now);
        }
    }
    void Close() {
        // Ana refers to the world, so she goes first.
        _ana.reset();
        _world.reset();
    }

    // What the day has given her since she last took everything.
    std::string Take() {
        _ana.reset();
        _ana.emplace(*_world, "Ana");
        std::string news;
        WorldPlayer& me = _ana->me();
        // Each value is set to 0 as it is read, so the next call reports it just if it has been
        // filled up again. A partial gain, such as energy 20, is dropped without being reported.
        if (std::exchange(me.energy, 0) == 100) news += "energy ";
        if (std::exchange(me.heartsAvailable, 0) == 3) news += "hearts ";
        const std::string tasks = _ana->Ask("GetBagTasks").GetArray("tasks").ToJson();
        // Tasks can't be used up like energy, so their text is compared with the text of the last
        // call. The first call therefore reports them as new if there are any.
        if (std::exchange(_tasks, tasks) != tasks) news += "tasks ";
        if (_ana->Ask("GetHasPendingPrizes").GetBool("hasPendingPrizes")) news += "silver ";
        // Empties the prizes, or the next call would report the same silver again.
        _ana->Ask("CollectPendingPrizes");
        return news;
    }
    bool IsChristmas() {
        const auto seasons = _ana->Ask("ConfigWithClient")
                                 .GetObject("configWithClient")
                                 ->GetIntArray("seasonalEventId");
        return std::ranges::count(seasons, int(SeasonalEventId::CHRISTMAS)) > 0;
    }

    const OwnFolder folder;

private:
    const engine::World _engine; // Qelm_TimeUtils::Now reads its clock
    // Members are destroyed in reverse order, so Ana goes before the world and the world before
    // its folder.
    std::unique_ptr<WorldServer> _world;
    std::optional<Visitor> _ana;
    std::string _tasks;
};

// The words stand in the order in which Take adds them, since the whole text is compared.
const char* const Everything = "energy hearts tasks silver ";
constexpr bool Start = true;

} // namespace

TEST_F(DayTest, ComesOnceWhateverTheClockHasSaid) {
    struct Case {
        const char* what;
        std::vector<Reading> evening, morning;
    };
    // Counted from noon, this is 21:50 on the same day and 8:00 on the next.
    const std::int64_t evening = 9 * Hour + 50 * Minute, morning = 20 * Hour;
    const std::int64_t month = 30 * Day + 5 * Hour;
    const Case cases[] = {
        {"open all night", {}, {{11 * Hour}, {13 * Hour}, {morning}}},
        {"asleep", {}, {{morning}}},
        {"closed", {}, {{morning, Start}}},
        {"ahead in play", {{month}, {month + Minute}, {Minute}}, {{morning}}},
        {"ahead, then closed", {{month}, {Minute}}, {{morning, Start}}},
        {"ahead, set right while closed", {{month}}, {{morning, Start}}},
        {"ahead, set right while asleep", {{month}}, {{morning}}},
        {"ahead, and further ahead", {{month}, {month + Hour}, {2 * month}}, {{morning, Start}}},
        {"ahead for one start", {{month, Start}, {Minute, Start}}, {{morning, Start}}},
        {"a bit ahead", {{5 * Minute}, {Minute}, {11 * Hour}}, {{morning}}},
        {"behind in play", {{-month}, {Minute - month}, {Minute}}, {{morning}}},
        {"behind at the start", {}, {{morning - month, Start}, {morning}}},
        {"all of it",
         {{month}, {Minute}, {-month}, {2 * Minute}, {month, Start}, {3 * Minute}, {evening}},
         {{morning - month, Start}, {morning}}},
        {"set back over midnight", {}, {{12 * Hour}, {12 * Hour - 5000}, {12 * Hour}, {morning}}},
    };
    std::int64_t days = 0; // each case has days of its own
    for (const Case& each : cases) {
        SCOPED_TRACE(each.what);
        // Takes a copy, because the table is constant and the readings are shifted. In the third
        // case days is 48 hours, so its morning of 20 hours is read as 68.
        const auto read = [&](std::vector<Reading> clock) {
            for (Reading& reading : clock) {
                reading.sinceNoon += days;
            }
            Read(clock);
        };
        read({{0}});
        Take();
        read(each.evening);
        // Whatever the wrong clock has given in the evening is taken here. What the morning check
        // finds must therefore have come after it.
        Take();
        read(each.morning);
        EXPECT_EQ(Take(), Everything);
        // The season follows the clock as it stands now, even if it was a month off before.
        EXPECT_TRUE(IsChristmas());
        // Ten minutes on, and then another ten with a fresh start: neither the running world nor a
        // restarted one may give the day again.
        read({{morning + 10 * Minute}, {morning + 20 * Minute, Start}});
        EXPECT_EQ(Take(), "") << "once";
        // The next case begins at noon of the next day, later than the last reading of this one,
        // so its first step doesn't set the clock back.
        days += Day;
    }
}

// A player who sets his clock ahead gains one day, not one each time.
TEST_F(DayTest, ThatCameTooEarlyComesNoSecondTime) {
    Read({{0}});
    Take();
    Read({{30 * Day, Start}});
    EXPECT_EQ(Take(), Everything);
    // The date is believed as far as the season goes: 30 days on, it is another one.
    EXPECT_FALSE(IsChristmas());
    // Three rounds, a minute apart, switch between the true date and the one 30 days ahead, with a
    // restart each time. The day ahead has been given already, and going back must not make it
    // new.
    for (std::int64_t now = 0; now < 3 * Minute; now += Minute) {
        Read({{now, Start}});
        EXPECT_EQ(Take(), "");
        Read({{30 * Day + now, Start}});
        EXPECT_EQ(Take(), "");
    }
}

TEST_F(DayTest, GoesOnInAWorldThatKnewNoDays) {
    Read({{0}});
    Take();
    // The store is opened directly below, so the world has to be closed first.
    Close();
    DataObject world;
    // Copies three fields and leaves out the rest, so the record looks like one that was written
    // before days were kept.
    WorldStore(folder / "world.sqlite").Read("world", [&](const std::string&, DataObject stored) {
        world.PutText("sessionToken", stored.GetText("sessionToken"))
            .PutLong("lastId", stored.GetLong("lastId"))
            .PutLong("now", stored.GetLong("now"));
    });
    // The store above was a temporary and is closed by now. This one writes under the same key and
    // so replaces the record.
    WorldStore(folder / "world.sqlite").Write({{"world", "world", std::move(world)}});
    // Close has left no world, so this reading starts one from the reduced record without asking
    // for it.
    Read({{Minute}});
    // Missing days must not count as a new day. The next one comes with the clock, a day after the
    // start.
    EXPECT_EQ(Take(), "");
    Read({{Day}});
    EXPECT_EQ(Take(), Everything);
}
