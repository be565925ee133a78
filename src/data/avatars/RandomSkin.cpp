/*
 * Draws a random look section by section, in the order of the BODY_SECTION values. For each
 * section it picks a part from the catalog or the player's bag, then colours for its slots, and
 * draws the colours again while a garment looks like bare skin. The order matters: the body's sex
 * steers the choice of head and hair, and the head's colour is the measure for the garments.
 */
#include "data/avatars/RandomSkin.h"

#include "data/GameData.h"
#include "data/bags/BodyPartsBagManager.h"
#include "data/bags/ZarvelTrackBag.h"
#include "data/catalogs/BodyPartsCatalogManager.h"
#include "data/catalogs/ColorCatalogItem.h"
#include "engine/core/Random.h"

#include <algorithm>
#include <cmath>

using enum BODY_SECTION;

namespace {

using Parts = std::vector<BodyPartsCatalogItem*>;

// True about half of the time.
bool Roll() {
    return engine::RandomIndex(1000) <= 500;
}

BodyPartsCatalogItem* OneOf(const Parts& parts) {
    return parts.empty() ? nullptr : parts[engine::RandomIndex(static_cast<int>(parts.size()))];
}

template<class Condition>
Parts Filter(const Parts& parts, Condition condition) {
    Parts kept;
    std::ranges::copy_if(parts, std::back_inserter(kept), condition);
    return kept;
}

// Heads come in pairs: the female one's id is three higher than the male one's.
BodyPartsCatalogItem* HeadForSex(BodyPartsCatalogItem* head, int sex) {
    // Ids from 103 up are female. Head 101 becomes 104 for a female body, and 104 becomes 101 for
    // a male one. A sex other than SexMale counts as female here, also the 0 of an avatar without
    // a body. If the catalog lacks the counterpart, the drawn head stays.
    constexpr int FirstFemale = 103;
    const bool female = head->idItem >= FirstFemale;
    if (female == (sex != SexMale)) return head;
    const auto& heads = GameData::bodyPartsCatalogManager().GetBodyPartCatalog(HEAD);
    auto* other = heads.GetItem(head->idItem + (female ? -3 : 3));
    return other ? other : head;
}

BodyPartsCatalogItem* DrawPart(BODY_SECTION section, bool wardrobe, bool newAvatar, int sex) {
    const auto& catalog = GameData::bodyPartsCatalogManager().GetBodyPartCatalog(section);
    const auto& bag = GameData::bodyPartsBagManager().GetBodyPartBag(section);
    // Without the wardrobe only owned parts remain; with it, those active in the catalog join
    // them. Owned parts qualify even if they are no longer active.
    Parts parts = Filter(catalog.rows(), [&](auto* part) {
        return (wardrobe && part->activeInCatalog) || bag.GetItemById(part->idItem);
    });
    // Only a new avatar gets hair by sex. With an unknown sex, such as 0, all the hair stays in
    // the draw.
    if (newAvatar && section == HAIR && (sex == SexMale || sex == SexFemale)) {
        const auto prefix =
            sex == SexMale ? BodySectionRules::MALE_PREFIX : BodySectionRules::FEMALE_PREFIX;
        // The search is case-sensitive, so "Male" isn't found in "Female_Hair_A", whose "male" is
        // in lower case.
        Parts fitting = Filter(
            parts, [&](auto* part) { return part->namePrefab.find(prefix) != std::string::npos; });
        // A player who owns no hair for this sex gets any that he owns.
        if (wardrobe || !fitting.empty()) parts = std::move(fitting);
    }
    BodyPartsCatalogItem* part = OneOf(parts);
    // The head is drawn first and swapped afterwards, so the counterpart may be one that the
    // player doesn't own.
    return part && newAvatar && section == HEAD ? HeadForSex(part, sex) : part;
}

// Any colour that the player could wear: it is for sale at his level, or he owns it.
const ColorCatalogItem* DrawColor() {
    const int reached = GameData::zarvelTrackBag().GetCurrentLevel(RewardType::COLOR_LEVEL);
    std::vector<const ColorCatalogItem*> colors;
    for (const ColorCatalogItem* row : GameData::colorCatalog().rows()) {
        const bool isForSale = row->activeInCatalog && row->level <= reached;
        if (isForSale || GameData::colorBag().GetItemById(row->idItem)) colors.push_back(row);
    }
    return colors.empty() ? nullptr : colors[engine::RandomIndex(static_cast<int>(colors.size()))];
}

// Whether a garment's colour is so close to the skin's that it would look like bare skin.
bool LooksBare(const BodySkinData& part, const std::optional<BodySkinData>& head) {
    const BODY_SECTION section = part.bodyPartCatalogItem->bodySection;
    if (section != TOP && section != LEGS && section != DRESS) return false;
    if (!head || head->bodyPartMaterial.empty() || part.bodyPartMaterial.empty()) return false;
    const auto colorOf = [](const BodySkinData& of) {
        return GameData::colorCatalog().GetItem(of.bodyPartMaterial[0].idColor);
    };
    const auto *cloth = colorOf(part), *skin = colorOf(*head);
    if (!cloth || !skin) return false;
    const engine::Color a = cloth->color, b = skin->color;
    const bool isWarm = a.r - a.b > 0.1f; // white clothes never look bare, however pale the skin
    // The three differences are summed. Cloth (0.9, 0.7, 0.6) on skin (0.8, 0.6, 0.5) is warm, as
    // 0.9 - 0.6 is 0.3, and the sum of 0.3 is below 0.45, so it looks bare. White cloth has a
    // red-blue difference of 0 and passes.
    return isWarm && std::abs(a.r - b.r) + std::abs(a.g - b.g) + std::abs(a.b - b.b) < 0.45f;
}

} // namespace

