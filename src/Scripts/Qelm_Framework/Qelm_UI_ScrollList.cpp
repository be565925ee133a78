/*
 * Shows a long list with at most _maxCards live cards, which are moved from one end to the other
 * as the list scrolls. _listCards keeps the order of the data, and _index is normally the data
 * index of its first card. ShowObjects loads the data and fills the first cards; from then on
 * OnUpdate checks whether enough is hidden on one side and swaps a card or a row. Each swap ends
 * in MoveUnseen, which makes up for the change in layout, so the player sees no jump. A press
 * counts as a choice only if the list has hardly moved meanwhile.
 */
#include "Scripts/Qelm_Framework/Qelm_UI_ScrollList.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Layout.h"
#include "engine/ui/RectTransform.h"

#include <algorithm>
#include <cmath>

using engine::RectTransform;
using engine::Vec2;

void Qelm_UI_ScrollList::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractElement::Fields(f);
    f("_viewPort", _viewPortRect)("_content", _content);
    f.Optional("_dragBagManager", _dragBagManager); // usually the one on the window
    f("_maxCards", _maxCards)("_useGrid", _useGrid);
    f("_toleranceToDeselectObjectByDragging", _toleranceToDeselectObjectByDragging);
    f("_limitAmountCardSpaceToSwap", _limitAmountCardSpaceToSwap);
}

void Qelm_UI_ScrollList::OnCreated() {
    Qelm_UI_AbstractElement::OnCreated();
    if (!_dragBagManager) _dragBagManager = _viewPortRect->GetComponent<Qelm_UI_DragManager>();
    _contentRect = _content->GetComponent<RectTransform>();
    _gridLayoutGroup = _content->GetComponent<engine::GridLayout>();
    if (const auto* row = _content->GetComponent<engine::LinearLayout>()) _spacing = row->spacing();
    // A grid's spacing replaces that of a row or column; only the part along the scrolling
    // direction matters.
    if (_useGrid && _gridLayoutGroup) {
        const Vec2 spacing = _gridLayoutGroup->spacing();
        _spacing = isVertical() ? spacing.y : spacing.x;
    }
}

void Qelm_UI_ScrollList::Open() {
    // Unlike in the base class, opening an open list does nothing.
    if (!isOpen()) Qelm_UI_AbstractElement::Open();
}

void Qelm_UI_ScrollList::Close() {
    // Ends a drag in progress before the container is switched off.
    _dragBagManager->MouseUp();
    Qelm_UI_AbstractElement::Close();
}

int Qelm_UI_ScrollList::GetAmountHorizontalElementsOnGridLayout() const {
    return _gridLayoutGroup ? _gridLayoutGroup->Columns(1, _contentRect->Width()) : 1;
}

void Qelm_UI_ScrollList::DragOneCard(int direction) {
    if (_listCards.empty()) return;
    const float width = _listCards.front()->GetComponent<RectTransform>()->Width();
    // A direction of -1 with a card width of 200 moves the target 200 to the left, even beyond the
    // bounds.
    _dragBagManager->AddPositionx(static_cast<float>(direction) * width);
}

// --- Cards ---

void Qelm_UI_ScrollList::ShowObjects(int firstIndex) {
    // The old cards go back before LoadElements replaces the data they were filled from.
    CleanViewportOfSnaphots();
    _amount = LoadElements();
    // With no data this gives 0, and no card is added below.
    firstIndex = std::clamp(firstIndex, 0, std::max(0, _amount - 1));
    // Rows must start at their first item: index 7 in rows of 3 becomes 6.
    if (isVertical()) firstIndex -= firstIndex % RowLength();
    const int shown = std::min(_maxCards, _amount - firstIndex);
    for (int i = 0; i < shown; ++i) {
        AddCard(firstIndex + i, Side::Back);
    }
    _index = firstIndex;
    // Near the end of the data, the cards that are left over show the items before `firstIndex`.
    while (_index > 0 && GetAmountElements() + RowLength() <= _maxCards) {
        // With 20 items, 8 cards and a start at 15 in a single row, 5 cards show 15 to 19; three
        // swaps then add 14, 13 and 12 in front, and _index ends at 12.
        isVertical() ? SwappingDown() : SwappingRight();
    }
}

