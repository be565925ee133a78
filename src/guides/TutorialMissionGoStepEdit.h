#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "data/ItemType.h"
#include "guides/Presenter.h"
#include "guides/TutorialMissionGoAbstractRoomStep.h"
#include "tutorials/TutorialMissionStepsId.h"

#include <string>
#include <string_view>
#include <vector>

class ObjectRoomController;

// What can be done to the room's objects: placing, moving, turning, painting and removing them
// while the bag is open, and playing with them while it isn't.
//
// Some of these steps only point: whoever has started the guide knows when it is done, and stops
// it.
class TutorialMissionGoStepEdit : public TutorialMissionGoAbstractRoomStep {
public:
    static std::unique_ptr<TutorialMissionGoAbstractStep> Make(TutorialMissionStepsId step);

protected:
    void OnStart() override;

private:
    using Self = TutorialMissionGoStepEdit;
    using Objects = std::vector<ObjectRoomController*>;
    using Begin = void (*)(Self& self);
    TutorialMissionGoStepEdit(UI_ElementType ownPanel, Begin begin)
        : TutorialMissionGoAbstractRoomStep(ownPanel), _begin(begin) {}

    static Objects OnFloor(); // furniture that stands
    void Refuse(std::string_view key);
    void StayInTab(ItemType tab);
    void OnTab(int tab);
    void CloseBagAtEnd(); // of the guide: the player has done what he opened it for

    // --- With one of these objects: the selected one, or the player is to select the first ---
    void WithSelected(const Objects& objects, std::string_view keyForNone, void (Self::*then)());
    void PointAtUnselected();
    void OnObjectSelected(ObjectRoomController& object);
    void HoldSelection();
    void PaintSelected(ItemType paint, int card, int worn = -1);
    void ChangeColor() { PaintSelected(ItemType::COLOR, 4); }
    void ChangeTexture();
    void ChangeSticker();
    void Turn();

    // --- With the first of them that a finger can reach, to which the view glides ---
    void WithFirst(const Objects& objects, std::string_view keyForNone, void (Self::*then)());
    void PointAtObject();
    void MoveObject();
    void RemoveObject();
    void OnRemoved(const Qelm_AbstractIncomingTrama& trama);

    // --- Out of the bag ---
    void PlaceFromBag();
    static Way OutOfBag();

    void OnDone(const Qelm_AbstractIncomingTrama&) { Complete(); }
    void OnMoved(const Qelm_AbstractIncomingTrama& trama) {
        if (trama.state() == Qelm_TramaResult::OPERATION_SUCCEED) Complete();
    }
    void OnAdded(const Qelm_AbstractIncomingTrama&) { Retry(); }

    Begin _begin;
    Presenter::Anchor _refusesAt = Presenter::Anchor::UPPER_LEFT;
    int _tab = -1;                         // in which it takes place; -1: any
    std::vector<std::string> _idInstances; // that may be selected
    void (Self::*_whenSelected)() = nullptr;
    engine::Ref<ObjectRoomController> _object; // at which it points
    bool _isRemoving = false;
    int _timesFull = 0; // nothing has found room, one time after the other
};
