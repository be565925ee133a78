#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "data/ItemType.h"
#include "guides/TutorialMissionGoAbstractRoomStep.h"
#include "social/UI_AvatarManager.h"
#include "tutorials/TutorialMissionStepsId.h"

class UI_AvatarAnimationManager;

// What the player's avatar says and does, and what he buys and makes: the last step of its guide.
class TutorialMissionGoStepAct : public TutorialMissionGoAbstractRoomStep {
public:
    static std::unique_ptr<TutorialMissionGoAbstractStep> Make(TutorialMissionStepsId step);

protected:
    void OnStart() override { _begin(*this); }

private:
    using Self = TutorialMissionGoStepAct;
    using Begin = void (*)(Self& self);
    TutorialMissionGoStepAct(UI_ElementType ownPanel, Begin begin)
        : TutorialMissionGoAbstractRoomStep(ownPanel), _begin(begin) {}

    // One of an open fan's buttons. The fan may close, and another one open.
    template<class Echo>
    void Send(UI_AvatarAnimationManager& fan, int button);
    template<class Echo>
    void OnEcho(const Qelm_AbstractIncomingTrama& trama);
    void Type();
    void OnChatResult(UI_AvatarManager::CHAT_RESULT result);

    void RateRoom();
    void OnMessageClosed(Qelm_UI_AbstractElement&) { Retry(); }
    void Buy();
    void OnStoreClosed(Qelm_UI_AbstractElement&);
    static engine::SceneObject* FindWhatCanBeBought();
    void Craft();
    static engine::SceneObject* FindWhatCanBeCrafted();
    void ControlCraft();
    void OnCrafted(const Qelm_AbstractIncomingTrama& trama);
    void StayInTab(ItemType tab);
    void OnTab(int tab);

    Begin _begin;
    int _tab = 0; // of the store
};
