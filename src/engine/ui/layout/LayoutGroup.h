#pragma once

#include "engine/data/Enum.h"
#include "engine/ui/WidgetPart.h"
#include "engine/ui/layout/Margins.h"

namespace engine {

/// Which length a group gives its children along one axis.
ENUM(ChildLength,
     Kept,       // their own
     Preferred,  // what their texts and groups need; their own where these say nothing
     Filling)    // all there is; in the direction of the row in equal shares

/// Places the active children of a rectangle.
class LayoutGroup : public WidgetPart {
protected:
    Margins FIELD(padding);
    Vec2 FIELD(align);  ///< share of the space that is left: (0, 0) keeps to the upper left, (1, 1) to the lower right

public:
    Arranges WhatItArranges() const final { return Arranges::Children; }

protected:
    std::vector<RectTransform*> Children() const;
    /// The length that the padding leaves.
    float Room(Axis axis) const;
    /// `distance` from the padding.
    void Put(RectTransform& child, Axis axis, float distance, float length) const;
};

/// Children beside or below each other.
class LinearGroup : public LayoutGroup {
    float FIELD(gap, 0);
    ChildLength FIELD(widths, ChildLength::Kept);
    ChildLength FIELD(heights, ChildLength::Kept);

public:
    float Gap() const { return gap; }
    void Measure(Axis axis, Extent& extent) final;
    void Arrange(Axis axis) final;

protected:
    explicit LinearGroup(Axis direction) : direction(direction) {}

private:
    ChildLength LengthsAlong(Axis axis) const { return axis == Axis::Horizontal ? widths : heights; }
    Extent ExtentOf(RectTransform& child, Axis axis) const;
    void ArrangeInRow();
    void ArrangeAcross(Axis axis);

    const Axis direction;
};

class HorizontalGroup final : public LinearGroup {
    COMPONENT()
public:
    HorizontalGroup() : LinearGroup(Axis::Horizontal) {}
};

class VerticalGroup final : public LinearGroup {
    COMPONENT()
public:
    VerticalGroup() : LinearGroup(Axis::Vertical) {}
};

/// Children of one size in rows, as many in a row as fit. Each row is aligned by itself: the last one may stand in the
/// middle.
class GridGroup final : public LayoutGroup {
    COMPONENT()
    Vec2 FIELD(cell, {100, 100});
    Vec2 FIELD(gap);
    int FIELD(columns, 0);  ///< 0: as many as fit

public:
    void Measure(Axis axis, Extent& extent) override;
    void Arrange(Axis axis) override;

private:
    int Columns() const;
    int RowsOf(int count) const;
    float LengthOf(int cells, Axis axis) const;  ///< with the gaps between them
};

/// Makes a rectangle as long as its texts and groups need.
class SizeFitter final : public WidgetPart {
    COMPONENT()
    bool FIELD(width, false);
    bool FIELD(height, false);
    Vec2 FIELD(longest, {1e6f, 1e6f});

public:
    void SetFits(bool fitsWidth, bool fitsHeight);
    Arranges WhatItArranges() const override { return Arranges::Itself; }
    void Arrange(Axis axis) override;
};

}  // namespace engine
