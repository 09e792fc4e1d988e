/*
 * Stands in for an analytics service by writing what it is told to a local file. Events pass
 * straight to the file, while the answer about dependencies waits in a queue until a frame gives
 * it.
 */
#pragma once

#include "engine/objects/System.h"
#include "engine/platform/LateAnswers.h"
#include "engine/platform/analytics/Analytics.h"
#include "engine/platform/analytics/AnalyticsSettings.h"
#include "engine/platform/analytics/EventFile.h"

namespace engine {

/// Writes to a file in the folder of the saves.
class LocalAnalytics final : public Analytics, public System {
public:
    LocalAnalytics(const AnalyticsSettings& settings, const std::string& folder, const SystemClock& clock,
                   const Time& time)
        : settings(settings), file(folder + "/analytics.jsonl", clock), answers(time) {}

    void CheckDependencies(Action<void(bool)> answer) override;
    // The file starts with collecting off, so events logged before the first call with true are
    // lost.
    void SetCollecting(bool value) override { file.SetCollecting(value); }
    void LogEvent(const std::string& name, const Value::Map& parameters) override;
    void SetUserProperty(const std::string& name, const std::string& value) override;
    void SetUserId(const std::string& id) override;

    void Frame() override { answers.Give(); }

private:
    const AnalyticsSettings settings;
    EventFile file;
    LateAnswers answers;
};

}  // namespace engine
