#include "combat/shoot/Hittable.h"

#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/Collider.h"

namespace Vontra::Zan::Mission::PlayerShoot {

DEFINE_COMPONENT(Hittable)

Vec3 Hittable::RandomHitPosition() const {
    if (const Collider* const collider = FindComponent<Collider>(Owner())) return collider->WorldBounds().center;
    const int count = static_cast<int>(posibleHitPositions.size());
    return Pose().ToWorld().Point(posibleHitPositions[GetWorld().GetRandom().Range(0, count)]);
}

}  // namespace Vontra::Zan::Mission::PlayerShoot
