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

// Base of the steps in rooms. The player who opens a panel that leads elsewhere ends the guide; who
// closes the panel in which the step takes place is led there again. It begins when the room is
// ready.
class TutorialMissionGoAbstractRoomStep : public TutorialMissionGoAbstractStep {
public:
    void Start() final;

protected:
    // NONE: the step takes no notice of panels. AVATAR_PANEL: it takes place in the room itself, so
    // bag and store are closed, and whichever panel opens ends the guide.
    explicit TutorialMissionGoAbstractRoomStep(UI_ElementType ownPanel) : _ownPanel(ownPanel) {}

    virtual void OnStart() = 0;

    static CurrentRoom& room();
    static UI_RoomReferences& references();

    // With the hand, until the step ends or points at something else.
    void PointAt(const UI_TutorialHand::Place& target, const UI_TutorialHand::Place& to = {});
    void PointAt(engine::Button* button);
    // The same for what is another widget from time to time, as the card of an item, or another
    // place when the view moves.
    struct Way {
        UI_TutorialHand::Place from, to;
    };
    using FindWay = std::function<Way()>;
    void PointAt(FindWay find);
    // The first card in sight that will do; null: none. The player may have scrolled.
    template<class List, class Condition>
    static engine::SceneObject* FindCard(const List& list, Condition willDo) {
        for (const auto& card : list.cards()) {
            if (IsInSight(card.object()) && willDo(card)) return &card.object();
        }
        return nullptr;
    }
    // Also those in which there is nothing for the selected object.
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
