#include <doctest/doctest.h>

#include "tests/vehicles/TestDrive.h"
#include "traffic/autopilot/CarAutopilotController.h"

using namespace Vontra;

TEST_CASE("who had to swerve past a way point goes on to the next, and doesn't turn back for it") {
    TestDrive drive("Vehicle/CarReserved/Van_2");
    CarAutopilotController autopilot(*drive.presenter, *drive.info);
    autopilot.SetWayPoints({{0, 0, 60}, {0, 0, 200}});
    drive.body->Pose().SetPose({12, drive.Position().y, 55}, {});
    drive.body->SetVelocity({0, 0, 12});
    for (int i = 0; i < 20 / Time::Step && !autopilot.LastWaypointReached(); ++i) {
        autopilot.FixedUpdateProcess();
        drive.car->FixedUpdateProcess();
        drive.test.world.RunFrame(Time::Step);
        REQUIRE(drive.body->Pose().Forward().z > 0);
    }
    CHECK(autopilot.LastWaypointReached());
}
