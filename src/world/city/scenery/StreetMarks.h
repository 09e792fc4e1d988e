#pragma once

#include "engine/render/scenery/Street.h"
#include "world/city/CityLayout.h"

namespace Vontra::Zan::Mission::City {

/// What is painted on a street between two junctions, with the zebras at its ends.
Model BuildMarks(const StreetRun& run, const engine::Street& look);
/// A track or a runway, which is nothing but paint.
Model BuildTrack(const StreetPiece& piece, const engine::Street& look);

}  // namespace Vontra::Zan::Mission::City
