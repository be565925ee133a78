/*
 * Requests a sprite from the shared loader and shows it on arrival. _nameAsset holds the key of
 * the latest request, and items with another id are ignored. While loading, the picture is hidden
 * through its opacity.
 */
#include "Scripts/Qelm_Framework/Load2DObject.h"

#include "engine/ui/Picture.h"

ENGINE_COMPONENT(Load2DObject);

void Load2DObject::Fields(engine::FieldList& f) {
    f("_imageContainer", _imageContainer);
    f.Optional("_loaderAnimation", _loaderAnimation);
}

void Load2DObject::Load(std::string_view nameAsset) {
    // Must come before _nameAsset changes, because it unsubscribes under the old key.
    Unsuscribe();
    _isLoaded = false;
    _nameAsset = nameAsset;
    ShowLoader();
    Qelm_Loader& loader = Qelm_Loader::Instance();
    // Subscribing before the request means that an answer given during LoadItem would not be
    // missed.
    loader.Suscribe(this, _nameAsset);
    loader.LoadItem<Qelm_LoaderItemSprite>(_nameAsset);
}

void Load2DObject::Unsuscribe() {
    if (!_nameAsset.empty()) Qelm_Loader::Instance().Unsuscribe(this, _nameAsset);
}

void Load2DObject::Cancel() {
    Unsuscribe();
    _nameAsset.clear();
    _imageContainer->SetOpacity(1);
}

void Load2DObject::ReceiveLoadedItem(Qelm_LoaderAbstractItem& item) {
    if (item.id() != _nameAsset) return; // from an earlier Load
    if (!item.hasSucceeded()) return OnLoadingImageComplete.Invoke(false, nullptr);
    Unsuscribe();
    const auto* loaded = dynamic_cast<const Qelm_LoaderItemSprite*>(&item);
    if (!loaded) return;
    HideLoader();
    _imageContainer->SetSprite(loaded->GetSprite());
    _isLoaded = true;
    OnLoadingImageComplete.Invoke(true, loaded->GetSprite());
}

void Load2DObject::SetLoading(bool loading) {
    if (_loaderAnimation) _loaderAnimation->SetActive(loading);
    _imageContainer->SetOpacity(loading ? 0.0f : 1.0f);
}
