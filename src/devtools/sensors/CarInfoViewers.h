#pragma once

#include <array>

#include "engine/math/Color.h"
#include "engine/objects/ObjectReader.h"
#include "engine/physics/LayerMask.h"

namespace Vontra::Zan::Mission::Vehicle {
struct CarInfo;
}

namespace Vontra::Zan::Common::GameUtils::CarUtils {

using namespace engine;

/// Draws what a driver in road traffic looks at, as outlines: blue, yellow and cyan stop him, red slows him down. Green
/// is his car; round its middle and about its rear axle lie the points of the way that he counts as reached.
class TrafficCarInfoViewer final : public Component {
    DECLARE_COMPONENT()

    Color FIELD(fullStopForwardSensorColor, {0, 0, 1});
    Color FIELD(fullStopLeftSensorColor, {1, 235.0f / 255, 4.0f / 255});
    Color FIELD(fullStopRightSensorColor, {0, 1, 1});
    Color FIELD(decelerationForwardSensorColor, {1, 0, 0});

    Ref<Object> FIELD(carModelInstance);  ///< nothing is drawn without it
    Ref<Object> FIELD(fullStopForwardSensor);
    Ref<Object> FIELD(fullStopLeftSensor);
    Ref<Object> FIELD(fullStopRightSensor);
    Ref<Object> FIELD(decelerationForwardSensor);

public:
    void SetCar(const Mission::Vehicle::CarInfo& info, Object& model) {
        carInfo = &info;
        carModelInstance = &model;
    }
    bool Shows(const Object& model) const { return carModelInstance.Is(&model); }

private:
    void OnEnabled() override;
    void OnAfterFrame() override;

    const Mission::Vehicle::CarInfo* carInfo = nullptr;
};

}  // namespace Vontra::Zan::Common::GameUtils::CarUtils
