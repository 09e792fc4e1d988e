#include <doctest/doctest.h>

#include "services/analytics/IAnalyticsManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/remoteconfig/IRemoteConfigManager.h"
#include "services/timetracking/IGameplayTrackingManager.h"
#include "services/timetracking/ITimedAnalyticManager.h"
#include "tests/Heard.h"
#include "tests/TestContext.h"
#include "tests/player/FakePlayerActor.h"
#include "tests/services/FakeLoadSceneManager.h"
#include "tests/services/preferences/FakePreferenceManager.h"

using namespace Vontra;
using namespace Zan::Global::TimeTracking;

namespace {

/// The services round it: they write down each event that is sent.
struct Services : IAnalyticsManager, IRemoteConfigManager, IGameModeManager {
    std::vector<std::string> sent;
    std::string mode = GameModeType::GlobalGame;
    bool currentTracking = false, totalTracking = false;

    std::vector<std::string> Take() { return std::exchange(sent, {}); }

    void SendEvent(AnalyticsEventType type, const std::string&) override { sent.push_back(ToText(type)); }
    void SendEventParams(AnalyticsEventType type, const std::string& value, const Value::Map& parameters) override {
        sent.push_back(ToText(type) + value + " " + Value(parameters).Write());
    }
    void SetUserProperty(const std::string&, const std::string&) override {}
    void SetAnalyticsEnabled(bool) override {}

    int64_t GetLongValue(RemoteConfigParameterName) const override { return 60; }
    double GetDoubleValue(RemoteConfigParameterName) const override { return 1; }
    std::string GetStringValue(RemoteConfigParameterName) const override { return {}; }
    bool GetBoolValue(RemoteConfigParameterName name) const override {
        return name == RemoteConfigParameterName::EnableCurrentTracking ? currentTracking : totalTracking;
    }

    void ContinueGame() override {}
    void RunGameMode(const std::string&) override {}
    const std::string& CurrentGameMode() const override { return mode; }
    bool IsGameModeReady(const std::string&) override { return true; }
    DownloadStatus GetGameModeDownloadStatus(const std::string&, AutoStartDownload) override { return {}; }
};

struct CarPlayerActor : FakePlayerActor {};
struct SkateBoardPlayerActor : FakePlayerActor {};

struct Tracking {
    Services services;
    FakePreferenceManager preferences;
    FakeLoadSceneManager scenes;
    std::unique_ptr<TestContext> test;

    IGameplayTrackingManager& Start() {
        test = std::make_unique<TestContext>(services, preferences, scenes);
        return test->Start<IGameplayTrackingManager>();
    }
    /// Into a mission, for that time.
    std::vector<std::string> Play(float seconds) {
        scenes.Announce<LoadSceneEvent>(SceneType::Mission);
        test->Run(seconds);
        return services.Take();
    }
};

}  // namespace

TEST_CASE_FIXTURE(Tracking, "play is reported from the first mission after the tutorial on") {
    IGameplayTrackingManager& tracking = Start();
    services.mode = GameModeType::Tutorial;
    CHECK(Play(5).empty());
    services.mode = GameModeType::GlobalGame;
    tracking.PlayerPosition({10.5f, 3, -3.5f});
    CHECK(Play(0.1f) ==
          std::vector<std::string>{
              R"(GamePlayStatus {"time":0,"posX":10.0,"posZ":-4.0,"DefaultTime":0,"CarTime":0,"RagdollTime":0,)"
              R"("SwimTime":0,"TankTime":0,"FreeFallTime":0,"HelicopterTime":0})"});

    CarPlayerActor car;
    SkateBoardPlayerActor skateboard;
    tracking.ActiveActor(&car);
    test->Run(15);
    tracking.ActiveActor(&skateboard);
    test->Run(15);
    test->world.GetTime().SetScale(0);
    test->Run(15);
    test->world.GetTime().SetScale(1);
    test->Run(32);
    CHECK(services.Take() ==
          std::vector<std::string>{
              "TimeInGame20s",
              R"(GamePlayStatus {"time":60,"posX":10.0,"posZ":-4.0,"DefaultTime":0,"CarTime":15,"RagdollTime":0,)"
              R"("SwimTime":0,"TankTime":0,"FreeFallTime":0,"HelicopterTime":0})",
              "TimeInGame1m"});
}

TEST_CASE_FIXTURE(Tracking, "deeds are reported in groups, since the last report and in all") {
    services.currentTracking = services.totalTracking = true;
    IGameplayTrackingManager& tracking = Start();
    tracking.TrackEvent(TrackingId::Kick, 1);  // too early
    Play(1.1f);
    tracking.TrackEvent(TrackingId::PoliceVehicleDestroyed, 1);
    tracking.TrackEvent(TrackingId::MoneySpent, 2'000'000'000);
    tracking.TrackEvent(TrackingId::MoneySpent, 2'000'000'000);
    tracking.TrackEvent(TrackingId::PoliceVehicleDestroyed, 1);
    tracking.TrackEvent(TrackingId::VIPBribe, 1);
    const auto play = [&] {
        std::vector<std::string> sent = Play(60);
        std::erase_if(sent, [](const std::string& event) { return !event.starts_with("Tracking"); });
        return sent;
    };
    CHECK(play() == std::vector<std::string>{R"-(TrackingKill {"time":60,"PoliceVehicleDestroyed)":2})-",
                                             R"-(TrackingSpend {"time":60,"MoneySpent":2147483647})-",
                                             R"-(TrackingKillTotal {"time":60,"total_PoliceVehicleDestroyed)":2})-",
                                             R"-(TrackingSpendTotal {"time":60,"total_MoneySpent":2147483647})-"});
    CHECK(play() == std::vector<std::string>{R"-(TrackingKillTotal {"time":120,"total_PoliceVehicleDestroyed)":2})-",
                                             R"-(TrackingSpendTotal {"time":120,"total_MoneySpent":2147483647})-"});
}

TEST_CASE_FIXTURE(Tracking, "a time that the player has played for is reported once, in whatever run he reaches it") {
    const auto milestones = [&](int totalPlayTime) {
        preferences.SaveValue("TotalPlayTime", totalPlayTime);
        Start();
        std::string all;
        for (const std::string& event : Play(2)) {
            if (event.starts_with("TimeInGame")) all += event + " ";
        }
        return all;
    };
    CHECK(milestones(58) == "");
    CHECK(milestones(60) == "TimeInGame1m ");
    CHECK(milestones(61) == "");
    CHECK(milestones(172800) == "TimeInGame48h ");
    CHECK(milestones(200000) == "");
}

TEST_CASE_FIXTURE(Tracking, "who sends events through it tells how long the player has played") {
    preferences.SaveValue("TotalPlayTime", 59);
    auto& analytics = dynamic_cast<ITimedAnalyticManager&>(Start());
    const auto heard = Hear<GamePlayTimeSendEvent>(analytics);
    analytics.SendEvent(AnalyticsEventType::QuestDone, "Race", {{"stars", 3}});
    CHECK(services.Take() == std::vector<std::string>{R"(QuestDoneRace {"time":59,"stars":3})"});
    Play(3);
    REQUIRE(heard.all.size() == 1);
    CHECK(heard.all[0].Type == AnalyticsEventType::TimeInGame1m);
}
