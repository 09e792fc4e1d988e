#include "devtools/sensors/CarInfoViewers.h"

#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/render/Graphics.h"
#include "traffic/cars/CarFeelers.h"
#include "vehicles/car/CarInfo.h"

namespace Vontra::Zan::Common::GameUtils::CarUtils {

DEFINE_COMPONENT(TrafficCarInfoViewer)

namespace {

/// Makes the object of a sensor that data has left out.
void Complete(Ref<Object>& sensor, const char* name, Object& viewer) {
    if (!sensor) sensor = &viewer.GetScene().Create(name, &viewer);
}

}  // namespace

void TrafficCarInfoViewer::OnEnabled() {
    Complete(fullStopForwardSensor, "fullStopForwardSensor", Owner());
    Complete(fullStopLeftSensor, "fullStopLeftSensor", Owner());
    Complete(fullStopRightSensor, "fullStopRightSensor", Owner());
    Complete(decelerationForwardSensor, "decelerationForwardSensor", Owner());
}

void TrafficCarInfoViewer::OnAfterFrame() {
    Outlines& outlines = GetWorld().Get<Graphics>().GetOutlines();
    if (!carModelInstance || !carInfo || !outlines.AreShown()) return;
    const struct {
        Object& sensor;
        Color color;
    } sensors[] = {{*fullStopForwardSensor, fullStopForwardSensorColor},
                   {*fullStopRightSensor, fullStopRightSensorColor},
                   {*fullStopLeftSensor, fullStopLeftSensorColor},
                   {*decelerationForwardSensor, decelerationForwardSensorColor}};
    const auto feelers = Mission::TrafficManager::FeelersOf(*carInfo);
    for (size_t i = 0; i < feelers.size(); ++i) {
        Transform& pose = sensors[i].sensor.Pose();
        pose.SetLocalPosition(feelers[i].offset);
        outlines.AddBox(pose.Position(), pose.Rotation(), feelers[i].half * 2, sensors[i].color);
    }
    const Transform& car = Pose();
    const Vec3 size = carInfo->vehicleDimensions;
    outlines.AddBox(car.ToWorld().Point({0, size.y / 2, 0}), car.Rotation(), size, {0, 1, 0});
    constexpr Color magenta(1, 0, 1);
    outlines.AddSphere(car.Position() - car.Forward() * carInfo->RearOffset, 0.5f, magenta);
    outlines.AddSphere(car.Position(), carInfo->CheckPointDetectionRadius, magenta);
}

namespace {

/// The same for smart cars has nothing to draw yet: it only keeps a place for two sensors.
class SmartCarInfoViewer final : public Component {
    COMPONENT()

    Ref<Object> FIELD(avoidLeftSensor);
    Ref<Object> FIELD(avoidRightSensor);

    void OnEnabled() override {
        Complete(avoidLeftSensor, "avoidLeftSensor", Owner());
        Complete(avoidRightSensor, "avoidRightSensor", Owner());
    }
};

}  // namespace

}  // namespace Vontra::Zan::Common::GameUtils::CarUtils
