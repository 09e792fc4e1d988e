#pragma once

#include <vector>

#include "engine/base/Action.h"
#include "engine/math/Vec2.h"

namespace engine {

class Canvas;
class Object;

// Both go through canvases, the uppermost being the last, as they are seen: from the top down.

/// The uppermost object that takes pointers there, or null.
Object* FindHit(const std::vector<Canvas*>& canvases, Vec2 pixels);

/// Shows `visit` each object until it answers true, which is the result, or until a graphic that takes pointers fills
/// the screen.
bool FindReachable(const std::vector<Canvas*>& canvases, Vec2 screenSize, const Action<bool(const Object&)>& visit);

}  // namespace engine
