#include <doctest/doctest.h>

#include <atomic>
#include <chrono>

#include "engine/platform/device/SimulatedClock.h"
#include "engine/platform/http/CurlHttp.h"
#include "services/externalthreadexecuter/IExternalThreadExecuter.h"
#include "services/mainthread/IMainThreadExecutor.h"
#include "services/remoteconfig/IRemoteConfigManager.h"
#include "services/requestmanager/IRequestManager.h"
#include "services/timemanager/ITimeManager.h"
#include "tests/Game.h"
#include "tests/Heard.h"
#include "tests/TestContext.h"
#include "tests/engine/platform/TestServer.h"
#include "tests/services/FakeLoadSceneManager.h"

using namespace Vontra;

namespace {

constexpr int64_t Christmas = 1'924'387'200'000;  // ms since 1970; noon of 2030-12-24

struct FakeRemoteConfig : IRemoteConfigManager {
    int64_t GetLongValue(RemoteConfigParameterName) const override { return 1; }
    double GetDoubleValue(RemoteConfigParameterName) const override { return 1; }
    std::string GetStringValue(RemoteConfigParameterName) const override { return token; }
    bool GetBoolValue(RemoteConfigParameterName) const override { return false; }

    void Load(const std::string& newToken) {
        token = newToken;
        RaiseEvent<OnLoadRemoteConfigEvent>({});
    }
    std::string token = "secret";
};

/// A game and its server, which answers what it is told to.
struct Fixture {
    Fixture() {
        server.server.Get("/getTime_1_0", [this](const httplib::Request& request, httplib::Response& response) {
            const std::string body = answer;  // the test may change it once the request is counted
            ++requests;
            if (isSilent) std::this_thread::sleep_for(std::chrono::seconds(1));
            if (request.get_header_value("Auth-Token") != "secret") return void(response.status = 401);
            response.status = status;
            response.set_content(body, "application/json");
        });
        setenv("ZAN_BACKEND", server.Address("").c_str(), 1);
        test.Start<IMainThreadExecutor>();
        test.Start<IExternalThreadExecuter>();
        test.world.GetTime().SetScale(0);
    }
    void Start(const char* settings) {
        test.Start<IRequestManager>(settings);
        timeManager = &test.Start<ITimeManager>();
    }
    /// Real seconds, ten frames each.
    void Run(double seconds) {
        for (const double end = Now() + seconds - 0.05; Now() < end;) test.world.RunFrame(0.1f);
    }
    double Now() { return test.world.GetTime().UnscaledNow(); }
    double HoursSinceChristmas() {
        const std::optional<DateTime> now = timeManager->GetServerTime();
        return now ? (*now - DateTime::FromUnixMilliseconds(Christmas)).TotalHours() : -1;
    }

    std::atomic<int> requests = 0, status = 200;
    std::atomic<bool> isSilent = false;
    std::string answer = "{\"message\": " + std::to_string(Christmas) + "}";
    TestServer server;  // ends before what it answers with

