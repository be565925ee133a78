#pragma once

#include "data/avatars/BodySkinData.h"
#include "data/catalogs/BodyPartsCatalogItem.h"

#include <memory>

class StickerCatalogItem;

// What one avatar wears: a record for each section, or nothing. The records are shared with the
// parts that show them, so that a colour set here is the one that they take.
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

    // A skin that an avatar cannot wear gives way to the default one.
    void ApplySkin(const std::optional<Skin>& skin);
    bool VerifySkinIntegrity(const std::optional<Skin>& skin) const;
    bool IsSameSkin(const Skin& skin) const;

    // Gives the section's slots the colours that they take from others; where the other section is
    // empty, those that the section had before.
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
