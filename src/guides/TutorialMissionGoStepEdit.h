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

// Leads the player to place, move, turn, paint or remove the room's objects while the bag is open,
// or to play with them while it isn't.
//
// In some steps the hand only points: they never complete, and whoever has started the guide stops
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

    static Objects OnFloor(); // free-standing furniture, chairs included
    static Objects Loose();   // those of them that can be moved: they carry nothing
    void Refuse(std::string_view key);
    void StayInTab(ItemType tab);
    void OnTab(int tab);
    void CloseBagAtEnd(); // the player opened the bag only for the guide

    // --- On the selected object; if it is none of `objects`, the player has to select one ---
    void WithSelected(const Objects& objects, std::string_view keyForNone, void (Self::*then)());
    void PointAtUnselected();
    void OnObjectSelected(ObjectRoomController& object);
    void HoldSelection();
    void PaintSelected(ItemType paint, int card, int worn = -1);
    void ChangeColor() { PaintSelected(ItemType::COLOR, 4); }
    void ChangeTexture();
    void ChangeSticker();
    void Turn();

    // --- On the first object that a finger can reach; the view glides there ---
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
    int _tab = -1;                         // the bag's tab where the step takes place; -1: any
    std::vector<std::string> _idInstances; // the objects that may be selected
    void (Self::*_whenSelected)() = nullptr;
    engine::Ref<ObjectRoomController> _object; // the object to point at
    bool _isRemoving = false;
    int _timesFull = 0; // consecutive attempts that found no room for any object
};
