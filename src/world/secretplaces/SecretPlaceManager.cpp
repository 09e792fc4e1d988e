#include <algorithm>

#include "core/Manager.h"
#include "engine/objects/Scene.h"
#include "player/manager/IPlayerManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/resourceloader/IResourceLoadManager.h"
#include "services/timemanager/ITimeManager.h"
#include "world/secretplaces/ISecretPlaceManager.h"
#include "world/secretplaces/SecretPlaceInfo.h"
#include "world/secretplaces/SecretPlaceObject.h"

namespace Vontra::Zan::Mission::SecretPlaces {

namespace {

struct SecretPlacesByDay {
    DayOfWeek FIELD_AS(Day, "DayOfWeek");
    std::vector<std::string> FIELD(ActiveSecretPlaces, {}, "SecretPlace");
};

enum class SecretPlaceState { NotLoaded, Loading, Loaded };

struct SecretPlaceContainer {
    const SecretPlaceInfo* Info;
    Ref<SecretPlaceObject> Marker = {};  ///< null while its location isn't there
    Ref<Object> Content = {};
    bool IsActive = false;  ///< it is there today
    SecretPlaceState State = SecretPlaceState::NotLoaded;
    double LastUnloadTime = 0;  ///< s
    bool AchievementReceived = false;
};

}  // namespace

class SecretPlaceManager final : public Component, public virtual ISecretPlaceManager, public virtual IPostResolved {
    COMPONENT()

    static constexpr double UnLoadSecretPlaceDelay = 5, CheckSecretPlaceStatusDelay = 3600;  // s

    bool FIELD(forceActivateAllPlaces);
    std::vector<SecretPlacesByDay> FIELD(secretPlacesByDays);

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IResourceLoadManager> resourceLoadManager;
    Inject<IAchievementManager> achievementManager;
    Inject<ITimeManager> timeManager;
    InjectMission<IPlayerManager> playerManager;

    std::vector<SecretPlaceContainer> containers;
    size_t processSecretPlaceIndex = 0;
    double nextCheckSecretPlacesStatusTime = 0;  // s, unscaled

    void PostResolved() override {
        for (const SecretPlaceInfo* const info : databaseManager->GetAllInfoByType<SecretPlaceInfo>()) {
            containers.push_back({info});
        }
        loadSceneManager->AddListener<LoadSceneEvent>(On<&SecretPlaceManager::OnSceneLoaded>(this));
        loadSceneManager->AddListener<BeforeUnloadSceneEvent>(On<&SecretPlaceManager::OnSceneUnloads>(this));
        loadSceneManager->AddListener<UnloadSceneEvent>(On<&SecretPlaceManager::OnSceneUnloaded>(this));
    }

    static bool HasPlaces(const SceneEventParametrs& parameters) {
        const SceneContainer* const container = parameters.sceneContainer;
        return parameters.scene && container &&
               (container->sceneType == SceneType::Location || container->sceneType == SceneType::SubLocation);
    }
    SecretPlaceContainer* Find(const std::string& name) {
        const auto found = std::ranges::find_if(
            containers, [&](const SecretPlaceContainer& each) { return each.Info->GetName() == name; });
        return found == containers.end() ? nullptr : &*found;
    }
    template <class Do>
    void ForPlacesOf(const engine::Scene& scene, Do act) {
        for (Object* const root : scene.Roots()) {
            const auto* const helper = FindComponent<SecretPlaceHelper>(*root);
            if (!helper) continue;
            for (SecretPlaceObject* const marker : helper->GetSecretPlaces()) {
                if (SecretPlaceContainer* const place = Find(marker->GetSecretPlaceName())) act(*place, *marker);
            }
            return;
        }
    }
    void OnSceneLoaded(const SceneEventParametrs& parameters) {
        if (!HasPlaces(parameters)) return;
        ForPlacesOf(*parameters.scene,
                    [](SecretPlaceContainer& place, SecretPlaceObject& marker) { place.Marker = &marker; });
    }
    void OnSceneUnloads(const SceneEventParametrs& parameters) {
        if (!HasPlaces(parameters)) return;
        ForPlacesOf(*parameters.scene, [this](SecretPlaceContainer& place, SecretPlaceObject&) { Detach(place); });
    }
    void OnSceneUnloaded(const SceneEventParametrs& parameters) {
        if (!parameters.sceneContainer || parameters.sceneContainer->sceneType != SceneType::Mission) return;
        for (SecretPlaceContainer& place : containers) Detach(place);
    }
    void Detach(SecretPlaceContainer& place) {
        Unload(place);
        place.Marker = {};
    }

