#include <algorithm>

#include "combat/camera/CameraFocusParameters.h"
#include "combat/camera/ICameraManager.h"
#include "core/Manager.h"
#include "core/runtimeid/RuntimeID.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "engine/objects/Search.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/manager/IPlayerManager.h"
#include "player/ragdoll/IRagdollPlayerActor.h"
#include "quests/cutsceneui/ICutsceneUIController.h"
#include "quests/questmanager/IQuestVehicles.h"
#include "services/canvasmanager/ICanvasManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/localization/ILocalizationManager.h"
#include "ui/map/IMapFilter.h"
#include "ui/map/MetroMapInfo.h"
#include "ui/menu/IMenuToolbarView.h"
#include "world/map/IMapManager.h"
#include "world/map/IMapMarkOwner.h"
#include "world/metro/IMetroManager.h"
#include "world/metro/MetroStationsHelper.h"
#include "world/metro/TimelineController.h"

namespace Vontra::Zan::Mission::Metro {

class MetroManager final : public Component,
                           public virtual IMetroManager,
                           public IMapMarkOwner,
                           public virtual IPostResolved {
    COMPONENT()
    Ref<TimelineController> FIELD(enterCutScene);
    Ref<TimelineController> FIELD(exitCutScene);
    std::string FIELD(stationIcon, "", "Drawing");

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<IPlayerManager> playerManager;
    Inject<IDefaultPlayerActor> defaultPlayerActor;
    Inject<IRagdollPlayerActor> ragdollPlayerActor;
    Inject<ICanvasManager> canvasManager;
    Inject<IMenuToolbarView> menuToolbarView;
    Inject<IMapManager> mapManager;
    Inject<ICameraManager> cameraManager;
    Inject<Global::Map::IMapFilter> mapFilter;
    Inject<ICutsceneUIController> cutsceneUiController;
    Inject<ILocalizationManager> localizationManager;
    Inject<IQuestVehicles> questVehicles;

    static constexpr float SlowUpdateProcTime = 0.5f, DistanceToEnterMetro = 4;  // s, m
    static constexpr float DistanceToOwnVehicle = 3, DistanceToFallenOne = 20;   // m
    static constexpr double TimeToGetOnAgain = 20;                               // s

    std::vector<Ref<MetroStation>> stations;
    Ref<MetroStation> enteredStation, currentStation;
    bool isInMetro = false, isMapOpen = false;
    double lastFall = -TimeToGetOnAgain;  // s of game time
    SlowUpdateProc slowUpdate{[this] { LookForEntrance(); }, SlowUpdateProcTime};

    void PostResolved() override {
        loadSceneManager->AddListener<LoadSceneEvent>(On<&MetroManager::OnSceneLoaded>(this));
        canvasManager->AddListener<PauseDeactivateEvent>(On<&MetroManager::OnGameGoesOn>(this));
        playerManager->AddListener<PlayerDieEvent>(On<&MetroManager::OnPlayerDied>(this));
    }
    void OnSceneLoaded(const SceneEventParametrs& parameters) {
        if (!parameters.sceneContainer || parameters.sceneContainer->sceneType != SceneType::Location) return;
        const auto* const helper = FindComponentAnywhere<MetroStationsHelper>(GetWorld(), Inactive::Included);
        stations = helper ? helper->MetroStations() : std::vector<Ref<MetroStation>>();
        for (const Ref<MetroStation>& station : stations) station->Id = runtimeGeneratorID->GetUniqueID();
    }

    // In

    void OnStep() override { slowUpdate.ProceedOnFixedUpdate(GetTime().Delta()); }
    void LookForEntrance() {
        if (!ragdollPlayerActor->IsStopped()) lastFall = GetTime().Now();
        if (isInMetro || defaultPlayerActor->IsStopped() || !playerManager->IsAlive()) return;
        const Vec3 player = defaultPlayerActor->GetPlayerPosition();
        for (const Ref<MetroStation>& station : stations) {
            if (!station || Distance(player, station->EnterPoint().Position()) >= DistanceToEnterMetro) continue;
            if (IsAboutToGetOn(player)) return;
            isInMetro = true;
            enteredStation = currentStation = station;
            return enterCutScene->StartCutScene(*cutsceneUiController, station->Pose(), [this] { OpenMetroMap(); });
        }
    }

    /// Beside the vehicle of his job, or on the way back to it after a fall.
    bool IsAboutToGetOn(Vec3 player) const {
        const bool hasFallen = GetTime().Now() - lastFall < TimeToGetOnAgain;
        return questVehicles->IsHisVehicleNear(player, hasFallen ? DistanceToFallenOne : DistanceToOwnVehicle);
    }

    void OpenMetroMap() {
        isInMetro = playerManager->GetPlayerHP() > 0;  // else he is just being asked whether he wants to live on
        if (!isInMetro) return;
        canvasManager->OpenGlobalView(GlobalView::Menu);  // which is the map
        menuToolbarView->Close();
        ShowOnlyStations(true);
        for (const Ref<MetroStation>& station : stations) {
            mapManager->SetMapIcon(station->Id, MapIconType::MetroStation, station->Pose().Position(), {},
                                   MapIconTemplateType::Common, this);
        }
        isMapOpen = true;
    }
    /// And himself.
    void ShowOnlyStations(bool status) {
        constexpr auto Stations = Global::Map::IconSortButtonType::MetroStations;
        status ? mapFilter->ShowIconsBySortType(Stations) : mapFilter->HideIconsBySortType(Stations);
        std::vector<MapIconType> others;
        for (const EnumNames::Member& kind : NamesOf(MapIconType()).Members()) {
            const auto type = static_cast<MapIconType>(kind.value);
            if (type != MapIconType::MetroStation && type != MapIconType::PlayerIcon) others.push_back(type);
        }
        status ? mapManager->HideIcons(others) : mapManager->ShowIcons(others);
    }

    /// On his way in or out: he lies where he was.
    void OnPlayerDied() {
        isInMetro = false;
        enterCutScene->Abandon();
        exitCutScene->Abandon();
    }

    // Out

    /// The map was closed without a choice: he comes out where he went in.
    void OnGameGoesOn() {
        if (std::exchange(isMapOpen, false)) GoTo(enteredStation);
    }
    void OnChangeStation(int stationId) override {
        if (!std::exchange(isMapOpen, false)) return;
        const Ref<MetroStation> chosen = FindStation(stationId);
        canvasManager->OpenSceneView();
        GoTo(chosen ? chosen : enteredStation);
    }
    Ref<MetroStation> FindStation(int id) const {
        const auto found = std::ranges::find_if(stations, [id](const auto& station) { return station->Id == id; });
        return found == stations.end() ? Ref<MetroStation>() : *found;
    }
    void GoTo(const Ref<MetroStation>& station) {
        currentStation = station;
        ShowOnlyStations(false);
        exitCutScene->StartCutScene(*cutsceneUiController, currentStation->Pose(), [this] { ComeOut(); });
    }
    void ComeOut() {
        isInMetro = false;
        if (!TryToComeOutAt(*currentStation)) TryToComeOutAt(*enteredStation);
    }
    bool TryToComeOutAt(const MetroStation& station) {
        const Transform& exit = station.ExitPoint();
        if (!playerManager->TeleportPlayer(exit.Position(), exit.Rotation(), true)) return false;
        cameraManager->FocusOnTarget({.TargetDirection = exit.Rotation() * Vec3::Forward()});
        return true;
    }

    std::unique_ptr<IBaseMapInfo> GetMapInfo(int id) override {
        auto info = std::make_unique<Global::Map::MetroMapInfo>();
        info->Name = localizationManager->Translate(FindStation(id)->Owner().Name());
        info->IconSprite = stationIcon;
        return info;
    }
};

}  // namespace Vontra::Zan::Mission::Metro
