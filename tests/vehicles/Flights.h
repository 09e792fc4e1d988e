#pragma once

#include "tests/vehicles/TestFlight.h"
#include "vehicles/air/IAircraftPresenter.h"
#include "vehicles/air/IHelicopterPresenter.h"
#include "vehicles/physics/AircraftVehicleParent.h"
#include "vehicles/physics/HelicopterVehicleParent.h"

/// Its engine runs already.
class HelicopterFlight : public TestFlight<Vontra::IHelicopterPresenter> {
public:
    explicit HelicopterFlight(const std::string& vehicle, engine::Window* window = nullptr)
        : TestFlight(vehicle, {}, window) {
        engine.engineOn = true;
        engine.UpdateMoveParameters({0});
        Fly(3, {});
    }

    void Step(Vontra::HelicopterVehicleParent::Inputs inputs) {
        if (inputs.CamPos == engine::Vec3()) inputs.CamPos = craft->Pose().Position() - craft->Pose().Forward() * 10;
        engine.SetInput(inputs);
        engine.FixedUpdateProcess();
        test.world.RunFrame(engine::Time::Step);
    }
    void Fly(float seconds, const Vontra::HelicopterVehicleParent::Inputs& inputs) {
        for (int i = engine::RoundToInt(seconds / engine::Time::Step); i > 0; --i) Step(inputs);
    }
    float Height() const { return craft->Pose().Position().y; }

    /// One step of a flight: up, once round a tower, and down where it began. False when it stands there.
    bool RoundTheTower() {
        static constexpr engine::Vec3 Way[] = {{0, 20, 0},    {25, 20, 45}, {0, 20, 75},
                                               {-25, 20, 45}, {0, 20, 0},   {0, 0, 0}};
        const engine::Vec3 left = Way[next] - craft->Pose().Position();
        const bool isLast = next + 1 == std::size(Way);
        if (isLast && (Height() < 1.2f || waited > 60)) return false;
        waited += engine::Time::Step;
        if (!isLast && left.Length() < 7) ++next;
        Vontra::HelicopterVehicleParent::Inputs inputs;
        inputs.YInput = std::abs(left.y) < 2 && !isLast ? 0 : left.y > 0 ? 1 : -0.4f;
        if (left.Flat().Length() > 5) {
            inputs.CamPos = craft->Pose().Position() - left.Flat().Normalized() * 10;
            inputs.ZInput = Dot(left.Flat().Normalized(), craft->Pose().Forward()) > 0.7f ? 0.6f : 0;
        }
        Step(inputs);
        return true;
    }

    Vontra::HelicopterVehicleParent& engine = flyer->GetHelicopterVehicle();

private:
    size_t next = 0;
    float waited = 0;  // s
};

class PlaneFlight : public TestFlight<Vontra::IAircraftPresenter> {
public:
    explicit PlaneFlight(const std::string& vehicle, engine::Window* window = nullptr)
        : TestFlight(vehicle, {}, window) {
        engine.SetMoveValues(record->MinSpeedLimit);
        Fly(1, {});
    }

    void Step(const Vontra::AircraftVehicleParent::Inputs& inputs) {
        engine.SetInput(inputs);
        engine.FixedUpdateProcess();
        test.world.RunFrame(engine::Time::Step);
        flown += engine::Time::Step;
    }
    void Fly(float seconds, const Vontra::AircraftVehicleParent::Inputs& inputs) {
        for (int i = engine::RoundToInt(seconds / engine::Time::Step); i > 0; --i) Step(inputs);
    }
    float Height() const { return craft->Pose().Position().y; }

    /// One step of a flight straight ahead: off the ground, up, down without power, and brakes. False when it stands.
    bool HopAhead() {
        const float dive = engine.eulerAngles.x;
        if (stage == Stage::Start) {
            Step({.YInput = 1, .ZInput = -0.2f});
            if (Height() > 2) takeOffWay = craft->Pose().Position().z, stage = Stage::Climb;
        } else if (stage == Stage::Climb) {
            Step({.YInput = 1, .ZInput = -0.6f});
            if (Height() > 25) stage = Stage::Descend;
        } else if (stage == Stage::Descend) {
            const bool isLow = Height() < 6;
            Step({.ZInput = isLow ? (dive > 3 ? -0.8f : 0) : dive < 12 ? 0.5f : 0});
            if (isLow && engine.isOnGround) stage = Stage::Brake;
        } else {
            Step({.YInput = -1});
        }
        return flown < 60 && !(stage == Stage::Brake && engine.localVelocity.z < 2);
    }
    float takeOffWay = 0;  ///< m

    Vontra::AircraftVehicleParent& engine = flyer->GetAircraftVehicle();

private:
    enum class Stage { Start, Climb, Descend, Brake } stage = Stage::Start;
    float flown = 0;  // s
};
