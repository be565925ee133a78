/*
 * Works out the sizes and corners of an object's children, in a row, a column or a grid of equal
 * cells. Measure tells how much room they need within a width, and Arrange hands out the places.
 * Both go through the same helpers, so they agree as long as the width is the same. Nothing is
 * kept between calls: results come from the fields and from what Children reports.
 */
#include "engine/ui/Layout.h"

#include "engine/core/Fields.h"

#include <glm/common.hpp>

#include <algorithm>
#include <cmath>

namespace engine {

ENGINE_COMPONENT(LinearLayout);
ENGINE_COMPONENT(GridLayout);
ENGINE_COMPONENT(LayoutItem);
ENGINE_COMPONENT(ContentFit);

static Vec2 SizeOf(Vec4 padding) {
    return {padding.x + padding.z, padding.y + padding.w};
}

// --- LinearLayout ---

void LinearLayout::Fields(FieldList& f) {
    f("vertical", _vertical)("spacing", _spacing)("padding", _padding);
    f("align", _align)("stretch", _stretch);
}

// Measures first, then shares what is left over by weight. In a row 300 wide with spacing 10,
// children of 50 and 100 with weights 1 and 3 leave 140 and become 85 and 205. If the room is too
// small, `left` is negative and weighted children shrink, down to 0 at the least.
std::vector<Vec2> LinearLayout::Sizes(Children& children, Vec2 room) const {
    const int along = _vertical ? 1 : 0;
    std::vector<Vec2> sizes;
    float weights = 0;
    for (std::size_t i = 0; i < children.count(); ++i) {
        sizes.push_back(children.Measure(i, _vertical && _stretch ? room.x : 0));
        weights += children.weight(i);
    }
    const float left = room[along] - Sum(sizes)[along];
    for (std::size_t i = 0; i < sizes.size(); ++i) {
        if (room[along] > 0 && children.weight(i) > 0) {
            sizes[i][along] = std::max(0.0f, sizes[i][along] + left * children.weight(i) / weights);
            // A new width can change the height, as with wrapped text, so the child is measured
            // again.
            if (!_vertical) sizes[i].y = children.Measure(i, sizes[i].x).y;
        }
        if (_stretch && room[1 - along] > 0) sizes[i][1 - along] = room[1 - along];
    }
    return sizes;
}

Vec2 LinearLayout::Sum(const std::vector<Vec2>& sizes) const {
    const int along = _vertical ? 1 : 0;
    Vec2 sum(0);
    for (const Vec2& size : sizes) {
        // The first size is recognised by its address, so the loop must go by reference.
        sum[along] += size[along] + (&size == &sizes.front() ? 0 : _spacing);
        sum[1 - along] = std::max(sum[1 - along], size[1 - along]);
    }
    return sum;
}

Vec2 LinearLayout::Measure(Children& children, float width) {
    const Vec2 padding = SizeOf(_padding);
    return Sum(Sizes(children, {std::max(0.0f, width - padding.x), 0})) + padding;
}

void LinearLayout::Arrange(Children& children, Vec2 size) {
    const int along = _vertical ? 1 : 0;
    const Vec2 room = glm::max(size - SizeOf(_padding), Vec2(0));
    const std::vector<Vec2> sizes = Sizes(children, room);
    const Vec2 share = ShareOf(_align);
    Vec2 at = Vec2(_padding.x, _padding.y);
    // The difference is negative if the children need more than the room: with a share of 0.5 they
    // stick out equally at both ends.
    at[along] += (room[along] - Sum(sizes)[along]) * share[along];
    for (std::size_t i = 0; i < sizes.size(); ++i) {
        Vec2 corner = at;
        corner[1 - along] += (room[1 - along] - sizes[i][1 - along]) * share[1 - along];
        children.Place(i, corner, sizes[i]);
        at[along] += sizes[i][along] + _spacing;
    }
}

// --- GridLayout ---

void GridLayout::Fields(FieldList& f) {
    f("cellSize", _cellSize)("spacing", _spacing)("padding", _padding);
    f("align", _align)("columns", _columns)("rows", _rows)("fill", _fill);
}

int GridLayout::Columns(std::size_t count, float width) const {
    const int all = std::max(1, static_cast<int>(count));
    // Rounds up: 7 children in 3 rows need 3 columns.
    if (_rows > 0) return (all + _rows - 1) / _rows;
    if (_columns > 0) return _columns;
    if (width <= 0) return all;
    const float step = std::max(1.0f, _cellSize.x + _spacing.x);
    // Columns have one gap less than cells, so one spacing is added to make up for it: cells of
    // 100, spacing 10 and 320 inside the padding give 330 / 110 = 3. The 0.001 below keeps
    // rounding errors from costing a column when the fit is exact.
    const float room = width - SizeOf(_padding).x + _spacing.x;
    return std::max(1, static_cast<int>(std::floor(room / step + 0.001f)));
}

Vec2 GridLayout::CellIn(float width) const {
    if (!_fill || width <= 0) return _cellSize;
    const float room = width - SizeOf(_padding).x + _spacing.x;
    const auto columns = static_cast<float>(Columns(1, width));
    return {std::floor(room / columns - _spacing.x), _cellSize.y};
}

Vec2 GridLayout::Measure(Children& children, float width) {
    const int count = static_cast<int>(children.count());
    // Without this, an empty grid would have no rows and still lose one spacing in height.
    if (count == 0) return SizeOf(_padding);
    const int columns = Columns(count, width);
    const int rows = _rows > 0 ? std::min(_rows, count) : (count + columns - 1) / columns;
    const Vec2 cells(_fill ? columns : std::min(columns, count), rows);
    return cells * (CellIn(width) + _spacing) - _spacing + SizeOf(_padding);
}

void GridLayout::Arrange(Children& children, Vec2 size) {
    const Vec2 left = size - Measure(children, size.x);
    const Vec2 first = Vec2(_padding.x, _padding.y) + glm::max(left, Vec2(0)) * ShareOf(_align);
    const Vec2 cellSize = CellIn(size.x);
    const int columns = Columns(children.count(), size.x);
    for (int i = 0; i < static_cast<int>(children.count()); ++i) {
        // With 3 rows, child 5 goes to column 1, row 2; with 3 columns, to column 2, row 1.
        const Vec2 cell = _rows > 0 ? Vec2(i / _rows, i % _rows) : Vec2(i % columns, i / columns);
        children.Place(i, first + cell * (cellSize + _spacing), cellSize);
    }
}

// --- LayoutItem and ContentFit ---

void LayoutItem::Fields(FieldList& f) {
    f("weight", _weight)("ignored", _ignored);
}

void ContentFit::Fields(FieldList& f) {
    f("width", _width)("height", _height)("maxWidth", _maxWidth)("minSize", _minSize);
}

} // namespace engine
