#include "npc/pedestrians/PedestrianController.h"

#include <algorithm>
#include <cmath>

#include "core/Names.h"
#include "engine/animation/Animator.h"
#include "engine/math/Random.h"
#include "engine/objects/Object.h"
#include "engine/objects/Time.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Queries.h"
#include "npc/NPCInfo.h"
#include "traffic/roads/IRoadManager.h"

namespace Vontra::Zan::Mission::Pedestrian {

namespace {

constexpr float stepLength = 0.6f;            // s
constexpr float avoidRayLength = 1.3f;        // m
constexpr float farAhead = 10;                // m
constexpr float groundRayLength = 1.3f;       // m
constexpr double raycastOnGroundDelay = 0.1;  // s
constexpr float turningSpeed = 282.74335f;    // degrees/s, while he looks for a way round something
constexpr LayerMask nothing;
const NameId velocity = "Velocity";  // m/s: the animator mixes standing and walking by it

}  // namespace

PedestrianController::PedestrianController(Surroundings surroundings, Object& body, Animator& animator,
                                           const NPC::NPCInfo& info,
                                           std::vector<const PedestrianAnimationSetInfo*> animationSets)
    : around(surroundings),
      body(body),
      animator(animator),
      info(info),
      animations(animator, surroundings.random, std::move(animationSets)),
      lastAdvance(surroundings.time.Now()),
      transitionTime(surroundings.random.Range(0.1f, 1.0f)) {
    animator.SetFloat(velocity, 0);
}

void PedestrianController::UpdateProcess() {
    HandleState();
    animations.Process(around.time.Now());
}

void PedestrianController::HandleState() {
    switch (state) {
        case State::Inactive:
            return;
        case State::TimedTransition:
            transitionTime -= around.time.Delta();
            if (transitionTime <= 0) state = nextState;
            return;
        case State::WalkToNextPoint:
            return WalkToNextPoint();
        case State::WalkToAvoidPoint:
            return WalkToAvoidPoint();
        case State::SearchAvoidPointRight:
            return Search(1);
        case State::SearchAvoidPointLeft:
            return Search(-1);
        case State::SetNewNextPoint:
            return SetNewNextPoint();
        case State::SetAvoidPoint:
            return SetAvoidPoint();
    }
}

void PedestrianController::WalkToNextPoint() {
    if (!nextRoadPoint) return animator.SetFloat(velocity, 0);
    const Vec3 target = nextRoadPoint->Point + aside;
    if (IsTimeToLook()) {
        const LayerMask obstacles = ObstaclesAhead(target);
        if (obstacles != nothing) return Meet(obstacles, target);
        if (ComesSomeone(target) && StepAside(target)) return;
    }
    if (Distance(target, body.Pose().Position()) < nextRoadPoint->ReachRadius) {
        state = State::SetNewNextPoint;
        return;
    }
    GoTo(target);
}

void PedestrianController::Meet(LayerMask obstacles, Vec3 target) {
    constexpr float nearEnough = 2.5f;  // m: somebody stands where he is going
    if (Distance(target, body.Pose().Position()) < nearEnough) {
        SetNewNextPoint();
        if (state == State::WalkToNextPoint && ObstaclesAhead(nextRoadPoint->Point + aside) != nothing) LetPass();
        return;
    }
    const bool isRed = IsRed(target);
    if (!isRed) {
        if (StepAside(target)) return;
        if (obstacles == People()) return LetPass();
        if (FindWayRound(target)) return;
    }
    constexpr int patience = 1;
    if (++detours > patience && lastRoadPoint) {
        detours = 0;
        std::swap(lastRoadPoint, nextRoadPoint);
        ChooseLane();
    }
    searchTime = around.random.Range(0.5f, 2.0f);
    Stop(isRed ? around.random.Range(2.0f, 5.0f) : around.random.Range(0.2f, 0.9f), State::SearchAvoidPointRight);
}

/// Also when others wait before him.
bool PedestrianController::IsRed(Vec3 target) const {
    const auto leftBehind = WhatHeStandsIn();
    const Queries::Filter signals(around.signalLayerMask, Triggers::Ignored);
    return around.queries.TouchesAny(Lane(LookTo(target)), signals.Except(leftBehind));
}

void PedestrianController::LetPass() {
    const float pause = around.random.Range(0.2f, 0.9f);
    heldUp += pause;
    Stop(pause, State::WalkToNextPoint);
}

void PedestrianController::WalkToAvoidPoint() {
    const bool isThere = (avoidPosition - body.Pose().Position()).SquaredLength() < 0.05f;
    const bool isBlocked = !isThere && IsTimeToLook() && ObstaclesAhead(avoidPosition) != nothing;
    if (!isThere && !isBlocked) return GoTo(avoidPosition);
    if (knowsWay) {
        if (isThere && nextRoadPoint) ChooseLane();
        state = State::WalkToNextPoint;
        nextLookTime = 0;
    } else if (isThere) {
        if (nextRoadPoint) ChooseLane();
        Stop(0.5f, State::WalkToNextPoint);
    } else {
        searchTime = around.random.Range(0.5f, 2.0f);
        Stop(0.5f, State::SearchAvoidPointLeft);
    }
}

/// Who goes the same way is as fast as he is.
bool PedestrianController::ComesSomeone(Vec3 target) const {
    if (Squeezes()) return false;
    const Quat look = LookTo(target);
    const auto people = around.queries.Overlap(Lane(look), {People(), Triggers::Ignored});
    return std::ranges::any_of(people, [&](const Collider* each) {
        return Dot(each->Owner().Pose().Forward(), look * Vec3::Forward()) < 0.5f;
    });
}

/// Without a stop, and rather to the right than to the left. He stays on the pavement.
bool PedestrianController::StepAside(Vec3 target) {
    constexpr float length = 1.5f, kerb = 0.1f;  // m
    const Vec3 place = body.Pose().Position();
    const Queries::Filter obstacles(around.obstacleLayerMask, Triggers::Ignored);
    const auto leftBehind = WhatHeStandsIn();
    const float slope = (target.y - place.y) / std::max(1.0f, Distance(target, place));
    for (const float angle : {25.0f, -25.0f, 50.0f, -50.0f}) {
        const Quat look = LookTo(target) * Quat::Euler(0, angle, 0);
        if (around.queries.TouchesAny(Lane(look), obstacles.Except(leftBehind))) continue;
        const auto ground = GroundAt(place + look * Vec3::Forward() * length);
        if (!ground || std::fabs(ground->y - place.y - slope * length) > kerb) continue;
        return GoBy(*ground);
    }
    return false;
}

/// By a place from which the way on is free.
bool PedestrianController::FindWayRound(Vec3 target) {
    const Vec3 place = body.Pose().Position();
    const Quat look = LookTo(target);
    const LayerMask things = around.obstacleLayerMask & ~around.signalLayerMask & ~People();
    for (const float distance : {1.5f, 3.0f, 5.0f}) {  // m
        for (const float angle : {60.0f, -60.0f, 90.0f, -90.0f, 120.0f, -120.0f, 150.0f, -150.0f, 180.0f}) {
            const auto ground = GroundAt(place + look * Quat::Euler(0, angle, 0) * Vec3::Forward() * distance);
            if (ground && IsFree(place, *ground, things) && IsFree(*ground, target, things)) return GoBy(*ground);
        }
    }
    return false;
}

bool PedestrianController::GoBy(Vec3 place) {
    avoidPosition = place;
    knowsWay = true;
    state = State::WalkToAvoidPoint;
    return true;
}

std::optional<Vec3> PedestrianController::GroundAt(Vec3 place) const {
    const auto ground = around.queries.Raycast({place + Vec3::Up(), -Vec3::Up()}, groundRayLength,
                                               {around.groundLayerMask, Triggers::Ignored});
    return ground ? std::optional(ground->point) : std::nullopt;
}

void PedestrianController::Search(float side) {
    const float delta = around.time.Delta();
    animator.SetFloat(velocity, 0);
    body.Pose().SetRotation(body.Pose().Rotation() * Quat::Euler(0, side * turningSpeed * delta, 0));
    searchTime -= delta;
    if (searchTime >= 0) {
        const Vec3 there = body.Pose().Position() + body.Pose().Forward() * farAhead;
        if (ObstaclesAhead(there) == nothing) state = State::SetAvoidPoint;
        return;
    }
    searchTime = around.random.Range(0.5f, 2.0f);
    if (side > 0) {
        Stop(around.random.Range(0.1f, 1.0f), State::SearchAvoidPointLeft);
    } else {
        Stop(5, State::SearchAvoidPointRight);
    }
}

void PedestrianController::SetAvoidPoint() {
    animator.SetFloat(velocity, 0);
    const Vec3 sensor = body.Pose().ToWorld().Point(info.forwardSensorOffset);
    const auto ground = around.queries.Raycast({sensor, -body.Pose().Up()}, avoidRayLength,
                                               {around.groundLayerMask, Triggers::Ignored});
    if (!ground || !IsFree(body.Pose().Position(), ground->point, around.laneLayerMask)) {
        state = State::SearchAvoidPointRight;
        return;
    }
    avoidPosition = ground->point;
    knowsWay = false;
    Stop(around.random.Range(0.0f, 0.2f), State::WalkToAvoidPoint);
}

void PedestrianController::SetNewNextPoint() {
    std::vector<int> ways = nextRoadPoint->LinkedPointIndexes;
    const auto leadsBack = [&](int index) { return &PointAt(index) == lastRoadPoint; };
    if (ways.size() > 1) std::erase_if(ways, leadsBack);
    if (ways.empty()) {
        animator.SetFloat(velocity, 0);
        state = State::Inactive;
        return;
    }
    detours = 0;
    lastRoadPoint = nextRoadPoint;
    state = State::WalkToNextPoint;
    const int first = around.random.Range(0, static_cast<int>(ways.size()));
    std::rotate(ways.begin(), ways.begin() + first, ways.end());
    for (const int index : ways) {
        nextRoadPoint = &PointAt(index);
        if (ChooseLane()) return;
    }
}

const RoadSystem::RoadPoint& PedestrianController::PointAt(int index) const {
    return around.roadManager.GetRoadPoint(index, RoadSystem::RoadMapType::Pedestrian);
}

void PedestrianController::SetNextRoadPoint(const RoadSystem::RoadPoint* point) {
    nextRoadPoint = point;
    if (point) ChooseLane();
}

bool PedestrianController::ChooseLane() {
    const Vec3 way = nextRoadPoint->Point - body.Pose().Position();
    const Vec3 right = Cross(Vec3::Up(), way.Flat()).Normalized();
    for (const float lane : {around.random.Range(0.3f, 0.9f), 0.4f, 0.0f, -0.5f, -1.0f, 1.4f}) {  // m
        aside = right * lane;
        if (IsFree(body.Pose().Position(), nextRoadPoint->Point + aside, around.laneLayerMask)) return true;
    }
    aside = {};
    return false;
}

bool PedestrianController::IsFree(Vec3 from, Vec3 to, LayerMask things) const {
    constexpr float radius = 0.4f, low = 0.55f, high = 1.4f;  // m
    const Vec3 way = to - from, ahead = way.Normalized();
    const Vec3 place = from + ahead * radius;  // what stands beside him he leaves behind
    const Capsule figure{place + Vec3::Up() * low, place + Vec3::Up() * high, radius};
    return !around.queries.Cast(figure, ahead, way.Length(), {things, Triggers::Ignored});
}

/// Nothing comes nearer than a hand's breadth in the meantime.
bool PedestrianController::IsTimeToLook() {
    constexpr double pause = 0.1;  // s
    if (around.time.Now() < nextLookTime) return false;
    nextLookTime = around.time.Now() + pause;
    return true;
}

void PedestrianController::Stop(float seconds, State next) {
    animator.SetFloat(velocity, 0);
    transitionTime = seconds;
    nextState = next;
    nextLookTime = 0;
    state = State::TimedTransition;
}

Quat PedestrianController::LookTo(Vec3 target) const {
    const Vec3 way = (target - body.Pose().Position()).Flat();
    return way.SquaredLength() < 0.001f ? body.Pose().Rotation() : Quat::Look(way);
}

/// What lies behind the place that he is going to doesn't count.
Box PedestrianController::Ahead(Vec3 target) const {
    constexpr float shortest = 0.1f;  // m
    const Quat look = LookTo(target);
    const float start = info.forwardSensorOffset.z - info.sensorHalfExtends.z;
    const float way = (target - body.Pose().Position()).Flat().Length();
    const float half = Clamp((way + info.sensorHalfExtends.x - start) / 2, shortest, info.sensorHalfExtends.z);
    const Vec3 middle(info.forwardSensorOffset.x, info.forwardSensorOffset.y, start + half);
    return {body.Pose().Position() + look * middle, {info.sensorHalfExtends.x, info.sensorHalfExtends.y, half}, look};
}

Box PedestrianController::Lane(Quat look) const {
    constexpr float from = 0.4f, to = 2.6f;  // m before him
    return {body.Pose().Position() + look * Vec3(0, 1.1f, (from + to) / 2), {0.3f, 0.9f, (to - from) / 2}, look};
}

/// Their layers. In a throng he makes himself thin.
LayerMask PedestrianController::ObstaclesAhead(Vec3 target) const {
    constexpr float thin = 0.1f, patience = 0.7f;  // m, s
    const Queries::Filter obstacles(ObstacleLayers(), Triggers::Ignored);
    Box ahead = Ahead(target);
    if (!around.queries.TouchesAny(ahead, obstacles)) return IsPostBeforeHim(target) ? around.laneLayerMask : nothing;
    const auto leftBehind = WhatHeStandsIn();
    LayerMask layers;
    for (const Collider* each : around.queries.Overlap(ahead, obstacles.Except(leftBehind)))
        layers = layers | LayerMask{each->Owner().Layer()};
    ahead.half.x = thin;
    if (layers == People() && heldUp > patience && !around.queries.TouchesAny(ahead, {People(), Triggers::Ignored}))
        return nothing;
    return layers;
}

/// Such as a crossing that has just been closed. He leaves it behind.
std::vector<Collider*> PedestrianController::WhatHeStandsIn() const {
    const Sphere inside{body.Pose().Position() + Vec3::Up() * 0.5f, 0.05f};
    return around.queries.Overlap(inside, {around.obstacleLayerMask, Triggers::Ignored});
}

/// What is too near to be seen ahead, as after a way round something.
bool PedestrianController::IsPostBeforeHim(Vec3 target) const {
    const Sphere before{body.Pose().Position() + LookTo(target) * Vec3(0, 1, 0.3f), 0.15f};
    return around.queries.TouchesAny(before, {around.laneLayerMask, Triggers::Ignored});
}

bool PedestrianController::IsStuck() const {
    constexpr double longEnough = 20;  // s
    return nextRoadPoint && around.time.Now() - lastAdvance > longEnough;
}

LayerMask PedestrianController::People() const { return {body.Layer()}; }

/// Where there is no other way through a crowd.
bool PedestrianController::Squeezes() const {
    constexpr float patience = 2.5f;  // s
    return heldUp > patience;
}

LayerMask PedestrianController::ObstacleLayers() const {
    return Squeezes() ? around.obstacleLayerMask & ~People() : around.obstacleLayerMask;
}

void PedestrianController::GoTo(Vec3 target) {
    constexpr float slowest = 180;  // degrees/s for each radian that he looks past the target
    const float delta = around.time.Delta();
    const Vec3 way = body.Pose().PointToLocal(target);
    const float turning = slowest + (way.z < 0 ? 0 : slowest * std::min(way.z, 1.0f));
    const float speed = way.z > std::fabs(way.x) ? MoveSpeed : 0;  // he only walks where he looks
    body.Pose().SetPose(body.Pose().Position() + (target - body.Pose().Position()).Normalized() * speed * delta,
                        body.Pose().Rotation() * Quat::Euler(0, std::atan2(way.x, way.z) * turning * delta, 0));
    StayOnGround();
    if (Distance(body.Pose().Position(), placeBefore) > 1) {
        placeBefore = body.Pose().Position();
        lastAdvance = around.time.Now();
        heldUp = 0;
    }
    animator.SetFloat(velocity, speed, 0.1f, delta);
}

void PedestrianController::StayOnGround() {
    if (around.time.Now() < nextRaycastOnGroundTime) return;
    nextRaycastOnGroundTime = around.time.Now() + raycastOnGroundDelay;
    if (const auto ground = GroundAt(body.Pose().Position())) body.Pose().SetPosition(*ground);
}

std::optional<Vec3> PedestrianController::UpdateStepTimer(float deltaTime) {
    if (!IsWalking() || !nextRoadPoint) {
        stepTimer = stepLength;
    } else if (stepTimer > 0) {
        stepTimer -= deltaTime;
    } else {
        stepTimer = stepLength;
        return body.Pose().Position();
    }
    return {};
}

}  // namespace Vontra::Zan::Mission::Pedestrian
