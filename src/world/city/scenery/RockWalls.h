#pragma once

#include "core/Names.h"
#include "engine/render/scenery/ModelBuilder.h"

namespace Vontra::Zan::Mission::City {

/// How far what `AddRockWalls` adds reaches into the rock, in metres.
constexpr float RockWallDepth = 3;

/// Makes the sides of rock solid, where `patch` has their middles. Each is one piece: who comes fast is more than a
/// metre deep in it before he is stopped, and between pieces he would slip through.
void AddRockWalls(ModelBuilder& builder, const Polygons& rock, const Polygons& patch, float top, float height);

}  // namespace Vontra::Zan::Mission::City
