#include <algorithm>

#include "combat/battlefield/IBattlefieldManager.h"
#include "combat/dangerarea/DangerAreaHelper.h"
#include "combat/dangerarea/IDangerAreaManager.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "player/manager/IPlayerManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "world/area/IAreaManager.h"
#include "world/district/IDistrictManager.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::Zan::Mission::DangerArea {

class DangerAreaManager final : public Component, public virtual IDangerAreaManager, public virtual IPostResolved {
    COMPONENT()

    static constexpr float SlowUpdatePeriod = 0.3f;  // s
    static constexpr float BattlefieldRadius = 30;   // m

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IBattlefieldManager> battlefieldManager;
    Inject<IPlayerManager> playerManager;
    Inject<ISectorManager> sectorManager;
    Inject<IAreaManager> areaManager;
    Inject<IDistrictManager> districtManager;
    Inject<IGameModeManager> gameModeManager;

    std::vector<DangerArea> areas;
    FractionType activeFraction = FractionType::Player;
    SlowUpdateProc slowUpdateProc{[this] { Check(); }, SlowUpdatePeriod};

    void PostResolved() override {
        loadSceneManager->AddListener<LoadSceneEvent>(On<&DangerAreaManager::SceneLoad>(this));
    }
    void SceneLoad(const SceneEventParametrs& parameters) {
        const SceneContainer* const container = parameters.sceneContainer;
        if (!container || container->sceneType != SceneType::Location) return;
        for (const Object* const root : parameters.scene->Roots()) {
            const auto* const helper = FindComponentBelow<DangerAreaHelper>(*root);
            if (helper) areas.insert(areas.end(), helper->Areas().begin(), helper->Areas().end());
        }
    }

    void OnStep() override { slowUpdateProc.ProceedOnFixedUpdate(GetTime().Delta()); }
    void Check() {
        const Vec3 place = playerManager->GetPlayerPosition();
        const auto area = std::ranges::find_if(areas, [&](const DangerArea& each) { return each.Contains(place); });
        if (area == areas.end() || !IsDefended(place)) return;
        activeFraction = area->FractionOwner;
        battlefieldManager->RegisterSource(playerManager->GetPlayerID(), BfSourceType::PlayerInDangerArea, place,
                                           BattlefieldRadius);
    }
    /// Not where he has made himself a name, nor from someone who still learns to walk.
    bool IsDefended(Vec3 place) const {
        if (gameModeManager->CurrentGameMode() == GameModeType::Tutorial) return false;
        const std::string district = districtManager->GetAreaForSector(sectorManager->FindSector(place), place);
        return district == AreaNames::None || areaManager->GetAreaState(district) == Area::AreaState::Red;
    }
    FractionType GetActiveDangerAreaFraction() const override { return activeFraction; }
};

}  // namespace Vontra::Zan::Mission::DangerArea
