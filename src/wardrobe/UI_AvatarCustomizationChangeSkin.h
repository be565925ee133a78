#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "data/avatars/BodySkinData.h"
#include "engine/core/Callback.h"
#include "engine/core/Component.h"
#include "engine/core/Enum.h"

// What it takes to wear a skin, in coins.
struct SkinPrice {
    explicit SkinPrice(const Skin& skin);

    int gold = 0, silver = 0;
    bool isFree() const { return gold <= 0 && silver <= 0; }
};

// LATE: he wears it now, but had stopped waiting for it.
NAMED_ENUM(ChangeSkinResult, REFUSED, CHANGED, BOUGHT, LATE);

// Asks the server for a new look, and buys what is missing for it.
class UI_AvatarCustomizationChangeSkin : public engine::Component, public IReceiveTrama {
public:
    // The answer, once the player wears what the server says.
    engine::Event<ChangeSkinResult> OnChangeSkin;

    // False, and nothing is sent, when the player cannot pay: he is shown where to get more.
    bool OnClickButtonComplete(const Skin& skin);
    bool StopWaiting(); // for the answer, which still counts; false: nobody waits

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnCreated() override;

private:
    bool _hasBought = false;
    bool _isWaiting = false;
};
