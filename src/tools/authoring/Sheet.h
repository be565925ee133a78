#pragma once

#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// What is wrong with a sheet, for its author: which cell, and why.
struct SheetError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// A spreadsheet as comma-separated text. Nothing is quoted: a comma always ends a cell.
class Sheet {
public:
    Sheet(std::string name, std::string_view text);

    // One line. Columns count from 0; reading a cell that is not there, or no number, throws.
    class Line {
    public:
        int number = 0; // as a spreadsheet program counts them
        std::string Text(int column) const;
        int Int(int column) const;
        std::optional<int> IntIfAny(int column) const; // nothing in an empty cell
        std::optional<float> FloatIfAny(int column) const;
        std::optional<std::vector<int>> Tags(int column) const; // [3;12;40]; nothing else will do

    private:
        friend Sheet;
        [[noreturn]] void Fail(int column, const std::string& why) const;

        const Sheet* _sheet = nullptr;
        std::vector<std::string> _cells;
    };

    // All but the header and blank lines.
    std::vector<Line> lines() const { return Read(_texts.size()); }

    // The same without the last line, which is blank where an export ends with a line break.
    std::vector<Line> linesButLast() const { return Read(_texts.size() - 1); }

private:
    std::vector<Line> Read(std::size_t end) const;

    std::string _name;
    std::vector<std::string> _texts;
};
