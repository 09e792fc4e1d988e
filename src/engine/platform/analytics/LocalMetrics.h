#pragma once

#include "engine/objects/System.h"
#include "engine/platform/LateAnswers.h"
#include "engine/platform/analytics/EventFile.h"
#include "engine/platform/analytics/Metrics.h"

namespace engine {

/// Writes to a file in the folder of the saves.
class LocalMetrics final : public Metrics, public System {
public:
    LocalMetrics(const std::string& folder, const SystemClock& clock, const Time& time)
        : file(folder + "/metrics.jsonl", clock), answers(time) {}

    void Activate(const MetricsSettings&, Action<void()> activated) override {
        answers.Add(0.5f, std::move(activated));
    }
    void SetSending(bool value) override { file.SetCollecting(value); }
    void ReportAdRevenue(const AdRevenue& revenue) override;

    void Frame() override { answers.Give(); }

private:
    EventFile file;
    LateAnswers answers;
};

}  // namespace engine
