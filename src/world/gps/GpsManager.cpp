#include "core/Manager.h"
#include "player/manager/IPlayerManager.h"
#include "world/city/CityRoads.h"
#include "world/gps/AlgorithmAStar.h"
#include "world/gps/GpsLine.h"
#include "world/map/IMapManager.h"

namespace Vontra::Zan::Mission::GPS {

class GpsManager final : public Component, public virtual IGpsManager, public virtual IPostResolved {
    COMPONENT()
    bool FIELD(useAdvancedLogic, true);  // routes begin beside the player, not at the next corner
    float FIELD(rerenderThreshold, 5, "m", {0, 20});
    float FIELD(timeStep, 0.5f, "s", {0, 10});
    Asset<CityPlan> FIELD(plan);  // whose streets they follow
    std::vector<Ref<GpsLine>> FIELD(gpsLines);

    Inject<IPlayerManager> playerManager;

    GpsMap gpsMap;
    const GpsCalculator calculator{gpsMap};
    double lastCheckTime = 0;  // s, unscaled
    Vec3 lastPlayerPosition;
    bool isStarted = false;

    void PostResolved() override {
        for (const RoadPoint& point : MiddleRoads(*plan)) gpsMap.Add(point);
        gpsMap.FixLinks();
        for (const Ref<GpsLine>& line : gpsLines) {
            line->Init(std::make_unique<Math::AlgorithmAStar>(gpsMap), calculator);
        }
        lastCheckTime = GetTime().UnscaledNow();
        isStarted = true;
    }

    GpsLine* FindLine(GpsLineType type) const {
        for (const Ref<GpsLine>& line : gpsLines) {
            if (line->GetGpsLineType() == type) return line.Get();
        }
        return nullptr;
    }
    void SetNewDestination(Vec3 position, GpsLineType type) override {
        GpsLine* line = FindLine(type);
        if (!line) line = FindLine(GpsLineType::Free);
        if (!line) return;
        line->SetGpsLineType(type);
        line->Activate(position);
    }
    void DeleteDestination(GpsLineType type) override {
        if (GpsLine* const line = FindLine(type)) line->Deactivate();
    }
    void SetActiveGps(bool status) override { Owner().SetActive(status); }

    void OnFrame() override {
        const double now = GetTime().UnscaledNow();
        if (!isStarted || now - lastCheckTime < timeStep) return;
        lastCheckTime = now;
        const Vec3 position = playerManager->GetPlayerPosition();
        const bool hasMoved = Distance(position, lastPlayerPosition) >= rerenderThreshold;
        for (const Ref<GpsLine>& line : gpsLines) {
            if (!line->IsShown() || (!hasMoved && !line->FirstRender())) continue;
            line->Recalculate(position, useAdvancedLogic);
            lastPlayerPosition = position;
        }
    }
};

}  // namespace Vontra::Zan::Mission::GPS
