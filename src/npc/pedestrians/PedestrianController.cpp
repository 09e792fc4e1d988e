#include "npc/pedestrians/PedestrianController.h"

#include <algorithm>
#include <cmath>

#include "core/Names.h"
#include "engine/animation/Animator.h"
#include "engine/math/Random.h"
#include "engine/objects/Object.h"
#include "engine/objects/Time.h"
#include "engine/physics/Queries.h"
#include "npc/NPCInfo.h"
#include "traffic/roads/IRoadManager.h"

namespace Vontra::Zan::Mission::Pedestrian {

namespace {

constexpr float stepLength = 0.6f;            // s
constexpr float avoidRayLength = 1.3f;        // m
constexpr float groundRayLength = 1.3f;       // m
constexpr double raycastOnGroundDelay = 0.1;  // s
constexpr float turningSpeed = 282.74335f;    // degrees/s, while he looks for a way round something
const NameId velocity = "Velocity";           // m/s: the animator mixes standing and walking by it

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
    const float way = Distance(nextRoadPoint->Point + aside, body.Pose().Position());
    if (IsTimeToLook() && IsObstacleAhead()) {  // it may go by itself, as a red light does
        constexpr int patience = 1;
        constexpr float nearEnough = 2.5f;  // m: somebody stands where he is going
        if (way < nearEnough) return SetNewNextPoint();
        if (++detours > patience && lastRoadPoint) {
            detours = 0;
            std::swap(lastRoadPoint, nextRoadPoint);
            ChooseLane();
        }
        searchTime = around.random.Range(0.5f, 2.0f);
        const Queries::Filter signals(around.signalLayerMask, Triggers::Ignored);
        const bool isRed = around.queries.TouchesAny(Ahead(), signals);
        const float wait = isRed ? around.random.Range(2.0f, 5.0f) : around.random.Range(0.2f, 0.9f);
        return Stop(wait, State::SearchAvoidPointRight);
    }
    if (way < nextRoadPoint->ReachRadius) {
        state = State::SetNewNextPoint;
        return;
    }
    GoTo(nextRoadPoint->Point + aside);
}

void PedestrianController::WalkToAvoidPoint() {
    if (IsObstacleAhead()) {
        searchTime = around.random.Range(0.5f, 2.0f);
        return Stop(0.5f, State::SearchAvoidPointLeft);
    }
    if ((avoidPosition - body.Pose().Position()).SquaredLength() < 0.05f) {
        if (nextRoadPoint) ChooseLane();
        return Stop(0.5f, State::WalkToNextPoint);
    }
    GoTo(avoidPosition);
}

void PedestrianController::Search(float side) {
    const float delta = around.time.Delta();
    animator.SetFloat(velocity, 0);
    body.Pose().SetRotation(body.Pose().Rotation() * Quat::Euler(0, side * turningSpeed * delta, 0));
    searchTime -= delta;
    if (searchTime >= 0) {
        if (!IsObstacleAhead()) state = State::SetAvoidPoint;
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
    const auto ground = around.queries.Raycast({SensorPosition(), -body.Pose().Up()}, avoidRayLength,
                                               {around.groundLayerMask, Triggers::Ignored});
    if (!ground || !IsFree(ground->point)) {
        state = State::SearchAvoidPointRight;
        return;
    }
    avoidPosition = ground->point;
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
        if (IsFree(nextRoadPoint->Point + aside)) return true;
    }
    aside = {};
    return false;
}

bool PedestrianController::IsFree(Vec3 target) const {
    constexpr float radius = 0.35f, low = 0.5f, high = 1.4f;  // m
    const Vec3 way = target - body.Pose().Position(), ahead = way.Normalized();
    const Vec3 place = body.Pose().Position() + ahead * radius;  // what stands beside him he leaves behind
    const Capsule figure{place + Vec3::Up() * low, place + Vec3::Up() * high, radius};
    return !around.queries.Cast(figure, ahead, way.Length(), {around.laneLayerMask, Triggers::Ignored});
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
    state = State::TimedTransition;
}

Vec3 PedestrianController::SensorPosition() const { return body.Pose().ToWorld().Point(info.forwardSensorOffset); }

Box PedestrianController::Ahead() const { return {SensorPosition(), info.sensorHalfExtends, body.Pose().Rotation()}; }

/// What he stands in already, such as a crossing that has just been closed, he leaves behind.
bool PedestrianController::IsObstacleAhead() const {
    const Queries::Filter obstacles(ObstacleLayers(), Triggers::Ignored);
    const Box ahead = Ahead();
    if (!around.queries.TouchesAny(ahead, obstacles)) return IsPostBeforeHim();
    const Sphere inside{body.Pose().Position() + Vec3::Up() * 0.5f, 0.05f};
    return around.queries.TouchesAny(ahead, obstacles.Except(around.queries.Overlap(inside, obstacles)));
}

/// What is too near to be seen ahead, as after a way round something.
bool PedestrianController::IsPostBeforeHim() const {
    const Transform& pose = body.Pose();
    const Sphere before{pose.Position() + Vec3::Up() + pose.Forward() * 0.3f, 0.15f};
    return around.queries.TouchesAny(before, {around.laneLayerMask, Triggers::Ignored});
}

bool PedestrianController::IsStuck() const {
    constexpr double longEnough = 20;  // s
    return nextRoadPoint && around.time.Now() - lastAdvance > longEnough;
}

/// Who has stood in a crowd for a while squeezes through.
LayerMask PedestrianController::ObstacleLayers() const {
    constexpr double patience = 12;  // s
    const bool squeezes = around.time.Now() - lastAdvance > patience;
    return squeezes ? around.obstacleLayerMask & ~LayerMask{body.Layer()} : around.obstacleLayerMask;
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
    }
    animator.SetFloat(velocity, speed, 0.1f, delta);
}

void PedestrianController::StayOnGround() {
    if (around.time.Now() < nextRaycastOnGroundTime) return;
    nextRaycastOnGroundTime = around.time.Now() + raycastOnGroundDelay;
    const auto ground = around.queries.Raycast({body.Pose().Position() + Vec3::Up(), -Vec3::Up()}, groundRayLength,
                                               {around.groundLayerMask, Triggers::Ignored});
    if (ground) body.Pose().SetPosition(ground->point);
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
