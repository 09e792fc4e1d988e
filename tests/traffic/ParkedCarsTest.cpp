#include <doctest/doctest.h>

#include <algorithm>

#include "combat/camera/CameraFocusParameters.h"
#include "combat/camera/ICameraManager.h"
#include "core/container/GlobalContext.h"
#include "engine/base/Log.h"
#include "services/content/IDatabaseManager.h"
#include "tests/traffic/Lookout.h"
#include "tests/traffic/Streets.h"
#include "vehicles/car/CarInfo.h"
#include "vehicles/vehicle/IVehiclePresenter.h"
#include "world/city/CityPlan.h"

using namespace Vontra;

namespace {

struct ParkedCars : Streets {
    /// Null: none of that kind stands there.
    const IVehiclePresenter* Find(const std::string& name, Vec3 place) {
        for (const ShownCar& car : traffic.GetShownCars()) {
            const bool isThere = Distance(car.presenter->GetPosition().Flat(), place.Flat()) < 2;
            if (isThere && car.info->GetName() == name) return car.presenter;
        }
        return nullptr;
    }
};

}  // namespace

TEST_CASE_FIXTURE(ParkedCars, "what has a place of its own in the city always stands there, and he can get in") {
    const auto plan = world.GetAssets().Get<Zan::Mission::City::CityPlan>("Plan");
    for (const auto& [name, spots] : plan->vehicles) {
        for (const auto& spot : spots) {
            const Vec3 place(spot.at.x, spot.height, spot.at.y);
            WatchFromAbove(world, place);
            Run(0.5f);
            CAPTURE(name);
            CAPTURE(place.x);
            CAPTURE(place.z);
            const auto* const car = Find(name, place);
            CHECK((car && car->GetRootGameObject().Find("Source")->IsActive()));
        }
    }
}

TEST_CASE_FIXTURE(ParkedCars,
                  "the fire engine stands there, too, when he comes along the street with its place in sight") {
    const Vec3 place(-236, 0, 2);
    for (const float x : {-75.0f, -115.0f}) {  // from there on its sector is awake
        const Vec3 here(x, 0.3f, -28);
        Bean<IPlayerManager>().TeleportPlayer(here, {}, true);
        Bean<ICameraManager>().FocusOnTarget({.TargetDirection = (place - here).Normalized()});
        CHECK_FALSE(Find("Vehicle/Special/Firetruck_1", place));
        Run(3);
    }
    CHECK(Find("Vehicle/Special/Firetruck_1", place));
}

TEST_CASE_FIXTURE(ParkedCars, "when the fire engine can't be shown, the game goes on") {
    const auto& database = GlobalContext::Instance(world).GetBean<IDatabaseManager>();
    auto& broken = const_cast<CarInfo&>(database.GetInfo<CarInfo>("Vehicle/Special/Firetruck_1"));
    broken.model = world.GetTemplates().Get("Prop/Balloon");
    LogCapture log;
    WatchFromAbove(world, {-236, 0, 2});
    Run(0.5f);
    CHECK_FALSE(log.Take().empty());
}
