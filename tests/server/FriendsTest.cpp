// Two players share a world that is a program of its own, as friends do. It is killed while they
// play.
#include "server/Friend.h"
#include "support/OwnFolder.h"

#include <gmock/gmock.h>

#include <csignal>
#include <cstdio>
#include <fcntl.h>
#include <filesystem>
#include <set>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

using services::DataArray;
using services::DataObject;
using testing::Contains;
using testing::Not;

namespace {

class WorldProgram {
public:
    // Starts the program "world" that lies beside the test's own executable, with its standard
    // output on a pipe. Port 0 leaves the choice of a port to the other side, so the number has to
    // be read from what the program prints.
    explicit WorldProgram(const std::filesystem::path& file) {
        const std::string program =
            std::filesystem::read_symlink("/proc/self/exe").replace_filename("world");
        int said[2];
        // Close-on-exec keeps both pipe ends out of the child; the copy that adddup2 puts on its
        // standard output doesn't carry the flag and stays open.
        if (pipe2(said, O_CLOEXEC) != 0) throw std::runtime_error("no pipe");
        posix_spawn_file_actions_t actions;
        posix_spawn_file_actions_init(&actions);
        posix_spawn_file_actions_adddup2(&actions, said[1], STDOUT_FILENO);
        const char* const arguments[] = {program.c_str(), "--port",     "0",
                                         "--file",        file.c_str(), nullptr};
        if (posix_spawn(&_process, program.c_str(), &actions, nullptr,
                        const_cast<char* const*>(arguments), environ) != 0) {
            throw std::runtime_error("can't start " + program);
        }
        posix_spawn_file_actions_destroy(&actions);
        // If the parent kept this writing end, the read below would never see the end of the
        // output of a world that died before printing its line.
        close(said[1]);
        // "The world … is open at 127.0.0.1:9933. It ends with Ctrl+C."
        FILE* output = fdopen(said[0], "r");
        // Skips all up to the first colon and reads the number behind it, 9933 in the line above.
        // The read blocks until the line comes. If no number is found, the port is 0 and Open
        // fails at the sign-in.
        if (std::fscanf(output, "%*[^:]:%d", &port) != 1) port = 0;
        std::fclose(output);
    }
    ~WorldProgram() { Kill(); }
    WorldProgram(const WorldProgram&) = delete;
    WorldProgram& operator=(const WorldProgram&) = delete;

    // SIGKILL can't be caught, so the world gets no chance to save on its way out. Waiting makes
    // sure that it is gone before another one opens the file, and zeroing _process turns a second
    // call, such as the destructor's, into nothing.
    void Kill() {
        if (_process == 0) return;
        kill(_process, SIGKILL);
        waitpid(std::exchange(_process, 0), nullptr, 0);
    }

    int port = 0;

private:
    pid_t _process = 0;
};

class FriendsTest : public testing::Test {
protected:
    FriendsTest() { Open(); }

    // Both sign in, and he visits her.
    void Open() {
        ana.reset(), boris.reset();
        // The new program starts before the assignment destroys the old one, so a world that still
        // runs must be killed before Open is called again; otherwise two would work on the same
        // file.
        world = std::make_unique<WorldProgram>(folder / "world.sqlite");
        ana = std::make_unique<Friend>(world->port, "Ana");
        boris = std::make_unique<Friend>(world->port, "Boris");
        if (!ana->isIn || !boris->isIn) throw std::runtime_error("they can't sign in");
        const DataObject homes =
            ana->Ask("ChooseAreaGetRooms", DataObject{}.PutInt("roomsSearchType", 0));
        const DataObject home = DataObject{}.PutText(
            "roomIdInstance",
            homes.GetArray("roomInformation").GetObject(0).GetText("roomIdInstance"));
        ana->Ask("JoinRoomRequest", home);
        room = boris->Ask("JoinRoomRequest", home);
        EXPECT_EQ(ana->Hear("UserEnterRoom").GetObject("users")->GetText("userId"), boris->userId);
    }

    using Ids = std::multiset<std::string>; // a multiset, so that duplicates show
    static Ids InstancesOf(const DataObject& answer, int idItem = -1) {
        Ids ids;
        const DataArray& objects = answer.GetArray("objects");
        for (std::size_t i = 0; i < objects.size(); ++i) {
            const DataObject& object = objects.GetObject(i);
            if (idItem < 0 || object.GetInt("idItem") == idItem) {
                ids.insert(object.GetText("idInstance"));
            }
        }
        return ids;
    }
    // Picks the instance whose id sorts first as text. When the bag has none of that kind, "none"
    // goes on as the id, which avoids dereferencing an empty set.
    static std::string BagObject(Friend& player, int idItem) {
        const Ids ids = InstancesOf(player.Ask("GetBagObjects"), idItem);
        return ids.empty() ? "none" : *ids.begin();
    }
    static DataObject About(const Friend& other) {
        return DataObject{}.PutObject("userInformationReceive",
                                      DataObject{}.PutText("userId", other.userId));
    }

    const OwnFolder folder;
    std::unique_ptr<WorldProgram> world;
    std::unique_ptr<Friend> ana, boris;
    DataObject room; // her home, as he found it
};

constexpr int Chair = 1068, Table = 1041;

} // namespace

