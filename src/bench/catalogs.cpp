/*
 * Measures a catalog of furniture: the time to read its rows from their sent form, the heap memory
 * that each row takes, and the time of one lookup by id.
 */
#include "bench/Bench.h"
#include "data/catalogs/AbstractCatalog.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "services/gameserver/DataObject.h"

#include <malloc.h>

#include <cstdint>
#include <cstdlib>
#include <string>

// Adds the bytes in use within the heap to those of blocks that malloc maps separately, since big
// arrays may be found only there.
static double BytesInUse() {
    const auto memory = mallinfo2();
    return static_cast<double>(memory.uordblks + memory.hblkhd);
}

// 5,000 pieces of furniture as the server sends them, and a million lookups among them.
BENCH(catalogs) {
    constexpr int Rows = 5000;
    constexpr int Lookups = 1'000'000;

    services::DataArray sent;
    for (int id = 0; id < Rows; ++id) {
        ObjectCatalogItem row;
        row.idItem = 1000 + id;
        row.nameItem = "A comfortable chair";
        row.namePrefab = "Chair_" + std::to_string(id);
        row.tilesString = "0,0,0,2;1,0,0,2;0,1,0,2;1,1,0,2";
        row.materialStruct.resize(4);
        row.materialInstance.resize(4);
        row.tags = {5, 30};
        sent.AddObject(ToTrama(row));
    }

    // Taken when `sent` is already filled, so the rows in their sent form don't count as the
    // catalog's memory.
    const double before = BytesInUse();
    AbstractCatalog<ObjectCatalogItem> catalog;
    const double reading = bench::SecondsOf([&] {
        if (!catalog.Initialize(ListFromTrama<ObjectCatalogItem>(sent))) std::abort();
    });
    bench::Report("read_5000_rows_ms", reading * 1e3);
    bench::Report("bytes_per_row", (BytesInUse() - before) / Rows);

    std::int64_t sum = 0;
    const double asking = bench::SecondsOf([&] {
        for (int i = 0; i < Lookups; ++i) {
            // The ids jump by 51 and stay in range: the highest is 1000 + 96 * 51 = 5896, and the
            // rows end at 5999.
            sum += catalog.GetItem(1000 + i % 97 * 51)->idItem;
        }
    });
    // Using the sum keeps the compiler from dropping the lookups.
    if (sum == 0) std::abort();
    bench::Report("lookup_ns", asking / Lookups * 1e9);
}
