#include <algorithm>
#include <charconv>
#include <functional>

#include "core/Manager.h"
#include "core/collections/OrderedMap.h"
#include "engine/objects/Time.h"
#include "engine/platform/remote/RemoteConfig.h"
#include "services/analytics/IAnalyticsManager.h"
#include "services/analyticsservice/IAnalyticsServiceManager.h"
#include "services/mainthread/IMainThreadExecutor.h"
#include "services/remoteconfig/IRemoteConfigManager.h"

namespace Vontra::Zan::Global::RemoteConfig {

namespace {

/// People write commas, too.
std::optional<double> ParseDouble(std::string text) {
    std::replace(text.begin(), text.end(), ',', '.');
    std::erase(text, ' ');
    double number = 0;
    const char* const end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number);
    return error == std::errc() && stop == end ? std::optional(number) : std::nullopt;
}

}  // namespace

class RemoteConfigManager final : public Component, public virtual IRemoteConfigManager, public virtual IPostResolved {
    COMPONENT()

    static constexpr double RetryLoadRemoteConfigDeltaTime = 60;  // s

    Inject<IAnalyticsManager> analyticsManager;
    Inject<IAnalyticsServiceManager> analyticsServiceManager;
    Inject<IMainThreadExecutor> mainThreadExecutor;
    Inject<engine::RemoteConfig> remoteConfig;

    using Name = RemoteConfigParameterName;
    /// Each keeps the type that it has here.
    OrderedMap<Name, Value> remoteConfigParameters{
        {Name::AudienceNumber, -1},
        {Name::RewardAdsTime, -1},
        {Name::InterstitialAdsTime, -1},
        {Name::GameplayStatusUpdateTime, 180},
        {Name::MediumQualityFPSThreshold, 35.5},
        {Name::HighQualityFPSThreshold, 40.5},
        {Name::UltraQualityFPSThreshold, 55.5},
        {Name::ApplyResolutionScale, false},
        {Name::EnableAnalytics, true},
        {Name::EnableCurrentTracking, true},
        {Name::EnableTotalTracking, false},
        {Name::EnableFSAfterDeath, false},
        {Name::FirebaseAccessToken, ""},
        {Name::EnableDontDie, true},
    };
    Value::Map defaultValues;
    bool remoteConfigLoaded = false;
    double nextLoadTime = 0;

    /// The analytics need the time, and the time a token from here.
    const TypeList* PostResolveDependency() const override { return Dependencies<>(); }

    void PostResolved() override {
        for (const auto& [name, value] : remoteConfigParameters) defaultValues.push_back({ToText(name), value});
        StartLoadRemoteConfig();
    }
    void OnFrame() override {
        if (!remoteConfigLoaded && GetTime().UnscaledNow() > nextLoadTime) StartLoadRemoteConfig();
    }

    void StartLoadRemoteConfig() {
        LoadLater();
        analyticsServiceManager->OnAnalyticsServiceManagerReady(Then(&RemoteConfigManager::SetDefaults));
    }
    void SetDefaults() { remoteConfig->SetDefaults(defaultValues, Then(&RemoteConfigManager::Fetch)); }
    void Fetch() { remoteConfig->Fetch(Then(&RemoteConfigManager::Activate)); }
    void Activate() {
        if (remoteConfig->LastFetch() != engine::RemoteConfig::FetchStatus::Success) return LoadLater();
        remoteConfig->Activate(Then(&RemoteConfigManager::OnRemoteConfigLoaded));
    }
    /// An answer may come when a game that couldn't start has gone already.
    std::function<void()> Then(void (RemoteConfigManager::*step)()) {
        return [self = Ref<RemoteConfigManager>(this), step] {
            if (self) (*self.*step)();
        };
    }
    void LoadLater() {
        remoteConfigLoaded = false;
        nextLoadTime = GetTime().UnscaledNow() + RetryLoadRemoteConfigDeltaTime;
    }
    void OnRemoteConfigLoaded() {
        remoteConfigLoaded = true;
        for (auto& [name, value] : remoteConfigParameters) ReadConfig(ToText(name), value);
        mainThreadExecutor->Run(Then(&RemoteConfigManager::HandOver), EventContextType::Global);
    }

    /// What can't be read leaves the value as it is.
    void ReadConfig(const std::string& key, Value& value) const {
        if (value.AsText()) {
            value = remoteConfig->GetText(key);
        } else if (value.AsBool()) {
            value = remoteConfig->GetBool(key).value_or(*value.AsBool());
        } else if (value.AsInt()) {
            value = remoteConfig->GetInt(key).value_or(*value.AsInt());
        } else {
            value = ParseDouble(remoteConfig->GetText(key)).value_or(value.Number());
        }
    }

    void HandOver() {
        analyticsManager->SetAnalyticsEnabled(GetBoolValue(Name::EnableAnalytics));
        const std::string audience = std::to_string(GetLongValue(Name::AudienceNumber));
        analyticsManager->SendEvent(AnalyticsEventType::AudienceNumber, audience);
        analyticsManager->SetUserProperty("audience_number", audience);
        RaiseEvent<OnLoadRemoteConfigEvent>({});
    }

    const Value& Find(Name name) const {
        static const Value none;
        const Value* const value = remoteConfigParameters.Find(name);
        return value ? *value : none;
    }
    int64_t GetLongValue(Name name) const override {
        const int64_t* const number = Find(name).AsInt();
        return number ? *number : 1;
    }
    double GetDoubleValue(Name name) const override {
        const Value& value = Find(name);
        return value.IsNumber() && !value.AsInt() ? value.Number() : 1;
    }
    std::string GetStringValue(Name name) const override {
        const std::string* const text = Find(name).AsText();
        return text ? *text : "";
    }
    bool GetBoolValue(Name name) const override {
        const bool* const flag = Find(name).AsBool();
        return flag && *flag;
    }
};

}  // namespace Vontra::Zan::Global::RemoteConfig
