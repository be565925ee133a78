/*
 * Plays the real game from launch to forest, with its server inside the same process, and reports
 * times and memory for each stretch. SignUp makes the account in a child process and leaves it on
 * disk; the parent then opens the same storage and finds a returning player. Player.Do runs a
 * piece of drive script frame by frame on one lasting world, so each stretch begins where the last
 * one ended. Stretches without a name only lead from one measured place to the next.
 */
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "Scripts/Qelm_Framework/Qelm_TimeUtils.h"
#include "bench/Bench.h"
#include "engine/app/Drive.h"
#include "engine/core/World.h"
#include "engine/render/Device.h"
#include "engine/render/RenderTarget.h"
#include "engine/render/Screen.h"
#include "protocol/SmartfoxManager.h"
#include "server/InnerDoor.h"
#include "services/cloud/LocalCloud.h"

#include <GLES3/gl3.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string>
#include <vector>

using bench::Report;

namespace {

// Megabytes that the process holds.
double Memory() {
    std::ifstream file("/proc/self/statm");
    // The first two fields of statm are the whole and the resident size in pages; only the
    // resident size is reported.
    double all = 0, held = 0;
    file >> all >> held;
    return held * double(sysconf(_SC_PAGESIZE)) / 1e6;
}

// The game as a player has it: every frame is drawn, and the clock advances by the time it took.
class Player {
public:
    Player() { _world.LoadScene("StartScene"); }

    // Plays the steps of a drive file, and reports times and memory unless `name` is empty.
    void Do(const std::string& name, const std::string& steps) {
        const auto file = std::filesystem::temp_directory_path() /
                          ("bench" + std::to_string(getpid()) + ".drive");
        // The unnamed stream closes at the end of this statement, so the file is complete before
        // Drive opens it.
        std::ofstream(file) << steps;
        engine::Drive drive(_world, file);
        // The file can go at once only because Drive takes in the steps in its constructor.
        std::filesystem::remove(file);
        std::vector<double> frames;
        double all = 0;
        while (drive.Step()) {
            frames.push_back(bench::SecondsOf([&] {
                // The game's clock follows the previous frame, within limits: the first frame
                // counts as 1/60 s, and after one of 0.5 s the game advances by 0.25 s only.
                // `_last` is kept from one Do to the next.
                _world.Step(std::clamp(float(_last), 1 / 60.0f, 0.25f));
                _world.System<engine::Screen>().Draw(_target);
                _target.Resolve();
                glFinish();
                engine::Device::Get().Collect();
            }));
            _last = frames.back();
            // A quick frame still counts as 1/60 s, as on a screen that shows 60 a second: 5 ms
            // adds 16.7 ms, while 40 ms adds 40 ms.
            all += std::max(_last, 1 / 60.0);
        }
        // A step that couldn't be done leaves the game in the wrong place, so later figures would
        // mean nothing. In the child, this also makes SignUp fail.
        if (drive.hasFailed()) std::abort();
        if (name.empty() || frames.empty()) return;
        std::ranges::sort(frames);
        Report(name + "_s", all);
        Report(name + "_frame_ms", 1e3 * frames[frames.size() / 2]);
        Report(name + "_slow_frame_ms", 1e3 * frames[frames.size() * 99 / 100]);
        Report(name + "_worst_frame_ms", 1e3 * frames.back());
        Report(name + "_memory_mb", Memory());
    }

private:
    engine::World _world;
    engine::RenderTarget _target{1280, 720};
    double _last = 0;
};

// The world inside this program, as the client opens it.
std::shared_ptr<WorldServer> OpenWorld(const std::filesystem::path& storage) {
    Qelm_PersistentDataManager::Open(storage / "settings.sqlite");
    services::Cloud::Install(std::make_unique<services::LocalCloud>(storage / "cloud.json"));
    const auto world = std::make_shared<WorldServer>(
        WorldServer::Settings{.file = storage / "world.sqlite"}, Qelm_TimeUtils::Now());
    SmartfoxManager::SetClientFactory(
        [world] { return std::make_shared<InnerDoor>(world, Qelm_TimeUtils::Now); });
    return world;
}

// Signs up in another process, so that nothing is loaded yet when the measuring begins.
void SignUp(const std::filesystem::path& storage) {
    // Forked before this process makes its device, so the child has nothing of the GPU's to
    // inherit, and all that it loads ends with it.
    const pid_t child = fork();
    if (child == 0) {
        engine::Device device({.title = "bench", .window = false});
        const auto world = OpenWorld(storage);
        Player player;
        player.Do("", "wait _btnPlay 30\nsleep 1\ntap _btnPlay\n"
                      "wait UI_RegisterScreen/container 30\nsleep 1\n"
                      "tap _inputField\ntype Ana\nkey enter\n"
                      "wait UI_CreateSkinScreen/container 30\nsleep 1\ngone _blockerUI 30\n"
                      "sleep 1\ntap _btnConfirm\ngone UI_CreateSkinScreen/container 30");
        for (const auto& [id, each] : world->players()) {
            // Players without an account are passed over. For the others the tutorials are marked
            // as done and saved, so that they don't get in the way of the measured stretches.
            if (each->account.empty()) continue;
            each->onboarding.tutorialStatus =
                OnboardingStatus::TUTORIAL_STATUS::TUTORIAL_MISSIONS_COMPLETE;
            each->onboarding.contextTutorialID = ContextTutorialId::COMPLETE;
            world->Save(*each);
        }
        world->Step(world->now());
        // Ends the child without destructors or exit handlers, so whatever the parent needs must
        // have been written by now.
        std::_Exit(0);
    }
    int status = 1;
    // The status is 0 only after a normal exit with code 0, so an abort in the child stops the
    // parent too.
    if (child < 0 || waitpid(child, &status, 0) < 0 || status != 0) std::abort();
}

} // namespace

