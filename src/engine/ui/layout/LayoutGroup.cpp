/*
 * Measures and places children in a row, a column or a grid, and fits a rectangle to its own
 * needs. Measuring adds up what the children need plus padding; arranging shares out the room
 * inside the padding and sets each child's inset through Put. Both work on one axis at a time, and
 * a grid's rows follow from its current width, so widths have to be arranged before heights are
 * measured.
 */
#include "engine/ui/layout/LayoutGroup.h"

#include <algorithm>
#include <cmath>

#include "engine/math/Scalar.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/LayoutElement.h"

namespace engine {

namespace {

float Before(Axis axis, const Margins& margins) { return axis == Axis::Horizontal ? margins.left : margins.top; }
float Sum(Axis axis, const Margins& margins) {
    return axis == Axis::Horizontal ? margins.left + margins.right : margins.top + margins.bottom;
}

}  // namespace

std::vector<RectTransform*> LayoutGroup::Children() const {
    std::vector<RectTransform*> children = GetRect().Below();
    // Ignored and inactive children neither take up room nor get moved.
    std::erase_if(children, [&](const RectTransform* child) {
        return (child->Parts().element && child->Parts().element->IsIgnored()) || !child->Owner().IsActiveInHierarchy();
    });
    return children;
}

float LayoutGroup::Room(Axis axis) const { return Along(axis, GetRect().Size()) - Sum(axis, padding); }

void LayoutGroup::Put(RectTransform& child, Axis axis, float distance, float length) const {
    child.SetInset(axis == Axis::Horizontal ? Edge::Left : Edge::Top, Before(axis, padding) + distance, length);
}

Extent LinearGroup::ExtentOf(RectTransform& child, Axis axis) const {
    const Extent& needed = child.Measure(axis);
    const bool saysNothing = needed.preferred == 0 && needed.flexible == 0;
    if (LengthsAlong(axis) == ChildLength::Kept || (LengthsAlong(axis) == ChildLength::Preferred && saysNothing)) {
        const float length = Along(axis, child.Size());
        // Smallest equals preferred and nothing is flexible, so this child neither shrinks nor
        // grows.
        return {length, length, 0};
    }
    return needed;
}

void LinearGroup::Measure(Axis axis, Extent& extent) {
    Extent sum;
    int count = 0;
    for (RectTransform* child : Children()) {
        const Extent each = ExtentOf(*child, axis);
        if (axis == direction) {
            // The first child has no gap before it, so three children count two gaps.
            const float gapBefore = count++ > 0 ? gap : 0;
            sum = {sum.smallest + each.smallest + gapBefore, sum.preferred + each.preferred + gapBefore,
                   sum.flexible + each.flexible};
        } else {
            sum = {Max(sum.smallest, each.smallest), Max(sum.preferred, each.preferred),
                   Max(sum.flexible, each.flexible)};
        }
    }
    // The larger need wins, so what was already in the extent is not lowered.
    extent.smallest = Max(extent.smallest, sum.smallest + Sum(axis, padding));
    extent.preferred = Max(extent.preferred, sum.preferred + Sum(axis, padding));
    extent.flexible = Max(extent.flexible, sum.flexible);
}

void LinearGroup::Arrange(Axis axis) { axis == direction ? ArrangeInRow() : ArrangeAcross(axis); }

void LinearGroup::ArrangeInRow() {
    const std::vector<RectTransform*> children = Children();
    if (children.empty()) return;
    std::vector<Extent> extents;
    Extent sum;
    for (RectTransform* child : children) {
        Extent& each = extents.emplace_back(ExtentOf(*child, direction));
        // Each child starts from its smallest length and takes an equal share of the rest: 50 and
        // 100 in a room of 350 become 150 and 200.
        if (LengthsAlong(direction) == ChildLength::Filling) each = {each.smallest, each.smallest, 1};
        sum = {sum.smallest + each.smallest, sum.preferred + each.preferred, sum.flexible + each.flexible};
    }
    // The early return for no children keeps size() - 1 from wrapping round.
    const float room = Room(direction) - gap * static_cast<float>(children.size() - 1);
    const float wanted = sum.preferred - sum.smallest;
    // How far all children get from smallest to preferred: with sums of 200 and 300, a room of 250
    // grants 0.5. Below 200 it grants 0 and the row runs over its end; where nothing is wanted, 1
    // avoids a division by zero.
    const float granted = wanted > 0 ? Clamp01((room - sum.smallest) / wanted) : 1;
    const float left = Max(0, room - sum.preferred);
    // Flexible children use up the space that is left, so alignment matters only without them.
    float at = sum.flexible > 0 ? 0 : left * Along(direction, align);
    for (size_t i = 0; i < children.size(); ++i) {
        float length = Lerp(extents[i].smallest, extents[i].preferred, granted);
        // With 90 left, flexible values of 1 and 2 get 30 and 60.
        if (sum.flexible > 0) length += left * extents[i].flexible / sum.flexible;
        Put(*children[i], direction, at, length);
        at += length + gap;
    }
}

void LinearGroup::ArrangeAcross(Axis axis) {
    const float room = Room(axis);
    for (RectTransform* child : Children()) {
        const Extent extent = ExtentOf(*child, axis);
        const bool fills = LengthsAlong(axis) == ChildLength::Filling || extent.flexible > 0;
        // The smallest length holds even if the room is shorter; the child then overhangs, on both
        // sides if align is 0.5.
        const float length = Max(extent.smallest, fills ? room : Min(room, extent.preferred));
        Put(*child, axis, (room - length) * Along(axis, align), length);
    }
}

int GridGroup::Columns() const {
    if (columns > 0) return columns;
    // A row has one gap fewer than cells, so one is added to the room: 320 with cells of 100 and
    // gaps of 10 gives 330 / 110 = 3 columns. The 0.01 keeps a rounding error from losing the last
    // one.
    return std::max(1, static_cast<int>(std::floor((Room(Axis::Horizontal) + gap.x + 0.01f) / (cell.x + gap.x))));
}

// Rounds up: 7 children in 3 columns need 3 rows.
int GridGroup::RowsOf(int count) const { return (count + Columns() - 1) / Columns(); }

float GridGroup::LengthOf(int cells, Axis axis) const {
    return cells == 0 ? 0 : static_cast<float>(cells) * (Along(axis, cell) + Along(axis, gap)) - Along(axis, gap);
}

void GridGroup::Measure(Axis axis, Extent& extent) {
    // Without fixed columns it asks for the width of just one cell, because the number of columns
    // follows from the width it is given.
    const int cells = axis == Axis::Vertical ? RowsOf(static_cast<int>(Children().size())) : std::max(columns, 1);
    const float length = LengthOf(cells, axis) + Sum(axis, padding);
    extent.smallest = Max(extent.smallest, length);
    extent.preferred = Max(extent.preferred, length);
}

void GridGroup::Arrange(Axis axis) {
    const std::vector<RectTransform*> children = Children();
    const int inRow = Columns(), count = static_cast<int>(children.size());
    for (int i = 0; i < count; ++i) {
        const int row = i / inRow;
        const bool isAcross = axis == Axis::Horizontal;
        const int place = isAcross ? i % inRow : row;
        // A row is aligned by the cells it really holds: of 7 children in 3 columns, the last row
        // has 1.
        const int cells = isAcross ? std::min(inRow, count - row * inRow) : RowsOf(count);
        const float left = Max(0, Room(axis) - LengthOf(cells, axis)) * Along(axis, align);
        // The end of the cell less its length is its start: place 2 with cells of 100 and gaps of
        // 10 gives 320 - 100 = 220.
        Put(*children[static_cast<size_t>(i)], axis, left + LengthOf(place + 1, axis) - Along(axis, cell),
            Along(axis, cell));
    }
}

void SizeFitter::SetFits(bool fitsWidth, bool fitsHeight) {
    width = fitsWidth;
    height = fitsHeight;
    LayoutChanged();
}

void SizeFitter::Arrange(Axis axis) {
    if (axis == Axis::Horizontal ? !width : !height) return;
    // The needs come from measuring this same rectangle, capped at its longest length.
    GetRect().SetLength(axis, Min(GetRect().Measure(axis).preferred, Along(axis, longest)));
}

}  // namespace engine
