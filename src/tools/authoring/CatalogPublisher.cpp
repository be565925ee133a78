/*
 * Turns catalogs into pairs of id and JSON text and writes them under nodes of the cloud's
 * database. A table gives each kind its name, node, reader and mode, and Publish starts one
 * routine for each kind asked for, then waits for them. Such a routine reads the rows, sends them
 * in one or more updates and, unless the mode is Overwrite, finally deletes published rows that
 * the catalog lacks. A kind that fails logs why and sets a flag that they share, while the others
 * go on.
 */
#include "tools/authoring/CatalogPublisher.h"

#include "data/GameData.h"
#include "data/catalogs/AnimationCatalogItem.h"
#include "data/catalogs/BankBundleCatalogItem.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/ComponentCatalogItem.h"
#include "data/catalogs/CraftFormulaCatalogItem.h"
#include "data/catalogs/EmojiCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TaskCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "data/rooms/RoomData.h"
#include "engine/core/ContentPath.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "offline/files/CatalogFile.h"
#include "offline/tables/LocalCatalog.h"
#include "offline/tables/LocalCatalogBodyParts.h"
#include "offline/tables/LocalCatalogDropSystem.h"
#include "offline/tables/LocalCatalogZarvelTrack.h"

#include <nlohmann/json.hpp>

#include <algorithm>
#include <optional>

using engine::Log;
using engine::LogError;
using engine::Routine;
using services::Done;
using services::Result;
using Children = std::map<std::string, std::string>;

namespace {

constexpr const char* Readable = "version-0-0-6/readable/";
// With 60 rows the updates hold 25, 25 and 10 rows, with two pauses between them.
constexpr std::size_t PortionSize = 25;
constexpr float SecondsBetweenPortions = 5;

// Each row's id, which is its key in the node, and its JSON.
using Records = std::vector<std::pair<std::string, std::string>>;
using Source = std::optional<Records>; // nothing: it cannot be read

template<class Row>
Records RecordsOf(const std::vector<Row>& rows) {
    Records records;
    for (const Row& row : rows) {
        std::string id;
        // Decided at compile time for each row type: rows without an idItem must have an idRoom,
        // or this doesn't compile.
        if constexpr (requires { row.idItem; }) {
            id = std::to_string(row.idItem);
        } else {
            id = std::to_string(row.idRoom);
        }
        records.emplace_back(std::move(id), RecordOf(row).dump());
    }
    return records;
}

// The function that supplies the rows is a template argument, so each use is a plain function that
// fits Kind::read. It always returns a value, even if there are no rows.
template<auto Rows>
Source BuiltIn() {
    return RecordsOf(Rows());
}

// Checks first that the file can be read: the catalogs take a broken file for an empty one.
template<class Row, auto Rows>
Source FromFile(const char* file) {
    // The rows parsed here are dropped, as only success matters. Without this check a broken file
    // would look like a catalog without rows, and PublishKind would then delete what is published.
    if (!ReadJSONCatalog<Row>(engine::ContentPath("catalogs") / file)) return {};
    return RecordsOf(Rows());
}
Source Textures() {
    return FromFile<TextureCatalogItem, LocalCatalog::GetCatalogTextures>(
        LocalCatalog::TexturesFile);
}
Source Stickers() {
    return FromFile<StickerCatalogItem, LocalCatalog::GetCatalogStickers>(
        LocalCatalog::StickersFile);
}
Source Colors() {
    return FromFile<ColorCatalogItem, LocalCatalog::GetCatalogColors>(LocalCatalog::ColorsFile);
}
Source Objects() {
    return FromFile<ObjectCatalogItem, LocalCatalog::GetCatalogObjects>(LocalCatalog::ObjectsFile);
}
// Formulas name objects and components, so these must be known first.
Source Formulas() {
    const bool known =
        GameData::objectCatalog().Initialize(LocalCatalog::GetCatalogObjects()) &&
        GameData::componentCatalog().Initialize(LocalCatalog::GetCatalogComponents());
    // Objects() is called just for its check of the file: a broken one would pass as an empty
    // catalog above.
    if (!known || !Objects()) return {};
    return FromFile<CraftFormulaCatalogItem, LocalCatalog::GetCraftingFormulasForObjects>(
        LocalCatalog::FormulasFile);
}
// The result of the check is dropped on purpose, so the rows go out whatever it finds.
Source Track() {
    (void)LocalCatalogZarvelTrack::CheckCatalogZarvelTrack(); // it logs what is wrong
    return RecordsOf(LocalCatalogZarvelTrack::GetCatalogZarvelTrack());
}
Source Rooms() {
    // A catalog of its own, so GameData's stays as it is. It may end with this function, as the
    // records hold finished JSON text.
    AbstractCatalog<ObjectCatalogItem> objects;
    if (!Objects() || !objects.Initialize(LocalCatalog::GetCatalogObjects())) return {};
    return RecordsOf(LocalCatalog::GetCatalogRoomData(objects));
}

} // namespace

