/*
 * Keeps the worn records in a list whose index is the section's number, and turns plain skins into
 * such records and back. ApplySkin takes a whole skin only after the integrity check, while the
 * slot setters change a record in place through FindSlot. Colours that follow another section are
 * copied only when SetDependencyColorsData is called, so a changed source slot doesn't reach its
 * followers by itself.
 */
#include "avatars/BodySkinManager.h"

#include "Scripts/Qelm_Framework/Qelm_DebugConsole.h"
#include "data/GameData.h"
#include "data/catalogs/StickerCatalogItem.h"

#include <algorithm>

using enum BODY_SECTION;

static int IndexOf(BODY_SECTION section) {
    return static_cast<int>(section);
}

// Copies the records by value, so later changes to slots don't show in the returned skin. An empty
// section stays an empty entry at its own index.
Skin BodySkinManager::GetSkin() const {
    Skin skin(_listBodySkinData.size());
    for (std::size_t i = 0; i < skin.size(); ++i) {
        if (_listBodySkinData[i]) skin[i] = *_listBodySkinData[i];
    }
    return skin;
}

BodySkinManager::Record BodySkinManager::GetBodySkinDataByIndex(int index) const {
    return index >= 0 && index < GetAmountSections() ? _listBodySkinData[index] : nullptr;
}

BodySkinManager::Record BodySkinManager::GetBodySkinDataFromSkin(BODY_SECTION section) const {
    return GetBodySkinDataByIndex(IndexOf(section));
}

// The list still holds the record after the local copy is gone, which keeps the pointer valid.
// Don't keep it across a call that replaces the section's record.
const std::vector<BodyPartMaterial>*
BodySkinManager::GetMaterialsFromSkinSection(BODY_SECTION section) const {
    const Record record = GetBodySkinDataFromSkin(section);
    return record ? &record->bodyPartMaterial : nullptr;
}

// A null record empties the section, and a section outside the list is ignored. Whoever still
// holds the old record keeps it, but no longer sees changes made here.
void BodySkinManager::SetBodySkinSection(BODY_SECTION section, Record record) {
    const int index = IndexOf(section);
    if (index >= 0 && index < GetAmountSections()) _listBodySkinData[index] = std::move(record);
}

int BodySkinManager::GetSexType() const {
    const Record body = GetBodySkinDataFromSkin(BODY);
    return body ? body->bodyPartCatalogItem->sexType : 0;
}

// --- Whole skins ---

void BodySkinManager::ApplySkin(const std::optional<Skin>& skin) {
    const Skin applied = VerifySkinIntegrity(skin) ? *skin : GetDefaultSkin();
    for (std::size_t i = 0; i < _listBodySkinData.size(); ++i) {
        const bool dressed = i < applied.size() && applied[i];
        // A fresh copy, so that colouring the avatar doesn't change the caller's skin. A short
        // skin empties the rest: with 10 sections and 8 entries, the last two become null.
        _listBodySkinData[i] = dressed ? std::make_shared<BodySkinData>(*applied[i]) : nullptr;
    }
}

bool BodySkinManager::VerifySkinIntegrity(const std::optional<Skin>& skin) const {
    const auto refuse = [](const std::string& why) {
        Qelm_DebugConsole::ErrorLog("BodySkinManager:VerifySkinIntegrity", why);
        return false;
    };
    if (!skin) return refuse("Null Skin");
    if (skin->size() > _listBodySkinData.size()) return refuse("More sections than local");
    if (skin->size() < 3) return refuse("Not enough Sections");

    const auto isDressed = [&](BODY_SECTION section) {
        const auto index = static_cast<std::size_t>(section);
        return index < skin->size() && (*skin)[index];
    };
    if (!isDressed(BODY) || !isDressed(HEAD)) return false;
    // One of the three is enough: a hat without hair passes, a bare head doesn't.
    if (!isDressed(HAIR) && !isDressed(HATS) && !isDressed(FRANKYE)) return false;

    // Parts are looked up by index alone, so each must stand at the index of its catalog section:
    // a part of section 4 at index 2 is refused.
    for (std::size_t i = 0; i < skin->size(); ++i) {
        if (!(*skin)[i]) continue;
        const int section = IndexOf((*skin)[i]->bodyPartCatalogItem->bodySection);
        if (section == static_cast<int>(i)) continue;
        Qelm_DebugConsole::ErrorLog(
            "BodySkinManager:VerifySkinIntegrity", "BodySection in wrong index",
            "bodysection:" + std::to_string(section) + " i:" + std::to_string(i));
        return false;
    }
    return true;
}

