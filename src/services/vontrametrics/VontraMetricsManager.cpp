/*
 * Activates the metrics library with the key from the secrets and the settings of this component,
 * then decides whether it may send data. The decision waits for the library's activation callback:
 * users outside Europe count as agreeing, European ones need MetricsConsentId among their stored
 * consents. Only after that do the handlers run that asked to be told of readiness.
 */
#include <algorithm>

#include "core/Manager.h"
#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "engine/platform/analytics/Metrics.h"
#include "services/analyticsservice/Readiness.h"
#include "services/secrets/Secrets.h"
#include "services/sharedpreferences/ISharedPreferencesManager.h"
#include "services/vontrametrics/IVontraMetricsManager.h"

namespace Vontra::Zan::Global::VontraMetrics {

class VontraMetricsManager final : public Component,
                                   public virtual IVontraMetricsManager,
                                   public virtual IPostResolved {
    COMPONENT()

    static constexpr const char* MetricsConsentId = "1033";

    Inject<ISharedPreferencesManager> sharedPreferencesManager;
    Inject<Metrics> metrics;

    bool FIELD(exceptionsReporting);
    int FIELD(sessionTimeoutSec, 10, "s");
    bool FIELD(locationTracking);
    bool FIELD(logs);
    bool FIELD(handleFirstActivationAsUpdate);
    bool FIELD(statisticsSending, true);

    AnalyticsService::Readiness readiness;

    void PostResolved() override {
        const MetricsSettings settings{
            .apiKey = Secrets::Secrets::Read(GetWorld().GetFiles()).metricsKey,
            .exceptionsReporting = exceptionsReporting,
            .sessionTimeout = sessionTimeoutSec,
            .locationTracking = locationTracking,
            .logs = logs,
            .handleFirstActivationAsUpdate = handleFirstActivationAsUpdate,
            .statisticsSending = statisticsSending,
        };
        metrics->Activate(settings, [this] {
            // The consent list is read only for European users; an empty one gives false, so
            // sending is switched off.
            const bool consent = !sharedPreferencesManager->IsEuropeanUser() || HasConsent();
            LogInfo(std::string("Enabling Metrics data sending = ") + (consent ? "True" : "False"));
            // Set before readiness is announced, so that no waiting handler runs while sending is
            // still undecided.
            metrics->SetSending(consent);
            // Reached with or without consent, so handlers are called even when nothing may be
            // sent.
            readiness.BecomeReady();
        });
    }
    bool HasConsent() const {
        const std::vector<std::string> ids = sharedPreferencesManager->GetNonIabVendorConsents();
        return std::find(ids.begin(), ids.end(), MetricsConsentId) != ids.end();
    }

    void OnMetricsManagerReady(Action<void()> handler) override { readiness.Do(std::move(handler)); }
};

}  // namespace Vontra::Zan::Global::VontraMetrics
