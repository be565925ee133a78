#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

#include <memory>

class Load2DObject;
class TaskBagItem;

namespace engine {
class Label;
}

// A note beside the tasks button says that a mission is done; then a gift flies to the button.
class UI_TutorialMissionNotification : public Qelm_UI_AbstractElement, public IReceiveTrama {
public:
    inline static bool flagShowing = false; // a note is shown, or about to be

    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return UI_ElementType::TASK_NOTIFICATION; }
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;
    void ShowCustomNotification(const std::string& icon, std::string_view description);

protected:
    void OnStarted() override;
    void OnClose() override { flagShowing = false; }
    void OnDestroyed() override { flagShowing = false; }

private:
    engine::Routine Notify(std::shared_ptr<TaskBagItem> mission);
    engine::Routine Show();
    static bool CanAnimateGift();
    void FlyGift();

    engine::Ref<Load2DObject> _load2DObject;
    engine::Ref<engine::Label> _txtDescription;
    engine::Ref<engine::SceneObject> _popUp, _okIcon;
    engine::RoutineHandle _notifying, _showing;
};