struct CatalogPublisher::Kind {
    // Replace and ReplaceInPortions both delete published rows that the catalog lacks and differ
    // in the size of the updates. Overwrite leaves such rows alone.
    enum class Mode { Replace, ReplaceInPortions, Overwrite };

    std::string_view name;
    std::string_view node;
    Source (*read)();
    Mode mode = Mode::Replace;
};

const std::vector<CatalogPublisher::Kind>& CatalogPublisher::Table() {
    using enum Kind::Mode;
    // Static because PublishKind keeps a reference to its entry while it is suspended. Entries
    // that name no mode get Replace.
    static const std::vector<Kind> table{
        {"textures", "catalog/textures/", Textures},
        {"stickers", "catalog/stickers/", Stickers},
        {"colors", "catalog/colors/", Colors},
        {"components", "catalog/components/", BuiltIn<LocalCatalog::GetCatalogComponents>},
        {"objects", "catalog/objects/", Objects, ReplaceInPortions},
        {"bodyParts", "catalog/bodyParts/", BuiltIn<LocalCatalogBodyParts::GetCatalogBodyParts>},
        {"zarvelTrack", "catalog/zarvelTrack/", Track},
        {"emoji", "catalog/emoji/", BuiltIn<LocalCatalog::GetCatalogEmoji>},
        {"animation", "catalog/animation/", BuiltIn<LocalCatalog::GetCatalogAnimation>},
        {"secretCode", "catalog/secretCode/", BuiltIn<LocalCatalog::GetCatalogSecretCode>},
        {"dropSystem", "catalog/dropSystem/",
         BuiltIn<LocalCatalogDropSystem::GetCatalogDropSystem>},
        {"formulas", "crafting/objects/", Formulas, ReplaceInPortions},
        {"bankBundle", "bankBundle/", BuiltIn<LocalCatalog::GetCatalogBankBundle>, Overwrite},
        {"roomData", "roomData/", Rooms, Overwrite},
        {"tasks", "tasks/", BuiltIn<LocalCatalog::GetCatalogTasks>, Overwrite},
    };
    return table;
}

const std::vector<std::string_view>& CatalogPublisher::Kinds() {
    // Built once, in the table's order. The views point at the table's string literals, so they
    // stay valid.
    static const std::vector<std::string_view> names = [] {
        std::vector<std::string_view> all;
        for (const Kind& kind : Table()) {
            all.push_back(kind.name);
        }
        return all;
    }();
    return names;
}

Routine CatalogPublisher::Publish(std::vector<std::string> kinds) {
    auto& world = engine::World::Current();
    std::vector<engine::RoutineHandle> running;
    for (const Kind& kind : Table()) {
        // Going through the table and not through the argument means that a name given twice
        // starts one routine, and an unknown name starts none.
        if (std::ranges::count(kinds, kind.name)) {
            running.push_back(world.StartRoutine(PublishKind(kind)));
        }
    }
    // A second loop, so that all kinds are already running side by side before the first wait.
    for (const engine::RoutineHandle each : running) {
        co_await engine::Finished(each);
    }
}

