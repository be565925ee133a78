#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "data/ItemType.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "engine/core/Callback.h"
#include "rooms/objects/ObjectRoomHistory.h"

#include <string>
#include <vector>

class ObjectRoomController;

// Whether a part accepts one kind of paint, and whether the next paint of that kind is put there.
struct SelectedObjectLayerData {
    bool allow = false;
    bool isSelected = false; // only where `allow` is set
};

// A part of the selected object that the player may paint.
struct SelectedObjectEditableLayerState {
    MaterialStructObjCat materialObjCat;
    int indexInPanel = 0; // its index among the parts that may be painted
    int layerId = 0;      // its index among all parts of the object
    SelectedObjectLayerData colorData, textureData, stickerData;
    bool hideUILayer = false; // the player has not unlocked it yet

    // Null if `itemType` isn't a paint.
    SelectedObjectLayerData* GetLayerData(ItemType itemType);
    const SelectedObjectLayerData* GetLayerData(ItemType itemType) const {
        return const_cast<SelectedObjectEditableLayerState*>(this)->GetLayerData(itemType);
    }
};

// The object that is selected while the room is edited, and which of its parts are painted next.
// Paints are colours, textures and stickers. A part that is chosen for one kind is also chosen for
// the others, if it accepts them. The parts of a wall are painted together until the player may
// paint them one by one.
class SelectedObjectManager : public engine::Trackable, public IReceiveTrama {
public:
    using Layer = SelectedObjectEditableLayerState;

    SelectedObjectManager();

    // Also raised when the selected object looks different: panels then draw it again.
    inline static engine::Event<ObjectRoomController&> OnObjectSelected;
    inline static engine::Event<> OnObjectUnselected;
    inline static engine::Event<ItemType, int /* indexInPanel */> OnUpdateLayerSelected;

    // False: no other object can be selected.
    bool flagSelectObjectActive = true;

    void SetObjectSelected(ObjectRoomController& object);
    void CleanObjectSelected();
    ObjectRoomController* GetObjectSelected() const { return _objectSelected; }

    // --- Parts ---
    const std::vector<Layer>& listEditableLayers() const { return _listEditableLayers; }
    std::vector<Layer> GetLayersSelected(ItemType itemType) const;
    bool HasItemTypeLayerSelected(ItemType itemType) const;

    // How the selected object will look, including the paints that the server hasn't answered yet.
    // The object's record has the look that everybody sees.
    const ObjectRoomHistory::Materials& looks() const;

    // --- What the player taps ---
    void OnMouseDownLayer(ItemType itemType, int indexInPanel); // a part: it is painted next
    void OnMouseDownChangeLayer(ItemType itemType, int id);     // a paint, by its catalog id
    void Undo(ItemType itemType);
    void Redo(ItemType itemType);

    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

private:
    using Looks = ObjectRoomHistory::Materials;

    void CreateListEditableColors();
    void HideWhatIsLocked();
    void SelectByDefault();

    struct Range;
    static const Range WallSurfaces, WallSkirtings, WallStickers;
    void Select(ItemType itemType, Range range);
    void SelectGroupOf(ItemType itemType, int index);
    void SelectFirst(ItemType itemType);
    void Unselect(ItemType itemType);
    void AlignOthersTo(ItemType itemType);
    bool IsWall() const;

    ObjectRoomHistory& BeginChange();
    void Show(const Looks* looks, ItemType itemType);
    void OnAnswer(const std::string& idInstance, bool isRefused);

    engine::Ref<ObjectRoomController> _objectSelected;
    std::vector<Layer> _listEditableLayers;

    struct Asked {
        std::size_t answers = 0; // still to come; until then the history has the wanted look
        bool isRefused = false;  // the server has refused a request
        ObjectRoomHistory before;
    };
    Asked _asked; // requests to paint the selected object
};
