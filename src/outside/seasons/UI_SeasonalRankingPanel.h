#pragma once

#include "Scripts/Qelm_Framework/Qelm_AbstractIncomingTrama.h"
#include "Scripts/Qelm_Framework/Qelm_UI_AbstractUIElementWithScroll.h"
#include "data/ItemType.h"
#include "outside/seasons/UI_SeasonalRankingCard.h"

class UI_CommonReferences;

// Shows who has collected most in a season. The hub has one such panel for each main event, laid
// out in content/panels/outside/SeasonalRankings.xml. A panel loads its ranking whenever it opens.
class UI_SeasonalRankingPanel final
    : public Qelm_UI_AbstractUIElementWithScroll<UI_SeasonalRankingCard>,
      public IReceiveTrama {
public:
    void Fields(engine::FieldList& f) override;
    UI_ElementType elementType() const override { return _elementType; }
    bool ForceClose() const override { return true; }

    void Open() override;
    void ReceiveTrama(const Qelm_AbstractIncomingTrama& trama) override;
    void OnButtonHelpMouseDown();

protected:
    void OnStarted() override;

    std::vector<DropSystemRankingData> GetListElements() override { return _listRankingData; }
    Pool& cardPool() override { return *_rankingCardPool; }

private:
    UI_ElementType _elementType = UI_ElementType::NONE;
    SeasonalEventId _seasonalEventId = SeasonalEventId::NONE;
    std::string _help; // the key of the text that explains the event
    engine::Ref<UI_SeasonalRankingCardPool> _rankingCardPool;
    // The loader is shown until the list has come, the text if the list is empty.
    engine::Ref<engine::SceneObject> _loader, _txtCentralMsg;
    engine::Ref<engine::Button> _btnHelp, _btnClose;
    engine::Ref<UI_CommonReferences> _references;
    std::vector<DropSystemRankingData> _listRankingData; // the best first
};
