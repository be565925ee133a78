#pragma once

#include "engine/core/Callback.h"
#include "engine/core/Enum.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace engine {
struct AnimatorController;
class Material;
class SceneObject;
struct AudioClip;
struct Model;
struct Sprite;
} // namespace engine

// FAILED is tried again with the next request. ERROR is final: no asset has that key.
NAMED_ENUM(Qelm_LoaderItemState, NONE, LOADING, SUCCEED, FAILED, ERROR);
NAMED_ENUM(Qelm_LoaderItemTypes, MODEL, TEXTURE, SPRITE, MATERIAL, ANIMATOR_CONTROLLER, SOUND);

// One asset that was asked for: its key, its state, and the asset itself once it has succeeded.
class Qelm_LoaderAbstractItem : public engine::Trackable {
public:
    explicit Qelm_LoaderAbstractItem(std::string id) : _id(std::move(id)) {}
    virtual ~Qelm_LoaderAbstractItem() = default;

    const std::string& id() const { return _id; }
    Qelm_LoaderItemState state() const { return _state; }
    bool hasSucceeded() const { return _state == Qelm_LoaderItemState::SUCCEED; }
    void SetItemError() { _state = Qelm_LoaderItemState::ERROR; }

    virtual Qelm_LoaderItemTypes itemType() const = 0;

    // Starts to load, also after FAILED. Any other result is reported again instead.
    void Load();

    // Raised by every item that has a result to report.
    inline static engine::Event<Qelm_LoaderAbstractItem&> OnItemLoadedResult;

    // Notes that a caller attaches to the item, and finds again when it is delivered.
    void AddTempUsefullData(std::string_view key, std::string value);
    const std::string* GetTempUsefullData(std::string_view key) const; // null: none

protected:
    virtual void StartLoading() = 0;
    void EndLoading(bool succeeded);

private:
    std::string _id;
    Qelm_LoaderItemState _state = Qelm_LoaderItemState::NONE;
    std::map<std::string, std::string, std::less<>> _tempUsefulData;
};

template<class Asset, Qelm_LoaderItemTypes Type>
class Qelm_LoaderItem : public Qelm_LoaderAbstractItem {
public:
    using Qelm_LoaderAbstractItem::Qelm_LoaderAbstractItem;

    Qelm_LoaderItemTypes itemType() const override { return Type; }

protected:
    void StartLoading() override;
    const std::shared_ptr<Asset>& asset() const { return _asset; } // null until it has succeeded

private:
    void Take(std::shared_ptr<Asset> asset);

    std::shared_ptr<Asset> _asset;
};

// The accessors return null before the item has succeeded. Models and materials are new copies,
// which the caller may change; the others are shared.

struct Qelm_LoaderItemModel : Qelm_LoaderItem<engine::Model, Qelm_LoaderItemTypes::MODEL> {
    using Qelm_LoaderItem::Qelm_LoaderItem;
    engine::SceneObject* GetModel(engine::SceneObject* parent = nullptr) const;
};
struct Qelm_LoaderItemSprite : Qelm_LoaderItem<engine::Sprite, Qelm_LoaderItemTypes::SPRITE> {
    using Qelm_LoaderItem::Qelm_LoaderItem;
    std::shared_ptr<const engine::Sprite> GetSprite() const { return asset(); }
};
struct Qelm_LoaderItemMaterial : Qelm_LoaderItem<engine::Material, Qelm_LoaderItemTypes::MATERIAL> {
    using Qelm_LoaderItem::Qelm_LoaderItem;
    std::shared_ptr<engine::Material> GetMaterial() const;
};
struct Qelm_LoaderItemAnimatorController
    : Qelm_LoaderItem<engine::AnimatorController, Qelm_LoaderItemTypes::ANIMATOR_CONTROLLER> {
    using Qelm_LoaderItem::Qelm_LoaderItem;
    std::shared_ptr<const engine::AnimatorController> GetAnimatorController() const {
        return asset();
    }
};
struct Qelm_LoaderItemSound : Qelm_LoaderItem<engine::AudioClip, Qelm_LoaderItemTypes::SOUND> {
    using Qelm_LoaderItem::Qelm_LoaderItem;
    std::shared_ptr<const engine::AudioClip> GetAudioClip() const { return asset(); }
};
