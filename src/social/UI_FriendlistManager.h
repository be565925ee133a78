#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractUIElementWithScroll.h"
#include "social/UI_FriendlistCardController.h"

// Who wants to be a friend, who is one, online ones first, and who has been asked. The server tells
// by itself who joins or leaves them; where they are it is asked, again and again while it is open.
class UI_FriendlistManager
    : public Qelm_UI_AbstractUIElementWithScroll<UI_FriendlistCardController>,
      public IReceiveTrama {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::FRIENDLIST; }

    void ShowObjects(int firstIndex) override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

protected:
    void OnStarted() override;
    void OnOpen() override;

    std::vector<Friendship::User> GetListElements() override;
    Pool& cardPool() override { return *_friendlistPool; }

private:
    engine::Routine AskWhereTheyAre();
    void OnFriendsChanged(const Friendship::User&);
    void ShowInPlace();

    engine::Ref<UI_FriendlistCardPool> _friendlistPool;
    engine::Ref<engine::SceneObject> _loader, _txtCentralMsg;
    engine::RoutineHandle _asking;
};
