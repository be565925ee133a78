/*
 * Declares a request and a reply for each catalog. The requests carry no data; the replies differ
 * only in command name and row type, since all of them hold their rows in CatalogRows. The quoted
 * name ties a request to its reply and to the reader registered for it in CatalogDownloads.cpp, so
 * a change must be made in all three places. Go by that name and not by the alias: components, for
 * example, are fetched with "GetCatalogComponent", without an s. A new catalog needs both aliases
 * here and a line in that table.
 */
#pragma once

#include "data/catalogs/AnimationCatalogItem.h"
#include "data/catalogs/BankBundleCatalogItem.h"
#include "data/catalogs/BodyPartsCatalogItem.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/ComponentCatalogItem.h"
#include "data/catalogs/CraftFormulaCatalogItem.h"
#include "data/catalogs/DropSystemEventCatalogItem.h"
#include "data/catalogs/EmojiCatalogItem.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TaskCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "data/catalogs/ZarvelTrackCatalogItem.h"
#include "protocol/Message.h"

#include <vector>

// The catalogs are asked for once after every login. Their rows arrive in the order in which the
// catalogs show them.
template<class Row>
struct CatalogRows {
    // Keep this name: ReadRows finds the row type through `Reply::items`. The rows are held by
    // value and are already sorted when they are moved in, so a handler can use them in this
    // order. Where the table names no order, it is the server's.
    std::vector<Row> items;
};

using OutputGetCatalogObjects = Request<"GetCatalogObjects">;
using OutPutGetCatalogColors = Request<"GetCatalogColors">;
using OutPutGetCatalogStickers = Request<"GetCatalogStickers">;
using OutPutGetCatalogTextures = Request<"GetCatalogTextures">;
using OutPutGetCatalogComponents = Request<"GetCatalogComponent">;
using OutPutGetCatalogEmoji = Request<"GetCatalogEmoji">;
using OutPutGetCatalogAnimations = Request<"GetCatalogAnimations">;
using OutPutGetCatalogZarvelTrack = Request<"GetCatalogZarvelTrack">;
using OutPutGetCatalogTasks = Request<"GetCatalogTasks">;
using OutPutGetCatalogBankBundle = Request<"GetCatalogBankBundle">;
using OutPutGetCatalogBodyParts = Request<"GetCatalogBodyParts">;
using OutputGetCatalogCraftingFormulas = Request<"GetCatalogCraftingFormulas">;
using OutPutGetCatalogDropSystem = Request<"GetCatalogDropSystem">;

using IncomingGetCatalogObjects = Reply<"GetCatalogObjects", CatalogRows<ObjectCatalogItem>>;
using IncomingGetCatalogColors = Reply<"GetCatalogColors", CatalogRows<ColorCatalogItem>>;
using IncomingGetCatalogStickers = Reply<"GetCatalogStickers", CatalogRows<StickerCatalogItem>>;
using IncomingGetCatalogTextures = Reply<"GetCatalogTextures", CatalogRows<TextureCatalogItem>>;
using IncomingGetCatalogComponents =
    Reply<"GetCatalogComponent", CatalogRows<ComponentCatalogItem>>;
using IncomingGetCatalogEmoji = Reply<"GetCatalogEmoji", CatalogRows<EmojiCatalogItem>>;
using IncomingGetCatalogAnimations =
    Reply<"GetCatalogAnimations", CatalogRows<AnimationCatalogItem>>;
using IncomingGetCatalogZarvelTrack =
    Reply<"GetCatalogZarvelTrack", CatalogRows<ZarvelTrackCatalogItem>>;
using IncomingGetCatalogTasks = Reply<"GetCatalogTasks", CatalogRows<TaskCatalogItem>>;
using IncomingGetCatalogBankBundle =
    Reply<"GetCatalogBankBundle", CatalogRows<BankBundleCatalogItem>>;
using IncomingGetCatalogBodyParts = Reply<"GetCatalogBodyParts", CatalogRows<BodyPartsCatalogItem>>;
using IncomingGetCatalogCraftingFormulas =
    Reply<"GetCatalogCraftingFormulas", CatalogRows<CraftFormulaCatalogItem>>;
using IncomingGetCatalogDropSystem =
    Reply<"GetCatalogDropSystem", CatalogRows<DropSystemEventCatalogItem>>;
