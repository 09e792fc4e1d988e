#pragma once

#include "engine/render/models/Model.h"
#include "world/city/CityLayout.h"

namespace Vontra::Zan::Mission::City {

/// One slope of a street, with its pavements.
Model BuildSlope(const StreetPiece& piece, const StreetLook& look);

}  // namespace Vontra::Zan::Mission::City
