#include <doctest/doctest.h>

#include "engine/render/scenery/ModelBuilder.h"
#include "engine/render/scenery/SceneryView.h"
#include "tests/vehicles/Course.h"
#include "vehicles/physics/GearboxTransmission.h"

using namespace Vontra;

namespace {

/// One vehicle for each way to drive.
constexpr const char* Classes[] = {
    "Vehicle/CarSmall/1",          "Vehicle/CarMedium/1",   "Vehicle/CarReserved/Jetcar_1",
    "Vehicle/CarFullsize/1",       "Vehicle/CarFullsize/9", "Vehicle/CarOffroad/1",
    "Vehicle/CarReserved/Lorry_1", "Vehicle/Moto/Sport_1",  "Vehicle/Special/Tank_1"};

/// Instead of the test's flat box, ground such as places have.
void LayGround(TestDrive& drive) {
    drive.ground.SetEnabled(false);
    ModelBuilder bed("Bed", "Ground");
    bed.SolidGround({-40, 40, -40, 40, -41, 41}, 0, 1);
    AddColliders(drive.test.scene.Create("Bed"), bed.Finish());
}

}  // namespace

TEST_CASE("every kind of vehicle gets round the course on its wheels, twice to the same place") {
    for (const char* name : Classes) {
        CAPTURE(name);
        Vec3 end;
        for (int round = 0; round < (name == Classes[0] ? 2 : 1); ++round) {
            TestDrive drive(name);
            Course course(drive);
            while (course.Step()) {
            }
            CHECK(course.IsDone());
            CHECK(course.leastUpright > 0.8f);
            const Vec3 place = drive.Position();
            if (round > 0) CHECK((place.x == end.x && place.y == end.y && place.z == end.z));
            end = place;
        }
    }
}

TEST_CASE("whoever only holds the throttle and steers never spins below 60 km/h") {
    for (const char* name : Classes) {
        CAPTURE(name);
        TestDrive drive(name);
        float worst = 1;
        for (int i = 0; i < 1500; ++i) {
            drive.throttle = drive.Speed() < 58 ? 0.85f : 0;
            drive.steer = i / 60 % 3 == 0 ? 1 : i / 60 % 3 == 1 ? -1 : 0;
            drive.Step();
            const Vec3 way = drive.body->Velocity().Flat();
            if (way.Length() > 4) worst = Min(worst, Dot(way.Normalized(), drive.body->Pose().Forward()));
        }
        CHECK(worst > 0.85f);
    }
}

TEST_CASE("a vehicle on its side or roof gets up") {
    std::vector<const char*> names(std::begin(Classes), std::end(Classes));
    names.insert(names.end(), {"Vehicle/Moto/Small_2", "Vehicle/Moto/Offroad_1", "Vehicle/Moto/Cruiser_1",
                               "Vehicle/Moto/Bicycle_1"});
    for (const char* name : names) {
        if (std::string(name).find("Tank") != std::string::npos) continue;
        for (const float roll : {90.0f, -90.0f, 180.0f}) {
            CAPTURE(name);
            CAPTURE(roll);
            TestDrive drive(name);
            LayGround(drive);
            drive.body->Pose().SetPose({0, drive.info->vehicleDimensions.y, 0}, Quat::Euler(0, 0, roll));
            for (int i = 0; i < 100; ++i) drive.test.world.RunFrame(Time::Step);  // it lies there, and nobody drives
            drive.Run(8);
            CHECK(drive.body->Pose().Up().y > 0.9f);
        }
    }
}

TEST_CASE("a motorbike that is thrown down lies on the ground, whatever shape that has") {
    for (const char* name : {"Vehicle/Moto/Small_2", "Vehicle/Moto/Bicycle_1"}) {
        for (int i = 0; i < 20; ++i) {
            CAPTURE(name);
            CAPTURE(i);
            TestDrive drive(name);
            LayGround(drive);
            const float turn = static_cast<float>(i);
            drive.body->Pose().SetPose({0, 5, 0}, Quat::Euler(turn * 4 - 40, turn * 73, turn * 9 - 90));
            drive.body->SetVelocity({4, 0, 3});
            drive.Run(8);
            CHECK(drive.Position().y > -0.05f);
        }
    }
}

