#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractElement.h"

// Shows something while the bag is open, wherever in the scene it is.
class Ui_BagAuraController : public engine::Component {
public:
    void Fields(engine::FieldList& f) override { f("_auraImage", _auraImage); }

protected:
    void OnStarted() override;

private:
    void OnOpen(Qelm_UI_AbstractElement&) { _auraImage->SetActive(true); }
    void OnClose(Qelm_UI_AbstractElement&) { _auraImage->SetActive(false); }

    engine::Ref<engine::SceneObject> _auraImage;
};
