#include <doctest/doctest.h>

#include "engine/platform/remote/RemoteConfig.h"
#include "services/analytics/IAnalyticsManager.h"
#include "services/analyticsservice/IAnalyticsServiceManager.h"
#include "services/mainthread/IMainThreadExecutor.h"
#include "services/remoteconfig/IRemoteConfigManager.h"
#include "tests/Heard.h"
#include "tests/TestContext.h"
#include "tests/services/FakeLoadSceneManager.h"

using namespace Vontra;
using Name = RemoteConfigParameterName;

namespace {

/// A service that answers at once.
struct FakeService : engine::RemoteConfig, IAnalyticsServiceManager {
    void SetDefaults(Value::Map, Action<void()> done) override { done(); }
    void Fetch(Action<void()> done) override {
        ++fetches;
        done();
    }
    FetchStatus LastFetch() const override { return status; }
    void Activate(Action<void()> done) override { done(); }

    std::string GetText(const std::string& key) const override {
        const Value* const value = values.Find(key);
        return value ? *value->AsText() : "";
    }
    std::optional<int64_t> GetInt(const std::string& key) const override {
        return key == "RewardAdsTime" ? std::optional<int64_t>(90) : std::nullopt;
    }
    std::optional<bool> GetBool(const std::string& key) const override { return key != "EnableAnalytics"; }

    void OnAnalyticsServiceManagerReady(Action<void()> handler) override { handler(); }

    FetchStatus status = FetchStatus::Success;
    Value values;
    int fetches = 0;
};

struct FakeAnalytics : IAnalyticsManager {
    void SendEvent(AnalyticsEventType type, const std::string& value) override { log += ToText(type) + value + " "; }
    void SendEventParams(AnalyticsEventType, const std::string&, const Value::Map&) override {}
    void SetUserProperty(const std::string& name, const std::string& value) override { log += name + value + " "; }
    void SetAnalyticsEnabled(bool isEnabled) override { log += isEnabled ? "on " : "off "; }
    std::string log;
};

struct Fixture {
    FakeService service;
    FakeAnalytics analytics;
    FakeLoadSceneManager scenes;
    TestContext test{service, analytics, scenes};
    IMainThreadExecutor& mainThread = test.Start<IMainThreadExecutor>();
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "the game has values of its own until the remote ones are loaded") {
    service.status = FakeService::FetchStatus::Failure;
    auto& config = test.Start<IRemoteConfigManager>();
    auto loads = Hear<OnLoadRemoteConfigEvent>(config);
    test.Run(59);
    CHECK(config.GetLongValue(Name::GameplayStatusUpdateTime) == 180);
    CHECK(config.GetDoubleValue(Name::HighQualityFPSThreshold) == 40.5);
    CHECK(config.GetStringValue(Name::FirebaseAccessToken) == "");
    CHECK(config.GetBoolValue(Name::EnableAnalytics));
    CHECK(config.GetLongValue(Name::MobHealth) == 1);                // unknown
    CHECK(config.GetLongValue(Name::HighQualityFPSThreshold) == 1);  // of another type
    CHECK(config.GetDoubleValue(Name::RewardAdsTime) == 1);
    CHECK_FALSE(config.GetBoolValue(Name::IsAutoAttack));
    CHECK(service.fetches == 1);

    service.status = FakeService::FetchStatus::Success;
    service.values.Set("MediumQualityFPSThreshold", "30,5");
    service.values.Set("HighQualityFPSThreshold", "fast");
    service.values.Set("FirebaseAccessToken", "secret");
    test.Run(120);
    CHECK(service.fetches == 2);
    CHECK(loads.all.size() == 1);
    CHECK(config.GetLongValue(Name::RewardAdsTime) == 90);
    CHECK(config.GetLongValue(Name::GameplayStatusUpdateTime) == 180);
    CHECK(config.GetDoubleValue(Name::MediumQualityFPSThreshold) == 30.5);
    CHECK(config.GetDoubleValue(Name::HighQualityFPSThreshold) == 40.5);
    CHECK(config.GetStringValue(Name::FirebaseAccessToken) == "secret");
    CHECK(analytics.log == "off AudienceNumber-1 audience_number-1 ");
}

TEST_CASE_FIXTURE(Fixture, "loaded values are told also when a mission ends meanwhile") {
    auto& config = test.Start<IRemoteConfigManager>();
    auto loads = Hear<OnLoadRemoteConfigEvent>(config);
    scenes.Announce<UnloadSceneEvent>(SceneType::Mission);
    test.Run(0.1f);
    CHECK(loads.all.size() == 1);
}
