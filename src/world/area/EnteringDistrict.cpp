#include "core/Manager.h"
#include "player/manager/IPlayerManager.h"
#include "ui/hud/EnteringDistrictInfo.h"
#include "ui/hud/ICommonGameUIController.h"
#include "ui/map/AreaMapInfo.h"
#include "ui/map/IMapUIController.h"
#include "world/area/IAreaManager.h"
#include "world/district/IDistrictManager.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::Zan::Mission::Area {

namespace {

struct ColorByAreaState {
    AreaState FIELD_AS(State, "AreaState");
    Color FIELD(color);
};

}  // namespace

/// Tells the player whose area he comes into.
class EnteringDistrict final : public Component, public virtual IPostResolved {
    COMPONENT()

    static constexpr float EnteringDistrictPanelDuration = 5, DelayBetweenDistrictPanelActivations = 6;  // s

    std::vector<ColorByAreaState> FIELD(colorByAreaStates);

    Inject<IAreaManager> areaManager;
    Inject<ISectorManager> sectorManager;
    Inject<IDistrictManager> districtManager;
    Inject<IPlayerManager> playerManager;
    Inject<Hud::ICommonGameUIController> commonGameUIController;
    Inject<IMapUIController> mapUIController;

    std::string lastPlayerAreaName;
    double lastDistrictPanelActivateTime = 0;  // s

    void PostResolved() override {
        sectorManager->AddListener<SectorActivateEvent>(On<&EnteringDistrict::OnSectorsActive>(this));
    }
    void OnSectorsActive() {
        const Vec3 position = playerManager->GetPlayerPosition();
        const std::string area = districtManager->GetAreaForSector(sectorManager->FindSector(position), position);
        const double now = GetTime().Now();
        if (area == lastPlayerAreaName) return;
        if (now < lastDistrictPanelActivateTime + DelayBetweenDistrictPanelActivations) return;
        lastPlayerAreaName = area;
        if (area == AreaNames::None) return;
        lastDistrictPanelActivateTime = now;
        commonGameUIController->OpenEnteringDistrictPanel(Describe(area), EnteringDistrictPanelDuration);
    }
    Hud::EnteringDistrictInfo Describe(const std::string& area) {
        const int id = areaManager->GetAreaID(area);
        const AreaMapInfo map = areaManager->GetMapInfoForArea(id);
        Hud::EnteringDistrictInfo info;
        info.DistrictName = map.Name;
        info.DistrictIcon = map.IconSprite;
        info.AreaState = map.AreaState;
        info.AreaColor = ColorOf(map.AreaState);
        info.OnButtonClick = [this, id] { mapUIController->SelectMark(id); };
        info.CurrentReputation = map.Reputation;
        info.MaxReputation = map.MaxReputation;
        info.ReadyToClaiming = map.Reputation == map.MaxReputation;
        info.AreaReputationProgress = static_cast<float>(map.Reputation) / static_cast<float>(map.MaxReputation);
        info.Connected = map.Timer != AreaMapInfo::NoTimer;
        info.TimeLeftInSeconds = map.Timer;
        info.BuildingInfos = map.BuildingInfos;
        return info;
    }
    Color ColorOf(AreaState state) const {
        for (const ColorByAreaState& each : colorByAreaStates) {
            if (each.State == state) return each.color;
        }
        return {1, 0, 1};
    }
};

}  // namespace Vontra::Zan::Mission::Area
