/*
 * Builds Bullet's box from size and scale; both setters end in Reshape, which marks a running
 * collider's shape as out of date.
 */
#include "engine/physics/BoxCollider.h"

#include <BulletCollision/CollisionShapes/btBoxShape.h>

#include "engine/physics/bullet/Convert.h"

namespace engine {

DEFINE_COMPONENT(BoxCollider)

using namespace bullet;

void BoxCollider::SetCenter(Vec3 value) {
    center = value;
    Reshape();
}

void BoxCollider::SetSize(Vec3 value) {
    size = value;
    Reshape();
}

std::unique_ptr<btCollisionShape> BoxCollider::MakeShape(Vec3 scale) const {
    // Bullet wants half extents: size 2 at scale 3 gives 3. A mirroring scale would make them
    // negative.
    btVector3 half = ToBullet(size * scale / 2).absolute();
    half.setMax(btVector3(0.0005f, 0.0005f, 0.0005f));  // one without volume confuses Bullet
    return std::make_unique<btBoxShape>(half);
}

}  // namespace engine
