/*
 * Checks the wardrobe in the launched app: trying on, paying, confirming and resetting a look. A
 * look exists in several places, namely on the figure in the wardrobe, in the skin of the user
 * information and on the figure in the hub, and the tests compare them to see how far a change has
 * come. Picking a card changes the figure; confirming sends the look to the server, and its answer
 * changes the saved skin. Where the moment of that answer matters, a silent server takes the place
 * of the built-in one and the test delivers the answer itself.
 */
#include "startup/Fixture.h"

#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_TabManager.h"
#include "avatars/AvatarCustomizationController.h"
#include "avatars/SnapshotBodyPart.h"
#include "data/bags/BodyPartsBagManager.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/players/UserInformation.h"
#include "engine/app/Drive.h"
#include "engine/input/Input.h"
#include "engine/ui/Picture.h"
#include "protocol/Deliver.h"
#include "protocol/avatar/Skin.h"
#include "protocol/connection/ConnectionLost.h"
#include "support/AnalyticsCapture.h"
#include "support/Graphics.h"
#include "support/SilentServer.h"
#include "support/TestFile.h"
#include "wardrobe/UI_AvatarCustomizationManager.h"
#include "wardrobe/UI_CatalogClothesManager.h"
#include "wardrobe/UI_CatalogClothesPaintManager.h"

#include <algorithm>

using enum BODY_SECTION;
using Colors = UI_CatalogClothesColorsManager;

class Wardrobe : public StartUpTest {
protected:
    void SetUp() override {
        Launch();
        ASSERT_TRUE(StepUntil(ZaredoZadedScreenType::ZAREDO_ZADED, 20));
    }

    void OpenWardrobe() {
        Tap("_btnClothes");
        Step(0.2f);
    }
    UI_AvatarCustomizationManager* wardrobe() const {
        return In<UI_AvatarCustomizationManager>("UI_AvatarCustomizationManager");
    }
    // This is the figure being dressed. The one in the hub is another object and may wear
    // something else until a look is accepted.
    AvatarCustomizationController* figure() const {
        return wardrobe()->object().GetComponentBelow<AvatarCustomizationController>();
    }
    AvatarCustomizationController* inHub() const {
        return world.Find("UI_ZaredoZadedScreen")
            ->GetComponentBelow<AvatarCustomizationController>();
    }
    // Gives -1 when nothing is worn in the section, so a test can compare it with an item's id in
    // either case.
    int Worn(BODY_SECTION section) const {
        const auto worn = figure()->GetBodySkinDataFromSkin(section);
        return worn ? worn->bodyPartCatalogItem->idItem : -1;
    }
    // As used below, 0 holds the heads, 1 the hair, 2 the tops, 3 the legs and 5 the glasses.
    void OpenTab(int index) { In<Qelm_TabManager>("_tabManager")->SetTab(index); }

    template<class List>
    static UI_CustomizationCard* CardOf(const List& list, int idItem) {
        for (UI_CustomizationCard& card : list.cards()) {
            if (card.itemData()->idItem == idItem) return &card;
        }
        return nullptr;
    }
    template<class List>
    void Pick(std::string_view list, int idItem) {
        auto* card = CardOf(*In<List>(list), idItem);
        ASSERT_TRUE(card) << list << " " << idItem;
        // The type of the card depends on List, so the call needs the word template to be parsed.
        // The button gets its press and release directly, wherever the card lies in the list.
        auto& button = *card->template GetComponent<engine::Button>();
        button.Pressed.Invoke();
        button.Released.Invoke();
    }
    static constexpr int Gold = 8; // a colour for 50 gold, among the first of the list
};

TEST_F(Wardrobe, PutsOnAHatInAnotherColorThatTheHubThenShows) {
    engine::Drive drive(world, TestFile("avatars/Wardrobe.drive"));
    // The recorded input goes first in each round, so the frame that follows already reacts to it.
    while (drive.Step()) {
        world.Step(Frame);
    }
    ASSERT_FALSE(drive.hasFailed());
    ASSERT_TRUE(inHub());
    const auto hat = inHub()->GetBodySkinDataFromSkin(HATS);
    ASSERT_TRUE(hat);
    // A color that differs from the hat's own in the catalogue proves that the choice of color has
    // reached the hub too.
    EXPECT_NE(hat->bodyPartMaterial[0].idColor,
              hat->bodyPartCatalogItem->bodyPartMaterial[0].idColor);
    EXPECT_FALSE(inHub()->GetBodySkinDataFromSkin(HAIR)) << "its hair comes with the hat";
}

