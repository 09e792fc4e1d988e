#pragma once

#include "engine/render/models/Model.h"
#include "engine/render/parts/PartData.h"

namespace engine {

/// A part in a colour, still without its place.
PartData LookOf(const Part& part, const Paint& paint);
void SetColor(PartData& data, Color color);
void SetPlace(PartData& data, const Matrix& place);

}  // namespace engine
