#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "data/ItemType.h"
#include "guides/TutorialMissionGoAbstractRoomStep.h"
#include "social/UI_AvatarManager.h"
#include "tutorials/TutorialMissionStepsId.h"

class UI_AvatarAnimationManager;

// A guide's last step: the player talks, shows an emoji or an animation, buys or crafts something.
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

    // Points at a button in an open fan of the action bar (moves, emoji or phrases). If the fan
    // closes, the step starts over.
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
    int _tab = 0; // the store's tab in which the step takes place
};
