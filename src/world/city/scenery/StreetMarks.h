#pragma once

#include "engine/render/scenery/StreetLook.h"
#include "world/city/CityLayout.h"

namespace Vontra::Zan::Mission::City {

/// What is painted on a street between two junctions, with the zebras at its ends.
Model BuildMarks(const StreetRun& run);
/// A track or a runway, which is nothing but paint.
Model BuildTrack(const StreetPiece& piece, const StreetLook& look);

}  // namespace Vontra::Zan::Mission::City
