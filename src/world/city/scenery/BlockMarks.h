#pragma once

#include "engine/render/models/Model.h"
#include "world/city/CityLayout.h"

namespace Vontra::Zan::Mission::City {

/// A straight piece of a way through a park.
struct ParkPath {
    static constexpr float Width = 2.6f;        // m
    static constexpr float PlaceRadius = 6.5f;  // m, in the middle where they meet

    Vec2 from, to;

    float DistanceTo(Vec2 point) const;
};
std::vector<ParkPath> PathsIn(const CityBlock& block);

/// What lies flat on a block: slabs, mown lawn, ways through a park, bays for cars, patches of other sand.
Model BuildBlockMarks(const CityBlock& block, const CityLayout& layout);

}  // namespace Vontra::Zan::Mission::City
