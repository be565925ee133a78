#pragma once

#include "services/cloud/Cloud.h"

#include <filesystem>
#include <memory>

// The cloud that the settings name, else one that is played on this machine and kept in that folder.
std::unique_ptr<services::Cloud> MakeCloud(const std::filesystem::path& storage);
