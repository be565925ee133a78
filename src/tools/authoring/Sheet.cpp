/*
 * Splits the text of a CSV file into lines of trimmed cells and converts cells to numbers, text or
 * tags on request. The constructor does all the splitting; lines() then checks the headings and
 * hands out copies of the lines that aren't blank. Faults are thrown as a SheetError that names
 * the cell as a spreadsheet would. Each line points back to its sheet for the name and the count
 * of skipped cells, so the sheet must outlive its lines.
 */
#include "tools/authoring/Sheet.h"

#include "engine/core/Text.h"
#include "engine/core/Unicode.h"

#include <algorithm>
#include <unordered_set>

using engine::Trim;

// Takes the separator from the header. It isn't always a comma: some countries write 1,2 for 1.2.
static char SeparatorOf(std::string_view text) {
    const std::string_view header = text.substr(0, text.find_first_of("\r\n"));
    // The most frequent candidate wins: a header with two semicolons and one comma gives the
    // semicolon. In a tie, or if none occurs, the first in the list does, the comma.
    return std::ranges::max({',', ';', '\t'}, {},
                            [&](char separator) { return std::ranges::count(header, separator); });
}

static std::vector<std::vector<std::string>> ReadCells(std::string_view text) {
    const char separator = SeparatorOf(text);
    // Starts with one empty cell, so back().back() is valid at once and the result has a header
    // line even for empty text.
    std::vector<std::vector<std::string>> lines{{""}};
    bool isQuoted = false;
    // The cell "5"" wide" is read as 5" wide: the first mark opens it, the doubled one adds a
    // single mark, the last one closes it. In a cell that began without a mark, quotation marks
    // are plain text.
    for (std::size_t i = 0; i < text.size(); ++i) {
        std::string& cell = lines.back().back();
        if (isQuoted && text[i] != '"') {
            cell += text[i];
        } else if (isQuoted && text.substr(i + 1).starts_with('"')) {
            cell += text[++i]; // a quotation mark in the text is written twice
        } else if (isQuoted || (text[i] == '"' && cell.empty())) {
            isQuoted = !isQuoted;
        } else if (text[i] == separator) {
            lines.back().emplace_back();
        } else if (text[i] == '\n' || (text[i] == '\r' && !text.substr(i + 1).starts_with('\n'))) {
            // In a pair of \r\n only the \n gets here, otherwise each such pair would add an empty
            // line.
            lines.push_back({""});
        } else {
            cell += text[i];
        }
    }
    return lines;
}

Sheet::Sheet(std::string name, std::string_view text) : _name(std::move(name)) {
    int number = 0;
    for (auto& cells : ReadCells(text)) {
        Line line;
        // Counts from 1 with the header, like the rows of a spreadsheet. Cells with a line break
        // are refused below, so the numbers keep matching the lines of the file.
        line.number = ++number;
        line._sheet = this;
        line._cells = std::move(cells);
        for (int column = 0; line.Has(column); ++column) {
            std::string& cell = line._cells[column];
            if (engine::EndOfUtf8(cell) < cell.size())
                line.Fail(column, "save the sheet as UTF-8, this isn't");
            // Checked before trimming, which could remove a line break at the edge. Only a quoted
            // cell can contain one.
            if (cell.find('\n') != cell.npos)
                line.Fail(column, "a line ends in it, or a quotation mark is missing");
            cell = std::string(Trim(cell));
        }
        _lines.push_back(std::move(line));
    }
}

// Column 0 is A, 25 is Z, 26 is AA and 701 is ZZ, the last one that two letters can name.
static std::string LettersOf(int column) {
    std::string letters(1, static_cast<char>('A' + column % 26));
    if (column >= 26) letters.insert(0, 1, static_cast<char>('A' + column / 26 - 1));
    return letters;
}

void Sheet::CheckHeadings(std::span<const Heading> headings) const {
    const Line& header = _lines.front();
    for (int column = 0; header.Has(column); ++column) {
        const std::string& text = header._cells[column];
        const auto known = std::ranges::find(headings, text, &Heading::text);
        const auto isHere = [&](auto& each) { return each.column == column && each.text == text; };
        // Headings that aren't in the list are ignored. One that is may be listed for several
        // columns, and any of them will do. If "Name" is listed for column 1 only but found in
        // column 3, the error names B as its place.
        if (known == headings.end() || std::ranges::any_of(headings, isHere)) continue;
        header.Fail(column, "\"" + text + "\" belongs in column " + LettersOf(known->column));
    }
}

std::vector<Sheet::Line> Sheet::lines(std::span<const Heading> headings, int key) const {
    CheckHeadings(headings);
    std::vector<Line> lines;
    std::unordered_set<std::string> keys;
    for (const Line& line : std::span(_lines).subspan(1)) {
        // Comes before the key is read, since a blank line may be too short to have that column.
        if (std::ranges::all_of(line._cells, &std::string::empty)) continue;
        const std::string own = line.Text(key);
        // Lines with an empty key are kept, however many there are.
        if (!own.empty() && !keys.insert(own).second)
            line.Fail(key, "\"" + own + "\" has a line already");
        lines.push_back(line);
    }
    return lines;
}

std::string Sheet::Line::Name(int column) const {
    return _sheet->_name + ", cell " + LettersOf(column) + std::to_string(number);
}

void Sheet::Line::Fail(int column, const std::string& why) const {
    throw SheetError(Name(column) + ": " + why);
}

// For cells that are passed over without an error: counts the cell and returns its name for the
// caller's message.
std::string Sheet::Line::Skip(int column) const {
    ++_sheet->_skipped;
    return Name(column);
}

std::string Sheet::Line::Text(int column) const {
    // A missing cell is an error, while an empty one is returned as empty text.
    if (!Has(column)) Fail(column, "the line ends before it");
    return _cells[column];
}

int Sheet::Line::Int(int column) const {
    const auto number = IntIfAny(column);
    if (!number) Fail(column, "a number is missing");
    return *number;
}

// An empty cell gives nothing; anything else must be a whole number from 0 to Most, or it throws.
std::optional<int> Sheet::Line::IntIfAny(int column) const {
    constexpr int Most = 1'000'000'000; // twice as much still fits into an int
    const std::string text = Text(column);
    if (text.empty()) return std::nullopt;
    const auto number = engine::ParseInt(text);
    if (!number) Fail(column, "\"" + text + "\" is no whole number");
    if (*number < 0) Fail(column, "\"" + text + "\" is below zero");
    if (*number > Most) Fail(column, "\"" + text + "\" is too much");
    return number;
}

std::optional<float> Sheet::Line::FloatIfAny(int column) const {
    std::string text = Text(column);
    if (text.empty()) return std::nullopt;
    std::ranges::replace(text, ',', '.'); // half of the world writes 1,2 for 1.2
    const auto number = engine::ParseFloat(text);
    // Zero is accepted. The message reads the cell again to show it as written, before the comma
    // was replaced.
    if (!number || *number < 0) Fail(column, "\"" + Text(column) + "\" is no number above zero");
    return number;
}

// "[3;7]" gives 3 and 7. A part that is no whole number gives nothing instead of throwing, so the
// caller decides what to do.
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