Skin GetRandomSkin(bool wardrobe, const std::optional<Skin>& currentSkin, RandomSkinColor tone) {
    Skin skin(BodySectionCount);
    // Rolled once, before the loop, so about half of the looks go without a dress and,
    // independently, half without a hat.
    const bool noDress = Roll();
    const bool noHat = Roll();
    for (int i = 0; i < BodySectionCount; ++i) {
        const auto section = static_cast<BODY_SECTION>(i);
        // A given skin decides these two sections even where it has nothing on them: they then
        // stay unset and no new part is drawn.
        if (currentSkin && (section == BODY || section == HEAD)) {
            if (i < static_cast<int>(currentSkin->size())) skin[i] = (*currentSkin)[i];
            continue;
        }
        // Sections that may be left bare, such as GLASSES, are skipped about half of the time.
        if (BodySectionRules::GetBodySectionRule(section).deselectable && !Roll()) continue;
        if ((section == DRESS && noDress) || (section == HATS && noHat)) continue;

        // Index 0 is the body, handled in the first round, so its sex is known from the second
        // round on.
        const int sex = skin[0] ? skin[0]->bodyPartCatalogItem->sexType : 0;
        if (auto* part = DrawPart(section, wardrobe, !currentSkin, sex)) {
            constexpr int Draws = 10; // limited: he may own only colours that look bare
            for (int draw = 0; draw < Draws; ++draw) {
                // Each draw changes only the colours and keeps the part. Sections that LooksBare
                // doesn't judge leave the loop after the first draw; after the tenth the last
                // colours stay, whatever they are.
                skin[i].emplace(*part, GetRandomBodyPartMaterial(section, part->bodyPartMaterial,
                                                                 wardrobe, tone));
                if (!LooksBare(*skin[i], skin[static_cast<int>(HEAD)])) break;
            }
        }
    }
    return skin;
}

std::vector<BodyPartMaterial> GetRandomBodyPartMaterial(BODY_SECTION section,
                                                        std::vector<BodyPartMaterial> slots,
                                                        bool wardrobe, RandomSkinColor tone) {
    for (int i = 0; i < static_cast<int>(slots.size()); ++i) {
        // Only the colour id changes; stickers and their colours stay as the caller passed them. A
        // slot for which no colour can be drawn keeps its old one.
        int& color = slots[i].idColor;
        if (BodySectionRules::HasSectionFixedColors(section, i)) {
            const auto palette = BodySectionRules::GetListFixedColorsBySection(section, i, tone);
            if (!palette.empty())
                color = palette[engine::RandomIndex(static_cast<int>(palette.size()))];
        } else if (wardrobe) {
            // DrawColor chooses among colours for sale and owned ones, the branch below among
            // owned ones only.
            if (const auto* row = DrawColor()) color = row->idItem;
        } else if (const auto owned = GameData::colorBag().GetRandomItem()) {
            color = owned->getObjCat()->idItem;
        }
    }
    return slots;
}
