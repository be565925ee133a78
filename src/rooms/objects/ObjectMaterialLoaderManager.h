#pragma once

#include "Scripts/Qelm_Framework/Qelm_Loader.h"

#include <map>
#include <set>
#include <string>

class ObjectRoomController;

// Gives the parts of one object their materials, each as soon as its assets have been loaded. Until
// then a part keeps its old one.
class ObjectMaterialLoaderManager : public engine::Trackable, public IReceiveLoadedItem {
public:
    explicit ObjectMaterialLoaderManager(ObjectRoomController& object)
        : _objectRoomController(object) {}

    // The invalid material shows that the object cannot be placed where it is.
    void ApplyMaterialToPart(int index, bool flagInvalidMaterial);

    void ReceiveLoadedItem(Qelm_LoaderAbstractItem& item) override;

private:
    struct MaterialData {
        std::string nameMaterial; // the asset that is waited for
        bool invalidMaterial = false;
    };

    void WaitFor(const std::string& source);
    void Put(int index, bool flagInvalidMaterial, std::shared_ptr<engine::Material> material);

    ObjectRoomController& _objectRoomController;
    std::map<int, MaterialData> _waiting; // by the part's index
    std::set<std::string> _awaited;
};
