/*
 * Checks that the analytics service can run, decides whether it may collect, and then lets the
 * waiting handlers go. Handlers given before that are queued in the readiness object; later ones
 * run at once.
 */
#include "core/Manager.h"
#include "engine/base/Log.h"
#include "engine/platform/analytics/Analytics.h"
#include "services/analyticsservice/IAnalyticsServiceManager.h"
#include "services/analyticsservice/Readiness.h"
#include "services/sharedpreferences/ISharedPreferencesManager.h"

namespace Vontra::Zan::Global::AnalyticsService {

class AnalyticsServiceManager final : public Component,
                                      public virtual IAnalyticsServiceManager,
                                      public virtual IPostResolved {
    COMPONENT()

    static constexpr int PurposeConsentNumber = 10;

    Inject<ISharedPreferencesManager> sharedPreferencesManager;
    Inject<engine::Analytics> analytics;

    Readiness readiness;

    void PostResolved() override {
        analytics->CheckDependencies([this](bool available) {
            // The queue stays as it is when the service is unavailable, so its handlers don't run.
            if (!available) return;
            // Has to come before BecomeReady, which runs the queued handlers at once: they would
            // otherwise log events before the consent is applied.
            SwitchCollecting();
            readiness.BecomeReady();
        });
    }

    void SwitchCollecting() {
        const bool isEuropeanUser = sharedPreferencesManager->IsEuropeanUser();
        // The stored consent is asked for European users only; for others the left side is already
        // true.
        const bool consent = !isEuropeanUser || sharedPreferencesManager->GetPurposeConsent(PurposeConsentNumber);
        LogInfo(std::string("Enabling Analytics data collection = ") + (!isEuropeanUser ? "true by default"
                                                                        : consent       ? "True"
                                                                                        : "False"));
        analytics->SetCollecting(consent);
    }

    void OnAnalyticsServiceManagerReady(Action<void()> handler) override { readiness.Do(std::move(handler)); }
};

}  // namespace Vontra::Zan::Global::AnalyticsService
