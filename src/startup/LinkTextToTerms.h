#pragma once

#include "engine/core/Component.h"

#include <string>

// Belongs on the label with the sentence about the terms of use: a tap on its link opens their
// page. Without a page the sentence is hidden.
class LinkTextToTerms : public engine::Component {
protected:
    void OnStarted() override;

private:
    void OnLinkClicked(const std::string& link);
};
