/*
 * Turns the command line and the settings into a running game. main prepares the storage folder
 * first, since settings, events, accounts and the world are kept in it, then installs the cloud,
 * opens a world of its own if no server is named, creates the engine's Program and loads the first
 * scene. Enter makes the inner world reachable through StoredGame and SmartfoxManager. An
 * exception from these steps ends the program with its message and status 1.
 */
#include "Scripts/Qelm_Framework/InitLanguages.h"
#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "Scripts/Qelm_Framework/Qelm_TimeUtils.h"
#include "business/GameSettings.h"
#include "business/MakeCloud.h"
#include "business/StoredGame.h"
#include "engine/app/Program.h"
#include "engine/core/ContentPath.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "protocol/SmartfoxManager.h"
#include "server/InnerDoor.h"
#include "server/KeptWorld.h"
#include "server/Seasons.h"
#include "server/WorldRules.h"
#include "services/analytics/EventFile.h"
#include "services/store/PlayMoneyStore.h"
#include "startup/AppTrackingTransparencyManager.h"

#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <memory>
#include <stdexcept>
#include <string>

namespace fs = std::filesystem;

namespace {

constexpr const char* Help = R"(The client. Options:
  --headless        without a window, as fast as the machine allows
  --size WxH        of the picture, in pixels (1280x720)
  --notch N         pixels at the left that a phone's camera would cover
  --storage DIR     where settings and accounts of this device are kept
  --settings FILE   changes what content/settings/GameSettings.json says
  --drive FILE      plays the steps of the file instead of a player, then ends
  --scene NAME      begins in another scene, or shows one panel: panels/UI_PopUpMessage.xml
)";

struct Arguments {
    engine::Program::Options program{.title = "Zaredo"};
    fs::path storage;
};

// Creates the folder for this user alone, since it will hold accounts. If that fails, the game goes
// on, and whatever can't be stored later is reported then.
void MakeStorage(const fs::path& storage) {
    std::error_code error;
    // Returns true only if it made the folder, so the rights of a folder that was there before
    // stay as they are; a new one gets 0700.
    if (fs::create_directories(storage, error)) {
        fs::permissions(storage, fs::perms::owner_all, error);
    } else if (error) {
        engine::LogError(storage.string() + ": " + error.message());
    }
}

fs::path DefaultStorage() {
    const char* data = std::getenv("XDG_DATA_HOME");
    // A variable that is set but empty counts as not set. With HOME=/home/me alone, the result is
    // /home/me/.local/share/zaredo.
    if (data && *data) return fs::path(data) / "zaredo";
    const char* home = std::getenv("HOME");
    return fs::path(home ? home : ".") / ".local/share/zaredo";
}

void ReadSize(const std::string& size, engine::Program::Options& program) {
    int end = 0;
    // %n stores how many characters were read and isn't counted in the 2. For "1280x720" end is 8,
    // the whole length; for "1280x720px" it is 8 of 10, so the text is refused.
    if (std::sscanf(size.c_str(), "%dx%d%n", &program.width, &program.height, &end) != 2 ||
        end != static_cast<int>(size.size()) || program.width < 1 || program.height < 1 ||
        program.width > 8192 || program.height > 8192) {
        throw std::runtime_error("--size is WIDTHxHEIGHT, for example 1280x720");
    }
}

Arguments Read(int argc, char** argv) {
    Arguments arguments;
    for (int i = 1; i < argc; ++i) {
        const std::string option = argv[i];
        // Call it once for an option: it moves i on, past the value that the loop would otherwise
        // take for the next option.
        const auto value = [&]() -> std::string {
            if (++i == argc) throw std::runtime_error(option + " needs a value; see --help");
            return argv[i];
        };
        if (option == "--help") {
            std::fputs(Help, stdout);
            std::exit(0);
        } else if (option == "--headless") {
            arguments.program.headless = true;
        } else if (option == "--size") {
            ReadSize(value(), arguments.program);
        } else if (option == "--notch") {
            arguments.program.notch = std::atoi(value().c_str());
        } else if (option == "--storage") {
            arguments.storage = value();
        } else if (option == "--settings") {
            // Ends the program on an error: whoever names a server wants to play there.
            if (!GameSettings::SetOwnFile(value())) std::exit(1);
        } else if (option == "--drive") {
            arguments.program.drive = value();
        } else if (option == "--scene") {
            AppTrackingTransparencyManager::SetNext(value());
        } else {
            throw std::runtime_error("no option " + option + "; see --help");
        }
    }
    if (arguments.storage.empty()) arguments.storage = DefaultStorage();
    return arguments;
}

bool IsOnNetwork(const GameSettingsSO& settings) {
    // An empty ip still means a network game if remote configuration is on, because the address
    // can come from there as "smartfoxIp".
    return settings.multiplayerMode == MULTIPLAYER_MODE::MULTIPLAYER &&
           (!settings.ip.empty() || settings.useRemoteConfig == BOOLEAN_OPTIONS::YES);
}

