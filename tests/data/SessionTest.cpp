/*
 * Plays one player's session against the shared GameData: catalogues are downloaded, formulas are
 * checked against them, bags fill, and a reinitialization ends it. The order matters, since the
 * formulas are checked on arrival against the object and component catalogues loaded before them,
 * and whether an item can be crafted follows from what the bags hold at that moment. Items reach
 * the component bag as messages delivered to subscribers, which is how the end of the test tells
 * the new bag from the former one.
 */
#include "Fixture.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "data/bags/BagTramas.h"
#include "data/bags/ComponentBagItem.h"
#include "data/bags/ObjectsBag.h"
#include "data/catalogs/CraftFormulaCatalogItem.h"
#include "data/players/UserInformation.h"
#include "data/rooms/RoomInformation.h"

class Session : public DataTest {
protected:
    // Row is the type that one JSON entry is parsed into. ASSERT_TRUE leaves only this function,
    // so the test itself goes on after a failed download.
    template<class Catalog, class Row>
    static void Download(Catalog& catalog, std::string_view json) {
        ASSERT_TRUE(catalog.Initialize(ListFromTrama<Row>(Array(json))));
    }
};

// Follows GameData from the login, when downloads fill it, to the logout.
TEST_F(Session, LivesAndIsForgotten) {
    EXPECT_FALSE(GameData::userStatus());
    Download<ObjectCatalog, ObjectCatalogItem>(GameData::objectCatalog(), R"([
        {"idItem": 1, "namePrefab": "Table", "tags": {":ints": [15]}}, {"idItem": 2, "namePrefab": "Lamp"},
        {"idItem": 3}, {"idItem": 4}])");
    Download<ComponentCatalog, ComponentCatalogItem>(GameData::componentCatalog(),
                                                     R"([{"idItem": 3}])");
    EXPECT_EQ(GameData::userStatus(), "none");
    // Two of the four formulas remain. Item 4 needs component 77, which the component catalogue
    // doesn't have, and 99 is no object in the object catalogue, so both are dropped with a line
    // in the log.
    Download<CraftFormulaCatalog, CraftFormulaCatalogItem>(GameData::craftFormulaCatalog(), R"([
        {"idItem": 2, "craftFormula": [{"itemType": 1, "idItem": 3, "amount": 2},
                                       {"itemType": 101, "idItem": 15, "amount": 1}]},
        {"idItem": 3, "craftFormula": []},
        {"idItem": 4, "craftFormula": [{"itemType": 1, "idItem": 77, "amount": 2}]},
        {"idItem": 99, "craftFormula": []}])");
    EXPECT_TRUE(log.Has("Invalid itemNeeded:4\n error:itemTypeNeed:COMPONENT idItemNeed:77"));
    EXPECT_TRUE(log.Has("Invalid idObjCat:99"));

    // Crafting a lamp takes two components and something that is a table.
    CraftFormulaCatalog& formulas = GameData::craftFormulaCatalog();
    EXPECT_EQ(formulas.GetAmountItems(), 2);
    // An empty formula asks for nothing, so item 3 can be crafted with empty bags.
    EXPECT_TRUE(formulas.IsItemAvailableToCraft(3));
    EXPECT_FALSE(formulas.IsItemAvailableToCraft(1));
    // The table meets the second need through its tag 15, not through its id. The lamp still lacks
    // two of component 3.
    GameData::objectBag().Initialize(AbstractBagItem::ListFromTrama(
        ItemType::OBJECT, Array(R"([{"idItem": 1, "idInstance": "t"}])")));
    EXPECT_FALSE(formulas.IsItemAvailableToCraft(2));
    auto& unit = formulas.GetItem(2)->listCraftFormula[0];
    EXPECT_EQ(unit.GetMissingAmount(), 2);
    Qelm_Multiuser::Instance().DeliverTramaToSuscribers(
        IncomingAddItemsToBag(AbstractBagItem::GetBagsItemFromTrama(
            Array(R"([{"itemType": 1, "idItem": 3, "amount": 2}])"))));
    EXPECT_TRUE(formulas.IsItemAvailableToCraft(2));
    EXPECT_FALSE(formulas.GetItem(2)->HasMissingComponents());

    GameData::SetRoomInformation({.roomName = "home"});
    GameData::SetUserInformation(*FromTrama<UserInformation>(Object(R"({"userId": "me"})")));
    // The reference is read again after the reinitialization, so the old bag has to outlive it.
    const ComponentBag& formerBag = GameData::componentBag();

    GameData::ReInitialize();
    EXPECT_FALSE(GameData::objectCatalog().ready || GameData::userInformation().ready);
    EXPECT_EQ(GameData::objectCatalog().GetAmountItems(), 0);
    EXPECT_EQ(GameData::roomInformation()->roomName, "home");
    EXPECT_EQ(GameData::myRoomToEnterMyHome(), nullptr);

    Download<ComponentCatalog, ComponentCatalogItem>(GameData::componentCatalog(),
                                                     R"([{"idItem": 3}])");
    Qelm_Multiuser::Instance().DeliverTramaToSuscribers(
        IncomingAddItemsToBag(AbstractBagItem::GetBagsItemFromTrama(
            Array(R"([{"itemType": 1, "idItem": 3, "amount": 9}])"))));
    // 9 and not 11: the new bag started empty.
    EXPECT_EQ(GameData::componentBag().GetItemById(3)->amount(), 9);
    EXPECT_EQ(formerBag.GetItemById(3)->amount(), 2) << "the former player's bags hear nothing";
}
