#pragma once

#include "engine/animation/Animator.h"
#include "engine/math/Scalar.h"
#include "engine/navigation/NavAgent.h"
#include "engine/objects/Search.h"
#include "engine/objects/Time.h"

/// Walks its figure over the navigation mesh, by the steps of its clips.
class Strider final : public engine::Component {
    COMPONENT()
public:
    /// `pace`: 0.5 walks, 1 runs.
    void GoTo(engine::Vec3 place, float newPace = 0.5f) {
        pace = newPace;
        Agent().SetDestination(place);
    }
    bool IsThere() { return !Agent().HasPath(); }

private:
    engine::NavAgent& Agent() { return *engine::FindComponent<engine::NavAgent>(Owner()); }

    void OnStep() override {
        using namespace engine;
        float forward = 0;
        if (!IsThere()) {
            const Vec3 way = (Agent().SteeringTarget() - Pose().Position()).Flat().Normalized();
            Pose().SetRotation(RotateTowards(Pose().Rotation(), Quat::Look(way), 270 * Time::Step));
            forward = pace * Max(0, Dot(way, Pose().Forward()));
        }
        FindComponent<Animator>(Owner())->SetFloat("Forward", forward, 0.1f, Time::Step);
    }

    float pace = 0;
};
