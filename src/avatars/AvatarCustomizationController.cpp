/*
 * Dresses an avatar: a container for each body section shows a part, while _bodySkinManager holds
 * the records of what the sections wear. Initialice has to come first, as it makes the containers
 * and sizes the manager. Whole skins and single parts meet in SwapSectionInternal, which stores
 * the record, passes its colours on to dependent sections, shows the part and then applies the
 * section's rules. Colour and sticker changes go into the record first, and repaint the visible
 * part only if it belongs to that record.
 */
#include "avatars/AvatarCustomizationController.h"

#include "data/GameData.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "data/catalogs/StickerCatalogItem.h"
#include "engine/animation/Animator.h"
#include "engine/core/Log.h"

#include <algorithm>

using enum BODY_SECTION;

ENGINE_COMPONENT(AvatarCustomizationController);

void AvatarCustomizationController::Initialice() {
    _sectionContainers.clear();
    for (int i = 0; i < BodySectionCount; ++i) {
        const auto section = static_cast<BODY_SECTION>(i);
        const std::string name = "Section_" + std::string(engine::EnumName(section));
        // A section gets a container only if the skeleton has an object named after it, such as
        // "Section_HEAD"; for the others GetSectionByAvatarSection gives null.
        engine::SceneObject* container = object().FindPath(name);
        if (!container) continue;
        auto& made = container->AddComponent<AvatarCustomizationSection>();
        made.Initialice(section, object());
        _sectionContainers.emplace_back(&made);
    }
    _bodySkinManager = BodySkinManager(static_cast<int>(_sectionContainers.size()));
}

// --- Dressing ---

void AvatarCustomizationController::ApplySkin(const std::optional<Skin>& skin) {
    _bodySkinManager.ApplySkin(skin);
    for (int i = 0; i < _bodySkinManager.GetAmountSections(); ++i) {
        const auto section = static_cast<BODY_SECTION>(i);
        // Reads the record anew in each round, because the rules of an earlier section may have
        // filled or emptied this one.
        if (auto record = _bodySkinManager.GetBodySkinDataByIndex(i)) {
            SwapSectionInternal(std::move(record), Rules::Check);
        } else if (BodySectionRules::GetBodySectionRule(section).deselectable) {
            // Only a section that may be empty is cleared; any other without a record keeps
            // showing its old part.
            CleanSection(section);
        }
    }
}

void AvatarCustomizationController::RefreshSkin() {
    ApplySkin(GetSkin());
}

void AvatarCustomizationController::SwapSection(BodyPartsCatalogItem& part,
                                                std::vector<BodyPartMaterial> slots) {
    auto record = std::make_shared<BodySkinData>(part, std::move(slots));
    if (!BodySectionRules::GetBodySectionRule(part.bodySection).isSexMaster) {
        return SwapSectionInternal(std::move(record), Rules::Check);
    }
    // Puts all parts on anew, as the sex may have changed: each sex has its own models of clothes.
    _bodySkinManager.SetBodySkinSection(part.bodySection, std::move(record));
    RefreshSkin();
}

// Empties the record and the display together. It applies no rules and doesn't ask whether the
// section may be empty, so that is up to the caller.
void AvatarCustomizationController::CleanSection(BODY_SECTION section) {
    AvatarCustomizationSection* container = GetSectionByAvatarSection(section);
    if (!container) return;
    _bodySkinManager.SetBodySkinSection(section, nullptr);
    container->CleanSection();
}

// Expects a record with a catalog item, whose bodySection decides where the part goes. The manager
// and the container end up sharing this one record, which PartOf relies on.
void AvatarCustomizationController::SwapSectionInternal(BodySkinManager::Record record,
                                                        Rules rules) {
    const BODY_SECTION section = record->bodyPartCatalogItem->bodySection;
    AvatarCustomizationSection* container = GetSectionByAvatarSection(section);
    if (!container) return;

    const auto* former = GetMaterialsFromSkinSection(section);
    // Copied, not referenced: the slots belong to the outgoing record, which may be destroyed once
    // the new one replaces it.
    const auto previousSlots = former ? *former : std::vector<BodyPartMaterial>();
    _bodySkinManager.SetBodySkinSection(section, record);
    _bodySkinManager.SetDependencyColorsData(section, previousSlots);
    for (std::size_t i = 0; i < record->bodyPartMaterial.size(); ++i) {
        PassColorOn(section, static_cast<int>(i));
    }
    container->SwapSection(std::move(record), GetSexType());
    if (rules == Rules::Check) EnforceRules(section);
}

