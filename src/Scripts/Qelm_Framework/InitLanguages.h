#pragma once

#include "engine/core/Component.h"

#include <filesystem>

// Loads the text tables of content/language when it is created, once per process, and chooses the
// language: the stored one, else the device's, else English.
class InitLanguages : public engine::Component {
public:
    static void Load(const std::filesystem::path& folder);

protected:
    void OnCreated() override;
};
