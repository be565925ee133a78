#pragma once

#include "data/avatars/BodySkinData.h"
#include "data/catalogs/BodyPartsCatalogItem.h"

#include <memory>

class StickerCatalogItem;

// What one avatar wears: a record for each section, null if the section is empty. The avatar's
// BodyPartControllers share these records, and read their colours from them.
class BodySkinManager {
public:
    using Record = std::shared_ptr<BodySkinData>;

    explicit BodySkinManager(int sections) : _listBodySkinData(sections) {}

    Skin GetSkin() const;
    int GetAmountSections() const { return static_cast<int>(_listBodySkinData.size()); }
    Record GetBodySkinDataByIndex(int index) const; // null: empty, or no such section
    Record GetBodySkinDataFromSkin(BODY_SECTION section) const;
    const std::vector<BodyPartMaterial>* GetMaterialsFromSkinSection(BODY_SECTION section) const;
    void SetBodySkinSection(BODY_SECTION section, Record record);
    int GetSexType() const; // 0 without a body

    // Without a skin, or if it can't be worn, applies the default one.
    void ApplySkin(const std::optional<Skin>& skin);
    bool VerifySkinIntegrity(const std::optional<Skin>& skin) const;
    bool IsSameSkin(const Skin& skin) const;

    // Some slots always have the colour of a slot in another section: copies these colours into
    // `section`. If the other section is empty, the colour comes from `previousSlots`.
    void SetDependencyColorsData(BODY_SECTION section,
                                 const std::vector<BodyPartMaterial>& previousSlots);
    // The slots that take their colour from this one.
    static std::vector<DependencyColorSection>
    GetReverseDependencyColorSection(BODY_SECTION sourceSection, int sourceIndex);

    // False when the section is empty or has no such slot.
    bool SetColor(BODY_SECTION section, int index, int idColor);
    bool SetStickerColor(BODY_SECTION section, int index, int idColor);
    bool SetSticker(BODY_SECTION section, int index, const StickerCatalogItem& sticker);

private:
    BodyPartMaterial* FindSlot(BODY_SECTION section, int index, const char* caller) const;

    std::vector<Record> _listBodySkinData;
};
