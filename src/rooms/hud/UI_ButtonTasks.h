#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "rooms/hud/UI_RoomButton.h"

// Opens the player's tasks, or the tutorial's missions while these run. A mark tells that there is
// something left to do.
class UI_ButtonTasks : public UI_RoomButton, public IReceiveTrama {
public:
    void Fields(engine::FieldList& f) override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;

    void UpdateNotificationSign();
    void OpenTaskPanel();

protected:
    void OnStarted() override;
    void OnClick() override { OpenTaskPanel(); }

private:
    engine::Ref<engine::SceneObject> ImgMark;
};
