#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "data/avatars/BodySkinData.h"
#include "engine/core/Callback.h"
#include "engine/core/Component.h"
#include "engine/core/Enum.h"

// The price of what the player still has to buy to wear a skin.
struct SkinPrice {
    explicit SkinPrice(const Skin& skin);

    int gold = 0, silver = 0;
    bool isFree() const { return gold <= 0 && silver <= 0; }
};

// LATE: the player wears the new skin, but had stopped waiting for it.
NAMED_ENUM(ChangeSkinResult, REFUSED, CHANGED, BOUGHT, LATE);

// Asks the server for a new look, and buys what is missing for it.
class UI_AvatarCustomizationChangeSkin : public engine::Component, public IReceiveTrama {
public:
    // The server's answer, raised when the player's record already has the new skin.
    engine::Event<ChangeSkinResult> OnChangeSkin;

    // False if the player can't pay: nothing is sent, and he is shown where to get more coins.
    bool OnClickButtonComplete(const Skin& skin);
    // Gives up waiting for the answer; false: none is awaited. A late answer is still applied.
    bool StopWaiting();

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnCreated() override;

private:
    bool _hasBought = false;
    bool _isWaiting = false;
};
