#pragma once

#include "engine/core/Component.h"
#include "engine/core/Enum.h"
#include "engine/core/Fields.h"

NAMED_ENUM(TYPE_OPEN, GOLD, SILVER, COMPONENT, ITEM, STICKER, ITEM_PACK, TEXTURES, COLOR);

// For developers: shows a sample of one kind of prize, in any scene that has the prize screen and
// the catalogs. Beside a button it does so with a click.
class OpenRewardTemporal : public engine::Component {
public:
    void Fields(engine::FieldList& f) override { f("_typeOpen", _typeOpen); }

    void OpenReward() const { OpenReward(_typeOpen); }
    static void OpenReward(TYPE_OPEN type);

protected:
    void OnStarted() override;

private:
    TYPE_OPEN _typeOpen = TYPE_OPEN::STICKER;
};
