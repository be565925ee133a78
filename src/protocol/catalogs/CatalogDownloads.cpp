/*
 * Reads the catalogs' answers. One template serves them all: it takes the row type from the reply,
 * reads the array under the given key, sorts the rows and delivers them. The table at the end
 * picks key and order for each command, and a wrong key there would look for the rows in the wrong
 * place.
 */
#include "protocol/catalogs/CatalogDownloads.h"

#include "protocol/Reading.h"

#include <algorithm>

namespace {

enum class CatalogOrder { AsSent, IdUp, OrderUp, OrderDown };

template<CatalogOrder order, class Row>
void Sort(std::vector<Row>& rows) {
    // Only the chosen branch is compiled, so a row type needs idItem or orderInCatalog only if its
    // catalog is sorted by it. Rows with equal numbers stay as sent.
    if constexpr (order == CatalogOrder::IdUp) std::ranges::stable_sort(rows, {}, &Row::idItem);
    if constexpr (order == CatalogOrder::OrderUp)
        std::ranges::stable_sort(rows, {}, &Row::orderInCatalog);
    if constexpr (order == CatalogOrder::OrderDown) {
        // The highest number comes first: 1, 3, 2 becomes 3, 2, 1.
        std::ranges::stable_sort(rows, std::greater(), &Row::orderInCatalog);
    }
}

// Reads the rows under `Key` in the answer.
template<class Reply, CommandName Key, CatalogOrder order = CatalogOrder::AsSent>
void ReadRows(const services::GameServerEvent& event) {
    using Row = typename decltype(Reply::items)::value_type;
    std::vector<Row> rows = ListFromTrama<Row>(event.params->GetArray(Key));
    Sort<order>(rows);
    Deliver(Reply({std::move(rows)}));
}

} // namespace

static const bool registeredCatalogDownloads = [] {
    using enum CatalogOrder;
    const auto add = [](std::string_view name, void (*read)(const services::GameServerEvent&)) {
        return Commands::Add({{.name = name, .read = read, .awaited = true}});
    };
    add("GetCatalogObjects", ReadRows<IncomingGetCatalogObjects, "objects", IdUp>);
    add("GetCatalogColors", ReadRows<IncomingGetCatalogColors, "colors", OrderDown>);
    add("GetCatalogStickers", ReadRows<IncomingGetCatalogStickers, "stickers", IdUp>);
    add("GetCatalogTextures", ReadRows<IncomingGetCatalogTextures, "textures", IdUp>);
    // Where no order is given, as here, the rows keep the order of the answer.
    add("GetCatalogComponent", ReadRows<IncomingGetCatalogComponents, "components">);
    add("GetCatalogEmoji", ReadRows<IncomingGetCatalogEmoji, "objects">);
    add("GetCatalogAnimations", ReadRows<IncomingGetCatalogAnimations, "objects">);
    add("GetCatalogZarvelTrack", ReadRows<IncomingGetCatalogZarvelTrack, "zarvelTrack">);
    add("GetCatalogTasks", ReadRows<IncomingGetCatalogTasks, "tasks", OrderUp>);
    add("GetCatalogBankBundle", ReadRows<IncomingGetCatalogBankBundle, "bankBundle">);
    add("GetCatalogBodyParts", ReadRows<IncomingGetCatalogBodyParts, "bodyParts", OrderDown>);
    add("GetCatalogCraftingFormulas",
        ReadRows<IncomingGetCatalogCraftingFormulas, "objects", IdUp>);
    return add("GetCatalogDropSystem", ReadRows<IncomingGetCatalogDropSystem, "dropSystem">);
}();
