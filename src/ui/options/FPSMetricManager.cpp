#include "core/Manager.h"
#include "engine/objects/Time.h"
#include "engine/render/PictureQuality.h"
#include "services/analytics/IAnalyticsManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/remoteconfig/IRemoteConfigManager.h"
#include "ui/options/IFPSMetricManager.h"
#include "ui/options/IQualityManager.h"

namespace Vontra::Zan::Global::Quality {

namespace {

/// Each 60 frames make a sample, so that a single slow frame doesn't count for much.
class FPSCounter {
public:
    void Add(float frameTime) {
        if (frameTime <= 0) return;
        sumOfFrames += static_cast<int>(1 / frameTime);
        if (++frames < FrameRange) return;
        sumOfSamples += sumOfFrames / FrameRange;
        ++samples;
        frames = sumOfFrames = 0;
    }
    int GetAverageFPS() const { return samples > 0 ? sumOfSamples / samples : 0; }

private:
    static constexpr int FrameRange = 60;
    int frames = 0, sumOfFrames = 0;
    int samples = 0, sumOfSamples = 0;
};

}  // namespace

class FPSMetricManager final : public Component, public virtual IFPSMetricManager, public virtual IPostResolved {
    COMPONENT()

    bool FIELD(sendFPSAnalytics, true);
    bool FIELD(changeQualityOnFinish);

    Inject<IPreferenceManager> preferenceManager;
    Inject<IAnalyticsManager> analyticsManager;
    Inject<IQualityManager> qualityManager;
    Inject<IRemoteConfigManager> remoteConfigManager;
    Inject<PictureQuality> pictureQuality;

    static constexpr const char* MetricSentKey = "FPSMetricPerformed";
    static constexpr int LowFPSTreshold = 20;

    FPSCounter fpsCounter;
    bool isMeasuring = false;
    bool metricPerformed = false;

    void PostResolved() override {
        if (preferenceManager->LoadValue(MetricSentKey, false)) Disable();
    }
    void Disable() {
        metricPerformed = true;
        Owner().SetActive(false);
    }

    void StartMetric() override {
        if (metricPerformed) return;
        fpsCounter = {};
        isMeasuring = true;
    }
    void OnFrame() override {
        if (isMeasuring) fpsCounter.Add(GetTime().UnscaledDelta());
    }
    void EndMetric() override {
        if (metricPerformed) return;
        const int average = fpsCounter.GetAverageFPS();
        if (changeQualityOnFinish && average > 0 && CanTellFastMachines())
            qualityManager->SetConfig(QualityFor(average));
        if (sendFPSAnalytics) Send(average);
        Disable();
    }
    /// Who allows fewer frames would get a worse picture for it.
    bool CanTellFastMachines() const {
        return pictureQuality->FrameLimit() >
               remoteConfigManager->GetDoubleValue(RemoteConfigParameterName::UltraQualityFPSThreshold);
    }
    int QualityFor(int average) const {
        using enum RemoteConfigParameterName;
        int quality = 0;
        for (const auto threshold : {MediumQualityFPSThreshold, HighQualityFPSThreshold, UltraQualityFPSThreshold}) {
            if (average <= remoteConfigManager->GetDoubleValue(threshold)) break;
            ++quality;
        }
        return std::min(quality, qualityManager->GetConfigsCount() - 1);
    }
    void Send(int average) {
        const bool isLow = average < LowFPSTreshold;
        analyticsManager->SendEvent(isLow ? AnalyticsEventType::FNormal020 : AnalyticsEventType::FNormal20p);
        analyticsManager->SendEventParams(
            AnalyticsEventType::FPS, "",
            {{"average_fps", average}, {"quality", qualityManager->GetCurrentQualityAnalyticId()}});
        preferenceManager->SaveValue(MetricSentKey, true);
    }
};

}  // namespace Vontra::Zan::Global::Quality
