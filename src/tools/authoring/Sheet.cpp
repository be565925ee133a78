#include "tools/authoring/Sheet.h"

#include "engine/core/Text.h"

using engine::Trim;

static std::vector<std::string> SplitAt(std::string_view text, char separator) {
    std::vector<std::string> parts;
    while (true) {
        const auto at = text.find(separator);
        parts.emplace_back(text.substr(0, at));
        if (at == text.npos) return parts;
        text.remove_prefix(at + 1);
    }
}

Sheet::Sheet(std::string name, std::string_view text)
    : _name(std::move(name)), _texts(SplitAt(text, '\n')) {}

std::vector<Sheet::Line> Sheet::Read(std::size_t end) const {
    std::vector<Line> lines;
    for (std::size_t i = 1; i < end; ++i) {
        if (Trim(_texts[i]).empty()) continue;
        Line& line = lines.emplace_back();
        line.number = static_cast<int>(i) + 1;
        line._sheet = this;
        line._cells = SplitAt(_texts[i], ',');
    }
    return lines;
}

void Sheet::Line::Fail(int column, const std::string& why) const {
    std::string letters(1, static_cast<char>('A' + column % 26));
    if (column >= 26) letters.insert(0, 1, static_cast<char>('A' + column / 26 - 1));
    throw SheetError(_sheet->_name + ", cell " + letters + std::to_string(number) + ": " + why);
}

std::string Sheet::Line::Text(int column) const {
    if (column >= static_cast<int>(_cells.size())) Fail(column, "the line ends before it");
    std::string text = _cells[column];
    std::erase(text, '\r');
    return text;
}

int Sheet::Line::Int(int column) const {
    const auto number = IntIfAny(column);
    if (!number) Fail(column, "a number is missing");
    return *number;
}

std::optional<int> Sheet::Line::IntIfAny(int column) const {
    const std::string text = Text(column);
    if (Trim(text).empty()) return std::nullopt;
    const auto number = engine::ParseInt(Trim(text));
    if (!number) Fail(column, "\"" + text + "\" is no whole number");
    return number;
}

std::optional<float> Sheet::Line::FloatIfAny(int column) const {
    const std::string text = Text(column);
    if (Trim(text).empty()) return std::nullopt;
    const auto number = engine::ParseFloat(Trim(text));
    if (!number) Fail(column, "\"" + text + "\" is no number");
    return number;
}

std::optional<std::vector<int>> Sheet::Line::Tags(int column) const {
    std::string text = Text(column);
    std::erase_if(text, [](char c) { return c == '[' || c == ']'; });
    std::vector<int> tags;
    for (std::string_view each : engine::Split(text, ';')) {
        const auto tag = engine::ParseInt(each);
        if (!tag) return std::nullopt;
        tags.push_back(*tag);
    }
    return tags;
}
