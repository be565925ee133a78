/*
 * Fills the cards of the bag, with one class for each kind of item. SetUpCard is final and fixes
 * the order: the base class takes the item, the experience mark is set, and then the virtual Show
 * draws the item. Several Show methods cast the item without a check, so a tab's pool must hold
 * cards of the tab's own kind.
 */
#include "rooms/bag/UI_BagCardController.h"

#include "data/GameData.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "data/catalogs/TextureCatalogItem.h"
#include "engine/ui/Button.h"
#include "engine/ui/Groups.h"
#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/Shape.h"
#include "rooms/bag/ShowSticker.h"
#include "rooms/bag/SnaphotObject.h"

ENGINE_COMPONENT(UI_BagCardPool);
ENGINE_COMPONENT(UI_BagObjectCardController);
ENGINE_COMPONENT(UI_BagColorCardController);
ENGINE_COMPONENT(UI_BagTexturesCardController);
ENGINE_COMPONENT(UI_BagStickersCardController);
ENGINE_COMPONENT(UI_BagComponentCardController);

namespace {

template<class Item>
bool Earns(const AbstractBagItem& item) {
    // Gives null for an item of another kind, which then counts as not earning.
    const auto* owned = dynamic_cast<const Item*>(&item);
    return owned && owned->addExperience;
}

bool EarnsExperience(const AbstractBagItem& item) {
    // Components aren't among the kinds tried, so their cards get no mark.
    return Earns<ObjectBagItem>(item) || Earns<ColorBagItem>(item) || Earns<TextureBagItem>(item) ||
           Earns<StickerBagItem>(item);
}

} // namespace

void UI_BagCardController::Fields(engine::FieldList& f) {
    Qelm_UI_Card::Fields(f);
    f.Optional("_imgExperience", _imgExperience);
}

void UI_BagCardController::SetUpCard(const BagItem& item, CardCallback callback) {
    Qelm_UI_AbstractCardController::SetUpCard(item, std::move(callback));
    // Set in both directions, because a reused card may still have the mark of its previous item.
    if (_imgExperience) _imgExperience->SetActive(EarnsExperience(*item));
    Show(item);
}

// Hides the mark once the server has given the experience.
void UI_BagCardController::OnUpdate() {
    // Testing the mark first spares hidden ones the casts in every frame. The mark is only
    // switched off here; SetUpCard is what switches it on.
    if (!_imgExperience || !_imgExperience->activeSelf()) return;
    if (!EarnsExperience(*itemData())) _imgExperience->SetActive(false);
}

// --- Objects ---

void UI_BagObjectCardController::Fields(engine::FieldList& f) {
    UI_BagCardController::Fields(f);
    f("_snapshotObject", _snapshotObject)("_canvasGroup", _canvasGroup);
}

void UI_BagObjectCardController::Show(const BagItem& item) {
    // The cast pointer shares ownership, so the item stays alive while its picture is awaited.
    _snapshotObject->SetSnapshot(std::static_pointer_cast<ObjectBagItem>(item));
    ShowUsable(*item);
}

void UI_BagObjectCardController::ShowUsable(const AbstractBagItem& item) {
    _canvasGroup->SetOpacity(item.enable ? 1 : 0.5f);
}

void UI_BagObjectCardController::OnUpdate() {
    UI_BagCardController::OnUpdate();
    // Usability can change while the card is on show, so the opacity is set again in each frame.
    // The test covers a card that has no item yet.
    if (itemData()) ShowUsable(*itemData());
}

void UI_BagObjectCardController::OnReturnToPool() {
    // Without this, a picture that is still awaited could turn up after the card has been given
    // another object.
    _snapshotObject->Cancel();
}

// --- Paints ---

void UI_BagColorCardController::Fields(engine::FieldList& f) {
    UI_BagCardController::Fields(f);
    f("_imageIn", _imageIn);
}

void UI_BagColorCardController::Show(const BagItem& item) {
    _imageIn->SetColor(static_cast<const ColorBagItem&>(*item).objCat->color);
}

void UI_BagPictureCardController::Fields(engine::FieldList& f) {
    UI_BagCardController::Fields(f);
    f("_load2dObject", _load2dObject);
}

void UI_BagTexturesCardController::Show(const BagItem& item) {
    // Textures load the picture named in `nameSnaphsot`, whereas component cards use `namePrefab`.
    _load2dObject->Load(static_cast<const TextureBagItem&>(*item).objCat->nameSnaphsot);
}

void UI_BagStickersCardController::Show(const BagItem& item) {
    ShowSticker(*_load2dObject, *static_cast<const StickerBagItem&>(*item).objCat);
}

// --- Components ---

void UI_BagComponentCardController::Fields(engine::FieldList& f) {
    UI_BagPictureCardController::Fields(f);
    f("_txtAmount", _txtAmount);
}

void UI_BagComponentCardController::Show(const BagItem& item) {
    _load2dObject->Load(item->getObjCat()->namePrefab);
    // Written only here, so a new amount appears when the card is set up again, not while it stays
    // as it is.
    _txtAmount->SetText(std::to_string(item->amount()));
}
