/*
 * Fills one card of the room chooser and fits it to the height it is given. SetUpCard takes style,
 * texts and pictures from the room's data; Fill then decides whether there is space for the house.
 * Fill learns the kind of room from the visibility of the heart count, so SetUpCard has to run
 * before it.
 */
#include "startup/UI_ChooseAreaCardController.h"

#include "engine/ui/Label.h"
#include "engine/ui/Picture.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Shape.h"

#include <algorithm>

ENGINE_COMPONENT(UI_ChooseAreaCardController);
ENGINE_COMPONENT(UI_ChooseAreaCardPool);

void UI_ChooseAreaCardController::Fields(engine::FieldList& f) {
    Qelm_UI_AbstractCardController::Fields(f);
    f("_roomName", _roomName)("_roomUsersInRoom", _roomUsersInRoom);
    f("_txtHeartAmount", _txtHeartAmount)("_imgPeople", _imgPeople);
    f("_imgCard", _imgCard)("_imgIcon", _imgIcon)("_line", _line)("_house", _house);
    f("_sprHeart", _sprHeart)("_sprForest", _sprForest)("_sprPark", _sprPark);
    f("_sprPublic", _sprPublic);
}

void UI_ChooseAreaCardController::SetUpCard(const RoomInformation& room, CardCallback callback) {
    Qelm_UI_AbstractCardController::SetUpCard(room, std::move(callback));
    const bool isSomebodys = !room.IsOutside() && !room.IsPublicRoom();
    const char* textStyle = isSomebodys ? "roomCard" : "placeCard";
    _imgCard->SetStyle(isSomebodys ? "roomCard" : "placeCard");
    _roomName->SetStyle(textStyle);
    _roomName->SetPlainText(room.roomName);
    _roomUsersInRoom->SetStyle(textStyle);
    // With nobody inside, the number is blank and the people picture is hidden, so no 0 appears.
    _roomUsersInRoom->SetText(room.roomAmountUsers ? std::to_string(room.roomAmountUsers) : "");
    _imgPeople->SetActive(room.roomAmountUsers != 0);
    _imgIcon->SetSprite(IconOf(room));
    _txtHeartAmount->SetText(std::to_string(room.roomHearts));
    _txtHeartAmount->object().SetActive(isSomebodys);
}

void UI_ChooseAreaCardController::Fill(float height) {
    // A house needs 92 + 120 = 212. At 300 a player's room keeps a row of 92 with the house below
    // it; at 200 it has no house and both card and row become 165. A height of 50 is raised to 92.
    constexpr float Line = 92, HighestLine = 165, SmallestHouse = 120;
    const bool isSomebodys = _txtHeartAmount->object().activeSelf();
    const bool hasHouse = isSomebodys && height >= Line + SmallestHouse;
    _house->SetActive(hasHouse);
    if (!hasHouse) height = std::clamp(height, Line, HighestLine);
    GetComponent<engine::RectTransform>()->SetHeight(height);
    _line->SetHeight(hasHouse ? Line : height);
}

const engine::SpriteRef& UI_ChooseAreaCardController::IconOf(const RoomInformation& room) const {
    // Forest and park come before the public test, so their own pictures win even if such a room
    // also counts as public.
    if (room.IsForest()) return _sprForest;
    if (room.IsPark()) return _sprPark;
    return room.IsPublicRoom() ? _sprPublic : _sprHeart;
}
