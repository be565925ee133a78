#pragma once

#include "Scripts/Qelm_Framework/Qelm_Loader.h"
#include "engine/ui/Sprite.h"

namespace engine {
class Picture;
}

// Shows a picture by its key, and a spinner until it has loaded. templates/LoadedPicture.xml has
// all the parts.
class Load2DObject : public engine::Component, public IReceiveLoadedItem {
public:
    void Fields(engine::FieldList& f) override;

    virtual void Load(std::string_view nameAsset);
    bool isLoaded() const { return _isLoaded; }
    engine::Picture& imageContainer() const { return *_imageContainer; }

    // Raised with true and the picture, or with false after a failure: then the spinner stays.
    engine::Event<bool, engine::SpriteRef> OnLoadingImageComplete;

    // Stops waiting for the picture. For cards that go back to their pool.
    virtual void Cancel();

    void ShowLoader() { SetLoading(true); }
    void HideLoader() { SetLoading(false); }

    void ReceiveLoadedItem(Qelm_LoaderAbstractItem& item) override;

private:
    void SetLoading(bool loading);
    void Unsuscribe();

    engine::Ref<engine::Picture> _imageContainer;
    engine::Ref<engine::SceneObject> _loaderAnimation;
    std::string _nameAsset;
    bool _isLoaded = false;
};