TEST_F(Wardrobe, BuysWhatALookLacksIfThePlayerCanPay) {
    OpenWardrobe();
    EXPECT_FALSE(IsSeen("_goldContainer"));
    OpenTab(2);
    Tap("slot1");
    Pick<Colors>("_catalogColorsManager", Gold);
    EXPECT_EQ(TextOf("_txtGoldCoins"), "50");

    // One coin short of the price of 50: confirming leads to the bank and nothing is sent, so
    // nothing blocks the screen.
    GameData::userInformation().coins = 49;
    AnalyticsCapture analytics;
    Tap("_btnConfirm");
    EXPECT_EQ(analytics.events().front(), "avatar_customization_show_bank");
    EXPECT_FALSE(IsSeen("_blockerUI"));

    GameData::userInformation().coins = 50;
    Tap("_btnConfirm");
    EXPECT_TRUE(IsSeen("_blockerUI"));
    Step(1.3f);
    EXPECT_TRUE(wardrobe()->isOpen()) << "to admire it";
    EXPECT_FALSE(IsSeen("_blockerUI"));
    // The color now belongs to the player, so the same look costs nothing more.
    EXPECT_FALSE(IsSeen("_goldContainer"));
    EXPECT_TRUE(GameData::colorBag().GetItemById(Gold));
    EXPECT_EQ((*GameData::userInformation().skin)[int(TOP)]->bodyPartMaterial[0].idColor, Gold);

    constexpr int HeadForSilver = 101;
    // The head is taken out of the bag so that it has to be bought. Its price of 150 is in silver:
    // 149 silver coins are too few, whatever the gold.
    GameData::bodyPartsBagManager().RemoveItem(std::to_string(HeadForSilver), 1);
    OpenTab(0);
    Pick<UI_CatalogClothesManager>("_catalogClothesManager", HeadForSilver);
    EXPECT_EQ(TextOf("_txtSilverCoins"), "150");
    GameData::userInformation().coins = 1000;
    GameData::userInformation().silverCoins = 149;
    Tap("_btnConfirm");
    EXPECT_FALSE(IsSeen("_blockerUI")) << "gold doesn't pay for it";
}

TEST_F(Wardrobe, KeepsTheLookOnWhenTheServerRefusesIt) {
    OpenWardrobe();
    OpenTab(3);
    const int before = Worn(LEGS);
    const auto& others = GameData::bodyPartsCatalogManager().GetBodyPartCatalog(LEGS).rows();
    // Takes the first row that isn't worn now. The result is used unchecked, so the catalogue must
    // hold at least two kinds of legs.
    const int other = (*std::ranges::find_if(others, [&](const auto* row) {
                          return row->idItem != before;
                      }))->idItem;
    Pick<UI_CatalogClothesManager>("_catalogClothesManager", other);

    SilentServer server;
    Qelm_Multiuser::Instance().SetInstanceMultiuser(&server);
    Tap("_btnConfirm");
    // A refusal frees the screen and leaves the new legs on the figure, while the saved skin keeps
    // the old ones.
    Qelm_Multiuser::Instance().DeliverTramaToSuscribers(IncomingUserChangeSkin::Failed());
    EXPECT_FALSE(IsSeen("_blockerUI"));
    EXPECT_EQ(Worn(LEGS), other);
    EXPECT_EQ((*GameData::userInformation().skin)[int(LEGS)]->bodyPartCatalogItem->idItem, before);

    Tap("_btnConfirm");
    // Without an answer the screen stays blocked even after 25 s, until the player presses Back.
    Step(25);
    EXPECT_TRUE(IsSeen("_blockerUI")) << "the server may have heard it";
    world.System<engine::Input>().FeedKey(engine::Key::Back);
    Step(0.1f);
    EXPECT_FALSE(IsSeen("_blockerUI"));
    EXPECT_FALSE(IsSeen("UI_LoaderScreen/container"));
    // The look that was sent is kept before the reset changes the figure, to be delivered later as
    // the late answer.
    const ChangedSkin asked{{figure()->GetSkin()}};
    Tap("_btnReset");
    EXPECT_EQ(Worn(LEGS), before);
    const ChangedSkin last{{figure()->GetSkin()}};

    // The server had accepted the look; its answer comes only now.
    Deliver(IncomingUserChangeSkin(asked));
    EXPECT_TRUE(wardrobe()->isOpen()) << "he has gone on trying";
    // Reset goes back to the saved skin. That it now gives the new legs shows that the late answer
    // was saved, though the wardrobe stayed open.
    Tap("_btnReset");
    EXPECT_EQ(Worn(LEGS), other);

    wardrobe()->Close();
    Deliver(IncomingUserChangeSkin(last));
    EXPECT_EQ(inHub()->GetBodySkinDataFromSkin(LEGS)->bodyPartCatalogItem->idItem, before)
        << "he has closed the wardrobe";
}

