#include "world/gps/GpsLine.h"

namespace Vontra::Zan::Mission::GPS {

void GpsLine::Init(std::unique_ptr<Math::PathFinderAlgorithm> newAlgorithm, const GpsCalculator& newCalculator) {
    algorithm = std::move(newAlgorithm);
    calculator = &newCalculator;
    Deactivate();
}

void GpsLine::Activate(Vec3 target) {
    targetPos = target;
    firstRender = true;
    gpsRenderer->SetActive(true);
}

void GpsLine::Recalculate(Vec3 playerPos, bool advanced) {
    firstRender = false;
    gpsRenderer->SetPositions(calculator->CalculatePath(playerPos, targetPos, *algorithm, advanced));
}

}  // namespace Vontra::Zan::Mission::GPS
