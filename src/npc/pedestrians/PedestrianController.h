#pragma once

#include <optional>

#include "engine/physics/Queries.h"
#include "npc/pedestrians/PedestrianAnimations.h"

namespace engine {
class Object;
class Time;
}  // namespace engine

namespace Vontra::Zan::Mission::NPC {
struct NPCInfo;
}
namespace Vontra::Zan::Mission::RoadSystem {
class IRoadManager;
struct RoadPoint;
}  // namespace Vontra::Zan::Mission::RoadSystem

namespace Vontra::Zan::Mission::Pedestrian {

/// Walks someone from road point to road point, round what stands in his way.
class PedestrianController {
public:
    struct Surroundings {
        const RoadSystem::IRoadManager& roadManager;
        const Queries& queries;
        const Time& time;
        Random& random;
        LayerMask groundLayerMask;    ///< what he stands on
        LayerMask obstacleLayerMask;  ///< what he walks round
        LayerMask signalLayerMask;    ///< of that, what goes by itself: it is worth a longer wait
        LayerMask laneLayerMask;      ///< of that, what he looks for on the whole way to the next point
    };

    PedestrianController(Surroundings surroundings, Object& body, Animator& animator, const NPC::NPCInfo& info,
                         std::vector<const PedestrianAnimationSetInfo*> animationSets);

    float MoveSpeed = 0;  ///< m/s
    /// Null: he stands.
    void SetNextRoadPoint(const RoadSystem::RoadPoint* point);

    void UpdateProcess();
    /// He wants to go on, but hasn't come any further for a while.
    bool IsStuck() const;
    /// Where he has just put his foot down.
    std::optional<Vec3> UpdateStepTimer(float deltaTime);

private:
    enum class State {
        Inactive,  // he has come to an end of all ways
        TimedTransition,
        WalkToNextPoint,
        WalkToAvoidPoint,
        SearchAvoidPointRight,
        SearchAvoidPointLeft,
        SetNewNextPoint,
        SetAvoidPoint
    };

    void HandleState();
    void WalkToNextPoint();
    void Meet(LayerMask obstacles, Vec3 target);
    bool IsRed(Vec3 target) const;
    void LetPass();
    void WalkToAvoidPoint();
    bool ComesSomeone(Vec3 target) const;
    bool StepAside(Vec3 target);
    bool FindWayRound(Vec3 target);
    bool GoBy(Vec3 place);
    std::optional<Vec3> GroundAt(Vec3 place) const;
    /// Turns until nothing is before him.
    void Search(float side);
    void SetAvoidPoint();
    void SetNewNextPoint();
    /// Beside the line to the next point, so that who comes towards him passes. False when something stands everywhere.
    bool ChooseLane();
    bool IsFree(Vec3 from, Vec3 to, LayerMask things) const;
    const RoadSystem::RoadPoint& PointAt(int index) const;
    /// He stands for so long, and then does that.
    void Stop(float seconds, State next);
    bool IsTimeToLook();
    Quat LookTo(Vec3 target) const;
    Box Ahead(Vec3 target) const;
    Box Lane(Quat look) const;
    LayerMask ObstaclesAhead(Vec3 target) const;
    std::vector<Collider*> WhatHeStandsIn() const;
    bool IsPostBeforeHim(Vec3 target) const;
    bool Squeezes() const;
    LayerMask People() const;  ///< he is one of them
    LayerMask ObstacleLayers() const;
    void GoTo(Vec3 target);
    void StayOnGround();
    bool IsWalking() const { return state == State::WalkToNextPoint || state == State::WalkToAvoidPoint; }

    Surroundings around;
    Object& body;
    Animator& animator;
    const NPC::NPCInfo& info;
    PedestrianAnimations animations;

    const RoadSystem::RoadPoint* nextRoadPoint = nullptr;
    const RoadSystem::RoadPoint* lastRoadPoint = nullptr;  // back to which he goes when there is no way on
    int detours = 0;                                       // on the way to the next one
    Vec3 aside;                                            // of the points, where he keeps
    bool knowsWay = false;                                 // on from the avoid position
    Vec3 avoidPosition, placeBefore;
    double lastAdvance;  // s, when he had last come a metre further
    float heldUp = 0;    // s, by others, since then
    State state = State::TimedTransition, nextState = State::WalkToNextPoint;
    float transitionTime = 0, searchTime = 0, stepTimer = 0;  // s
    double nextRaycastOnGroundTime = 0, nextLookTime = 0;     // s
};

}  // namespace Vontra::Zan::Mission::Pedestrian
