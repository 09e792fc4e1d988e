#include <limits>

#include "core/Manager.h"
#include "engine/math/Scalar.h"
#include "engine/platform/device/SystemClock.h"
#include "services/requestmanager/IRequestManager.h"
#include "services/timemanager/ITimeManager.h"

namespace Vontra::Zan::Global::TimeManager {

class TimeManager final : public Component, public virtual ITimeManager, public virtual IPostResolved {
    COMPONENT()

    // s, of a clock that nobody can set
    static constexpr double FirstSyncDelay = 5;
    static constexpr double SyncDeltaTime = 1800;
    static constexpr double SyncFailDeltaTime = 2700;
    static constexpr double SyncRetryDeltaTime = 60;
    static constexpr double NoTokenSyncRetryDeltaTime = 10;

    Inject<IRequestManager> requestManager;
    Inject<SystemClock> clock;

    struct SyncInfo {
        DateTime ServerDateTimeUTC, LocatDateTimeUTC;
    };
    std::optional<SyncInfo> lastSyncInfo;
    double nextSyncTime = std::numeric_limits<double>::max(), nextSyncFailTime = 0;
    bool requestWasSend = false, timeChecked = false;

    void PostResolved() override { nextSyncTime = Now() + FirstSyncDelay; }

    void OnFrame() override {
        if (Now() > nextSyncFailTime) lastSyncInfo.reset();
        if (Now() < nextSyncTime || requestWasSend) return;
        requestWasSend = true;
        requestManager->GetServerTimeRequest([this](const GetTimeResponse& response) { RequestCallback(response); },
                                             EventContextType::Global);
    }

    void RequestCallback(const GetTimeResponse& response) {
        requestWasSend = false;
        timeChecked = true;
        if (response.IsOk()) {
            lastSyncInfo = {response.DateTimeUTC(), clock->UtcNow()};
            nextSyncFailTime = Now() + SyncFailDeltaTime;
            nextSyncTime = Now() + SyncDeltaTime;
            RaiseEvent<ServerTimeSyncEvent>({response.DateTimeUTC()});
        } else {
            const bool hasNoToken = response.ErrorMessage == IRequestManager::NoAccessTokenError;
            nextSyncTime = Now() + (hasNoToken ? NoTokenSyncRetryDeltaTime : SyncRetryDeltaTime);
        }
    }

    std::optional<DateTime> GetServerTime() const override {
        if (!lastSyncInfo) return {};
        const TimeSpan elapsed = clock->UtcNow() - lastSyncInfo->LocatDateTimeUTC;
        return lastSyncInfo->ServerDateTimeUTC + Clamp(elapsed, TimeSpan(), TimeSpan::FromSeconds(SyncFailDeltaTime));
    }
    bool IsInited() const override { return timeChecked; }

    DateTime GetCurrentDateTime() const override { return clock->Now(); }
    double GetCurrentUTCUnixMilliseconds() const override { return clock->UtcNow().UnixMilliseconds(); }

    double Now() const { return clock->Uptime(); }
};

}  // namespace Vontra::Zan::Global::TimeManager
