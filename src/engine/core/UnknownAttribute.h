#pragma once

#include <pugixml.hpp>

#include <algorithm>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// The first attribute that is none of these, in a file that people write: a misspelt one would do
// nothing.
inline std::optional<std::string> UnknownAttribute(const pugi::xml_node& node,
                                                   std::initializer_list<std::string_view> known) {
    for (const pugi::xml_attribute attribute : node.attributes()) {
        if (std::ranges::find(known, attribute.name()) == known.end()) return attribute.name();
    }
    return std::nullopt;
}

} // namespace engine