// Live cards keep the items they were given; only missing cards are added at the end. With _index
// 4, 6 of 8 cards live and 11 items now, min(8, 7) allows one more, for item 10.
void Qelm_UI_ScrollList::RefreshObjects() {
    _amount = LoadElements();
    while (GetAmountElements() < std::min(_maxCards, _amount - _index)) {
        AddCard(_index + GetAmountElements(), Side::Back);
    }
}

void Qelm_UI_ScrollList::CleanViewportOfSnaphots() {
    _index = 0;
    _isSelecting = false;
    while (!_listCards.empty()) {
        RemoveCard(Side::Back);
    }
}

void Qelm_UI_ScrollList::AddCard(int index, Side side) {
    Qelm_UI_Card& card = TakeCard();
    engine::SceneObject& host = card.object();
    host.SetParent(_content);
    // A card from the pool may still carry the size and opacity of an unfinished fade.
    card.ShowWhole();
    host.SetActive(true);
    if (side == Side::Front) {
        host.SetSiblingIndex(0);
        _listCards.insert(_listCards.begin(), &card);
    } else {
        // The card is already among the children here, so the last place is the count less 1.
        host.SetSiblingIndex(_content->children().size() - 1);
        _listCards.push_back(&card);
    }
    FillCard(card, index);
    // Read after FillCard, since the item may change the card's size.
    const Vec2 size = card.GetComponent<RectTransform>()->Size();
    _widthCard = size.x;
    _heightCard = size.y;
}

// Returns the card's length along the list, for MoveUnseen. The list must not be empty.
float Qelm_UI_ScrollList::RemoveCard(Side side) {
    const auto at = side == Side::Front ? _listCards.begin() : _listCards.end() - 1;
    // Copied, because erase makes the iterator invalid.
    const engine::Ref<Qelm_UI_Card> card = *at;
    _listCards.erase(at);
    if (!card) return 0;
    // Measured while the card is still in the list's layout, before it goes back.
    const float length = LengthOf(*card);
    card->OnReturnToPool();
    GiveBack(*card);
    return length;
}

float Qelm_UI_ScrollList::LengthOf(const Qelm_UI_Card& card) const {
    const Vec2 size = card.GetComponent<RectTransform>()->Size();
    return isVertical() ? size.y : size.x;
}

void Qelm_UI_ScrollList::FadeInCards(float delayOfEach, float time) {
    for (std::size_t i = 0; i < _listCards.size(); ++i) {
        // A delay of 0.1 starts the cards at 0, 0.1, 0.2 and so on.
        _listCards[i]->FadeIn(static_cast<float>(i) * delayOfEach, time);
    }
}

// --- Presses ---

void Qelm_UI_ScrollList::CardPressed(Qelm_UI_Card& card) {
    _cardSelected = &card;
    _isSelecting = true;
    _dragBagManager->MouseDown();
}

bool Qelm_UI_ScrollList::CardReleased() {
    NoticeScroll(); // a quick finger moves and lifts in one frame
    // Must follow NoticeScroll: once the drag has ended, GetDelta returns 0 and a scroll would
    // pass for a tap.
    _dragBagManager->FingerUp();
    // True once per press at most, and only if no scroll has cancelled it.
    return std::exchange(_isSelecting, false);
}

void Qelm_UI_ScrollList::NoticeScroll() {
    if (!_isSelecting) return;
    const auto* canvas = _content->GetComponentInParents<engine::Canvas>();
    const float scale = canvas ? canvas->scaleFactor() : 1;
    const float card = isVertical() ? _heightCard : _widthCard;
    // GetDelta is in pixels, the card's size in canvas units.
    const float moved = std::abs(_dragBagManager->GetDelta()) / scale;
    // With a card of 200 and a tolerance of 0.25, moving more than 50 units cancels the choice.
    if (moved > card * _toleranceToDeselectObjectByDragging) _isSelecting = false;
}

// --- Every frame ---

void Qelm_UI_ScrollList::OnUpdate() {
    if (_listCards.empty()) return;
    NoticeScroll();
    CheckSwapping();
}

