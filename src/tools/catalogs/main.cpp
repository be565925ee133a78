/*
 * A command-line tool that brings sheets into the catalogs, repaints objects or publishes the
 * catalogs to a cloud database. main picks the command and hands the remaining arguments on.
 * Importing and repainting run straight through, while publishing starts a routine and steps the
 * engine's world until the routine reports a result. The exit status is 0 for success, 1 for
 * failure and 2 for wrong usage.
 */
#include "business/GameSettings.h"
#include "business/MakeCloud.h"
#include "engine/core/ContentPath.h"
#include "engine/core/World.h"
#include "tools/authoring/CatalogPublisher.h"
#include "tools/authoring/OE_FirebaseConnect.h"
#include "tools/authoring/OE_ReadExcelManager.h"
#include "tools/authoring/RefactorObjectColors.h"

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <string_view>
#include <thread>

using Kind = OE_ReadExcelManager::Kind;

static constexpr std::pair<std::string_view, Kind> Kinds[] = {{"textures", Kind::Textures},
                                                              {"stickers", Kind::Stickers},
                                                              {"colors", Kind::Colors},
                                                              {"formulas", Kind::Formulas},
                                                              {"objects", Kind::Objects}};

// Returns the exit status, so that callers can end with return Usage(). The publishable kinds come
// from CatalogPublisher, the same list that Publish checks against.
static int Usage() {
    std::string published;
    for (const std::string_view kind : CatalogPublisher::Kinds()) {
        published += " [" + std::string(kind) + "]";
    }
    std::printf(
        "catalogs import [textures] [stickers] [colors] [formulas] [objects]\n"
        "    brings content/catalogs/sheets into the catalogs; all of them if none is named\n"
        "catalogs repaint FOLDER\n"
        "    writes the objects' looks from the first palette's colours into today's\n"
        "catalogs publish SETTINGS%s\n"
        "    writes the catalogs into the cloud's database, all of them if none is named. The "
        "file\n"
        "    SETTINGS names the cloud (firebaseUrl, firebaseApiKey; else it is played in this\n"
        "    folder) and who signs in (userMail, userMailPassword)\n",
        published.c_str());
    return 2;
}

static int Import(int count, char** names) {
    std::set<Kind> kinds;
    for (const auto& [name, kind] : Kinds) {
        // Naming nothing asks for every kind.
        bool asked = count == 0;
        for (int i = 0; i < count; ++i) {
            asked |= names[i] == name;
        }
        if (asked) kinds.insert(kind);
    }
    // Fewer kinds than names means that a name was repeated or unknown: "colors colours" gives two
    // names but one kind, and nothing is imported. Once all five kinds are asked for, this no
    // longer applies.
    if (count > static_cast<int>(kinds.size()) && kinds.size() < std::size(Kinds)) return Usage();
    return OE_ReadExcelManager::Import(engine::ContentPath("catalogs"), kinds) ? 0 : 1;
}

// Takes the kinds by value, since the routine lives on across frames. The result is a reference
// into Publish, which doesn't return before it is set.
static engine::Routine SignInAndPublish(std::vector<std::string> kinds, bool isNewCloud,
                                        int& result) {
    OE_FirebaseConnect connection;
    // The account has to exist before Connect signs in with it.
    if (isNewCloud) connection.RegisterUser();
    const auto connecting = engine::World::Current().StartRoutine(connection.Connect());
    co_await engine::Finished(connecting);
    bool isPublished = false;
    if (connection.ready()) {
        CatalogPublisher publisher(services::Cloud::Get().database());
        const auto publishing = engine::World::Current().StartRoutine(publisher.Publish(kinds));
        co_await engine::Finished(publishing);
        isPublished = !publisher.hasFailed();
    }
    // Written last, also when signing in failed, because this is what ends the loop in Publish.
    result = isPublished ? 0 : 1;
}

static int Publish(engine::World& world, const char* settings, std::vector<std::string> kinds) {
    const auto& known = CatalogPublisher::Kinds();
    if (kinds.empty()) kinds.assign(known.begin(), known.end());
    // Checked before the settings and the cloud are touched, so a mistyped kind changes nothing.
    for (const std::string& kind : kinds) {
        if (!std::ranges::count(known, kind)) return Usage();
    }
    if (!GameSettings::SetOwnFile(settings)) return 1;
    // A new cloud inside this program has no account yet, so the one from the settings is created.
    GameSettingsSO tools = GameSettings::Read();
    // New means that the settings give no key and the working folder has no cloud.json yet.
    const bool isNewCloud = tools.firebaseApiKey.empty() && !std::filesystem::exists("cloud.json");
    tools.newUserMail = tools.userMail;
    tools.newUserMailPassword = tools.userMailPassword;
    // The copied account fields take effect only for a new cloud; otherwise the changed copy is
    // dropped.
    if (isNewCloud) GameSettings::Instance().Set(tools);
    // Must come before the routine starts, as the routine takes the database from the installed
    // cloud.
    services::Cloud::Install(MakeCloud("."));
    // -1 stands for still running; the routine replaces it with 0 or 1.
    int result = -1;
    world.StartRoutine(SignInAndPublish(std::move(kinds), isNewCloud, result));
    while (result < 0) {
        constexpr std::chrono::milliseconds Frame(20);
        std::this_thread::sleep_for(Frame);
        // Waiting routines move on only as the world is stepped, here by 0.02 seconds after each
        // sleep of 20 ms.
        world.Step(std::chrono::duration<float>(Frame).count());
    }
    services::Cloud::Install(nullptr);
    return result;
}

int main(int count, char** arguments) {
    const std::string_view command = count > 1 ? arguments[1] : "";
    engine::World world;
    if (command == "import") return Import(count - 2, arguments + 2);
    if (command == "repaint" && count == 3)
        return RefactorObjectColors::RefactorAllJSONItems(arguments[2]) ? 0 : 1;
    // Without kinds count is 3, so the range of names is empty, which Publish takes as all of
    // them.
    if (command == "publish" && count > 2)
        return Publish(world, arguments[2], {arguments + 3, arguments + count});
    return Usage();
}
