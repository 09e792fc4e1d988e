#pragma once

#include "engine/render/scenery/StreetLook.h"
#include "world/city/CityLayout.h"

namespace Vontra::Zan::Mission::City {

/// What is painted on a street between two junctions, with the zebras at its ends.
Model BuildMarks(const StreetRun& run);
/// A track or a runway, which is nothing but paint. `from`: m along the street where it begins to be seen.
Model BuildTrack(const StreetPiece& piece, float from, const StreetLook& look);
/// Slabs of an alley with its gutter, or of a walk with a band along each edge.
Model BuildPaving(const StreetPiece& piece, const CityLayout& layout, const StreetLook& look);

}  // namespace Vontra::Zan::Mission::City
