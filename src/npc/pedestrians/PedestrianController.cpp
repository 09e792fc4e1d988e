#include "npc/pedestrians/PedestrianController.h"

#include <algorithm>
#include <cmath>

#include "core/Names.h"
#include "engine/animation/Animator.h"
#include "engine/math/Random.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Object.h"
#include "engine/objects/Time.h"
#include "engine/physics/Queries.h"
#include "npc/NPCInfo.h"
#include "world/roads/IRoadManager.h"

namespace Vontra::Zan::Mission::Pedestrian {

namespace {

constexpr float StepLength = 0.6f;            // s
constexpr float AvoidRayLength = 1.3f;        // m
constexpr float FarAhead = 10;                // m
constexpr double RaycastOnGroundDelay = 0.1;  // s
constexpr float TurningSpeed = 282.74335f;    // degrees/s, while he looks for a way round something
constexpr LayerMask Nothing;
const NameId velocity = "Velocity";  // m/s: the animator mixes standing and walking by it

}  // namespace

PedestrianController::PedestrianController(Surroundings surroundings, Object& body, Animator& animator,
                                           const NPC::NPCInfo& info,
                                           std::vector<const PedestrianAnimationSetInfo*> animationSets)
    : around(surroundings),
      body(body),
      animator(animator),
      info(info),
      sight(surroundings.queries, surroundings.layers, body, info),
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
        const LayerMask obstacles = sight.ObstaclesAhead(target);
        if (obstacles != Nothing) return Meet(obstacles, target);
        if (sight.ComesSomeone(target) && GoBy(sight.PlaceAside(target))) return;
    }
    if (Distance(target, body.Pose().Position()) < nextRoadPoint->ReachRadius) return Arrive();
    GoTo(target);
}

void PedestrianController::Arrive() {
    state = State::SetNewNextPoint;
    const std::vector<int>& ways = nextRoadPoint->LinkedPointIndexes;
    const bool isEnd = ways.size() == 1 && &PointAt(ways.front()) == lastRoadPoint;
    if (isEnd) Stop(around.random.Range(4.0f, 14.0f), State::SetNewNextPoint);
}

void PedestrianController::Meet(LayerMask obstacles, Vec3 target) {
    constexpr float NearEnough = 2.5f;  // m: somebody stands where he is going
    if (Distance(target, body.Pose().Position()) < NearEnough) {
        SetNewNextPoint();
        const bool goesOn = state == State::WalkToNextPoint;
        if (goesOn && sight.ObstaclesAhead(nextRoadPoint->Point + aside) != Nothing) LetPass();
        return;
    }
    const bool isRed = sight.IsRed(target);
    if (!isRed) {
        if (GoBy(sight.PlaceAside(target))) return;
        if (obstacles == sight.People()) return LetPass();
        if (GoBy(sight.PlaceRound(target))) return;
    }
    constexpr int Patience = 1;
    if (++detours > Patience && lastRoadPoint) {
        detours = 0;
        std::swap(lastRoadPoint, nextRoadPoint);
        ChooseLane();
    }
    searchTime = around.random.Range(0.5f, 2.0f);
    Stop(isRed ? around.random.Range(2.0f, 5.0f) : around.random.Range(0.2f, 0.9f), State::SearchAvoidPointRight);
}

bool PedestrianController::GoBy(std::optional<Vec3> place) {
    if (!place) return false;
    avoidPosition = *place;
    knowsWay = true;
    state = State::WalkToAvoidPoint;
    return true;
}

void PedestrianController::LetPass() {
    const float pause = around.random.Range(0.2f, 0.9f);
    sight.heldUp += pause;
    Stop(pause, State::WalkToNextPoint);
}

void PedestrianController::WalkToAvoidPoint() {
    const bool isThere = (avoidPosition - body.Pose().Position()).SquaredLength() < 0.05f;
    const bool isBlocked = !isThere && IsTimeToLook() && sight.ObstaclesAhead(avoidPosition) != Nothing;
    if (!isThere && !isBlocked) return GoTo(avoidPosition);
    if (isThere && nextRoadPoint) ChooseLane();
    if (knowsWay) {
        state = State::WalkToNextPoint;
        nextLookTime = 0;
    } else if (isThere) {
        Stop(0.5f, State::WalkToNextPoint);
    } else {
        searchTime = around.random.Range(0.5f, 2.0f);
        Stop(0.5f, State::SearchAvoidPointLeft);
    }
}

