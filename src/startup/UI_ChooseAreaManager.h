#pragma once

#include "Scripts/Qelm_Framework/EnterTextKeyboard.h"
#include "Scripts/Qelm_Framework/Qelm_Multiuser.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractUIElementWithScroll.h"
#include "protocol/chooseArea/Rooms.h"
#include "startup/UI_ChooseAreaCardController.h"

// The room chooser: asks the server for rooms of one kind each time it opens, and reports which one
// the player has tapped. He can look for another player's rooms by that player's name.
class UI_ChooseAreaManager
    : public Qelm_UI_AbstractUIElementWithScroll<UI_ChooseAreaCardController>,
      public IReceiveTrama {
public:
    inline static engine::Event<const RoomInformation&> OnRoomSelected;

    // Sets what the next opening asks for.
    void SetSearchType(RoomsSearchType typeSearch, std::string userName);
    bool isSearching() const { return _loader->activeSelf(); } // no rooms are shown meanwhile

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::CHOOSE_AREA; }
    bool ForceClose() const override { return true; }
    bool CameByItself() const override { return _typeSearch == RoomsSearchType::ALL; }
    void Open() override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnStarted() override;

    std::vector<RoomInformation> GetListElements() override { return _listRooms; }
    Pool& cardPool() override { return *_chooseAreaCardPool; }
    void MouseUpElement(const RoomInformation& room, Card& card) override;
    void OnAddCard(Card& card) override;

private:
    void Search(RoomsSearchType typeSearch, const std::string& userName);
    void OnClickSearchByUser();
    void OnKeyboardResult(EnterTextKeyboard::KEYBOARD_RESULT result, const std::string& text);

    engine::Ref<UI_ChooseAreaCardPool> _chooseAreaCardPool;
    engine::Ref<engine::Label> _txtTitle, _txtNoRoomsFound;
    engine::Ref<engine::Button> _btnSearch, _btnClose;
    engine::Ref<engine::SceneObject> _loader;
    engine::Ref<EnterTextKeyboard> _enterTextKeyboard;

    std::vector<RoomInformation> _listRooms;               // as the server sent them last
    RoomsSearchType _typeSearch = RoomsSearchType::MINE;   // what each opening searches for
    RoomsSearchType _typeSearched = RoomsSearchType::MINE; // what the last request searched for
    std::string _userName;
};
