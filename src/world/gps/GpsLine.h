#pragma once

#include "world/gps/GpsCalculator.h"
#include "world/gps/GpsRenderer.h"
#include "world/gps/IGpsManager.h"

namespace Vontra::Zan::Mission::GPS {

/// One route, for one kind of destination.
class GpsLine final : public Component {
    COMPONENT()
    Ref<GpsRenderer> FIELD(gpsRenderer);
    GpsLineType FIELD_AS(type, "lineType");

public:
    void Init(std::unique_ptr<Math::PathFinderAlgorithm> newAlgorithm, const GpsCalculator& newCalculator);
    void Activate(Vec3 target);
    void Deactivate() { gpsRenderer->SetActive(false); }

    GpsLineType GetGpsLineType() const { return type; }
    void SetGpsLineType(GpsLineType value) { type = value; }
    bool IsShown() const { return gpsRenderer->IsActive(); }
    /// Its target was set since it was last calculated.
    bool FirstRender() const { return firstRender; }
    void Recalculate(Vec3 playerPos, bool advanced);

private:
    std::unique_ptr<Math::PathFinderAlgorithm> algorithm;
    const GpsCalculator* calculator = nullptr;
    Vec3 targetPos;
    bool firstRender = false;
};

}  // namespace Vontra::Zan::Mission::GPS
