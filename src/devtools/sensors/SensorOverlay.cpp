#include <algorithm>

#include "core/ScriptCommands.h"
#include "devtools/cheats/ICheatManager.h"
#include "devtools/sensors/CarInfoViewers.h"
#include "engine/objects/Scene.h"
#include "engine/render/Graphics.h"
#include "engine/ui/Handler.h"
#include "progression/buildings/IBuildings.h"
#include "traffic/cars/ITrafficManager.h"
#include "traffic/smartcars/ISmartCarManager.h"
#include "vehicles/vehicle/VehicleSensor.h"

namespace Vontra::Zan::Common::GameUtils::CarUtils {

/// Shows what the drivers of the traffic and those with a will of their own see, and where the rooms of buildings are
/// loaded. A key switches it for whoever may cheat; scripts say `sensors on` and `sensors off`.
class SensorOverlay final : public ScriptCommands {
    COMPONENT()

    Inject<ICheatManager> cheatManager;
    Inject<Graphics> graphics;
    Inject<Global::Buildings::IBuildings> buildings;
    InjectMission<ITrafficManager> trafficManager;
    InjectMission<ISmartCarManager> smartCarManager;

    std::vector<Ref<TrafficCarInfoViewer>> viewers;

    void PostResolved() override {
        Add("sensors", [this](ScriptWords& words) {
            const bool isOff = words.TakeIf("off");
            if (!isOff && !words.TakeIf("on")) throw ScriptError("they can be on or off");
            graphics->GetOutlines().Show(!isOff);
        });
    }
    void HANDLER(ToggleSensors)() {
        Outlines& outlines = graphics->GetOutlines();
        if (cheatManager->IsCheatActive()) outlines.Show(!outlines.AreShown());
    }

    void OnFrame() override {
        const bool isShown = graphics->GetOutlines().AreShown();
        if (!isShown && viewers.empty()) return;
        const std::vector<ShownCar> cars =
            isShown && trafficManager ? trafficManager->GetShownCars() : std::vector<ShownCar>();
        std::erase_if(viewers, [&](const Ref<TrafficCarInfoViewer>& viewer) {
            const bool isNeeded = viewer && std::ranges::any_of(cars, [&](const ShownCar& car) {
                                      return viewer->Shows(car.presenter->GetRootGameObject());
                                  });
            if (viewer && !isNeeded) viewer->Owner().Destroy();
            return !isNeeded;
        });
        for (const ShownCar& car : cars) Follow(car);
    }
    void OnAfterFrame() override {
        if (!graphics->GetOutlines().AreShown()) return;
        if (smartCarManager) {
            for (const IComplexCarPresenter* const car : smartCarManager->GetShownCars()) DrawFeelers(*car);
        }
        constexpr Color blue(0, 0, 1);
        for (const auto& building : buildings->All()) {
            if (!building->Object) continue;
            const Transform& pose = building->Object->Pose();
            const Bounds& room = building->Object->InteriorLoadBounds();
            graphics->GetOutlines().AddBox(pose.ToWorld().Point(room.center), pose.Rotation(), room.half * 2, blue);
        }
    }
    /// In the colours that they have in road traffic: yellow is to its left, cyan to its right.
    void DrawFeelers(const IComplexCarPresenter& car) const {
        constexpr Color blue(0, 0, 1), yellow(1, 0.92f, 0.016f), cyan(0, 1, 1);
        const struct {
            const VehicleSensor& sensor;
            Color color;
        } feelers[] = {{car.GetFrontSensor(), blue},
                       {car.GetLeftSensor(), yellow},
                       {car.GetLeftSideSensor(), yellow},
                       {car.GetRightSensor(), cyan},
                       {car.GetRightSideSensor(), cyan}};
        for (const auto& [sensor, color] : feelers) {
            const Box space = sensor.Space();
            graphics->GetOutlines().AddBox(space.center, space.rotation, space.half * 2, color);
        }
    }
    void Follow(const ShownCar& car) {
        Object& model = car.presenter->GetRootGameObject();
        auto viewer = std::ranges::find_if(viewers, [&](const auto& each) { return each->Shows(model); });
        if (viewer == viewers.end()) {
            viewers.emplace_back(&Owner().GetScene().Create("TrafficCarInfoViewer").Add<TrafficCarInfoViewer>());
            viewer = std::prev(viewers.end());
        }
        (*viewer)->SetCar(*car.info, model);
        (*viewer)->Pose().SetPose(model.Pose().Position(), model.Pose().Rotation());
    }
};

}  // namespace Vontra::Zan::Common::GameUtils::CarUtils