void Qelm_UI_ScrollList::CheckSwapping() {
    const Vec2 at = _contentRect->anchoredPosition();
    // How far the contents' far corner lies past the window's: at x -100, contents of 1000 in a
    // window of 600 give 300 still hidden on the right. Downwards the value is negative.
    const Vec2 beyond =
        at + Vec2(1, -1) * _contentRect->Size() - Vec2(1, -1) * _viewPortRect->Size();
    const float limit =
        _limitAmountCardSpaceToSwap * ((isVertical() ? _heightCard : _widthCard) + _spacing);
    // Only the side that the last movement uncovers is checked, so a swap isn't undone at once by
    // its opposite. At most one swap happens per frame.
    switch (_dragBagManager->GetDirection()) {
    case DIRECTION_DRAG_BAG::LEFT:
        if (!isVertical() && at.x < -limit) SwappingLeft();
        break;
    case DIRECTION_DRAG_BAG::RIGHT:
        if (!isVertical() && beyond.x > limit) SwappingRight();
        break;
    case DIRECTION_DRAG_BAG::UP:
        if (isVertical() && at.y > limit) SwappingTop();
        break;
    case DIRECTION_DRAG_BAG::DOWN:
        if (isVertical() && beyond.y < -limit) SwappingDown();
        break;
    }
}

void Qelm_UI_ScrollList::MoveUnseen(float offset) {
    Vec2 position = _contentRect->anchoredPosition();
    position[isVertical() ? 1 : 0] += offset;
    _contentRect->SetAnchoredPosition(position);
    // Without this the drag or glide would pull the contents back to the old place.
    _dragBagManager->ForceUpdate(offset);
}

void Qelm_UI_ScrollList::SwappingLeft() {
    // The last item is already on a card.
    if (_index + _maxCards >= _amount) return;
    const float length =
        GetAmountElements() >= _maxCards ? RemoveCard(Side::Front) : LengthOf(*_listCards.front());
    // With _index 4 and 8 cards, item 4 has just gone and item 12 comes, so the cards show 5 to
    // 12.
    AddCard(_index + _maxCards, Side::Back);
    ++_index;
    // The remaining cards slide left in the layout by one card and its spacing, so the contents
    // move right by as much.
    MoveUnseen(length + _spacing);
}

void Qelm_UI_ScrollList::SwappingRight() {
    if (_index <= 0) return;
    // While cards are still missing, as in ShowObjects, none is removed and the last one only
    // lends its length.
    const float length =
        GetAmountElements() >= _maxCards ? RemoveCard(Side::Back) : LengthOf(*_listCards.back());
    AddCard(_index - 1, Side::Front);
    --_index;
    MoveUnseen(-length - _spacing);
}

// Moves the top row to the end. If the last row of the data isn't full, fewer cards remain, and
// _index is too low until SwappingDown corrects it.
void Qelm_UI_ScrollList::SwappingTop() {
    if (_index + _maxCards >= _amount) return;
    float height = 0;
    for (int i = RowLength(); i > 0 && !_listCards.empty(); --i) {
        height = RemoveCard(Side::Front);
        // Past the end of the data the rest of the row is removed without replacement. With 10
        // items, 9 cards and rows of 3, item 9 comes in, 7 cards remain, and _index stops at 1
        // though the first card shows item 3.
        if (_index + _maxCards >= _amount) continue;
        AddCard(_index + _maxCards, Side::Back);
        ++_index;
    }
    MoveUnseen(-height - _spacing);
}

void Qelm_UI_ScrollList::SwappingDown() {
    if (_index <= 0) return;
    const int row = RowLength();
    const int rest = _index % row;
    // Corrects what SwappingTop left: in its example _index 1 has a rest of 1, and 1 + 9 equals
    // 10, so _index becomes 3, the item of the first card.
    if (rest != 0 && _index + _maxCards == _amount) _index += row - rest;
    // Near the end of the data there are fewer cards, so fewer are removed.
    const int removed = GetAmountElements() + std::min(row, _index) - _maxCards;
    float height = _heightCard;
    for (int i = 0; i < row; ++i) {
        // Continuing that example, removed is 7 + 3 - 9 = 1: item 9 goes, items 2, 1 and 0 come in
        // front, and 9 cards are live again.
        if (i < removed) height = RemoveCard(Side::Back);
        if (_index > 0) AddCard(--_index, Side::Front);
    }
    // A new row on top pushes the others down, so the contents move up by its height and spacing.
    MoveUnseen(height + _spacing);
}
