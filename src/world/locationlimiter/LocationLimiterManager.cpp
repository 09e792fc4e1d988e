#include <algorithm>

#include "combat/universaldialing/ICollisionEnterManager.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "player/manager/IPlayerManager.h"
#include "services/assetdeliverymanager/IAssetDeliveryManager.h"
#include "services/loading/ILoadingView.h"
#include "services/loadingpanel/IAsyncLoadingView.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/timescale/ITimeScaleManager.h"
#include "world/locationlimiter/DownloadOffer.h"
#include "world/locationlimiter/ILocationLimiterManager.h"
#include "world/locationlimiter/LocationLimiterHelper.h"

namespace Vontra::Zan::Mission::LocationLimiter {

class LocationLimiterManager final : public Component,
                                     public virtual ILocationLimiterManager,
                                     public virtual ICollisionEnterManager,
                                     public virtual IPostResolved,
                                     public ITimeScaleChanger {
    COMPONENT()

    static constexpr float SubLocationsSlowUpdatePeriod = 0.341f;  // s
    static constexpr float MinPlayerPosDiffForPause = 10;          // m between two checks
    static constexpr int FarLodLoadedLocationLayer = 28, FarLodNotLoadedLocationLayer = 27;
    static constexpr double PauseAfterFailure = 5;  // s

    std::string FIELD(iconForNotification);

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IRuntimeGeneratorID> idGenerator;
    Inject<IPlayerManager> playerManager;
    Inject<IUniversalDialer> universalDialer;
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<ILoadingView> loadingView;
    Inject<IAsyncLoadingView> asyncLoadingView;
    Inject<IAssetDeliveryManager> assetDeliveryManager;

    DownloadOffer offer;

    struct LocationContainer {
        LocationAreaStuff Stuff;
        bool isLoaded = false;     // or will be
        bool WaitLoading = false;  // it was asked for and isn't there yet
        double notBefore = 0;      // s: it failed a moment ago
    };
    std::vector<LocationContainer> containers;
    std::vector<int> controlledIDs;  // of the walls

    struct Whereabouts {
        Vec3 position;
        float speed = 0;  // m/s
        double time = 0;  // s
    } lastCheck;
    SlowUpdateProc subLocationsSlowUpdate{[this] { ProcessSubLocations(); }, SubLocationsSlowUpdatePeriod};
    bool loadingCalled = false;  // the small sign shows
    bool pauseCalled = false;    // the game waits behind the loading view

    void PostResolved() override {
        offer.Start(iconForNotification);
        loadSceneManager->AddListener<LoadSceneEvent>(On<&LocationLimiterManager::OnSceneLoad>(this));
        loadSceneManager->AddListener<LoadSceneFailedEvent>(On<&LocationLimiterManager::OnSceneFailure>(this));
        // The copy is back before the houses go, which takes some frames.
        loadSceneManager->AddListener<BeforeUnloadSceneEvent>(On<&LocationLimiterManager::OnSceneUnload>(this));
    }
    void OnStep() override { subLocationsSlowUpdate.ProceedOnFixedUpdate(Time::Step); }
    void OnFrame() override {
        if (offer.Proceed(GetTime().UnscaledDelta())) SetLimiters(false);
    }

    // Scenes come and go

    void OnSceneLoad(const SceneEventParametrs& parameters) {
        if (!parameters.sceneContainer) return;
        if (parameters.sceneContainer->sceneType == SceneType::Location) return OnLocationLoad();
        LocationContainer* const area = Find(parameters);
        if (!area) return;
        area->isLoaded = true;
        CoverFarLods(*area, true);
        StopWaiting(*area);
    }
    void OnSceneFailure(const SceneEventParametrs& parameters) {
        if (LocationContainer* const area = Find(parameters)) TryLater(*area);
    }
    void TryLater(LocationContainer& area) {
        area.isLoaded = false;
        area.notBefore = GetTime().Now() + PauseAfterFailure;
        StopWaiting(area);
    }
    void OnSceneUnload(const SceneEventParametrs& parameters) {
        if (const LocationContainer* const area = Find(parameters)) CoverFarLods(*area, false);
    }
    void StopWaiting(LocationContainer& area) {
        if (std::exchange(area.WaitLoading, false)) ControllLoading(false);
    }
    LocationContainer* Find(const SceneEventParametrs& parameters) {
        if (!parameters.sceneContainer) return nullptr;
        const auto found = std::ranges::find_if(containers, [&](const LocationContainer& each) {
            return each.Stuff.SubLocationSceneName == parameters.sceneContainer->SceneName;
        });
        return found == containers.end() ? nullptr : &*found;
    }
    static void CoverFarLods(const LocationContainer& area, bool isCovered) {
        for (const Ref<Object>& copy : area.Stuff.FarLods) {
            copy->SetLayerOfTree(isCovered ? FarLodLoadedLocationLayer : FarLodNotLoadedLocationLayer);
        }
        for (const Ref<Collider>& each : area.Stuff.LodsColliders) each->SetEnabled(!isCovered);
    }

    void OnLocationLoad() {
        if (auto* const helper = FindComponentAnywhere<LocationLimiterHelper>(GetWorld(), Inactive::Included)) {
            for (const LocationAreaStuff& stuff : helper->GetLocationsStuffs()) Take(stuff);
        }
        SetLimiters(!offer.IsAllHere());
        if (containers.empty()) return loadingView->Close();
        // It is open since the location was asked for.
        timeScaleManager->Pause(*this);
        pauseCalled = true;
        RecalculateSubLocations();
        ControllLoading(false);
    }
    void Take(const LocationAreaStuff& stuff) {
        for (const Ref<LocationLimiter>& wall : stuff.Limiters) {
            wall->Init(idGenerator->GetUniqueID(), *universalDialer);
            wall->Owner().SetParent(nullptr);  // who bumps into it looks for its id at the root
            controlledIDs.push_back(wall->ID());
        }
        containers.push_back({stuff});
    }
    void SetLimiters(bool isActive) {
        for (const LocationContainer& area : containers) {
            for (const Ref<LocationLimiter>& wall : area.Stuff.Limiters) wall->Owner().SetActive(isActive);
        }
    }

    // What is near the player is there

    void RecalculateSubLocations() override { subLocationsSlowUpdate.CallTickAndReset(); }
    void ProcessSubLocations() {
        const Whereabouts now{playerManager->GetPlayerPosition(), playerManager->GetPlayerVelocity().Length(),
                              GetTime().Now()};
        for (auto area = containers.rbegin(); area != containers.rend(); ++area) {
            const bool isLeft = area->isLoaded && !area->Stuff.IsContainsPoint(now.position);
            if (isLeft && loadSceneManager->UnloadScene(area->Stuff.SubLocationSceneName)) area->isLoaded = false;
        }
        const bool hasJumped = HasJumped(now);
        for (LocationContainer& area : containers) {
            if (!area.isLoaded && area.Stuff.IsContainsPoint(now.position))
                Load(area, hasJumped && area.Stuff.IsGround(now.position));
        }
        lastCheck = now;
    }
    /// Fast cars come far between two checks, too.
    bool HasJumped(const Whereabouts& now) const {
        const float way = Distance(now.position, lastCheck.position);
        const float explained = 1.5f * Max(now.speed, lastCheck.speed) * static_cast<float>(now.time - lastCheck.time);
        return way >= MinPlayerPosDiffForPause && way > explained;
    }
    void Load(LocationContainer& area, bool needPause) {
        if (GetTime().Now() < area.notBefore || !IsSubLocationSceneReady(area.Stuff.SubLocationSceneName)) return;
        area.WaitLoading = area.isLoaded = true;
        ControllLoading(needPause);
        try {
            loadSceneManager->LoadScene(area.Stuff.SubLocationSceneName, LoadMode::Additive);
        } catch (...) {
            TryLater(area);
            throw;
        }
    }
    bool IsSubLocationSceneReady(const std::string& sceneName) const {
        if (offer.IsAllHere()) return true;
        if (assetDeliveryManager->IsSceneInBundle(sceneName) &&
            assetDeliveryManager->LoadSceneBundle(sceneName).isLoaded) {
            return true;
        }
        return !loadSceneManager->IsBundleScene(sceneName) && loadSceneManager->IsSceneReady(sceneName);
    }
    bool ComesWithPlayer(Vec3 point) const override {
        return std::ranges::any_of(containers,
                                   [&](const LocationContainer& each) { return each.Stuff.IsGround(point); });
    }
    bool IsAvailablePointForPlayer(Vec3 point) const override {
        return std::ranges::all_of(containers, [&](const LocationContainer& each) {
            return !each.Stuff.IsGround(point) || IsSubLocationSceneReady(each.Stuff.SubLocationSceneName);
        });
    }

    /// Who has jumped waits for the ground below his feet; all others see a small sign.
    void ControllLoading(bool needPause) {
        const auto waiting = std::ranges::find_if(containers, &LocationContainer::WaitLoading);
        if (waiting == containers.end()) return EndLoading();
        if (needPause && !std::exchange(pauseCalled, true)) {
            timeScaleManager->Pause(*this);
            loadingView->Open(waiting->Stuff.SubLocationSceneName);
        }
        if (!std::exchange(loadingCalled, true)) asyncLoadingView->Open();
    }
    void EndLoading() {
        if (std::exchange(pauseCalled, false)) {
            timeScaleManager->Resume(*this);
            loadingView->Close();
        }
        if (std::exchange(loadingCalled, false)) asyncLoadingView->Close();
    }

    // Someone bumps into a wall

    bool IsContainsID(int id) const override { return std::ranges::find(controlledIDs, id) != controlledIDs.end(); }
    void CollisionEnter(int, int otherID, const Collision&) override {
        const bool isPlayer = otherID == playerManager->GetPlayerID() || playerManager->IsCarIDPlayer(otherID, false);
        if (isPlayer) offer.Ask(GetTime().Now());
    }
};

}  // namespace Vontra::Zan::Mission::LocationLimiter