TEST_F(Wardrobe, TakesOffOnlyWhatMayBeLeftOff) {
    OpenWardrobe();
    OpenTab(5);
    const int glasses = 100 * int(GLASSES);
    Pick<UI_CatalogClothesManager>("_catalogClothesManager", glasses);
    EXPECT_EQ(Worn(GLASSES), glasses);
    EXPECT_TRUE(IsSeen("slot1"));
    // Picking what is worn takes it off again, and its color slot goes with it.
    Pick<UI_CatalogClothesManager>("_catalogClothesManager", glasses);
    EXPECT_EQ(Worn(GLASSES), -1);
    EXPECT_FALSE(IsSeen("slot1"));

    Pick<UI_CatalogClothesManager>("_catalogClothesManager", glasses);
    // The part appears on the figure only after some time, so the test waits until it is there.
    // Its removal by the reset is checked without a step.
    Step(0.5f);
    const auto& face = *figure()->GetSectionByAvatarSection(GLASSES);
    EXPECT_TRUE(face.bodyPartController());
    Tap("_btnReset"); // to a look without glasses
    EXPECT_FALSE(face.bodyPartController());

    OpenTab(1);
    const int hair = Worn(HAIR);
    const int color = figure()->GetBodySkinDataFromSkin(HAIR)->bodyPartMaterial[0].idColor;
    // Any other color will do here. Hair can't be left off, so picking it again keeps it on but
    // gives it back the color it had before.
    figure()->SetColor(HAIR, 0, color + 1);
    Pick<UI_CatalogClothesManager>("_catalogClothesManager", hair);
    EXPECT_EQ(Worn(HAIR), hair);
    EXPECT_EQ(figure()->GetBodySkinDataFromSkin(HAIR)->bodyPartMaterial[0].idColor, color);
}

TEST_F(Wardrobe, ListsWhatCanBeWornAndClosesWhatIsAboveTheLevel) {
    // The level is raised before the wardrobe opens, so that the list is made with it.
    GameData::colorCatalog().GetItem(Gold)->level = 99;
    OpenWardrobe();
    Tap("slot1"); // the skin: a palette of its own, all free
    EXPECT_EQ(In<Colors>("_catalogColorsManager")->GetAmountElements(), 25);

    OpenTab(2);
    Tap("slot1");
    const auto* colors = In<Colors>("_catalogColorsManager");
    EXPECT_FALSE(CardOf(*colors, Gold)) << "at the end of the list";
    Tap("_btnWardrobe");
    // This button limits the list to what the player owns, hence the same number as in the bag.
    EXPECT_EQ(colors->GetAmountElements(), GameData::colorBag().GetAmountItems());
}

