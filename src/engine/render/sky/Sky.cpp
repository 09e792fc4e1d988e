/*
 * Turns the sun's height and heading into a direction towards it.
 */
#include "engine/render/sky/Sky.h"

#include "engine/math/Quat.h"

namespace engine {

DEFINE_ASSET(Sky)

Vec3 Sky::ToSun() const { return Quat::Euler(-sunHeight, sunHeading, 0) * Vec3::Forward(); }

}  // namespace engine
