#pragma once

#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// Tells a sheet's author which cell is wrong, and why.
struct SheetError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// A spreadsheet as text, as spreadsheet programs save it: cells end with a comma, semicolon or tab,
// whichever the header has most of, and may be quoted. Throws when it can't be read.
class Sheet {
public:
    struct Heading {
        int column;
        std::string_view text;
    };

    Sheet(std::string name, std::string_view text);
    Sheet(const Sheet&) = delete; // its lines point to it

    // One line. Columns count from 0. Reading a cell throws if it is missing, or if it should be a
    // number and isn't.
    class Line {
    public:
        int number = 0; // from 1, as in spreadsheet programs
        bool Has(int column) const { return column < static_cast<int>(_cells.size()); }
        std::string Text(int column) const;
        int Int(int column) const;                     // never negative
        std::optional<int> IntIfAny(int column) const; // nothing if the cell is empty
        std::optional<float> FloatIfAny(int column) const;
        std::optional<std::vector<int>> Tags(int column) const; // reads [3;12;40]; else nothing

        // Call it for a cell that is ignored because it can't be used. Counts the cell, and returns
        // its name for the log.
        std::string Skip(int column) const;

    private:
        friend Sheet;
        std::string Name(int column) const;
        [[noreturn]] void Fail(int column, const std::string& why) const;

        const Sheet* _sheet = nullptr;
        std::vector<std::string> _cells;
    };

    // All but the header and empty lines. Throws when one of `headings` is over another column than
    // it should be, or when two lines have the same text in the column `key`.
    std::vector<Line> lines(std::span<const Heading> headings, int key) const;

    int skipped() const { return _skipped; } // how many cells were passed to Skip

private:
    void CheckHeadings(std::span<const Heading> headings) const;

    std::string _name;
    std::vector<Line> _lines;
    mutable int _skipped = 0;
};
