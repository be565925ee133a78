#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractUIElementWithScroll.h"
#include "social/UI_FriendlistCardController.h"

// The requests received, the friends (online ones first), and the requests sent. Each time it opens
// it asks the server where the friends are; while open it follows every change.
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
    void OnFriendsChanged(const Friendship::User&);

    engine::Ref<UI_FriendlistCardPool> _friendlistPool;
    engine::Ref<engine::SceneObject> _loader, _txtCentralMsg;
};
