#pragma once

#include <pugixml.hpp>

#include <algorithm>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// The first attribute whose name isn't in `known`. People write these files by hand, and a misspelt
// attribute would be ignored in silence.
inline std::optional<std::string> UnknownAttribute(const pugi::xml_node& node,
                                                   std::initializer_list<std::string_view> known) {
    for (const pugi::xml_attribute attribute : node.attributes()) {
        if (std::ranges::find(known, attribute.name()) == known.end()) return attribute.name();
    }
    return std::nullopt;
}

} // namespace engine
