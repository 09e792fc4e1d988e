#pragma once

#include "engine/physics/Body.h"
#include "engine/physics/Queries.h"

/// Drives a StrutCar on this engine's physics.
struct BodyChassis {
    engine::Body& body;
    const engine::Queries& queries;

    engine::Vec3 Position() const { return body.Pose().Position(); }
    engine::Quat Rotation() const { return body.Pose().Rotation(); }
    engine::Vec3 VelocityAt(engine::Vec3 point) const { return body.VelocityAt(point); }
    void Push(engine::Vec3 force, engine::Vec3 point) { body.AddForceAt(force, point); }
    /// How far it is to the ground, or -1.
    float Ray(engine::Vec3 from, engine::Vec3 direction, float length) const {
        const auto hit = queries.Raycast({from, direction}, length, engine::Triggers::Ignored);
        return hit ? hit->distance : -1;
    }
};
