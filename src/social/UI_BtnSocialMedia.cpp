/*
 * Opens a network's page on a click and shows a badge until the reward is marked as claimed. The
 * network's name serves twice: in lower case it finds the link in the settings, and unchanged it
 * forms the key of the saved flag. The click itself doesn't set that flag; whoever handles
 * OnSocialMediaClick calls SetPersistentData.
 */
#include "social/UI_BtnSocialMedia.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "Scripts/Qelm_Framework/Qelm_PersistentDataManager.h"
#include "business/GameSettings.h"
#include "engine/ui/Button.h"
#include "services/device/Links.h"

#include <algorithm>
#include <cctype>

ENGINE_COMPONENT(UI_BtnSocialMedia);

void UI_BtnSocialMedia::Fields(engine::FieldList& f) {
    Qelm_UI_Card::Fields(f);
    f("_socialMediaType", _socialMediaType)("_silverContainer", _silverContainer);
}

void UI_BtnSocialMedia::OnCreated() {
    Qelm_UI_Card::OnCreated();
    button->Clicked += {this, &UI_BtnSocialMedia::OnButtonClick};
    RefreshSilverContainer();
}

std::string UI_BtnSocialMedia::GetCode() const {
    std::string code = engine::EnumName(_socialMediaType);
    // DISCORD becomes "discord". The parameter is unsigned because tolower is undefined for
    // negative values other than EOF.
    std::ranges::transform(code, code.begin(), [](unsigned char c) { return std::tolower(c); });
    return code;
}

static const std::map<std::string, std::string>& Pages() {
    return GameSettings::Instance().GameSettingsData().socialMediaUrls;
}

bool UI_BtnSocialMedia::HasPage() const {
    return Pages().contains(GetCode());
}

void UI_BtnSocialMedia::OnButtonClick() {
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_socialMedia_" + GetCode());
    // Throws if the settings have no such code, so a button may be offered only if HasPage is
    // true.
    services::OpenLink(Pages().at(GetCode()));
    if (!GetPersistentData()) OnSocialMediaClick.Invoke(*this);
}

static std::string Key(SOCIAL_MEDIA_TYPE type) {
    return PersistentDataKeys::GetSocialMediaKey(engine::EnumName(type));
}

bool UI_BtnSocialMedia::GetPersistentData() const {
    return Qelm_PersistentDataManager::GetBoolean(Key(_socialMediaType));
}

void UI_BtnSocialMedia::SetPersistentData(bool isClaimed) {
    Qelm_PersistentDataManager::SaveBoolean(Key(_socialMediaType), isClaimed);
    // After saving, because the badge is set from the stored flag.
    RefreshSilverContainer();
}

void UI_BtnSocialMedia::RefreshSilverContainer() {
    _silverContainer->SetActive(!GetPersistentData());
}
