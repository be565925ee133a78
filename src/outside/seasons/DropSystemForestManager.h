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

// Things that players pick up in the forest and the park: chests all year, and others in their
// season. The server says where they lie and who has got them.
//
// content/panels/outside/Drops.xml has a template for each kind of drop, named as the server names
// it. The places where drops lie are in the area's model.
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
    DropSystemGenericPool* FindPool(const std::string& namePrefab) const; // null: an unknown kind
    // The object that shows this drop; null: none does.
    GenericDropSystemController* Find(const DropSystemDropInstanceData& drop) const;
    // The same, but also removes the object from the list.
    GenericDropSystemController* Take(const DropSystemDropInstanceData& drop);

    engine::Ref<engine::SceneObject> _dropTemplates, _dropContainer;
    std::map<std::string, engine::Ref<DropSystemGenericPool>> _mapPools;
    std::vector<engine::Ref<GenericDropSystemController>> _listCurrentActiveDrops;
};
