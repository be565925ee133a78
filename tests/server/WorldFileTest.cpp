#include "data/avatars/BodySkinData.h"
#include "engine/core/ReadToEnd.h"
#include "server/KeptWorld.h"
#include "server/StoredWorldTest.h"
#include "server/rooms/RoomContents.h"
#include "support/FullDisk.h"
#include "support/LogCapture.h"

#include <fstream>

using services::DataArray;
using services::DataObject;
using services::StorageState;

namespace {

class WorldFile : public StoredWorldTest {
protected:
    const std::filesystem::path file = folder / "world.sqlite";
    const LogCapture log;

    std::optional<WorldStore::Fault> Refusal() {
        try {
            const WorldServer other({.file = file}, Noon);
            return std::nullopt;
        } catch (const WorldStore::Fault& fault) {
            return fault;
        }
    }

    DataObject Stored(std::string_view kind, const std::string& id) {
        world.reset();
        DataObject found;
        WorldStore(file).Read(kind, [&](const std::string& each, DataObject content) {
            if (each == id) found = std::move(content);
        });
        return found;
    }
    void Store(std::string_view kind, const std::string& id, DataObject content) {
        world.reset();
        WorldStore(file).Write({{kind, id, std::move(content)}});
    }
};

// The same objects, but the first one with another `idItem`.
DataArray Renumbered(const DataArray& objects, int idItem) {
    DataArray changed;
    for (std::size_t i = 0; i < objects.size(); ++i) {
        DataObject object = objects.GetObject(i);
        if (i == 0) object.PutInt("idItem", idItem);
        changed.AddObject(object);
    }
    return changed;
}

constexpr int Gone = 987654; // no row has that number

} // namespace

TEST_F(WorldFile, BelongsToOneProgramAndMustBeWhole) {
    const auto isNamed = [&](const auto& refusal) {
        return std::string(refusal->what()).find(file) != std::string::npos;
    };
    auto refusal = Refusal();
    ASSERT_TRUE(refusal);
    EXPECT_EQ(refusal->reason, WorldStore::Fault::InUse);
    EXPECT_TRUE(isNamed(refusal));

    world.reset();
    for (const std::uintmax_t part : {2, 10, 1'000'000}) { // a half, a tenth, nothing
        std::filesystem::resize_file(file, std::filesystem::file_size(file) / part);
        refusal = Refusal();
        ASSERT_TRUE(refusal) << part;
        EXPECT_EQ(refusal->reason, WorldStore::Fault::Damaged);
        EXPECT_TRUE(isNamed(refusal));
    }
}

TEST_F(WorldFile, ThatCouldNotBeBegunBeginsLater) {
    const auto another = folder / "another.sqlite";
    {
        const FullDisk full;
        EXPECT_THROW(WorldStore{another}, WorldStore::Fault);
    }
    EXPECT_FALSE(std::filesystem::exists(another)) << "half a world would pass for a damaged one";
    EXPECT_TRUE(WorldStore(another).IsEmpty());
}

TEST_F(WorldFile, SoonNeedsNoLogBesideIt) {
    Wait(1);
    {
        Visitor ana(*world, "Ana");
        ana.me().coins = 250;
    }
    Wait(5000);
    EXPECT_FALSE(world->store().IsEmpty()) << "heard when the disk has done it";
    const auto alone = folder / "alone.sqlite"; // as after a kill, with a damaged log
    std::filesystem::copy_file(file, alone);
    WorldServer other({.file = alone}, now);
    EXPECT_EQ(Visitor(other, "Ana").me().coins, 250);
}

TEST_F(WorldFile, ThatIsGoneLeavesNothingToTheNextOne) {
    const std::filesystem::path log = file.string() + "-wal", kept = folder / "log";
    const auto others = world->players().size();
    const std::string ana = Visitor(*world, "Ana").me().userId;
    std::filesystem::copy_file(log, kept); // as a kill leaves it
    world.reset();
    std::filesystem::remove(file);
    std::filesystem::rename(kept, log);
    Restart();
    EXPECT_EQ(world->players().size(), others);
    EXPECT_FALSE(world->FindPlayer(ana));
}

