#pragma once

#include "engine/core/Component.h"

#include <string>

// Beside a label with the sentence about the terms of use: its link opens their page. Without
// a page nothing is said.
class LinkTextToTerms : public engine::Component {
protected:
    void OnStarted() override;

private:
    void OnLinkClicked(const std::string& link);
};
