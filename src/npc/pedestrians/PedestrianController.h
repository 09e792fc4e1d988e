#pragma once

#include <optional>

#include "npc/pedestrians/PedestrianAnimations.h"
#include "npc/pedestrians/PedestrianSight.h"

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
        PedestrianSight::Layers layers;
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
    /// Where a way ends there is something to look at.
    void Arrive();
    /// What is in his way there may go by itself, as people do, or a red light.
    void Meet(LayerMask obstacles, Vec3 target);
    /// Without a stop. False when there is no such place.
    bool GoBy(std::optional<Vec3> place);
    void LetPass();
    void WalkToAvoidPoint();
    /// Turns until nothing is before him.
    void Search(float side);
    void SetAvoidPoint();
    void SetNewNextPoint();
    /// Beside the line to the next point, so that who comes towards him passes. False when something stands everywhere.
    bool ChooseLane();
    const RoadSystem::RoadPoint& PointAt(int index) const;
    /// He stands for so long, and then does that.
    void Stop(float seconds, State next);
    bool IsTimeToLook();
    void GoTo(Vec3 target);
    void StayOnGround();
    Vec3 MiddleOfWay() const;
    bool IsWalking() const { return state == State::WalkToNextPoint || state == State::WalkToAvoidPoint; }

    Surroundings around;
    Object& body;
    Animator& animator;
    const NPC::NPCInfo& info;
    PedestrianSight sight;
    PedestrianAnimations animations;

    const RoadSystem::RoadPoint* nextRoadPoint = nullptr;
    const RoadSystem::RoadPoint* lastRoadPoint = nullptr;  // back to which he goes when there is no way on
    int detours = 0;                                       // on the way to the next one
    Vec3 aside;                                            // of the points, where he keeps
    bool knowsWay = false;                                 // on from the avoid position
    Vec3 avoidPosition, placeBefore;
    double lastAdvance;  // s, when he had last come a metre further
    State state = State::TimedTransition, nextState = State::WalkToNextPoint;
    float transitionTime = 0, searchTime = 0, stepTimer = 0;  // s
    double nextRaycastOnGroundTime = 0, nextLookTime = 0;     // s
};

}  // namespace Vontra::Zan::Mission::Pedestrian
