#pragma once

#include "engine/core/Routine.h"
#include "engine/core/Trackable.h"
#include "services/cloud/Cloud.h"

#include <string>
#include <string_view>
#include <vector>

// Writes the catalogs into the cloud's database, a child to a row, where game servers read them.
// What was there before goes, except for bundles, rooms and tasks, whose old rows stay. Whatever is
// refused meanwhile, a published row is never missing: it is the old one or the new one.
class CatalogPublisher : public engine::Trackable {
public:
    explicit CatalogPublisher(services::Database& database) : _database(database) {}

    static const std::vector<std::string_view>& Kinds(); // "textures", "stickers" ...

    // Large catalogs go out in portions.
    engine::Routine Publish(std::vector<std::string> kinds);
    bool hasFailed() const { return _hasFailed; } // some of it; the log names the catalogs

    void ReadCatalog(); // logs which objects are published

private:
    struct Kind;
    static const std::vector<Kind>& Table();

    engine::Routine PublishKind(const Kind& kind);
    void Fail(const std::string& name, const std::string& why);

    services::Database& _database;
    bool _hasFailed = false;
};