TEST_F(Wardrobe, MarksThePlayersHeadInTheColorsThatHeGaveIt) {
    TestDevice();
    OpenWardrobe();
    Step(1);
    const auto& list = *In<UI_CatalogClothesManager>("_catalogClothesManager");
    const auto worn = figure()->GetBodySkinDataFromSkin(HEAD);
    auto& row = *worn->bodyPartCatalogItem;
    const int sex = figure()->GetSexType();
    // Reads the texture from the card anew at each call, and null while the card has no picture
    // yet.
    const auto shown = [&] {
        const auto* picture = CardOf(list, row.idItem)
                                  ->object()
                                  .GetComponentBelow<SnapshotBodyPart>()
                                  ->object()
                                  .GetComponentBelow<engine::Picture>();
        return picture->sprite() ? picture->sprite()->texture : nullptr;
    };
    Pick<UI_CatalogClothesManager>("_catalogClothesManager", row.idItem);
    Step(1);
    const auto asItComes = row.GetSnapshotSprite(sex);
    ASSERT_TRUE(asItComes);
    EXPECT_EQ(shown(), asItComes);

    figure()->SetColor(HEAD, 0, Gold);
    // Leaving the tab and coming back makes the list show the head again, now with the color just
    // given to it.
    OpenTab(1);
    OpenTab(0);
    Step(1);
    EXPECT_TRUE(shown());
    EXPECT_NE(shown(), asItComes);
    // The colored picture is one of its own; that of the catalogue must stay as it was, since the
    // last check expects it back on the card.
    EXPECT_EQ(row.GetSnapshotSprite(sex), asItComes);

    Pick<UI_CatalogClothesManager>("_catalogClothesManager", row.idItem);
    EXPECT_EQ(shown(), asItComes) << "it was put on anew";
}

TEST_F(Wardrobe, KeepsANewPlayerUntilHeHasAFigure) {
    // Without a skin the way to the hub leads to the creation of a figure instead.
    GameData::userInformation().skin.reset();
    router()->GoScreen(ZaredoZadedScreenType::ZAREDO_ZADED);
    EXPECT_TRUE(IsAt(ZaredoZadedScreenType::CREATE_SKIN));
    EXPECT_TRUE(IsSeen("_blockerUI"));
    Step(3);
    EXPECT_FALSE(IsSeen("_blockerUI"));
    // After the wait there is a saved skin, and the figure wears it. Back is still not handled,
    // and there is no button for the owned clothes.
    EXPECT_TRUE(figure()->IsSameSkin(*GameData::userInformation().skin));
    EXPECT_FALSE(wardrobe()->OnAndroidBackButtonPressed());
    EXPECT_FALSE(IsSeen("_btnWardrobe"));

    OpenTab(2); // what is not owned can't be chosen
    Tap("slot1");
    const int before = figure()->GetBodySkinDataFromSkin(TOP)->bodyPartMaterial[0].idColor;
    const auto* colors = In<Colors>("_catalogColorsManager");
    const int last = colors->GetCardByIndex(colors->GetAmountElements() - 1)->itemData()->idItem;
    // The check below would prove nothing if the player owned this color.
    ASSERT_FALSE(GameData::colorBag().GetItemById(last));
    Pick<Colors>("_catalogColorsManager", last);
    EXPECT_EQ(figure()->GetBodySkinDataFromSkin(TOP)->bodyPartMaterial[0].idColor, before);

    Tap("_btnConfirm");
    Step(0.2f);
    EXPECT_TRUE(IsAt(ZaredoZadedScreenType::ZAREDO_ZADED));
    EXPECT_FALSE(wardrobe()->isOpen());
}

TEST_F(Wardrobe, GivesWayToALostConnectionWhileItWaits) {
    OpenWardrobe();
    SilentServer server;
    Qelm_Multiuser::Instance().SetInstanceMultiuser(&server);
    Tap("_btnConfirm");
    Qelm_Multiuser::Instance().DeliverTramaToSuscribers(IncomingConnectionLost());
    EXPECT_TRUE(IsAt(ZaredoZadedScreenType::CONNECTION_LOST));
    EXPECT_FALSE(wardrobe()->isOpen());
    // The wait for the answer must have ended with the lost connection: even 25 s later nothing
    // may lead away from this screen.
    Step(25);
    EXPECT_TRUE(IsAt(ZaredoZadedScreenType::CONNECTION_LOST));
}
