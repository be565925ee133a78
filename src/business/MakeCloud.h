#pragma once

#include "services/cloud/Cloud.h"

#include <filesystem>
#include <memory>

// The cloud that the settings name, else a local one that is kept in `storage`.
std::unique_ptr<services::Cloud> MakeCloud(const std::filesystem::path& storage);
