/*
 * Floods a world with 20,000 random commands from one player and checks that another player comes
 * to no harm. Command names come from the world's own list, while the parameters come from a
 * generator that mixes known keys with values of arbitrary type and size. The world runs in the
 * test's process, so a crash in a command ends the test as well. World and generator have fixed
 * seeds, so a failing run can be repeated.
 */
#include "server/Visitor.h"

#include <climits>
#include <cmath>
#include <random>

using services::DataArray;
using services::DataObject;

namespace {

// Makes random parameters, under the names that commands ask for.
class Nonsense {
public:
    // Draws up to seven values, possibly none. Key and type are drawn independently, so a command
    // often finds text where it wants a number, and a key may come up twice. Nested objects stop
    // at depth 3, which keeps the recursion finite.
    DataObject Parameters(int depth = 0) {
        static constexpr const char* Keys[] = {"idInstance",
                                               "idItem",
                                               "itemType",
                                               "position",
                                               "x",
                                               "y",
                                               "z",
                                               "userId",
                                               "userName",
                                               "roomId",
                                               "roomType",
                                               "flip",
                                               "amount",
                                               "skin",
                                               "objects",
                                               "listObjects",
                                               "finalPosition",
                                               "walkTiles",
                                               "step",
                                               "idEvent",
                                               "timeStamp",
                                               "idEventItem",
                                               "stationId",
                                               "code",
                                               "location",
                                               "state",
                                               "part",
                                               "idColor",
                                               "idTexture",
                                               "idSticker",
                                               "chat",
                                               "message",
                                               "roomName",
                                               "roomIdInstance",
                                               "typeScene",
                                               "providerType",
                                               "bundleType",
                                               "email",
                                               "reportUserId",
                                               "roomsSearchType",
                                               "idMission",
                                               "type",
                                               "materialInstance",
                                               "affectSameType",
                                               "idMaterial",
                                               "orientation",
                                               "parameterId"};
        DataObject object;
        for (int left = Below(8); left > 0; --left) {
            const char* key = Keys[Below(std::size(Keys))];
            switch (Below(9)) {
            case 0:
                object.PutInt(key, Number());
                break;
            case 1:
                // The number is widened before the shift: even INT_MIN moved by 31 bits is -2^62
                // and fits, so the result covers values far outside the range of int.
                object.PutLong(key, std::int64_t(Number()) << Below(32));
                break;
            case 2:
                object.PutFloat(key, Fraction());
                break;
            case 3:
                object.PutBool(key, Below(2));
                break;
            case 4:
                object.PutText(key, Text());
                break;
            case 5:
                object.PutTextArray(key, {Text(), Text(), Text()});
                break;
            case 6:
                object.PutIntArray(key, {Number(), Number()});
                break;
            case 7:
                // At depth 3 the draw is used up without adding anything, so the innermost objects
                // tend to be smaller.
                if (depth < 3) object.PutObject(key, Parameters(depth + 1));
                break;
            default:
                if (depth < 3) {
                    object.PutArray(key, DataArray{}.AddObject(Parameters(depth + 1)));
                }
            }
        }
        return object;
    }
    // Gives 0 to most - 1; most must not be 0. The standard fixes the output of mt19937 but not
    // that of its distributions, so a plain remainder gives the same sequence with every standard
    // library.
    int Below(std::size_t most) { return int(_random() % most); }

private:
    int Number() {
        // Small numbers may pass as ids or amounts, while the limits of int are there to upset
        // sums, negations and indexes.
        static constexpr int Numbers[] = {-1,  0,   1,    2,    3,       5,
                                          100, 500, 1000, 1034, INT_MAX, INT_MIN};
        return Numbers[Below(std::size(Numbers))];
    }
    float Fraction() {
        // Infinity, NaN and 1e30 have no int counterpart, and NaN also fails every ordered
        // comparison, so a range check written as "too small or too large" lets it through.
        static constexpr float Numbers[] = {0, 3, -1, 1e30f, -1e30f, INFINITY, NAN};
        return Numbers[Below(std::size(Numbers))];
    }
    std::string Text() {
        // Some texts may hit something real, so that a command gets past its first lookup:
        // PeopleTest uses "1002" as a user and "Park" as a room. Others are empty, very long or
        // nothing but separators.
        static const std::string Texts[] = {"",
                                            "2000",
                                            "2001",
                                            "1002",
                                            "Park",
                                            "Forest",
                                            "Disco",
                                            "Lab",
                                            "home",
                                            ",;",
                                            std::string(500, 'x')};
        return Texts[Below(std::size(Texts))];
    }

    std::mt19937 _random{7};
};

} // namespace

TEST(Nonsense, DisturbsNobody) {
    WorldServer world({.seed = 1}, Noon);
    Visitor ana(world, "Ana"), boris(world, "Boris");
    // The whole record is kept as JSON, so the comparison at the end covers every field that is
    // written there.
    const auto belongings = ToTrama<PlayerRecord>(ana.me()).ToJson();
    Nonsense nonsense;
    const std::vector<std::string_view> commands = WorldCommands::Names();
    for (int round = 0; round < 20'000; ++round) {
        const std::string command(commands[std::size_t(nonsense.Below(commands.size()))]);
        boris.Ask(command, nonsense.Parameters());
        if (!boris.player) boris.SignIn(); // he may have deleted his account
        // One round in twenty moves the clock by 300 ms: 1,000 steps, or five minutes of world
        // time, in which delayed effects of the nonsense can come due.
        if (round % 20 == 0) world.Step(world.now() + 300);
    }
    EXPECT_EQ(ToTrama<PlayerRecord>(ana.me()).ToJson(), belongings);
    // An unchanged record isn't enough: the world must also still answer her.
    EXPECT_FALSE(ana.Ask("getUserStatus").empty());
}
