/*
 * Wraps a Bullet rigid body and its world in the engine's own vector types, with points and forces
 * in world coordinates; neither pointer is owned.
 */
#pragma once

#include <btBulletDynamicsCommon.h>

#include "engine/physics/bullet/Convert.h"

/// For a StrutCar on bare Bullet.
struct BareChassis {
    btRigidBody* body;
    btCollisionWorld* world;

    engine::Vec3 Position() const { return engine::bullet::FromBullet(body->getWorldTransform().getOrigin()); }
    engine::Quat Rotation() const { return engine::bullet::FromBullet(body->getWorldTransform().getRotation()); }
    engine::Vec3 VelocityAt(engine::Vec3 point) const {
        return engine::bullet::FromBullet(body->getVelocityInLocalPoint(engine::bullet::ToBullet(point - Position())));
    }
    void Push(engine::Vec3 force, engine::Vec3 point) {
        // A sleeping body isn't moved by forces, so it is woken first.
        body->activate();
        body->applyForce(engine::bullet::ToBullet(force), engine::bullet::ToBullet(point - Position()));
    }
    float Ray(engine::Vec3 from, engine::Vec3 direction, float length) const {
        const btVector3 start = engine::bullet::ToBullet(from),
                        end = engine::bullet::ToBullet(from + direction * length);
        btCollisionWorld::ClosestRayResultCallback result(start, end);
        world->rayTest(start, end, result);
        // The fraction runs from 0 to 1 along the ray: 0.25 of a 2 m ray is 0.5, while -1 means
        // that nothing was hit.
        return result.hasHit() ? result.m_closestHitFraction * length : -1;
    }
};
