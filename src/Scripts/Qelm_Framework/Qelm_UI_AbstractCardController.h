#pragma once

#include "engine/core/Component.h"
#include "engine/core/Fields.h"
#include "engine/core/Tween.h"

namespace engine {
class Button;
}

// Base of all cards, whatever they show: a button, and the ways to appear and to vanish. Fades need
// an OpacityGroup on the card's object.
class Qelm_UI_Card : public engine::Component {
public:
    // The field "button" is optional: by default it is the button on the card's own object.
    void Fields(engine::FieldList& f) override;

    void FadeIn(float delay, float time);
    void FadeOut(float time);
    void KillFadeTweens();
    void ShowWhole(); // ends any fade and restores the full size and opacity

    // Called before the card goes back to its pool: drop what is still loading for it.
    virtual void OnReturnToPool() {}

protected:
    void OnCreated() override;

    virtual void MouseDown() = 0;
    virtual void MouseUp() = 0;

    engine::Ref<engine::Button> button;

private:
    void FadeTo(float value, float delay, float time, engine::Ease ease);

    engine::Tween _tweenerScale, _tweenerAlpha;
};

// A card of a list, for one kind of data. Override SetUpCard to show the item.
template<class ItemType>
class Qelm_UI_AbstractCardController : public Qelm_UI_Card {
public:
    using Item = ItemType;
    enum class EventType { MouseDown, MouseUp };
    using CardCallback =
        engine::Callback<void(EventType, const Item&, Qelm_UI_AbstractCardController&)>;

    virtual void SetUpCard(const Item& itemData, CardCallback callback) {
        KillFadeTweens();
        _itemData = itemData;
        _callback = std::move(callback);
    }
    const Item& itemData() const { return _itemData; }

protected:
    void MouseDown() override { Report(EventType::MouseDown); }
    void MouseUp() override { Report(EventType::MouseUp); }
    void Report(EventType event) {
        const CardCallback callback = _callback; // a copy: the call may set up this card anew
        const Item itemData = _itemData;
        callback(event, itemData, *this);
    }

private:
    Item _itemData{};
    CardCallback _callback;
};