// Doesn't end the caller's routine: PublishKind has to return by itself after a failure. The flag
// is never cleared here, so it covers all calls of Publish on this object.
void CatalogPublisher::Fail(const std::string& name, const std::string& why) {
    _hasFailed = true;
    LogError(name + ": not published: " + why);
}

Routine CatalogPublisher::PublishKind(const Kind& kind) {
    const std::string name(kind.name), node = Readable + std::string(kind.node);
    const Source records = kind.read();
    // No value differs from no rows. With no rows the loop below is skipped, and unless the mode
    // is Overwrite, every published row counts as gone.
    if (!records) {
        Fail(name, "cannot be read, what is published stays");
        co_return;
    }
    // The callback writes into this local through a reference, so the routine must wait for the
    // answer before it may end.
    std::optional<Result<Done>> answer;
    const auto answered = [&answer](const auto& result) { answer = result; };
    const auto hasAnswer = [&answer] { return answer.has_value(); };

    // Without portions the step is the whole size, so the loop runs once. For an empty catalog the
    // step is 0, but then the loop isn't entered.
    const std::size_t portion =
        kind.mode == Kind::Mode::ReplaceInPortions ? PortionSize : records->size();
    for (std::size_t begin = 0; begin < records->size(); begin += portion) {
        if (begin > 0) co_await engine::Seconds(SecondsBetweenPortions);
        const std::size_t end = std::min(begin + portion, records->size());
        // Otherwise the wait below would take the answer to the previous portion for this one and
        // go on at once.
        answer.reset();
        _database.Update(node, {records->begin() + begin, records->begin() + end},
                         {this, answered});
        co_await engine::Until(hasAnswer);
        const std::string count = " of " + std::to_string(records->size());
        if (!answer->isOk()) {
            // Rows before begin were accepted: if the second portion of 60 rows is refused, the
            // log says that 25 of 60 are new.
            Fail(name, answer->error.message + "; " + std::to_string(begin) + count + " are new");
            co_return;
        }
        Log(name + ": " + std::to_string(end) + count);
    }
    if (kind.mode == Kind::Mode::Overwrite) co_return;

    // Old rows are deleted last: if the cloud refuses a step before that, no row is missing.
    std::optional<Result<Children>> published;
    const auto read = [&published](const auto& result) { published = result; };
    _database.Read(node, {this, read});
    co_await engine::Until([&published] { return published.has_value(); });
    if (!published->isOk()) {
        Fail(name, "old rows may be left: " + published->error.message);
        co_return;
    }
    Children gone;
    for (const auto& [id, record] : published->value) {
        // The JSON null deletes a child. If 1, 2 and 3 are published and the catalog has 1 and 3,
        // gone holds just 2.
        if (std::ranges::count(*records, id, &Records::value_type::first) == 0) gone[id] = "null";
    }
    if (gone.empty()) co_return;
    answer.reset();
    // The deletions go out in a single update, also for the kinds that are written in portions.
    _database.Update(node, gone, {this, answered});
    co_await engine::Until(hasAnswer);
    if (!answer->isOk()) Fail(name, "old rows are left: " + answer->error.message);
}

void CatalogPublisher::ReadCatalog() {
    const auto show = [](const Result<Children>& result) {
        for (const auto& [id, record] : result.value) {
            // With exceptions turned off, text that isn't JSON gives a discarded value. That is no
            // object, so the row is passed over.
            const auto object = nlohmann::json::parse(record, nullptr, false);
            if (object.is_object()) Log("-------- objItem:" + object.value("namePrefab", ""));
        }
    };
    _database.Read(Readable + std::string("catalog/objects/"), {this, show});
}