bool BodySkinManager::IsSameSkin(const Skin& skin) const {
    for (std::size_t i = 0; i < skin.size(); ++i) {
        const Record own = GetBodySkinDataByIndex(static_cast<int>(i));
        // Comparing whether both are filled comes first, so the skin's entry is read only if it
        // has a value. An index beyond the local sections counts as empty here.
        if (bool(own) != skin[i].has_value() || (own && !own->IsSame(*skin[i]))) return false;
    }
    return true;
}

// --- Colours that follow others ---

void BodySkinManager::SetDependencyColorsData(BODY_SECTION section,
                                              const std::vector<BodyPartMaterial>& previousSlots) {
    const Record record = GetBodySkinDataFromSkin(section);
    if (!record) return;
    const auto slotOf = [](const std::vector<BodyPartMaterial>* slots, int index) {
        return slots && index < static_cast<int>(slots->size()) ? &(*slots)[index] : nullptr;
    };
    const auto& rule = BodySectionRules::GetBodySectionRule(section);
    for (const DependencyColorSection& each : rule.dependencyColorSections) {
        if (each.indexDestination >= static_cast<int>(record->bodyPartMaterial.size())) continue;
        const auto* slot =
            slotOf(GetMaterialsFromSkinSection(each.bodySectionSource), each.indexSource);
        // The fallback uses the destination's index, as the previous slots are laid out like this
        // section's own. For a rule from source slot 2 to slot 0, it reads previous slot 0. It
        // also serves when the source part has too few slots.
        if (!slot) slot = slotOf(&previousSlots, each.indexDestination);
        // Copies the whole slot, with its sticker fields, not just the colour.
        if (slot) record->bodyPartMaterial[each.indexDestination] = *slot;
    }
}

std::vector<DependencyColorSection>
BodySkinManager::GetReverseDependencyColorSection(BODY_SECTION sourceSection, int sourceIndex) {
    // Rules are stored with the section that receives the colour, so the rules of all sections
    // must be searched to find the followers of one slot.
    std::vector<DependencyColorSection> found;
    for (int i = 0; i < BodySectionCount; ++i) {
        const auto& rule = BodySectionRules::GetBodySectionRule(static_cast<BODY_SECTION>(i));
        std::ranges::copy_if(rule.dependencyColorSections, std::back_inserter(found),
                             [&](const DependencyColorSection& each) {
                                 return each.bodySectionSource == sourceSection &&
                                        each.indexSource == sourceIndex;
                             });
    }
    return found;
}

// --- Single slots ---

BodyPartMaterial* BodySkinManager::FindSlot(BODY_SECTION section, int index,
                                            const char* caller) const {
    const Record record = GetBodySkinDataFromSkin(section);
    // An empty section is an ordinary case and isn't logged, unlike a wrong index.
    if (!record) return nullptr;
    if (index >= 0 && index < static_cast<int>(record->bodyPartMaterial.size())) {
        // Points into the shared record, so a write through it is seen by everyone who holds that
        // record.
        return &record->bodyPartMaterial[index];
    }
    Qelm_DebugConsole::ErrorLog(caller, "Index Out of range in bodyPartMaterial",
                                "namePrefab:" + record->bodyPartCatalogItem->namePrefab +
                                    " index:" + std::to_string(index));
    return nullptr;
}

bool BodySkinManager::SetColor(BODY_SECTION section, int index, int idColor) {
    BodyPartMaterial* slot = FindSlot(section, index, "BodySkinManager:SetColor");
    if (slot) slot->idColor = idColor;
    return slot;
}

bool BodySkinManager::SetStickerColor(BODY_SECTION section, int index, int idColor) {
    BodyPartMaterial* slot = FindSlot(section, index, "BodySkinManager:SetStickerColor");
    if (slot) slot->idStickerColor = idColor;
    return slot;
}

// Stores the id without looking at allowSticker, and leaves the sticker's colour as it was.
bool BodySkinManager::SetSticker(BODY_SECTION section, int index,
                                 const StickerCatalogItem& sticker) {
    BodyPartMaterial* slot = FindSlot(section, index, "BodySkinManager:SetSticker");
    if (slot) slot->idSticker = sticker.idItem;
    return slot;
}
