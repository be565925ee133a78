#pragma once

#include <array>
#include <map>
#include <string>
#include <string_view>

// Gives every speaker a colour that he keeps, as RRGGBB. After the last colour it starts again with
// the first.
class OpenChatHistoryColorManager {
public:
    std::string_view GetColorFromIdUser(std::string_view userId) {
        const auto known = _userColors.find(userId);
        if (known != _userColors.end()) return known->second;
        const std::string_view color = Colors[_userColors.size() % Colors.size()];
        _userColors.emplace(userId, color);
        return color;
    }

private:
    static constexpr std::array<std::string_view, 9> Colors{
        "FFFFFF", "c8d6ff", "ff9797", "ffca97", "b4ff97", "97fff6", "97afff", "e397ff", "ff6b72"};
    std::map<std::string, std::string_view, std::less<>> _userColors;
};