TEST_F(WorldFile, ThatIsGoneComesBackAsItWasAtMidnight) {
    const std::string ana = Visitor(*world, "Ana").me().userId;
    Wait(24 * 60 * 60 * 1000);
    world.reset();
    std::filesystem::remove(file);
    Restart();
    EXPECT_TRUE(world->FindPlayer(ana));
}

// Memory cards wear out, and a client may ask a hundred times a second.
TEST_F(WorldFile, IsWrittenOnlyWhenSomethingHasChanged) {
    Visitor ana(*world, "Ana");
    ana.Join(ana.Home());
    const auto ask = [&](const char* provider) {
        const auto size = [&] { return std::filesystem::file_size(file.string() + "-wal"); };
        const auto before = size();
        ana.Ask("RotateObject", R"({"idInstance": "none"})");
        ana.Ask("LinkAccount", DataObject{}.PutText("providerType", provider));
        return size() - before;
    };
    ask("nobody");
    EXPECT_EQ(ask("nobody"), 0u);
    EXPECT_GT(ask("google"), 0u);
}

TEST_F(WorldFile, WithABadRecordOpensWithEverybodyElse) {
    const auto players = world->players().size(), rooms = world->rooms().size();
    std::string ana, home;
    {
        Visitor visitor(*world, "Ana");
        const Visitor bert(*world, "Bert");
        ana = visitor.me().userId;
        home = visitor.Home();
    }
    const std::string neighbour = world->players().begin()->first;
    Store("player", neighbour, DataObject{}.PutText("userId", neighbour));
    Store("room", home, DataObject{}.PutInt("userId", 7));
    Restart();
    EXPECT_EQ(world->players().size(), players + 2);
    EXPECT_EQ(world->rooms().size(), rooms + 2);
    Visitor visitor(*world, "Ana");
    EXPECT_EQ(visitor.me().userId, ana);
    EXPECT_FALSE(visitor.Join(visitor.Home()).empty()) << "an empty home, but one";
}

TEST_F(WorldFile, KeepsWhatHasLeftTheCatalog) {
    std::string ana, home;
    {
        Visitor visitor(*world, "Ana");
        ana = visitor.me().userId;
        home = visitor.Home();
        auto& bodyParts = world->catalogs.bodyParts;
        Skin skin(4);
        int section = 0;
        for (const int part : {0, 100, 200, 300}) {
            skin[std::size_t(section++)].emplace(*bodyParts.GetItem(part));
        }
        visitor.me().skin = SkinToTrama(skin);
        world->Save(visitor.me());
    }
    DataObject player = Stored("player", ana);
    const DataArray items = player.GetArray("items");
    std::string lookText = player.GetArray("skin").ToJson();
    const auto at = lookText.find("300");
    ASSERT_NE(at, std::string::npos);
    lookText.replace(at, 3, std::to_string(Gone));
    player.PutArray("items", Renumbered(items, Gone)).PutText("coins", "many");
    Store("player", ana, player.PutArray("skin", DataArray::FromJson(lookText)));

    DataObject room = Stored("room", home);
    DataObject states = *room.GetObject("states"), contents = *states.GetObject("contents");
    const DataArray objects = contents.GetArray("objects");
    Store("room", home,
          room.PutObject(
              "states", states.PutObject("contents",
                                         contents.PutArray("objects", Renumbered(objects, Gone)))));
    Restart();
    {
        Visitor visitor(*world, "Ana");
        EXPECT_EQ(visitor.me().userId, ana);
        EXPECT_EQ(visitor.Ask("GetBagObjects").GetArray("objects").size(), 7u);
        const DataArray& look = visitor.me().skin;
        ASSERT_EQ(look.size(), 4u);
        const auto* top = look.GetObject(3).GetObject("bodyPartCatalogItem");
        EXPECT_TRUE(top && world->catalogs.bodyParts.GetItem(top->GetInt("idItem")));
        const auto seen = visitor.Join(home).GetArray("objects").size();
        EXPECT_EQ(seen, objects.size() - 1);
        world->Save(*visitor.me().room);
        world->Save(visitor.me());
        Wait(1);
    }
    EXPECT_EQ(Stored("player", ana).GetArray("items").size(), items.size());
    EXPECT_EQ(
        Stored("room", home).GetObject("states")->GetObject("contents")->GetArray("objects").size(),
        objects.size());
}

