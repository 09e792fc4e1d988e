#include "engine/physics/bullet/MassProperties.h"

#include <BulletCollision/CollisionShapes/btCapsuleShape.h>
#include <BulletCollision/CollisionShapes/btSphereShape.h>

#include "engine/math/Scalar.h"

namespace engine::bullet {

namespace {

float VolumeOf(const btCollisionShape& shape) {
    if (shape.getShapeType() == SPHERE_SHAPE_PROXYTYPE) {
        return 4 * Pi / 3 * std::pow(static_cast<const btSphereShape&>(shape).getRadius(), 3.0f);
    }
    if (shape.getShapeType() == CAPSULE_SHAPE_PROXYTYPE) {
        const auto& capsule = static_cast<const btCapsuleShape&>(shape);
        const float radius = capsule.getRadius();
        return Pi * radius * radius * (4 * radius / 3 + 2 * capsule.getHalfHeight());
    }
    btVector3 low, high;
    shape.getAabb(btTransform::getIdentity(), low, high);
    return (high.x() - low.x()) * (high.y() - low.y()) * (high.z() - low.z());
}

}  // namespace

MassProperties Weigh(const std::vector<Fixture*>& fixtures) {
    MassProperties result;
    if (fixtures.empty()) return result;
    if (fixtures.size() == 1) {
        result.center = fixtures[0]->inBody;
        fixtures[0]->shape->calculateLocalInertia(1, result.inertia);
        return result;
    }
    float volume = 0;
    btVector3 center(0, 0, 0);
    for (const Fixture* each : fixtures) {
        volume += VolumeOf(*each->shape);
        center += each->inBody.getOrigin() * VolumeOf(*each->shape);
    }
    center /= volume;

    btMatrix3x3 tensor(0, 0, 0, 0, 0, 0, 0, 0, 0);
    for (const Fixture* each : fixtures) {
        const float share = VolumeOf(*each->shape) / volume;
        btVector3 own;
        each->shape->calculateLocalInertia(share, own);
        const btMatrix3x3& turned = each->inBody.getBasis();
        tensor += turned.scaled(own) * turned.transpose();
        const btVector3 offset = each->inBody.getOrigin() - center;  // Steiner's theorem
        for (int axis = 0; axis < 3; ++axis) {
            tensor[axis] -= offset * (offset[axis] * share);
            tensor[axis][axis] += offset.length2() * share;
        }
    }
    btMatrix3x3 axes = btMatrix3x3::getIdentity();
    tensor.diagonalize(axes, 1e-5f, 20);
    result.center = btTransform(axes, center);
    result.inertia.setValue(tensor[0][0], tensor[1][1], tensor[2][2]);
    return result;
}

}  // namespace engine::bullet