// Friendship, trade, placing and paint are each answered by the world before the kill, so all of
// them have to be there when the second Open starts a new world on the same file.
TEST_F(FriendsTest, LoseNothingWhenTheWorldIsKilled) {
    boris->Say("UserOpenChat", DataObject{}.PutText("chatMessage", "What a nice home!"));
    EXPECT_EQ(ana->Hear("UserOpenChat").GetText("chatMessage"), "What a nice home!");

    boris->Say("friendlistAddFriend", About(*ana));
    ana->Hear("friendlistAddFriendReceived");
    ana->Say("friendlistRequestResponse", About(*boris).PutBool("friendlistResponse", true));
    EXPECT_EQ(boris->Hear("friendlistNewFriend").GetInt("state"), 0);

    // They trade her table for his chair.
    const std::string table = BagObject(*ana, Table), given = BagObject(*boris, Chair);
    const int trade =
        ana->Ask("tradingsAskNewTrade", DataObject{}.PutText("userIdToTrade", boris->userId))
            .GetInt("tradeIdInstance");
    // Ask drops older replies of the same name and waits for a new one, so each step of the trade
    // is answered before the next is sent.
    const auto ask = [&](Friend& who, const char* command, DataObject in) {
        return who.Ask(command, in.PutInt("tradeIdInstance", trade));
    };
    ask(*ana, "tradingsAddItem", DataObject{}.PutText("idInstance", table));
    ask(*boris, "tradingsAddItem", DataObject{}.PutText("idInstance", given));
    for (Friend* each : {ana.get(), boris.get()}) {
        for (int step : {0, 1}) {
            ask(*each, "tradingsConfirmStep",
                DataObject{}.PutInt("tradeStepConfirmationIndex", step));
        }
    }
    EXPECT_EQ(ana->Hear("tradingsOperationComplete").GetArray("tradeBagItemsAdd").size(), 1u);

    // She places the chair and paints it; he walks there and sits down.
    const auto place = [](const std::string& instance, const char* cell) {
        return DataObject{}
            .PutText("idInstance", instance)
            .PutObject("object", DataObject{}.PutText("position", cell).PutInt("flip", 0));
    };
    EXPECT_EQ(ana->Ask("AddObject", place(given, "9,5,2,0")).GetInt("state"), 0);
    EXPECT_EQ(ana->Ask("ChangeColorObject", DataObject{}
                                                .PutText("idInstance", given)
                                                .PutInt("layerId", 1)
                                                .PutInt("colorId1", 45))
                  .GetInt("state"),
              0);
    boris->Say("WalkAvatars", DataObject{}.PutText("finalPosition", "9,6,2,0"));
    // Reads his steps until a message has no tiles left, so that he doesn't try to sit down while
    // still on his way.
    while (!boris->Hear("WalkAvatars").GetText("walkTiles").empty()) {
    }
    boris->Say("UserSeatAction");
    EXPECT_EQ(ana->Hear("UserSeatAction").GetText("idInstance"), given);

    // The world is killed while she places and removes her own chair again and again.
    const std::string chair = BagObject(*ana, Chair);
    // Sends 80 commands without waiting. Hear below returns at the first reply, so the kill may
    // fall anywhere among the rest, with the chair placed or in the bag.
    for (int i = 0; i < 40; ++i) {
        ana->Say("AddObject", place(chair, "12,9,2,0"));
        ana->Say("RemoveObject", DataObject{}.PutText("idInstance", chair));
    }
    EXPECT_EQ(ana->Hear("AddObject").GetInt("state"), 0);
    world->Kill();
    EXPECT_TRUE(ana->Await([&] { return ana->isLost; }));
    EXPECT_TRUE(boris->Await([&] { return boris->isLost; }));

    Open();
    const Ids hers = InstancesOf(ana->Ask("GetBagObjects")),
              his = InstancesOf(boris->Ask("GetBagObjects")), placed = InstancesOf(room);
    // Wherever the kill fell, the chair must be in exactly one place, neither lost nor doubled.
    EXPECT_EQ(hers.count(chair) + placed.count(chair), 1u);
    // Counting the placed chair evens out both endings: 7 in the bag and 0 placed, or 6 and 1. The
    // total is one below Boris's 8, because what she got in the trade stands in the room, while he
    // swapped one for one.
    EXPECT_EQ(hers.size() + placed.count(chair), 7u);
    EXPECT_EQ(his.size(), 8u);
    EXPECT_THAT(his, Contains(table).Times(1));
    EXPECT_THAT(placed, Contains(given).Times(1));
    EXPECT_THAT(hers, Not(Contains(table)));
    EXPECT_EQ(ana->Ask("friendlistGetFriendList").GetArray("friendlistListFriends").size(), 1u);
    const DataArray& objects = room.GetArray("objects");
    // The paint was sent for layerId 1 and is looked for at index 1. Without the chair this loop
    // would check nothing, but the Contains above would have reported that.
    for (std::size_t i = 0; i < objects.size(); ++i) {
        const DataObject& object = objects.GetObject(i);
        if (object.GetText("idInstance") != given) continue;
        EXPECT_EQ(object.GetText("position"), "9,5,2,0");
        EXPECT_EQ(object.GetArray("materialInstance").GetObject(1).GetInt("colorId1"), 45);
    }
}