void PedestrianController::Search(float side) {
    const float delta = around.time.Delta();
    animator.SetFloat(velocity, 0);
    body.Pose().SetRotation(body.Pose().Rotation() * Quat::Euler(0, side * TurningSpeed * delta, 0));
    searchTime -= delta;
    if (searchTime >= 0) {
        const Vec3 there = body.Pose().Position() + body.Pose().Forward() * FarAhead;
        if (sight.ObstaclesAhead(there) == Nothing) state = State::SetAvoidPoint;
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
    const auto ground =
        around.queries.Raycast({sensor, -body.Pose().Up()}, AvoidRayLength, {around.layers.ground, Triggers::Ignored});
    if (!ground || !sight.IsFree(ground->point)) {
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
        if (sight.IsFree(nextRoadPoint->Point + aside)) return true;
    }
    aside = {};
    return false;
}

/// Nothing comes nearer than a hand's breadth in the meantime.
bool PedestrianController::IsTimeToLook() {
    constexpr double Pause = 0.1;  // s
    if (around.time.Now() < nextLookTime) return false;
    nextLookTime = around.time.Now() + Pause;
    return true;
}

void PedestrianController::Stop(float seconds, State next) {
    animator.SetFloat(velocity, 0);
    transitionTime = seconds;
    nextState = next;
    nextLookTime = 0;
    state = State::TimedTransition;
}

bool PedestrianController::IsStuck() const {
    constexpr double LongEnough = 20;  // s
    return nextRoadPoint && around.time.Now() - lastAdvance > LongEnough;
}

void PedestrianController::GoTo(Vec3 target) {
    constexpr float Slowest = 180;  // degrees/s for each radian that he looks past the target
    const float delta = around.time.Delta();
    const Vec3 way = body.Pose().PointToLocal(target);
    const float turning = Slowest + (way.z < 0 ? 0 : Slowest * std::min(way.z, 1.0f));
    const float speed = way.z > std::fabs(way.x) ? MoveSpeed : 0;  // he only walks where he looks
    body.Pose().SetPose(body.Pose().Position() + (target - body.Pose().Position()).Normalized() * speed * delta,
                        body.Pose().Rotation() * Quat::Euler(0, std::atan2(way.x, way.z) * turning * delta, 0));
    StayOnGround();
    if (Distance(body.Pose().Position(), placeBefore) > 1) {
        placeBefore = body.Pose().Position();
        lastAdvance = around.time.Now();
        sight.heldUp = 0;
    }
    animator.SetFloat(velocity, speed, 0.1f, delta);
}

void PedestrianController::StayOnGround() {
    if (around.time.Now() < nextRaycastOnGroundTime) return;
    nextRaycastOnGroundTime = around.time.Now() + RaycastOnGroundDelay;
    if (const auto ground = sight.GroundAt(body.Pose().Position())) return body.Pose().SetPosition(*ground);
    if (nextRoadPoint) GoBy(sight.GroundAt(MiddleOfWay()));  // past the edge of the pavement
}

/// Beside him.
Vec3 PedestrianController::MiddleOfWay() const {
    const Vec3 place = body.Pose().Position(), end = nextRoadPoint->Point;
    const Vec3 way = lastRoadPoint ? end - lastRoadPoint->Point : Vec3();
    const float left = Clamp01(Dot(end - place, way) / Max(way.SquaredLength(), 0.01f));
    const Vec3 middle = end - way * left;
    return {middle.x, place.y, middle.z};
}

std::optional<Vec3> PedestrianController::UpdateStepTimer(float deltaTime) {
    if (!IsWalking() || !nextRoadPoint) {
        stepTimer = StepLength;
    } else if (stepTimer > 0) {
        stepTimer -= deltaTime;
    } else {
        stepTimer = StepLength;
        return body.Pose().Position();
    }
    return {};
}

}  // namespace Vontra::Zan::Mission::Pedestrian
