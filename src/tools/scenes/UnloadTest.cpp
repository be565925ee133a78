/*
 * Takes one model through two separate ways of loading and releasing, with a button for each
 * stage. The loader's way is to subscribe and load, get an instance, destroy it and clean the
 * cache. The engine's way keeps a shared handle to the loaded asset and makes instances from it;
 * Unload then destroys the instance, drops the handle and has the unused assets released. The two
 * ways share only the model's name.
 */
#include "Scripts/Qelm_Framework/Qelm_Loader.h"
#include "engine/assets/Assets.h"
#include "engine/core/Fields.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/render/Model.h"
#include "tools/scenes/ActionButtons.h"

using engine::Assets;
using engine::Log;
using engine::Model;
using engine::SceneObject;

namespace {

// Used as the loader's id and as the key in the engine's assets, so the model must be known under
// this name to both.
constexpr const char* modelName = "BigCube";

// Loads and releases a model, through the loader and through the engine's assets, to see what stays
// in memory.
class UnloadTest : public engine::Component, public IReceiveLoadedItem {
public:
    void Fields(engine::FieldList& f) override { f("_buttons", _buttons); }

    void ReceiveLoadedItem(Qelm_LoaderAbstractItem&) override {
        // LoadModel subscribes at every press, so the subscription is ended with the answer.
        Qelm_Loader::Instance().Unsuscribe(this, modelName);
        Log(std::string(modelName) + " Loaded");
    }

protected:
    void OnStarted() override {
        using Self = UnloadTest;
        AddButtons(*_buttons, {{"LoadModel", {this, &Self::LoadModel}},
                               {"InstanceModel", {this, &Self::InstanceModel}},
                               {"DestroyModel", {this, &Self::DestroyModel}},
                               {"ClearCache", {this, &Self::ClearCache}},
                               {"LoadAddressable", {this, &Self::LoadAddressable}},
                               {"CreateAddressableModel_", {this, &Self::CreateAddressableModel_}},
                               {"CreateAddressableModel", {this, &Self::CreateAddressableModel}},
                               {"DestroyAddressableModel", {this, &Self::DestroyAddressableModel}},
                               {"Unload", {this, &Self::Unload}}});
    }

private:
    using Handle = std::shared_ptr<Model>;

    // --- By the loader ---
    void LoadModel() {
        Qelm_Loader::Instance().Suscribe(this, modelName);
        Qelm_Loader::Instance().LoadItem<Qelm_LoaderItemModel>(modelName);
    }
    // _model refers to the latest instance, and that is the one DestroyModel destroys.
    void InstanceModel() { _model = Qelm_Loader::Instance().GetModel(modelName, &object()); }
    void DestroyModel() {
        if (_model) _model->Destroy();
    }
    void ClearCache() { Qelm_Loader::Instance().CleanItemsCache(); }

    // --- By the engine ---
    void LoadAddressable() {
        world().System<Assets>().Load<Model>(modelName, {this, &UnloadTest::OnLoaded});
    }
    void OnLoaded(Handle model) {
        Log(model ? "OnLoaded Succeed" : "OnLoaded Error");
        // Keeping the handle keeps the asset in use. A failed load leaves an earlier handle in
        // place.
        if (model) _objHandle = std::move(model);
    }
    void CreateAddressableModel_() {
        // Makes the instance at once from the handle that is held, without another load.
        if (_objHandle) _modelAddressable = &_objHandle->Instantiate(world());
    }
    void CreateAddressableModel() {
        // Only asks that LoadAddressable has succeeded before. The instance itself comes from the
        // handle of the new load, which OnInstantiated receives and gives up when it returns.
        if (!_objHandle) return;
        world().System<Assets>().Load<Model>(modelName, {this, &UnloadTest::OnInstantiated});
    }
    void OnInstantiated(Handle model) {
        if (!model) return engine::LogError("Failed to instantiate addressable.");
        _modelAddressable = &model->Instantiate(world());
    }
    void DestroyAddressableModel() {
        if (_modelAddressable) _modelAddressable->Destroy();
    }

    void Unload() { StartRoutine(UnloadAddressable()); }
    engine::Routine UnloadAddressable() {
        DestroyAddressableModel();
        // Lets the frame end between destroying the instance and dropping the asset that it was
        // made from.
        co_await engine::EndOfFrame();
        if (_objHandle) {
            Log("Unload");
            // Has to come before ReleaseUnused: as long as this handle shares the model, it still
            // has an owner.
            _objHandle = nullptr;
        }
        // Runs without a handle as well, so the button can also be used after the loader's cache
        // was cleaned.
        world().System<Assets>().ReleaseUnused();
        Log("Garbage Collected and Unused Assets Unloaded");
    }

    engine::Ref<SceneObject> _buttons, _model, _modelAddressable;
    Handle _objHandle;
};
ENGINE_COMPONENT(UnloadTest);

} // namespace
