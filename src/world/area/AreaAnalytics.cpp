#include "core/Manager.h"
#include "engine/math/Scalar.h"
#include "services/analytics/IAnalyticsManager.h"
#include "services/timetracking/ITimedAnalyticManager.h"
#include "world/area/AreaInfo.h"
#include "world/area/IAreaManager.h"

namespace Vontra::Zan::Mission::Area {

/// Reports how far players have got with their first area after some time of play.
class AreaAnalytics final : public Component, public virtual IPostResolved {
    COMPONENT()

    Inject<IAreaManager> areaManager;
    Inject<IAnalyticsManager> analyticsManager;
    Inject<Global::TimeTracking::ITimedAnalyticManager> timedAnalyticManager;

    void PostResolved() override {
        timedAnalyticManager->AddListener<Global::TimeTracking::GamePlayTimeSendEvent>(
            On<&AreaAnalytics::OnTimePlayed>(this));
    }
    void OnTimePlayed(const Global::TimeTracking::GamePlayTimeSendEventParametrs& parameters) {
        using enum AnalyticsEventType;
        constexpr std::pair<AnalyticsEventType, AnalyticsEventType> AnalyticTimesForSend[] = {
            {TimeInGame10m, GhettoReputation10Min},
            {TimeInGame15m, GhettoReputation15Min},
            {TimeInGame30m, GhettoReputation30Min},
            {TimeInGame1h, GhettoReputation1Hour}};
        for (const auto& [time, report] : AnalyticTimesForSend) {
            if (time == parameters.Type) Report(report);
        }
    }
    /// Each band that he has reached.
    void Report(AnalyticsEventType type) {
        constexpr std::pair<int, const char*> GhettoReputationsForAnalytic[] = {
            {4, "4to7"}, {7, "7to15"}, {15, "15to30"}, {30, "30to60"}, {60, "60to80"}};
        const auto most = static_cast<float>(areaManager->GetAreaInfoByName(AreaNames::Ghetto).maxReputationValue);
        const auto reputation = static_cast<float>(areaManager->GetAreaReputation(AreaNames::Ghetto));
        const int percents = RoundToInt(reputation / most * 100);
        for (const auto& [from, band] : GhettoReputationsForAnalytic) {
            if (from <= percents) analyticsManager->SendEvent(type, band);
        }
    }
};

}  // namespace Vontra::Zan::Mission::Area
