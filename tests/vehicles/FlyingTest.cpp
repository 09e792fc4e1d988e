#include <doctest/doctest.h>

#include "tests/vehicles/Flights.h"

using namespace Vontra;

TEST_CASE("a helicopter hovers where its keys were let go, and flies round a tower") {
    for (const char* name : {"Vehicle/Special/Helicopter_1", "Vehicle/Special/Helicopter_2"}) {
        CAPTURE(name);
        HelicopterFlight helicopter(name);
        CHECK(helicopter.engine.CanFly());
        helicopter.Fly(4, {.YInput = 1});
        CHECK(helicopter.Height() > 15);
        helicopter.Fly(3, {.ZInput = 1});
        const float speed = helicopter.craft->Velocity().Length();
        CHECK(speed > 15);
        helicopter.Fly(4, {});
        CHECK(helicopter.craft->Velocity().Length() < 0.3f);
        const float height = helicopter.Height();
        helicopter.Fly(10, {});
        CHECK(helicopter.Height() == doctest::Approx(height).epsilon(0.02));

        helicopter.Fly(60, {.YInput = 1});
        CHECK(helicopter.Height() < helicopter.engine.MaxHeightOfFly + 3);

        HelicopterFlight round(name);
        round.AddBox({0, 20, 45}, {16, 40, 16});
        while (round.RoundTheTower()) {
        }
        CHECK(round.craft->Pose().Position().Length() < 8);
        CHECK(round.dialer.crashes <= 2);
    }
}

TEST_CASE("a plane leaves the ground within 150 m, and comes back to it on its wheels") {
    for (const char* name : {"Vehicle/Special/Plane_1", "Vehicle/Special/Plane_2"}) {
        CAPTURE(name);
        PlaneFlight plane(name);
        while (plane.HopAhead()) {
        }
        CHECK(plane.takeOffWay < 150);
        CHECK(plane.craft->Velocity().Length() < 3);
        CHECK(plane.craft->Pose().Up().y > 0.95f);
        CHECK(plane.dialer.crashes <= 2);
        plane.Fly(10, {.YInput = -1});
        CHECK(plane.craft->Velocity().Length() < 2);  // it backs at a walking pace
    }
}
