#include <cmath>

#include "core/Manager.h"
#include "engine/base/Log.h"
#include "engine/platform/device/Device.h"
#include "engine/render/PictureQuality.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/remoteconfig/IRemoteConfigManager.h"
#include "ui/options/IQualityManager.h"
#include "ui/options/QualityConfig.h"

namespace Vontra::Zan::Global::Quality {

class QualityManager final : public Component, public virtual IQualityManager, public virtual IPostResolved {
    COMPONENT()

    std::vector<QualityConfig> FIELD(configs);  ///< the lowest first
    int FIELD(defaultConfigIndex, 1);

    Inject<IPreferenceManager> preferenceManager;
    Inject<IRemoteConfigManager> remoteConfigManager;
    Inject<PictureQuality> pictureQuality;
    Inject<Device> device;

    static constexpr const char* PreferenceKey = "QualitySettingsIndexKey";
    static constexpr float MinHeightResolution = 336;  // px
    static constexpr int MinMemory = 1500;             // MB

    int currentConfigIndex = -1;

    /// The camera and the traffic ask as soon as they start.
    void PostResolved() override {
        remoteConfigManager->AddListener<OnLoadRemoteConfigEvent>(On<&QualityManager::ApplyResolution>(this));
        MendConfigs();
        const int saved = preferenceManager->LoadValue(PreferenceKey, defaultConfigIndex);
        SetConfig(IsConfig(saved) ? saved : defaultConfigIndex);
    }
    /// Whatever the data lacks, there is a picture.
    void MendConfigs() {
        if (configs.empty()) {
            LogError("there are no quality presets");
            configs.emplace_back().titleKey = "Best";
            defaultConfigIndex = 0;
        }
        if (IsConfig(defaultConfigIndex)) return;
        LogError("there is no quality preset " + std::to_string(defaultConfigIndex) + " to begin with");
        defaultConfigIndex = GetConfigsCount() - 1;
    }
    bool IsConfig(int index) const { return index >= 0 && index < GetConfigsCount(); }

    void SetConfig(int index) override {
        if (!IsConfig(index)) throw std::out_of_range("there is no quality preset " + std::to_string(index));
        if (index == currentConfigIndex) return;
        currentConfigIndex = index;
        preferenceManager->SaveValue(PreferenceKey, index);
        pictureQuality->SetLevel(Current().engineQualitySettingsIndex);
        pictureQuality->SetShaderDetail(Current().maxShaderLOD);
        ApplyResolution();
        ApplyFrameRate();
        RaiseEvent<QualityChangeEvent>({});
    }
    /// Whether the resolution counts is known some moments after the start.
    void ApplyResolution() {
        const ScreenInfo screen = device->Screen();
        const auto height = static_cast<float>(screen.height);
        float scale = 1;
        if (remoteConfigManager->GetBoolValue(RemoteConfigParameterName::ApplyResolutionScale)) {
            scale = Current().screenSizeScale;
            if (height > MinHeightResolution) scale = std::max(scale, MinHeightResolution / height);
        }
        pictureQuality->SetResolution(
            {std::nearbyint(static_cast<float>(screen.width) * scale), std::nearbyint(height * scale)});
    }
    void ApplyFrameRate() {
        const int count = pictureQuality->VsyncCount();
        const int rate = static_cast<int>(std::nearbyint(pictureQuality->RefreshRate()));
        pictureQuality->SetTargetFrameRate(count > 0 ? rate / count : -1);
    }

    int GetConfigsCount() const override { return static_cast<int>(configs.size()); }
    int GetCurrentConfigIndex() const override { return currentConfigIndex; }
    std::vector<std::string> GetAvailableConfigsName() const override {
        const bool hasLowMemory = device->Memory() < MinMemory;
        std::vector<std::string> names;
        for (const QualityConfig& config : configs) {
            if (!hasLowMemory || config.isAvailableWithLowMemory) names.push_back(config.titleKey);
        }
        return names;
    }

    const QualityConfig& Current() const { return configs.at(static_cast<size_t>(currentConfigIndex)); }
    float GetMaxFarClipPlane() const override { return Current().farClipPlane; }
    int GetMaxParkingCarCount() const override { return Current().maxParkingCarCount; }
    bool BloomIsEnabled() const override { return Current().enabledBloom; }
    std::string GetCurrentQualityAnalyticId() const override { return Current().analyticKey; }
};

}  // namespace Vontra::Zan::Global::Quality
