#pragma once

#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// What is wrong with a sheet, for its author: which cell, and why.
struct SheetError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// A spreadsheet as text, as spreadsheet programs save it: cells end with a comma, semicolon or tab,
// whichever the header has most of, and may be quoted. What is no text at all throws.
class Sheet {
public:
    struct Heading {
        int column;
        std::string_view text;
    };

    Sheet(std::string name, std::string_view text);
    Sheet(const Sheet&) = delete; // its lines know it

    // One line. Columns count from 0; reading a cell that is not there, or no number, throws.
    class Line {
    public:
        int number = 0; // as a spreadsheet program counts them
        bool Has(int column) const { return column < static_cast<int>(_cells.size()); }
        std::string Text(int column) const;
        int Int(int column) const;                     // none is below zero
        std::optional<int> IntIfAny(int column) const; // nothing in an empty cell
        std::optional<float> FloatIfAny(int column) const;
        std::optional<std::vector<int>> Tags(int column) const; // [3;12;40]; nothing else will do

        // Notes a cell that its reader can't use and does without; names it.
        std::string Skip(int column) const;

    private:
        friend Sheet;
        std::string Name(int column) const;
        [[noreturn]] void Fail(int column, const std::string& why) const;

        const Sheet* _sheet = nullptr;
        std::vector<std::string> _cells;
    };

    // All but the header and empty lines. Throws when one of these headings stands over another
    // column, or two lines have the same `key`.
    std::vector<Line> lines(std::span<const Heading> headings, int key) const;

    int skipped() const { return _skipped; } // how many cells

private:
    void CheckHeadings(std::span<const Heading> headings) const;

    std::string _name;
    std::vector<Line> _lines;
    mutable int _skipped = 0;
};
