/*
 * Drives an item through its states. Load starts the asset system or repeats a result that is
 * already there; Take receives the asset, and EndLoading records the outcome and raises the shared
 * event. Repeated requests during a load are thus answered by its single result.
 */
#include "Scripts/Qelm_Framework/Qelm_LoaderItem.h"

#include "engine/animation/AnimatorController.h"
#include "engine/assets/Assets.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/World.h"
#include "engine/render/Material.h"
#include "engine/render/Model.h"
#include "engine/ui/Sprite.h"

void Qelm_LoaderAbstractItem::Load() {
    switch (_state) {
    case Qelm_LoaderItemState::LOADING:
        break;
    case Qelm_LoaderItemState::NONE:
    case Qelm_LoaderItemState::FAILED:
        // Set before StartLoading, so that a result arriving within that call isn't overwritten by
        // LOADING.
        _state = Qelm_LoaderItemState::LOADING;
        StartLoading();
        break;
    case Qelm_LoaderItemState::SUCCEED:
    case Qelm_LoaderItemState::ERROR:
        OnItemLoadedResult.Invoke(*this);
        break;
    }
}

void Qelm_LoaderAbstractItem::EndLoading(bool succeeded) {
    // The state comes before the event, since receivers ask for it.
    _state = succeeded ? Qelm_LoaderItemState::SUCCEED : Qelm_LoaderItemState::FAILED;
    OnItemLoadedResult.Invoke(*this);
}

void Qelm_LoaderAbstractItem::AddTempUsefullData(std::string_view key, std::string value) {
    _tempUsefulData.insert_or_assign(std::string(key), std::move(value));
}

// Points into the item's map: a new value for the same key changes the text behind it.
const std::string* Qelm_LoaderAbstractItem::GetTempUsefullData(std::string_view key) const {
    const auto found = _tempUsefulData.find(key);
    return found == _tempUsefulData.end() ? nullptr : &found->second;
}

template<class Asset, Qelm_LoaderItemTypes Type>
void Qelm_LoaderItem<Asset, Type>::StartLoading() {
    engine::World::Current().System<engine::Assets>().Load<Asset>(id(),
                                                                  {this, &Qelm_LoaderItem::Take});
}

template<class Asset, Qelm_LoaderItemTypes Type>
void Qelm_LoaderItem<Asset, Type>::Take(std::shared_ptr<Asset> asset) {
    // Stored before EndLoading, whose event may lead a receiver to use the asset at once. Null
    // counts as FAILED, which a later Load tries again.
    _asset = std::move(asset);
    EndLoading(_asset != nullptr);
}

// The template's loading methods are defined here and not in the header, so each asset kind needs
// its instantiation here to link.
template class Qelm_LoaderItem<engine::Model, Qelm_LoaderItemTypes::MODEL>;
template class Qelm_LoaderItem<engine::Sprite, Qelm_LoaderItemTypes::SPRITE>;
template class Qelm_LoaderItem<engine::Material, Qelm_LoaderItemTypes::MATERIAL>;
template class Qelm_LoaderItem<engine::AnimatorController,
                               Qelm_LoaderItemTypes::ANIMATOR_CONTROLLER>;
template class Qelm_LoaderItem<engine::AudioClip, Qelm_LoaderItemTypes::SOUND>;

engine::SceneObject* Qelm_LoaderItemModel::GetModel(engine::SceneObject* parent) const {
    return asset() ? &asset()->Instantiate(engine::World::Current(), parent) : nullptr;
}

// The item keeps its own material; a clone keeps one caller's changes from the others.
std::shared_ptr<engine::Material> Qelm_LoaderItemMaterial::GetMaterial() const {
    return asset() ? asset()->Clone() : nullptr;
}
