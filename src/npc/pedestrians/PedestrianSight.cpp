#include "npc/pedestrians/PedestrianSight.h"

#include <algorithm>
#include <cmath>

#include "engine/math/Scalar.h"
#include "engine/physics/Collider.h"
#include "npc/NPCInfo.h"

namespace Vontra::Zan::Mission::Pedestrian {

LayerMask PedestrianSight::ObstaclesAhead(Vec3 target) const {
    constexpr float Thin = 0.1f, Patience = 0.7f;  // m, s
    const LayerMask seen = Squeezes() ? layers.obstacles & ~People() : layers.obstacles;
    const Queries::Filter obstacles(seen, Triggers::Ignored);
    Box ahead = Ahead(target);
    if (!queries.TouchesAny(ahead, obstacles)) return IsPostBeforeHim(target) ? layers.things : LayerMask();
    const auto leftBehind = WhatHeStandsIn();
    LayerMask all;
    for (const Collider* each : queries.Overlap(ahead, obstacles.Except(leftBehind)))
        all = all | LayerMask{each->Owner().Layer()};
    ahead.half.x = Thin;
    const bool canPass =
        all == People() && heldUp > Patience && !queries.TouchesAny(ahead, {People(), Triggers::Ignored});
    return canPass ? LayerMask() : all;
}

LayerMask PedestrianSight::People() const { return {body.Layer()}; }

bool PedestrianSight::IsRed(Vec3 target) const {
    const auto leftBehind = WhatHeStandsIn();
    const Queries::Filter signals(layers.signals, Triggers::Ignored);
    return queries.TouchesAny(Lane(LookTo(target)), signals.Except(leftBehind));
}

/// Who goes the same way is as fast as he is.
bool PedestrianSight::ComesSomeone(Vec3 target) const {
    if (Squeezes()) return false;
    const Quat look = LookTo(target);
    return std::ranges::any_of(queries.Overlap(Lane(look), {People(), Triggers::Ignored}), [&](const Collider* each) {
        return Dot(each->Owner().Pose().Forward(), look * Vec3::Forward()) < 0.5f;
    });
}

/// Rather to the right than to the left.
std::optional<Vec3> PedestrianSight::PlaceAside(Vec3 target) const {
    constexpr float Length = 1.5f, Kerb = 0.1f;  // m
    const Vec3 place = body.Pose().Position();
    const Queries::Filter obstacles(layers.obstacles, Triggers::Ignored);
    const auto leftBehind = WhatHeStandsIn();
    const float slope = (target.y - place.y) / std::max(1.0f, Distance(target, place));
    for (const float angle : {25.0f, -25.0f, 50.0f, -50.0f}) {
        const Quat look = LookTo(target) * Quat::Euler(0, angle, 0);
        if (queries.TouchesAny(Lane(look), obstacles.Except(leftBehind))) continue;
        const auto ground = GroundAt(place + look * Vec3::Forward() * Length);
        if (ground && std::fabs(ground->y - place.y - slope * Length) <= Kerb) return ground;
    }
    return {};
}

std::optional<Vec3> PedestrianSight::PlaceRound(Vec3 target) const {
    const Vec3 place = body.Pose().Position();
    const Quat look = LookTo(target);
    const LayerMask things = layers.obstacles & ~layers.signals & ~People();
    for (const float distance : {1.5f, 3.0f, 5.0f}) {  // m
        for (const float angle : {60.0f, -60.0f, 90.0f, -90.0f, 120.0f, -120.0f, 150.0f, -150.0f, 180.0f}) {
            const auto ground = GroundAt(place + look * Quat::Euler(0, angle, 0) * Vec3::Forward() * distance);
            if (ground && IsFree(place, *ground, things) && IsFree(*ground, target, things)) return ground;
        }
    }
    return {};
}

std::optional<Vec3> PedestrianSight::GroundAt(Vec3 place) const {
    constexpr float HighestStep = 0.4f, Length = 0.7f;  // m; nobody walks on railings
    const Ray down{place + Vec3::Up() * HighestStep, -Vec3::Up()};
    const auto ground = queries.Raycast(down, Length, {layers.ground, Triggers::Ignored});
    return ground ? std::optional(ground->point) : std::nullopt;
}

bool PedestrianSight::Squeezes() const {
    constexpr float Patience = 2.5f;  // s
    return heldUp > Patience;
}

bool PedestrianSight::IsFree(Vec3 from, Vec3 to, LayerMask things) const {
    constexpr float Radius = 0.4f, Low = 0.55f, High = 1.4f;  // m
    const Vec3 way = to - from, ahead = way.Normalized();
    const Vec3 place = from + ahead * Radius;  // what stands beside him he leaves behind
    const Capsule figure{place + Vec3::Up() * Low, place + Vec3::Up() * High, Radius};
    return !queries.Cast(figure, ahead, way.Length(), {things, Triggers::Ignored});
}

/// What is too near to be seen ahead, as after a way round something.
bool PedestrianSight::IsPostBeforeHim(Vec3 target) const {
    const Sphere before{body.Pose().Position() + LookTo(target) * Vec3(0, 1, 0.3f), 0.15f};
    return queries.TouchesAny(before, {layers.things, Triggers::Ignored});
}

/// Such as a crossing that has just been closed. He leaves it behind.
std::vector<Collider*> PedestrianSight::WhatHeStandsIn() const {
    const Sphere inside{body.Pose().Position() + Vec3::Up() * 0.5f, 0.05f};
    return queries.Overlap(inside, {layers.obstacles, Triggers::Ignored});
}

Quat PedestrianSight::LookTo(Vec3 target) const {
    const Vec3 way = (target - body.Pose().Position()).Flat();
    return way.SquaredLength() < 0.001f ? body.Pose().Rotation() : Quat::Look(way);
}

/// What lies behind the place that he is going to doesn't count.
Box PedestrianSight::Ahead(Vec3 target) const {
    constexpr float Shortest = 0.1f;  // m
    const Quat look = LookTo(target);
    const float start = info.forwardSensorOffset.z - info.sensorHalfExtends.z;
    const float way = (target - body.Pose().Position()).Flat().Length();
    const float half = Clamp((way + info.sensorHalfExtends.x - start) / 2, Shortest, info.sensorHalfExtends.z);
    const Vec3 middle(info.forwardSensorOffset.x, info.forwardSensorOffset.y, start + half);
    return {body.Pose().Position() + look * middle, {info.sensorHalfExtends.x, info.sensorHalfExtends.y, half}, look};
}

/// Where he will be in a moment.
Box PedestrianSight::Lane(Quat look) const {
    constexpr float From = 0.4f, To = 2.6f;  // m before him
    return {body.Pose().Position() + look * Vec3(0, 1.1f, (From + To) / 2), {0.3f, 0.9f, (To - From) / 2}, look};
}

}  // namespace Vontra::Zan::Mission::Pedestrian
