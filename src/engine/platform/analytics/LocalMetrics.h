/*
 * Stands in for a metrics service with a local file. Activation only queues its answer for a later
 * frame, and revenue goes to the file.
 */
#pragma once

#include "engine/objects/System.h"
#include "engine/platform/LateAnswers.h"
#include "engine/platform/analytics/AnalyticsSettings.h"
#include "engine/platform/analytics/EventFile.h"
#include "engine/platform/analytics/Metrics.h"

namespace engine {

/// Writes to a file in the folder of the saves.
class LocalMetrics final : public Metrics, public System {
public:
    LocalMetrics(const AnalyticsSettings& settings, const std::string& folder, const SystemClock& clock,
                 const Time& time)
        : delay(settings.delay), file(folder + "/metrics.jsonl", clock), answers(time) {}

    // The settings aren't read, so the API key is neither kept nor written.
    void Activate(const MetricsSettings&, Action<void()> activated) override {
        answers.Add(delay, std::move(activated));
    }
    // Off until called with true; revenue reported before that isn't written.
    void SetSending(bool value) override { file.SetCollecting(value); }
    void ReportAdRevenue(const AdRevenue& revenue) override;

    void Frame() override { answers.Give(); }

private:
    const float delay;  // s
    EventFile file;
    LateAnswers answers;
};

}  // namespace engine
