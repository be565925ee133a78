#pragma once

#include <string>
#include <string_view>

// A text file that belongs to the program: "RemoteConfig/WordFilter" is
// content/settings/RemoteConfig/WordFilter.json. Empty, with a line in the log, when it is missing.
std::string TextResource(std::string_view name);
