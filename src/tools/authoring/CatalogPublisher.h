#pragma once

#include "engine/core/Routine.h"
#include "engine/core/Trackable.h"
#include "services/cloud/Cloud.h"

#include <string>
#include <string_view>
#include <vector>

// Writes the catalogs into the cloud's database, one child for each row, where game servers read
// them. Rows that a catalog lacks are deleted, except bundles, rooms and tasks. Even if the cloud
// refuses a part, no published row is lost: each has either its old or its new content.
class CatalogPublisher : public engine::Trackable {
public:
    explicit CatalogPublisher(services::Database& database) : _database(database) {}

    static const std::vector<std::string_view>& Kinds(); // "textures", "stickers" ...

    // Large catalogs go out in portions.
    engine::Routine Publish(std::vector<std::string> kinds);
    bool hasFailed() const { return _hasFailed; } // if any catalog has failed; the log names it

    void ReadCatalog(); // logs which objects are published

private:
    struct Kind;
    static const std::vector<Kind>& Table();

    engine::Routine PublishKind(const Kind& kind);
    void Fail(const std::string& name, const std::string& why);

    services::Database& _database;
    bool _hasFailed = false;
};