// --- Inside the game ---

TEST_F(WorldFile, OfAPlayerComesBackAfterDamageAndHeIsTold) {
    const std::string neighbour = world->players().begin()->second->userName;
    world.reset();
    const auto play = [&](StorageState expected, int coins) {
        KeptWorld kept({.file = file, .seed = 1}, Noon);
        EXPECT_EQ(kept.Open(Noon), expected);
        EXPECT_EQ(kept.Open(Noon), StorageState::Kept) << "told once";
        Visitor ana(*kept.world(), "Ana");
        EXPECT_EQ(ana.me().coins, coins);
        ana.me().coins = 250;
        return ana.me().userId;
    };
    const auto damage = [&] {
        std::fstream stream(file, std::ios::in | std::ios::out | std::ios::binary);
        stream.seekp(3 * 4096);
        stream << std::string(4096, 'x');
    };
    const std::string ana = play(StorageState::Kept, 200);
    damage();
    play(StorageState::Mended, 250);

    std::filesystem::remove(file); // as a cleaning tool might do
    play(StorageState::Mended, 250);

    Store("world", "world", {}); // all other records depend on this one
    play(StorageState::Mended, 250);

    Store("player", ana, DataObject{}.PutText("userId", ana)); // readable, but no player
    play(StorageState::Mended, 250);

    // The file is empty now, and in its copy a neighbour's record is damaged.
    std::filesystem::resize_file(file, 0);
    {
        std::fstream copy(file.string() + ".copy", std::ios::in | std::ios::out | std::ios::binary);
        const auto bytes = engine::ReadToEnd<std::string>(copy);
        copy.seekp(std::streamoff(bytes.find(neighbour)));
        copy << '?';
    }
    play(StorageState::Mended, 250);

    damage();
    std::filesystem::remove(file.string() + ".copy");
    play(StorageState::Lost, 200);
    EXPECT_TRUE(std::filesystem::exists(file.string() + ".unreadable5")) << "all are still there";
}

TEST_F(WorldFile, OnAFullDiskIsLeftAloneAndGoesOnLater) {
    {
        Visitor ana(*world, "Ana");
        ana.me().coins = 250;
    }
    world.reset();
    std::optional<KeptWorld> kept;
    {
        const FullDisk full;
        kept.emplace(WorldServer::Settings{.file = file}, Noon);
        EXPECT_EQ(kept->Open(Noon), StorageState::Full);
        EXPECT_EQ(kept->Open(Noon), StorageState::Full);
    }
    EXPECT_EQ(kept->Open(Noon), StorageState::Kept);
    Visitor ana(*kept->world(), "Ana");
    EXPECT_EQ(ana.me().coins, 250);
    {
        const FullDisk full;
        ana.Ask("LinkAccount", R"({"providerType": "google", "email": ""})");
        EXPECT_TRUE(ana.closed);
    }
    EXPECT_EQ(kept->Open(Noon), StorageState::Full) << "why he was thrown out";
    EXPECT_EQ(kept->Open(Noon), StorageState::Kept);
}

TEST_F(WorldFile, PublicRoomsFollowTheirPlans) {
    const auto disco = [&]() -> WorldRoom& {
        return *std::ranges::find_if(world->rooms(), [](const auto& each) {
                    return each.second->IsDiscoRoom();
                })->second;
    };
    const auto count = [&] { return RoomContents::Of(*world, disco()).CountRemovable(); };
    const std::string id = disco().roomIdInstance;
    const int planned = count();
    RoomLayout& layout = RoomContents::Of(*world, disco());
    layout.Remove(layout.FromTheFloorUp().back()->idInstance);
    disco().roomHearts = 5;
    world->Save(disco());
    Wait(100);
    Restart();
    EXPECT_EQ(count(), planned - 1) << "as somebody has left it";

    DataObject room = Stored("room", id);
    DataObject states = *room.GetObject("states");
    states.PutObject("plan", DataObject{}.PutText("digest", "of another file"));
    Store("room", id, room.PutObject("states", states));
    Restart();
    EXPECT_EQ(count(), planned);
    EXPECT_EQ(disco().roomHearts, 5);
}