// Fills the empty sections that this one needs with their default parts, then empties those it
// excludes, so a section on both lists ends up empty. Filled sections keep their part, and a
// default missing from the catalog leaves its section as it is.
void AvatarCustomizationController::EnforceRules(BODY_SECTION section) {
    const auto& rule = BodySectionRules::GetBodySectionRule(section);
    for (const BODY_SECTION needed : rule.forceEnableBodySections) {
        if (GetBodySkinDataFromSkin(needed)) continue;
        const auto& name = BodySectionRules::GetBodySectionRule(needed).defaultPrefabName;
        if (auto* part = GameData::bodyPartsCatalogManager().GetItemByPrefabName(name)) {
            // Skip leaves out the default part's own rules. If section A needs B and B excludes A,
            // they would take off the part just put on.
            SwapSectionInternal(std::make_shared<BodySkinData>(*part), Rules::Skip);
        }
    }
    for (const BODY_SECTION unwanted : rule.forceDisableBodySections) {
        CleanSection(unwanted);
    }
}

// --- Colours and stickers ---

void AvatarCustomizationController::PassColorOn(BODY_SECTION section, int index) {
    // Nothing is checked here: the section must have a record with this slot. SetColor makes sure
    // by returning early when the manager refuses the slot.
    const int idColor = (*GetMaterialsFromSkinSection(section))[index].idColor;
    // Goes one step only: a section that receives the colour doesn't pass it on from here.
    for (const auto& each : BodySkinManager::GetReverseDependencyColorSection(section, index)) {
        const BODY_SECTION destination = each.bodySectionDestination;
        if (!_bodySkinManager.SetColor(destination, each.indexDestination, idColor)) continue;
        // The part is told only the slot's index, so the record has to hold the new colour before
        // this call.
        if (auto* part = PartOf(destination)) part->SetColor(each.indexDestination);
    }
}

void AvatarCustomizationController::SetColor(BODY_SECTION section, int index, int idColor) {
    if (!_bodySkinManager.SetColor(section, index, idColor)) return;
    if (auto* part = PartOf(section)) part->SetColor(index);
    PassColorOn(section, index);
}

void AvatarCustomizationController::SetStickerColor(BODY_SECTION section, int index, int idColor) {
    // Unlike the colours of a part, those of its stickers stay within the section.
    if (!_bodySkinManager.SetStickerColor(section, index, idColor)) return;
    if (auto* part = PartOf(section)) part->SetStickerColor(index);
}

void AvatarCustomizationController::SetSticker(BODY_SECTION section, int index,
                                               const StickerCatalogItem& sticker) {
    if (!_bodySkinManager.SetSticker(section, index, sticker)) return;
    if (auto* part = PartOf(section)) part->SetSticker(index);
}

// --- Questions ---

AvatarCustomizationSection*
AvatarCustomizationController::GetSectionByAvatarSection(BODY_SECTION section) const {
    const auto found = std::ranges::find_if(_sectionContainers, [&](const auto& each) {
        return each && each->bodySection() == section;
    });
    return found == _sectionContainers.end() ? nullptr : found->get();
}

// Also null while the section still shows its old part because the new one is loading.
BodyPartController* AvatarCustomizationController::PartOf(BODY_SECTION section) const {
    const auto* container = GetSectionByAvatarSection(section);
    auto* part = container ? container->bodyPartController() : nullptr;
    // Compares the records' identity, not their contents: a new record of the same part counts as
    // different until its own part is there.
    return part && part->bodySkinData() == GetBodySkinDataFromSkin(section) ? part : nullptr;
}

BodySkinManager::Record
AvatarCustomizationController::GetBodySkinDataFromSkin(BODY_SECTION section) const {
    return _bodySkinManager.GetBodySkinDataFromSkin(section);
}

const std::vector<BodyPartMaterial>*
AvatarCustomizationController::GetMaterialsFromSkinSection(BODY_SECTION section) const {
    return _bodySkinManager.GetMaterialsFromSkinSection(section);
}

engine::Animator* AvatarCustomizationController::GetHeadAnimator() const {
    const auto* head = GetSectionByAvatarSection(HEAD);
    return head ? head->animator() : nullptr;
}

bool AvatarCustomizationController::IsAvatarFullLoaded() const {
    // Also true while there are no containers, as before Initialice.
    return std::ranges::none_of(_sectionContainers,
                                [](const auto& each) { return each && each->isLoading(); });
}

void AvatarCustomizationController::PrintSkin() const {
    std::string text;
    for (int i = 0; i < _bodySkinManager.GetAmountSections(); ++i) {
        const auto name = engine::EnumName(static_cast<BODY_SECTION>(i));
        text += "-------SECTION " + std::to_string(i) + " " + std::string(name) + "\n";
        const auto record = _bodySkinManager.GetBodySkinDataByIndex(i);
        text += "objCat: " + (record ? record->bodyPartCatalogItem->namePrefab : "NULL ") + "\n";
        if (!record) continue;
        for (std::size_t slot = 0; slot < record->bodyPartMaterial.size(); ++slot) {
            // Prints the slot and then its colour: slot 0 with colour 12 gives "material: idColor:
            // 0 12".
            text += "material: idColor: " + std::to_string(slot) + " " +
                    std::to_string(record->bodyPartMaterial[slot].idColor) + "\n";
        }
    }
    engine::Log(text);
}
