#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "data/ItemType.h"
#include "data/catalogs/ObjectCatalogItem.h"
#include "engine/core/Callback.h"
#include "rooms/objects/ObjectRoomHistory.h"

#include <string>
#include <vector>

class ObjectRoomController;

// Whether a part takes colours, textures or stickers, and whether the next one goes there.
struct SelectedObjectLayerData {
    bool allow = false;
    bool isSelected = false; // only what allows it
};

// A part of the selected object that the player may paint.
struct SelectedObjectEditableLayerState {
    MaterialStructObjCat materialObjCat;
    int indexInPanel = 0; // its place in the list
    int layerId = 0;      // its place among all parts of the object
    SelectedObjectLayerData colorData, textureData, stickerData;
    bool hideUILayer = false; // the player has not unlocked it yet

    // Null when that is no paint.
    SelectedObjectLayerData* GetLayerData(ItemType itemType);
    const SelectedObjectLayerData* GetLayerData(ItemType itemType) const {
        return const_cast<SelectedObjectEditableLayerState*>(this)->GetLayerData(itemType);
    }
};

// The object that is selected while the room is edited, and which of its parts are painted next.
// Paints are colours, textures and stickers; all three work on the same parts where these take
// them. The parts of walls go together until the player has unlocked them one by one.
class SelectedObjectManager : public engine::Trackable, public IReceiveTrama {
public:
    using Layer = SelectedObjectEditableLayerState;

    SelectedObjectManager();

    // Also raised when the selected object looks different: whoever shows it draws it anew.
    inline static engine::Event<ObjectRoomController&> OnObjectSelected;
    inline static engine::Event<> OnObjectUnselected;
    inline static engine::Event<ItemType, int /* indexInPanel */> OnUpdateLayerSelected;

    // While it is off, no other object can be selected.
    bool flagSelectObjectActive = true;

    void SetObjectSelected(ObjectRoomController& object);
    void CleanObjectSelected();
    ObjectRoomController* GetObjectSelected() const { return _objectSelected; }

    // --- Parts ---
    const std::vector<Layer>& listEditableLayers() const { return _listEditableLayers; }
    std::vector<Layer> GetLayersSelected(ItemType itemType) const;
    bool HasItemTypeLayerSelected(ItemType itemType) const;

    // How the selected object is to look: with the paints that the server has not answered yet. Its
    // record has the look that everybody sees.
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
        std::size_t answers = 0; // that are still to come; the wished look is the history's newest
        bool isRefused = false;  // one of them was
        ObjectRoomHistory before;
    };
    Asked _asked; // to paint the selected object
};
