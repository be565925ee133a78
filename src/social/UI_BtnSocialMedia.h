#pragma once

#include "Scripts/Qelm_Framework/Qelm_UI_AbstractCardController.h"

// The networks on which the game has a page.
NAMED_ENUM(SOCIAL_MEDIA_TYPE, DISCORD, TIKTOK, TWITTER, INSTAGRAM, FACEBOOK, YOUTUBE);

// Leads to the game's page on one network. A badge promises coins for the first visit.
class UI_BtnSocialMedia : public Qelm_UI_Card {
public:
    void Fields(engine::FieldList& f) override;

    // Raised only if the visit is still to be rewarded.
    engine::Event<UI_BtnSocialMedia&> OnSocialMediaClick;

    bool HasPage() const; // whether the settings have a link to it
    std::string GetCode() const;

    // Whether this device has asked for the reward.
    bool GetPersistentData() const;
    void SetPersistentData(bool isClaimed);

protected:
    void OnCreated() override;
    void MouseDown() override {}
    void MouseUp() override {}

private:
    void OnButtonClick();
    void RefreshSilverContainer();

    SOCIAL_MEDIA_TYPE _socialMediaType{};
    engine::Ref<engine::SceneObject> _silverContainer; // the badge with the coins
};
