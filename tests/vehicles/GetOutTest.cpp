#include <doctest/doctest.h>

#include "tests/vehicles/TestDrive.h"
#include "vehicles/getout/SimpleVehicleGetOutHelper.h"
#include "vehicles/vehicle/VehicleSit.h"

using namespace Vontra;

TEST_CASE("one gets out where there is room: at a door, else behind, before or on top of it") {
    TestDrive drive("Vehicle/CarMedium/1");
    SimpleVehicleGetOutHelper helper(LayerMask::Visible());
    helper.Init(*drive.presenter, drive.info->vehicleDimensions);
    const auto exit = [&] {
        return drive.presenter->GetRootGameObject().Pose().PointToLocal(helper.GetExitPositionFromVehicle());
    };
    const auto door = [&](int seat) {
        return drive.presenter->GetRootGameObject().Pose().PointToLocal(
            drive.presenter->GetSeats()[seat].openPosition->Pose().Position());
    };
    CHECK(Distance(exit(), door(0)) < 0.01f);
    drive.AddBox({-1.5f, 1, 0}, {0.4f, 2, 4});
    CHECK(Distance(exit(), door(1)) < 0.01f);
    drive.AddBox({1.5f, 1, 0}, {0.4f, 2, 4});
    CHECK(exit().z < -2);
    drive.AddBox({0, 1, -2.9f}, {4, 2, 1});
    CHECK(exit().z > 2);
    drive.AddBox({0, 1, 2.9f}, {4, 2, 1});
    CHECK(exit().y > 1.2f);
}