    FakeLoadSceneManager scenes;
    FakeRemoteConfig remoteConfig;
    TestContext test{scenes, remoteConfig};
    SimulatedClock& clock = test.world.AddSystem<SimulatedClock>(test.world.GetTime());
    CurlHttp& http = test.world.AddSystem<CurlHttp>();
    ITimeManager* timeManager = nullptr;
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "the server's time goes on by itself, whatever the player does to his clock") {
    Start("{retryTimeouts: [10000]}");
    auto synchronised = Hear<ServerTimeSyncEvent>(*timeManager);
    Run(4);
    CHECK_FALSE(timeManager->IsInited());
    CHECK(HoursSinceChristmas() == -1);
    Run(3);
    CHECK(HoursSinceChristmas() >= 0);
    CHECK(HoursSinceChristmas() < 0.001);
    Run(900);
    CHECK(HoursSinceChristmas() == doctest::Approx(0.25).epsilon(0.01));
    clock.Shift(TimeSpan::FromHours(-1));
    CHECK(HoursSinceChristmas() == 0);
    clock.Shift(TimeSpan::FromDays(1));
    CHECK(HoursSinceChristmas() == 0.75);
    CHECK(requests == 1);

    Run(920);  // it asks every half hour
    CHECK(requests == 2);
    CHECK(HoursSinceChristmas() < 0.01);
    CHECK(synchronised.all.size() == 2);
    CHECK(synchronised.all[1].ServerTime == DateTime::FromUnixMilliseconds(Christmas));

    status = 500;
    Run(2660);
    CHECK(HoursSinceChristmas() > 0.7);
    Run(60);
    CHECK(HoursSinceChristmas() == -1);
    status = 200;
    Run(61);
    CHECK(HoursSinceChristmas() >= 0);

    clock.Sleep(10 * 3600);
    test.world.RunFrame(0.1f);
    CHECK(HoursSinceChristmas() == -1);
    Run(3);
    CHECK(HoursSinceChristmas() >= 0);
}

TEST_CASE_FIXTURE(Fixture, "without a good answer there is no time, and the game asks again later") {
    double pause = 60;
    int attempts = 2;
    SUBCASE("an error of the server") { status = 500; }
    const char* settings = "{retryTimeouts: [10000, 10000]}";
    SUBCASE("no answer") {
        isSilent = true;
        settings = "{retryTimeouts: [400, 400]}";
    }
    SUBCASE("no network") {
        setenv("ZAN_BACKEND", "http://127.0.0.1:1", 1);
        attempts = 0;
    }
    SUBCASE("garbage") {
        answer = "<html>{";
        attempts = 1;
    }
    SUBCASE("another kind of time") {
        answer = R"({"message": "noon"})";
        attempts = 1;
    }
    SUBCASE("no token yet") {
        remoteConfig.token.clear();
        pause = 10;
        attempts = 0;
    }
    Start(settings);
    Run(7);
    CHECK(timeManager->IsInited());
    CHECK_FALSE(timeManager->GetServerTime());
    CHECK(requests == attempts);

    const bool isReachable = attempts > 0 || pause == 10;
    status = 200;
    isSilent = false;
    answer = "{\"message\": " + std::to_string(Christmas) + "}";
    remoteConfig.Load("secret");
    Run(pause - 4);
    CHECK_FALSE(timeManager->GetServerTime());
    Run(5);
    CHECK(timeManager->GetServerTime().has_value() == isReachable);
}

TEST_CASE_FIXTURE(Fixture, "the server hears at most ten requests a minute, second attempts included") {
    auto& requestManager = test.Start<IRequestManager>("{retryTimeouts: [1000, 1000, 1000]}");
    status = 500;
    int answers = 0;
    std::string lastError;
    const auto ask = [&] {
        requestManager.GetServerTimeRequest(
            [&](const GetTimeResponse& response) {
                ++answers;
                lastError = response.ErrorMessage;
            },
            EventContextType::Global);
    };
    for (int i = 0; i < 4; ++i) {
        CHECK(lastError.empty());
        ask();
        clock.Shift(TimeSpan::FromHours(1));
        Run(4);
    }
    CHECK(lastError == "Too many requests. Ignoring GetTimeResponse");
    CHECK(requests == 10);
    CHECK(answers == 4);

    Run(61);
    status = 200;
    ask();
    Run(4);
    CHECK(lastError.empty());
    CHECK(answers == 5);
}

TEST_CASE_FIXTURE(Fixture, "each request is answered, also when no attempt may be made") {
    auto& requestManager = test.Start<IRequestManager>("{retryTimeouts: []}");
    std::string error;
    requestManager.GetServerTimeRequest([&](const GetTimeResponse& response) { error = response.ErrorMessage; },
                                        EventContextType::Global);
    CHECK_FALSE(error.empty());
}

TEST_CASE("the program finds its server, and the token that this one wants") {
    TestServer server;
    server.server.Get("/getTime_1_0", [](const httplib::Request& request, httplib::Response& response) {
        const bool isKnown = request.get_header_value("Auth-Token") == "development";
        response.set_content(isKnown ? R"({"message": 1924387200000})" : "{}", "application/json");
    });
    setenv("ZAN_BACKEND", server.Address("").c_str(), 1);
    Game game;
    game.Run(7);
    CHECK(game.Get<ITimeManager>().GetServerTime());
}
