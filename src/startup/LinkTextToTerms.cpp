/*
 * The address is checked once, at the start, to show or hide the object, and read from the
 * settings again for each tap.
 */
#include "startup/LinkTextToTerms.h"

#include "Scripts/Qelm_Framework/Qelm_AnalyticsManager.h"
#include "business/GameSettings.h"
#include "engine/ui/Label.h"
#include "services/device/Links.h"

ENGINE_COMPONENT(LinkTextToTerms);

static const std::string& TermsPage() {
    return GameSettings::Instance().GameSettingsData().termsUrl;
}

void LinkTextToTerms::OnStarted() {
    object().SetActive(services::IsWebAddress(TermsPage()));
    GetComponent<engine::TextLinks>()->Clicked += {this, &LinkTextToTerms::OnLinkClicked};
}

void LinkTextToTerms::OnLinkClicked(const std::string& link) {
    // Other links in the label are ignored, and not counted either.
    if (link != "ID_TERMS") return;
    Qelm_AnalyticsManager::Instance().CustomEvent("custom_authflow_linkTerms");
    services::OpenLink(TermsPage());
}