    void OnFrame() override {
        if (!playerManager) return;
        if (!containers.empty()) Process(containers[processSecretPlaceIndex++ % containers.size()]);
        if (GetTime().UnscaledNow() >= nextCheckSecretPlacesStatusTime) CheckStatus();
    }
    void CheckStatus() {
        const std::optional<DateTime> today = timeManager->GetServerTime();
        if (!today && !forceActivateAllPlaces) return;
        for (SecretPlaceContainer& place : containers) {
            place.IsActive = forceActivateAllPlaces || IsThereOn(today->Weekday(), place.Info->GetName());
        }
        nextCheckSecretPlacesStatusTime = GetTime().UnscaledNow() + CheckSecretPlaceStatusDelay;
    }
    bool IsThereOn(DayOfWeek day, const std::string& name) const {
        return std::ranges::any_of(secretPlacesByDays, [&](const SecretPlacesByDay& each) {
            return each.Day == day && std::ranges::find(each.ActiveSecretPlaces, name) != each.ActiveSecretPlaces.end();
        });
    }

    void Process(SecretPlaceContainer& place) {
        const Vec3 player =
            place.Marker ? place.Marker->Pose().PointToLocal(playerManager->GetPlayerPosition()) : Vec3();
        if (place.IsActive && place.Marker && place.Marker->loadBounds.Contains(player)) {
            if (place.State == SecretPlaceState::NotLoaded) return Load(place);
            const bool isInside = place.State == SecretPlaceState::Loaded && place.Marker->placeBounds.Contains(player);
            if (isInside) Enter(place);
        } else if (place.State == SecretPlaceState::Loaded &&
                   GetTime().Now() > place.LastUnloadTime + UnLoadSecretPlaceDelay) {
            Unload(place);
        }
    }
    void Enter(SecretPlaceContainer& place) {
        if (std::exchange(place.AchievementReceived, true)) return;
        if (place.Info->achievementType != AchievementType::None) {
            achievementManager->SendEvent(place.Info->achievementType, 1);
        }
    }
    void Load(SecretPlaceContainer& place) {
        if (IResourceLoadManager::ResourceIsNone(place.Info->resourceName)) {
            place.State = SecretPlaceState::Loaded;
            return;
        }
        place.State = SecretPlaceState::Loading;
        resourceLoadManager->LoadResource(
            place.Info->resourceName, [this, &place](Object* content) { Arrive(place, content); },
            EventContextType::Scene);
    }
    /// It may come too late, or come twice.
    void Arrive(SecretPlaceContainer& place, Object* content) {
        if (place.State != SecretPlaceState::Loading || !place.Marker)
            return resourceLoadManager->UnloadResource(content);
        place.State = SecretPlaceState::Loaded;
        place.Content = content;
        if (!content) return;
        content->Pose().SetPosition(place.Marker->Pose().Position());
        content->Pose().SetRotation(place.Marker->Pose().Rotation());
        place.Marker->ShowPlaceholder(false);
    }
    void Unload(SecretPlaceContainer& place) {
        resourceLoadManager->UnloadResource(place.Content.Get());
        place.Content = {};
        place.State = SecretPlaceState::NotLoaded;
        place.LastUnloadTime = GetTime().Now();
        if (place.Marker) place.Marker->ShowPlaceholder(true);
    }
};

}  // namespace Vontra::Zan::Mission::SecretPlaces