// Opens the world that runs inside this program if the settings name no game server.
std::unique_ptr<KeptWorld> OpenWorld(const fs::path& file, bool playMoney,
                                     const engine::Program::Options& program) {
    std::int64_t now = Qelm_TimeUtils::Now();
    // With --drive a new world begins at noon, so that midnight doesn't change the daily tasks
    // between two steps, and outside the seasons, because their offers open by themselves.
    constexpr auto Day = WorldRules::Day;
    if (!program.drive.empty() && !fs::exists(file)) {
        do {
            // Integer division gives the day's number: from day 100 at 18:00 this goes to day 101
            // at 12:00, and then a day further as long as a season is on.
            now = (now / Day + 1) * Day + Day / 2;
        } while (!SeasonAt(now).empty());
    }
    try {
        return std::make_unique<KeptWorld>(
            WorldServer::Settings{.file = file,
                                  .playMoney = playMoney,
                                  .restsWhileClosed = !program.drive.empty(),
                                  .waitsForDisk = !program.drive.empty()},
            now);
    } catch (const WorldStore::Fault& fault) {
        // Also shown in a window: a player who starts the game from an icon sees no terminal.
        if (program.headless) throw;
        // main hasn't created the Program yet, so the texts are loaded here before one is looked
        // up.
        InitLanguages::Load(engine::ContentPath("language"));
        engine::Program::ShowMessage(
            program.title, Qelm_Language::GetTextByKey(fault.reason == WorldStore::Fault::InUse
                                                           ? "error.label.gameIsOpen"
                                                           : "error.label.invalidVersion"));
        throw;
    }
}

void Enter(KeptWorld& kept) {
    // With --drive the world has a date of its own, which the game's clock has to follow.
    const auto keepTime = [&kept] {
        // Leaves the clock alone while the world is closed, also when kept.Open below couldn't
        // open it.
        if (kept.world()->isOpen()) {
            engine::World::Current().SetUtcNow(double(kept.world()->date()) / 1000);
        }
    };
    keepTime();
    StoredGame::SetWorld([&kept, keepTime] {
        const bool wasOpen = kept.world()->isOpen();
        const services::StorageState state = kept.Open(Qelm_TimeUtils::Now());
        // Only a world that was opened just now sets the clock; if it was open already, the clock
        // runs on undisturbed.
        if (!wasOpen) keepTime();
        return state;
    });
    // Asks kept for its world at each call instead of holding one, so a new client gets the world
    // that is there at that time.
    SmartfoxManager::SetClientFactory(
        [&kept] { return std::make_shared<InnerDoor>(kept.world(), Qelm_TimeUtils::Now); });
}

} // namespace

int main(int argc, char** argv) try {
    // Comes first, because --settings has to be known before MakeCloud and the lines below read
    // the settings.
    Arguments arguments = Read(argc, argv);
    MakeStorage(arguments.storage);
    StoredGame::LookForLosses(arguments.storage);
    Qelm_PersistentDataManager::Open(arguments.storage / "settings.sqlite");
    services::EventFile::Open(arguments.storage / "events.jsonl");
    services::Cloud::Install(MakeCloud(arguments.storage));
    // Set after Install, since the lines go to the cloud that Cloud::Get() returns.
    Qelm_DebugConsole::SetCrashLog(
        [](std::string_view line) { services::Cloud::Get().LogForCrashes(line); });

    const GameSettingsSO settings = GameSettings::Read();
    arguments.program.keepsTime = IsOnNetwork(settings);
    const bool hasWorld = settings.multiplayerMode == MULTIPLAYER_MODE::MULTIPLAYER;
    // Multiplayer without an ip and with remote configuration off puts the world inside; with an
    // ip it is on the network; any other mode has no world at all.
    const bool isWorldInside = hasWorld && !IsOnNetwork(settings);
    // An explicit setting wins; if it is absent, there is play money exactly when there is a
    // world, inside or on the network.
    const bool playMoney =
        settings.playMoney ? *settings.playMoney == BOOLEAN_OPTIONS::YES : hasWorld;
    // Declared before program and thus destroyed after it: the functions that Enter hands out
    // refer to *kept.
    std::unique_ptr<KeptWorld> kept;
    if (isWorldInside) {
        kept = OpenWorld(arguments.storage / "world.sqlite", playMoney, arguments.program);
    }
    engine::Program program(arguments.program);
    // Has to wait for the Program, because Enter sets the clock of World::Current().
    if (kept) Enter(*kept);
    if (playMoney) {
        services::PhoneStore::Install(
            std::make_unique<services::PlayMoneyStore>(arguments.storage / "purchases.json"));
    }
    program.world().LoadScene("StartScene");
    const int result = program.Run();
    services::Cloud::Install(nullptr); // ends the cloud: late callbacks would find no game
    services::PhoneStore::Install(nullptr);
    return result;
} catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
}