// A returning player starts the game, enters his home from the hub, comes back and enters the
// forest.
BENCH(play) {
    // The process number in the name keeps runs at the same time apart.
    const auto storage =
        std::filesystem::temp_directory_path() / ("bench" + std::to_string(getpid()));
    std::filesystem::create_directory(storage);
    SignUp(storage);
    engine::Device device({.title = "bench", .window = false});
    OpenWorld(storage);
    {
        // The player lives in a block of its own, so that its world is gone before the client
        // factory, the cloud and the files are taken away.
        Player player;
        player.Do("launch", "wait _btnHome 30");
        player.Do("hub", "sleep 5");
        // Closes what covers the hub and waits for the home's card, so that none of this counts as
        // entering the home.
        player.Do("", "tap _btnCloseCenter\ngone UI_MsgPanelManager/container\n"
                      "tap UI_ChooseAreaManager/container/_btnClose\nsleep 1\n"
                      "tap _btnHome\nwait card\nsleep 0.5");
        player.Do("enter_home",
                  "tap card\nwait RoomHud 30\nsleep 0.3\ngone UI_LoaderScreen/container 30");
        player.Do("home", "sleep 2\ntap 560 170\nsleep 3\ndrag 400 500 to 700 400\nsleep 3");
        player.Do("bag", "tap iconBag\nsleep 2");
        player.Do("leave_home", "tap iconBag\nsleep 0.5\ntap iconZaredoZaded\nwait _btnHome 30");
        player.Do("", "sleep 1\ntap UI_TaskManager/container/panel/_btnClose\nsleep 1");
        player.Do("enter_forest",
                  "tap _btnForest\nwait RoomHud 30\nsleep 0.3\ngone UI_LoaderScreen/container 30");
        player.Do("forest", "sleep 2\ntap 700 640\nsleep 6");
    }
    // Lets go of the factory's share of the world before the directory with its database is
    // removed.
    SmartfoxManager::SetClientFactory({});
    services::Cloud::Install(nullptr);
    std::filesystem::remove_all(storage);
}
