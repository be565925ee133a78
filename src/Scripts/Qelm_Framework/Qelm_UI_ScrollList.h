#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractCardController.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"
#include "Scripts/Qelm_Framework/Qelm_UI_DragManager.h"

#include <vector>

namespace engine {
class GridLayout;
class LinearLayout;
} // namespace engine

// Lets a long list get by with a few cards: a card that has left the window on one side comes back
// on the other with the next item, while the contents are moved so that nothing seems to jump. What
// the cards show is up to Qelm_UI_AbstractUIElementWithScroll.
class Qelm_UI_ScrollList : public Qelm_UI_AbstractElement {
public:
    void Fields(engine::FieldList& f) override;

    void Open() override; // an open list is not opened again
    void Close() override;

    // Loads the data anew, and shows it from item `firstIndex` on.
    void ShowObjects() { ShowObjects(0); }
    virtual void ShowObjects(int firstIndex);

    int GetAmountElements() const { return static_cast<int>(_listCards.size()); } // live cards
    void ResetPosition() { _dragBagManager->ResetPosition(); }
    void DragOneCardLeft() { DragOneCard(-1); }
    void DragOneCardRight() { DragOneCard(1); }
    int GetAmountHorizontalElementsOnGridLayout() const;

protected:
    void OnCreated() override;
    void OnUpdate() override;

    // Takes in items that were added at the end: the cards that are shown stay as they are.
    void RefreshObjects();

    // Returns all cards to their pool.
    virtual void CleanViewportOfSnaphots();

    // --- For the layer that knows the data ---
    virtual int LoadElements() = 0; // returns the number of items
    virtual Qelm_UI_Card& TakeCard() = 0;
    virtual void FillCard(Qelm_UI_Card& card, int index) = 0;
    virtual void GiveBack(Qelm_UI_Card& card) = 0;

    void FadeInCards(float delayOfEach, float time);

    void CardPressed(Qelm_UI_Card& card);
    bool CardReleased(); // true: it was a choice; false: the end of a scroll

    engine::Ref<engine::SceneObject> _content;
    engine::Ref<Qelm_UI_DragManager> _dragBagManager;
    int _maxCards = 12; // how many cards exist at a time
    float _toleranceToDeselectObjectByDragging =
        1;                                 // in cards; a press that moves further is a scroll
    float _limitAmountCardSpaceToSwap = 3; // how many cards leave the window before one is reused
    bool _useGrid = false;

    std::vector<engine::Ref<Qelm_UI_Card>> _listCards; // in the order of the data
    engine::Ref<Qelm_UI_Card> _cardSelected;           // the card that was pressed last
    int _index = 0;                                    // the index of the first card's item
    float _widthCard = 0, _heightCard = 0;

private:
    enum class Side { Front, Back };

    void DragOneCard(int direction);
    void AddCard(int index, Side side);
    float RemoveCard(Side side); // returns the card's length along the list
    float LengthOf(const Qelm_UI_Card& card) const;
    bool isVertical() const { return _dragBagManager->GetTypeDrag() == TYPE_DRAG::VERTICAL; }
    int RowLength() const { return _useGrid ? GetAmountHorizontalElementsOnGridLayout() : 1; }

    void NoticeScroll(); // ends the choice once the finger has moved too far for one
    void CheckSwapping();
    void SwappingLeft();
    void SwappingRight();
    void SwappingTop();
    void SwappingDown();
    void MoveUnseen(float offset);

    int _amount = 0; // the number of items
    float _spacing = 0;
    bool _isSelecting = false; // the press may still become a choice
    engine::Ref<engine::GridLayout> _gridLayoutGroup;
    engine::Ref<engine::RectTransform> _contentRect, _viewPortRect;
};
