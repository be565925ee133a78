#pragma once

#include "engine/core/Math.h"
#include "engine/ui/Align.h"
#include "engine/ui/CanvasPart.h"

#include <cstddef>
#include <vector>

namespace engine {

// Base of the components that place the children of their object. Children that are switched off
// take no room.
class Layout : public CanvasPart {
public:
    void Join(CanvasParts& parts) override { parts.layout = this; }

    class Children {
    public:
        virtual std::size_t count() const = 0;
        // The child's size if it gets this width; 0: its preferred width.
        virtual Vec2 Measure(std::size_t child, float width) = 0;
        virtual float weight(std::size_t child) const = 0;
        // corner: the child's upper left corner, measured right and down from the parent's.
        virtual void Place(std::size_t child, Vec2 corner, Vec2 size) = 0;

    protected:
        ~Children() = default;
    };

    // The size that the children need within a given width; 0: unlimited.
    virtual Vec2 Measure(Children& children, float width) = 0;
    virtual void Arrange(Children& children, Vec2 size) = 0;
};

// Places the children one after the other, in a row or a column.
class LinearLayout : public Layout {
public:
    void Fields(FieldList& f) override;
    Vec2 Measure(Children& children, float width) override;
    void Arrange(Children& children, Vec2 size) override;

    float spacing() const { return _spacing; }
    Vec4 padding() const { return _padding; }

private:
    // room: the space available inside the padding; 0: unlimited.
    std::vector<Vec2> Sizes(Children& children, Vec2 room) const;
    Vec2 Sum(const std::vector<Vec2>& sizes) const;

    bool _vertical = false;
    float _spacing = 0;
    Vec4 _padding{0}; // left, top, right, bottom
    Align _align = Align::topLeft;
    bool _stretch = false; // children fill the row's height or the column's width
};

// Places the children in cells of one size, line by line from the upper left.
class GridLayout : public Layout {
public:
    void Fields(FieldList& f) override;
    Vec2 Measure(Children& children, float width) override;
    void Arrange(Children& children, Vec2 size) override;

    Vec2 cellSize() const { return _cellSize; }
    void SetCellSize(Vec2 size) { Change(_cellSize, size); }
    Vec2 spacing() const { return _spacing; }
    Vec4 padding() const { return _padding; }

    // The number of columns that `count` children fill within a given width; 0: unlimited.
    int Columns(std::size_t count, float width) const;
    void SetColumns(int columns) { Change(_columns, columns); }

private:
    Vec2 CellIn(float width) const;

    Vec2 _cellSize{100};
    Vec2 _spacing{0};
    Vec4 _padding{0};
    Align _align = Align::topLeft;
    int _columns = 0;   // 0: as many as there is room for
    int _rows = 0;      // above 0: this many rows, filled column by column
    bool _fill = false; // the cells are widened to fill the whole width
};

// How the parent's layout treats this object.
class LayoutItem : public CanvasPart {
public:
    void Fields(FieldList& f) override;
    void Join(CanvasParts& parts) override { parts.item = this; }

    float weight() const { return _weight; }
    bool ignored() const { return _ignored; }

private:
    float _weight = 0;     // its share of the room that is left over
    bool _ignored = false; // the layout doesn't move it
};

// Makes a rectangle as large as what is in it: its layout's children, or its text.
class ContentFit : public CanvasPart {
public:
    void Fields(FieldList& f) override;
    void Join(CanvasParts& parts) override { parts.fit = this; }

    bool width() const { return _width; }
    bool height() const { return _height; }
    float maxWidth() const { return _maxWidth; } // texts wrap at it; 0: unlimited
    Vec2 minSize() const { return _minSize; }

private:
    bool _width = true, _height = true;
    float _maxWidth = 0;
    Vec2 _minSize{0};
};

} // namespace engine
