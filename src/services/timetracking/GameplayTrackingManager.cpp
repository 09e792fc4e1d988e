#include <cmath>

#include "core/Manager.h"
#include "core/collections/OrderedMapIo.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "engine/data/TypeName.h"
#include "engine/objects/Time.h"
#include "player/actors/IPlayerActor.h"
#include "services/analytics/IAnalyticsManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/remoteconfig/IRemoteConfigManager.h"
#include "services/timetracking/IGameplayTrackingManager.h"
#include "services/timetracking/ITimedAnalyticManager.h"
#include "services/timetracking/TrackingEntityProcessor.h"

namespace Vontra::Zan::Global::TimeTracking {

namespace {

/// How long the player has done one thing.
struct ActorTrack {
    std::string FIELD(ActorParam);
    int FIELD(Time, 0, "s");
};
SAVED_AS(ActorTrack, "Vontra.Zan.Global.TimeTracking.ActorTrack")

/// What he does, by the class that makes him do it. All else counts only toward the whole.
const OrderedMap<std::string, std::string> actorParamNames{{"DefaultPlayerActor", "DefaultTime"},
                                                           {"CarPlayerActor", "CarTime"},
                                                           {"RagdollPlayerActor", "RagdollTime"},
                                                           {"SwimmingPlayerActor", "SwimTime"},
                                                           {"TankPlayerActor", "TankTime"},
                                                           {"FreeFallPlayerActor", "FreeFallTime"},
                                                           {"HelicopterPlayerActor", "HelicopterTime"}};

struct TimeEvent {
    AnalyticsEventType type;
    int timeCutoff;  // s
};
constexpr TimeEvent TimeCutoffs[] = {
    {AnalyticsEventType::TimeInGame1m, 60},     {AnalyticsEventType::TimeInGame2m, 120},
    {AnalyticsEventType::TimeInGame3m, 180},    {AnalyticsEventType::TimeInGame5m, 300},
    {AnalyticsEventType::TimeInGame10m, 600},   {AnalyticsEventType::TimeInGame15m, 900},
    {AnalyticsEventType::TimeInGame30m, 1800},  {AnalyticsEventType::TimeInGame1h, 3600},
    {AnalyticsEventType::TimeInGame2h, 7200},   {AnalyticsEventType::TimeInGame8h, 28800},
    {AnalyticsEventType::TimeInGame24h, 86400}, {AnalyticsEventType::TimeInGame48h, 172800},
};

struct Report {
    TrackingType group;
    AnalyticsEventType sinceReport, total;
};
constexpr Report Reports[] = {
    {TrackingType::None, AnalyticsEventType::TrackingCommon, AnalyticsEventType::TrackingCommonTotal},
    {TrackingType::KillDestroy, AnalyticsEventType::TrackingKill, AnalyticsEventType::TrackingKillTotal},
    {TrackingType::ItemSpend, AnalyticsEventType::TrackingSpend, AnalyticsEventType::TrackingSpendTotal},
    {TrackingType::Ads, AnalyticsEventType::TrackingAds, AnalyticsEventType::TrackingAdsTotal},
};

}  // namespace

class GameplayTrackingManager final : public Component,
                                      public virtual IGameplayTrackingManager,
                                      public virtual ITimedAnalyticManager,
                                      public virtual IPostResolved {
    COMPONENT()

    static constexpr int FirstCheckDelay = 20;              // s
    static constexpr float SlowUpdateDeltaTime = 20;        // s between saves
    static constexpr float MinimumTrackingUpdateTime = 20;  // s between reports
    static constexpr const char *TotalPlayTime = "TotalPlayTime", *ActorsTracks = "ActorsTracks";

    Inject<IPreferenceManager> preferenceManager;
    Inject<IAnalyticsManager> analyticsManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IGameModeManager> gameModeManager;
    Inject<IRemoteConfigManager> remoteConfigManager;

    int totalPlayTime = 0;    // s, in all runs
    int playTime = 0;         // s, in this one
    double partOfSecond = 0;  // s, since these were counted
    bool isTracking = false;
    const TimeEvent* nextTimeEvent = std::begin(TimeCutoffs);
    Vec3 lastPlayerPosition;

    OrderedMap<std::string, ActorTrack> actorTracks;
    ActorTrack* currentActorTrack = nullptr;
    const std::type_info* currentActorType = nullptr;

    TrackingEntityProcessor trackingEntityProcessor;
    SlowUpdateProc storeTimer{[this] { Store(); }, SlowUpdateDeltaTime};
    SlowUpdateProc statusTimer{[this] { SendGamePlayStatus(); }, MinimumTrackingUpdateTime};

    void PostResolved() override {
        loadSceneManager->AddListener<LoadSceneEvent>(On<&GameplayTrackingManager::InitTimeTracking>(this));
        totalPlayTime = preferenceManager->LoadValue(TotalPlayTime, 0);
    }

    /// With the first mission after the tutorial, until the game ends.
    void InitTimeTracking(const SceneEventParametrs& parameters) {
        const bool isMission = parameters.sceneContainer && parameters.sceneContainer->sceneType == SceneType::Mission;
        if (isTracking || !isMission || gameModeManager->CurrentGameMode() == GameModeType::Tutorial) return;
        isTracking = true;
        OrderedMap<std::string, ActorTrack> noTimes;
        for (const auto& [actor, param] : actorParamNames) noTimes.Add(param, {param});
        actorTracks = preferenceManager->LoadValue(ActorsTracks, noTimes);
        trackingEntityProcessor.Load(*preferenceManager);
        const auto period = remoteConfigManager->GetLongValue(RemoteConfigParameterName::GameplayStatusUpdateTime);
        statusTimer.SetUpdateTime(std::max(static_cast<float>(period), MinimumTrackingUpdateTime));
        while (nextTimeEvent != std::end(TimeCutoffs) && nextTimeEvent->timeCutoff < totalPlayTime) ++nextTimeEvent;
    }

    void OnStep() override {
        if (!isTracking) return;
        if (nextTimeEvent != std::end(TimeCutoffs) && totalPlayTime > nextTimeEvent->timeCutoff) SendTimeEvent();
        partOfSecond += Time::Step;
        if (partOfSecond >= 1) CountSecond();
        storeTimer.ProceedOnFixedUpdate(Time::Step);
        statusTimer.ProceedOnFixedUpdate(Time::Step);
    }
    void SendTimeEvent() {
        const AnalyticsEventType type = nextTimeEvent++->type;
        analyticsManager->SendEvent(type);
        Store();
        RaiseEvent<GamePlayTimeSendEvent>({type});
    }
    void CountSecond() {
        partOfSecond -= 1;
        ++totalPlayTime;
        if (currentActorTrack) ++currentActorTrack->Time;
        if (++playTime == FirstCheckDelay) analyticsManager->SendEvent(AnalyticsEventType::TimeInGame20s);
    }
    void Store() {
        preferenceManager->SaveValue(TotalPlayTime, totalPlayTime);
        preferenceManager->SaveValue(ActorsTracks, actorTracks);
    }

    void SendGamePlayStatus() {
        Store();
        Value::Map parameters{{"time", totalPlayTime},
                              {"posX", std::nearbyint(lastPlayerPosition.x)},
                              {"posZ", std::nearbyint(lastPlayerPosition.z)}};
        for (const auto& [name, track] : actorTracks) parameters.push_back({track.ActorParam, track.Time});
        analyticsManager->SendEventParams(AnalyticsEventType::GamePlayStatus, "", parameters);
        if (totalPlayTime == 0) return;
        if (remoteConfigManager->GetBoolValue(RemoteConfigParameterName::EnableCurrentTracking)) {
            for (const Report& report : Reports) SendCounts(report.sinceReport, report.group, Counted::SinceReport);
        }
        if (remoteConfigManager->GetBoolValue(RemoteConfigParameterName::EnableTotalTracking)) {
            for (const Report& report : Reports) SendCounts(report.total, report.group, Counted::Ever);
        }
        trackingEntityProcessor.SaveAndRenew(*preferenceManager);
    }
    void SendCounts(AnalyticsEventType type, TrackingType group, Counted counted) {
        Value::Map parameters = trackingEntityProcessor.Report(group, counted);
        if (parameters.empty()) return;
        parameters.insert(parameters.begin(), {"time", totalPlayTime});
        analyticsManager->SendEventParams(type, "", parameters);
    }

    void ActiveActor(const IPlayerActor* actor) override {
        if (!actor || !isTracking || (currentActorType && typeid(*actor) == *currentActorType)) return;
        currentActorType = &typeid(*actor);
        const std::string fullName = TypeName(*currentActorType);
        const std::string* const param = actorParamNames.Find(fullName.substr(fullName.rfind('.') + 1));
        currentActorTrack = param ? &actorTracks[*param] : nullptr;
        if (param) currentActorTrack->ActorParam = *param;
    }
    void PlayerPosition(Vec3 position) override { lastPlayerPosition = position; }
    void TrackEvent(TrackingId id, int eventCount) override {
        if (isTracking) trackingEntityProcessor.Increment(id, eventCount);
    }

    void SendEvent(AnalyticsEventType type, const std::string& eventValue, const Value::Map& parameters) override {
        preferenceManager->SaveValue(TotalPlayTime, totalPlayTime);
        Value::Map timed{{"time", totalPlayTime}};
        timed.insert(timed.end(), parameters.begin(), parameters.end());
        analyticsManager->SendEventParams(type, eventValue, timed);
    }
};

}  // namespace Vontra::Zan::Global::TimeTracking
