#pragma once

#include "engine/animation/AnimationClip.h"

namespace engine {

struct Avatar;

/// Bends the legs of a walking figure so that a foot stays where it stands while the body goes over it.
void PlantFeet(std::vector<AnimationClip::Frame>& frames, bool loops, const Avatar& avatar);

}  // namespace engine
