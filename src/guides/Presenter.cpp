/*
 * Fills the message pop-up with a localized text and opens it, with or without the figure beside
 * it. Both public methods go through one helper, which sets the content and the image before the
 * pop-up opens; only Say then chooses an animation for the figure.
 */
#include "guides/Presenter.h"

#include "Scripts/Qelm_Framework/Qelm_Language.h"
#include "Scripts/Qelm_Framework/Qelm_Utils.h"
#include "Scripts/Qelm_Framework/UI_CommonReferences.h"
#include "Scripts/Qelm_Framework/UI_SystemManager.h"
#include "data/GameData.h"
#include "data/players/UserInformation.h"
#include "engine/ui/Markup.h"
#include "tutorials/UI_GenericServices.h"

static void Show(std::string_view textKey, bool isPresented, Presenter::Anchor anchor,
                 bool showFadePanel, Presenter::Answered answered) {
    // The name is free text: once escaped, it can't be read as markup inside the message.
    const std::string name = engine::EscapeMarkup(GameData::userInformation().userName);
    const std::string text = Qelm_Format(Qelm_Language::GetTextByKey(textKey), {name});
    UI_MsgPanelManager::SetCloseTextButtonType(Qelm_Language::GetTextByKey("generic.label.ok"),
                                               text, anchor, showFadePanel, std::move(answered));
    UI_MsgPanelManager::SetRawImageVisible(isPresented);
    UI_SystemManager::Instance().ShowMessage();
}

void Presenter::Say(std::string_view textKey, std::string_view pose, Answered answered,
                    Anchor anchor, bool showFadePanel) {
    Show(textKey, true, anchor, showFadePanel, std::move(answered));
    // Without current services the message still appears; just the pose isn't set.
    if (const UI_GenericServices* services = UI_GenericServices::Current())
        services->commonReferences()->SetPresenterAnimation(pose);
}

void Presenter::Note(std::string_view textKey, Answered answered, Anchor anchor) {
    Show(textKey, false, anchor, false, std::move(answered));
}
