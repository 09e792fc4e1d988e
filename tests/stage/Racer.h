#pragma once

#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/Physics.h"
#include "tests/engine/physics/BodyChassis.h"
#include "tests/engine/physics/StrutCar.h"

/// Drives its body from place to place, and brakes at the last one.
class Racer final : public engine::Component {
    COMPONENT()
    std::vector<engine::Vec3> FIELD(course);
    float FIELD(speed, 10, "m/s");
    bool FIELD(loops);

public:
    bool FIELD(drives);

private:
    size_t next = 0;

    void OnStep() override {
        using namespace engine;
        const bool isGoing = drives && next < course.size();
        const Vec3 way = isGoing ? (course[next] - Pose().Position()).Flat() : Pose().Forward();
        const float steer = Clamp(SignedAngle(Pose().Forward(), way, Vec3::Up()), -25.0f, 25.0f);
        StrutCar<BodyChassis>({*FindComponent<Body>(Owner()), GetWorld().Get<Physics>()})
            .Step(steer, isGoing ? speed : 0);
        if (isGoing && (way.Length() < 2 || Dot(way, Pose().Forward()) < 0)) ++next;
        if (loops && next == course.size()) next = 0;
    }
};
