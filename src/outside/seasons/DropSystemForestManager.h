#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "engine/core/Fields.h"
#include "outside/AbstractStationManager.h"

#include <map>
#include <string>
#include <vector>

class GenericDropSystemController;
struct CollectedDrop;
struct DropSystemDropInstanceData;
struct DropSystemGenericPool;

// What lies in the forest and the park to be picked up: chests all year, and what the seasons
// bring. The server says what lies where and who has got it.
//
// The file has a template for each kind of drop, named as the server names it
// (content/panels/outside/Drops.xml); the places are the area model's.
class DropSystemForestManager final : public AbstractStationManager, public IReceiveTrama {
public:
    void Fields(engine::FieldList& f) override {
        f("_dropTemplates", _dropTemplates)("_dropContainer", _dropContainer);
    }
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

    const std::vector<engine::Ref<GenericDropSystemController>>& lying() const {
        return _listCurrentActiveDrops;
    }

protected:
    void OnStarted() override;

private:
    void AddDrop(const DropSystemDropInstanceData& drop, bool flagSound);
    void RemoveDrop(const DropSystemDropInstanceData& drop);
    void OnCollected(const CollectedDrop& collected);

    engine::SceneObject* FindSpot(const std::string& name) const;
    DropSystemGenericPool* FindPool(const std::string& namePrefab) const; // null: no such drop
    // Null when it isn't shown.
    GenericDropSystemController* Find(const DropSystemDropInstanceData& drop) const;
    GenericDropSystemController* Take(const DropSystemDropInstanceData& drop); // out of the list

    engine::Ref<engine::SceneObject> _dropTemplates, _dropContainer;
    std::map<std::string, engine::Ref<DropSystemGenericPool>> _mapPools;
    std::vector<engine::Ref<GenericDropSystemController>> _listCurrentActiveDrops;
};
