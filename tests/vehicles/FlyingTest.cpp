#include <doctest/doctest.h>

#include "tests/vehicles/TestFlight.h"
#include "vehicles/air/IAircraftPresenter.h"
#include "vehicles/air/IHelicopterPresenter.h"
#include "vehicles/physics/AircraftVehicleParent.h"
#include "vehicles/physics/HelicopterVehicleParent.h"

using namespace Vontra;

namespace {

struct Helicopter : TestFlight<IHelicopterPresenter> {
    explicit Helicopter(const std::string& vehicle) : TestFlight(vehicle) {
        engine.engineOn = true;
        engine.UpdateMoveParameters({0});
        Fly(3, {});
    }
    void Fly(float seconds, HelicopterVehicleParent::Inputs inputs) {
        for (int i = RoundToInt(seconds / Time::Step); i > 0; --i) {
            inputs.CamPos = craft->Pose().Position() - craft->Pose().Forward() * 10;
            engine.SetInput(inputs);
            engine.FixedUpdateProcess();
            test.world.RunFrame(Time::Step);
        }
    }
    float Height() const { return craft->Pose().Position().y; }

    HelicopterVehicleParent& engine = flyer->GetHelicopterVehicle();
};

struct Plane : TestFlight<IAircraftPresenter> {
    using TestFlight::TestFlight;
    void Fly(float seconds, const AircraftVehicleParent::Inputs& inputs) {
        for (int i = RoundToInt(seconds / Time::Step); i > 0; --i) {
            engine.SetInput(inputs);
            engine.FixedUpdateProcess();
            test.world.RunFrame(Time::Step);
        }
    }
    Vec3 Place() const { return craft->Pose().Position(); }

    AircraftVehicleParent& engine = flyer->GetAircraftVehicle();
};

}  // namespace

TEST_CASE("a helicopter hovers where its keys were let go") {
    for (const char* name : {"Vehicle/Special/Helicopter_1", "Vehicle/Special/Helicopter_2"}) {
        CAPTURE(name);
        Helicopter helicopter(name);
        CHECK(helicopter.engine.CanFly());
        helicopter.Fly(4, {.YInput = 1});
        CHECK(helicopter.Height() > 15);
        helicopter.Fly(3, {.ZInput = 1});
        const float speed = helicopter.craft->Velocity().Length();
        CHECK(speed > 15);
        helicopter.Fly(4, {});
        CHECK(helicopter.craft->Velocity().Length() < 0.2f);
        const float height = helicopter.Height();
        helicopter.Fly(10, {});
        CHECK(helicopter.Height() == doctest::Approx(height).epsilon(0.02));

        helicopter.Fly(60, {.YInput = 1});
        CHECK(helicopter.Height() < helicopter.engine.MaxHeightOfFly + 3);
    }
}

TEST_CASE("a plane leaves the ground within 150 m, and comes back to it on its wheels") {
    for (const char* name : {"Vehicle/Special/Plane_1", "Vehicle/Special/Plane_2"}) {
        CAPTURE(name);
        Plane plane(name);
        plane.engine.SetMoveValues(plane.record->MinSpeedLimit);
        plane.Fly(1, {});
        float way = 0;
        while (plane.Place().y < 2 && way < 400) {
            plane.Fly(0.1f, {.YInput = 1, .ZInput = -0.2f});
            way = plane.Place().z;
        }
        CHECK(way < 150);
        plane.Fly(6, {.YInput = 1, .ZInput = -0.6f});
        CHECK(plane.Place().y > 20);

        // Down without power, level over the ground, and then the brakes.
        while (plane.Place().y > 6) plane.Fly(0.1f, {.ZInput = plane.engine.eulerAngles.x < 12 ? 0.5f : 0});
        for (int i = 0; i < 100 && !plane.engine.isOnGround; ++i)
            plane.Fly(0.1f, {.ZInput = plane.engine.eulerAngles.x > 3 ? -0.8f : 0});
        const int crashes = plane.dialer.crashes;
        for (int i = 0; i < 100 && plane.engine.localVelocity.z > 2; ++i) plane.Fly(0.1f, {.YInput = -1});
        CHECK(plane.craft->Velocity().Length() < 3);
        CHECK(plane.craft->Pose().Up().y > 0.95f);
        CHECK(plane.dialer.crashes - crashes <= 1);
    }
}
