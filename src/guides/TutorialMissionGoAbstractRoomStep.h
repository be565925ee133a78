#pragma once

#include "Scripts/Qelm_Framework/UI_ElementType.h"
#include "Scripts/Qelm_Framework/UI_TutorialHand.h"
#include "tutorials/TutorialMissionGoAbstractStep.h"

#include <functional>

class CurrentRoom;
class Qelm_UI_AbstractElement;
class UI_RoomReferences;

namespace engine {
class Button;
class SceneObject;
} // namespace engine

// Base of the steps in rooms. If the player opens a panel that leads elsewhere, the guide ends; if
// he closes the panel in which the step takes place, he is led there again. The step begins when
// the room is ready.
class TutorialMissionGoAbstractRoomStep : public TutorialMissionGoAbstractStep {
public:
    void Start() final;

protected:
    // ownPanel: the panel in which the step takes place. AVATAR_PANEL: it takes place in the room
    // itself, so bag and store are closed, and any panel that opens ends the guide. NONE: the step
    // ignores panels.
    explicit TutorialMissionGoAbstractRoomStep(UI_ElementType ownPanel) : _ownPanel(ownPanel) {}

    virtual void OnStart() = 0;

    static CurrentRoom& room();
    static UI_RoomReferences& references();

    // Points with the hand, until the step ends or points at something else.
    void PointAt(const UI_TutorialHand::Place& target, const UI_TutorialHand::Place& to = {});
    void PointAt(engine::Button* button);
    // For targets that change, such as an item's card in a list, or a spot in a view that moves:
    // `find` is called again and again.
    struct Way {
        UI_TutorialHand::Place from, to;
    };
    using FindWay = std::function<Way()>;
    void PointAt(FindWay find);
    // The first card for which `willDo` is true, among those that aren't scrolled out of view.
    template<class List, class Condition>
    static engine::SceneObject* FindCard(const List& list, Condition willDo) {
        for (const auto& card : list.cards()) {
            if (IsInSight(card.object()) && willDo(card)) return &card.object();
        }
        return nullptr;
    }
    // Enables all tabs of the bag, even those with nothing for the selected object.
    void OpenAllBagTabs();

private:
    void OnOpenPanel(Qelm_UI_AbstractElement& panel);
    void OnClosePanel(Qelm_UI_AbstractElement& panel);
    bool IsOwn(const Qelm_UI_AbstractElement& panel) const;

    void Follow();
    static bool IsInSight(const engine::SceneObject& card);

    UI_ElementType _ownPanel;
    FindWay _find;
};