TEST_CASE("a parked car stays where it is, also on a slope") {
    TestDrive drive("Vehicle/CarMedium/1");
    drive.AddBox({0, 0, 300}, {40, 1, 60}, Quat::Euler(-10, 0, 0));
    drive.body->Pose().SetPose({0, 0.9f, 300}, Quat::Euler(-10, 0, 0));
    drive.Run(2);
    const Vec3 place = drive.Position();
    drive.Run(10);
    CHECK(Distance(place, drive.Position()) < 0.02f);
}

TEST_CASE("braking to a stand and on drives backwards") {
    std::string name;
    SUBCASE("a car") { name = "Vehicle/CarMedium/1"; }
    SUBCASE("a jeep with its short first gear") { name = "Vehicle/CarOffroad/4"; }
    TestDrive drive(name);
    drive.throttle = 0.85f;
    drive.Run(4);
    const int gear = drive.car->GetCurrentGear();
    CHECK(gear > 2);
    drive.brakes = true;
    drive.Run(6);
    CHECK(drive.Speed() < -10);
    CHECK(drive.car->reversing);
    CHECK(drive.car->GetCurrentGear() == 0);
    drive.brakes = false;
    drive.Run(4);
    CHECK(drive.Speed() > 20);
}

TEST_CASE("the engine's voice climbs in each gear and falls when the next one comes") {
    TestDrive drive("Vehicle/CarMedium/1");
    drive.throttle = 0.85f;
    int falls = 0;
    for (int i = 0; i < 30; ++i) {
        const int gear = drive.car->GetCurrentGear();
        const float pitch = drive.car->GetTargetEnginePitch();
        drive.Run(0.3f);
        const bool climbs = drive.car->GetTargetEnginePitch() > pitch;
        if (drive.car->GetCurrentGear() == gear)
            CHECK((climbs || drive.Speed() > 105));
        else
            falls += !climbs;
    }
    CHECK(falls >= 3);
}

TEST_CASE("a low wall stops a fast car, and doesn't stand it on its nose") {
    for (const float height : {0.3f, 0.4f, 0.5f}) {
        CAPTURE(height);
        TestDrive drive("Vehicle/CarMedium/2");
        drive.AddBox({0, height / 2, 60}, {40, height, 0.3f});
        drive.RunUp(84);
        drive.throttle = 0.85f;
        float steepest = 0;  // sine
        for (int i = 0; i < 300; ++i) {
            drive.Step();
            steepest = Max(steepest, -drive.body->Pose().Forward().y);
        }
        CHECK(steepest < 0.45f);
    }
}

TEST_CASE("a car that leans as it meets a kerb isn't thrown up") {
    for (const char* name : Classes) {
        if (std::string(name).find("/Car") == std::string::npos) continue;
        CAPTURE(name);
        TestDrive drive(name);
        drive.AddBox({0, 0.05f, 40}, {40, 0.2f, 2});
        float least = 1;
        for (int i = 0; i < 300; ++i) {
            const float way = drive.Position().z;
            drive.throttle = drive.Speed() < 52 ? 0.85f : 0;
            drive.steer = way < 22 ? 0 : way < 26 ? -1 : 1;
            drive.Step();
            least = Min(least, drive.body->Pose().Up().y);
        }
        CHECK(least > 0.95f);
    }
}

TEST_CASE("a bicycle is heard as somebody pedals, ticks as it rolls, and is silent when it stands") {
    TestDrive drive("Vehicle/Moto/Bicycle_1");
    const auto heard = [&] { return drive.info->GearSoundSettings.at(drive.car->GetCurrentGear()).Sound; };
    CHECK(heard() == "");
    drive.throttle = 0.85f;
    drive.Run(4);
    CHECK(heard() == "Bicycle/Ride");
    drive.throttle = 0;
    drive.Run(1);
    CHECK(heard() == "Bicycle/Chain");
    CHECK(drive.car->GetTargetEnginePitch() > 0.1f);
    drive.brakes = true;
    while (drive.Speed() > 1) drive.Step();
    drive.brakes = false;
    drive.Run(3);
    CHECK(heard() == "");
}
