#pragma once

#include <string>
#include <utility>
#include <variant>
#include <vector>

namespace services {

// The parameters of an analytics event, in order.
using EventParameters = std::vector<std::pair<std::string, std::variant<std::string, int, float>>>;

} // namespace services
