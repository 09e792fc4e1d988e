#include "engine/objects/Search.h"
#include "engine/physics/Physics.h"
#include "quests/questmanager/CanStartQuestResult.h"
#include "services/assetdeliverymanager/IAssetDeliveryManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/loading/ILoadingView.h"
#include "services/loadingpanel/IAsyncLoadingView.h"
#include "services/networkresources/INetworkResourcesManager.h"
#include "services/notifications/IGameNotificationsManager.h"
#include "services/timescale/ITimeScaleManager.h"
#include "services/yesno/IYesNoView.h"
#include "tests/ManagerTest.h"
#include "tests/player/FakePlayerManager.h"
#include "tests/services/FakeLoadSceneManager.h"
#include "tests/services/panelmanager/FakeView.h"
#include "world/locationlimiter/ILocationLimiterManager.h"
#include "world/locationlimiter/LocationLimiterHelper.h"

using namespace Vontra;

namespace {

struct Screen : FakeView<ILoadingView> {
    void Open(const std::string&) override { isOpened = true; }
};
struct Question : FakeView<IYesNoView> {
    Action<void()> yes;
    int asked = 0;
    void OpenWithSpecificConfig(YesNoViewConfig) override {}
    void OpenWithStandardConfig(const std::string&, Action<void()> yesAction, Action<void()>) override {
        yes = std::move(yesAction);
        ++asked;
    }
    void OpenForNotAvailableQuest(CanStartQuestResult) override {}
};

struct Services : Tracked,
                  ITimeScaleManager,
                  INetworkResourcesManager,
                  IAssetDeliveryManager,
                  IGameModeManager,
                  IRuntimeGeneratorID {
    int pauses = 0, lastId = 1;
    DownloadStatus bundles{true, 1};
    bool wasDownloadStarted = false;
    std::string mode = GameModeType::GlobalGame;

    void Pause(ITimeScaleChanger&) override { ++pauses; }
    void ReduceTimeScale(ITimeScaleChanger&) override {}
    void Resume(ITimeScaleChanger&) override { --pauses; }
    bool IsPause() const override { return pauses > 0; }
    DownloadStatus GetContentBundleDownloadedStatus(const std::string&, AutoStartDownload) override { return bundles; }
    DownloadStatus GetSceneBundleDownloadedStatus(const std::string&, AutoStartDownload) override { return bundles; }
    DownloadStatus GetAllBundlesDownloadedStatus(AutoStartDownload start) override {
        wasDownloadStarted |= start == AutoStartDownload::Yes;
        return bundles;
    }
    std::string GetSceneFromBundle(const std::string&) override { return {}; }
    void ReadObject(const std::string&, const std::string&, const Type&, void*) override {}
    bool IsSceneInBundle(const std::string&) const override { return false; }
    bool IsSceneBundleLoaded(const std::string&) const override { return false; }
    SceneBundleStatus LoadSceneBundle(const std::string&) override { return {}; }
    void ContinueGame() override {}
    void RunGameMode(const std::string&) override {}
    const std::string& CurrentGameMode() const override { return mode; }
    bool IsGameModeReady(const std::string&) override { return true; }
    DownloadStatus GetGameModeDownloadStatus(const std::string&, AutoStartDownload) override { return bundles; }
    int GetUniqueID() override { return ++lastId; }
};

struct Notices : Tracked, IGameNotificationsManager {
    std::string text;
    int RegisterGameNotification(GameNotificationParametrs parametrs) override {
        text = parametrs.ViewParams.Text;
        return parametrs.ID;
    }
    void AcceptGameNotification(int) override {}
    void RemoveGameNotification(int) override {}
    std::vector<GameNotificationParametrs> GetActualNotifications() const override { return {}; }
};

struct Dialer : IUniversalDialer {
    void* Dial(const std::type_info&, int) const override { return nullptr; }
};

struct Scenes : FakeLoadSceneManager {
    bool needsDownload = false;
    bool IsBundleScene(const std::string&) const override { return needsDownload; }
};

/// The player stands 50 m before the reach of a harbour that is a scene of its own.
struct Town {
    Scenes scenes;
    FakePlayerManager player;
    Services services;
    Notices notices;
    Screen loadingView;
    FakeView<IAsyncLoadingView> sign;
    Question question;
    Dialer dialer;
    TestContext test{dialer, scenes, player, services, notices, loadingView, sign, question};
    ILocationLimiterManager* limiter = nullptr;

    void Load() {
        test.world.AddSystem<engine::Physics>();
        limiter = &test.Start<ILocationLimiterManager>();
        ReadSettings(test.scene.Create("Districts").Add<LocationLimiterHelper>(), "{plan: 'Town'}");
        loadingView.isOpened = true;
        scenes.Announce<LoadSceneEvent>(SceneType::Location);
        test.Run(0.5f);
    }
    void Arrive(const char* scene) { scenes.Announce<LoadSceneEvent>(SceneType::SubLocation, scene); }
    int CountWalls() const {
        return static_cast<int>(std::ranges::count_if(engine::AllRoots(test.world), [](const Object* each) {
            return each->IsActive() && each->Name() == "Limiter";
        }));
    }
    using Loaded = std::vector<std::string>;
};

}  // namespace

TEST_CASE_FIXTURE(Town, "a part of the city comes while he walks there, and goes when he leaves") {
    Load();
    CHECK_FALSE(services.IsPause());  // nothing had to be waited for
    CHECK_FALSE(loadingView.isOpened);
    CHECK(scenes.loaded.empty());
    for (player.position = {40, 0, -40}; player.position.x < 60; player.position.x += 1) test.Run(0.2f);
    CHECK(scenes.loaded == Loaded{"Harbour"});
    CHECK(sign.isOpened);
    CHECK_FALSE(services.IsPause());
    Arrive("Harbour");
    CHECK_FALSE(sign.isOpened);
    player.position = {0, 0, 0};
    test.Run(0.5f);
    CHECK(scenes.loaded.empty());
}

TEST_CASE_FIXTURE(Town, "who jumps waits for the ground below his feet, and who drives fast doesn't") {
    Load();
    player.position = {150, 0, 0};
    limiter->RecalculateSubLocations();
    CHECK(services.IsPause());
    CHECK(loadingView.isOpened);
    CHECK(scenes.loaded == Loaded{"Harbour", "Market"});
    Arrive("Harbour");
    CHECK(services.IsPause());
    scenes.Announce<LoadSceneFailedEvent>(SceneType::SubLocation, "Market");
    CHECK_FALSE(services.IsPause());
    CHECK_FALSE(loadingView.isOpened);
    test.Run(6);
    CHECK(scenes.loaded.size() == 3);  // it is tried again

    Arrive("Market");
    player.position = {0, 0, -40};
    test.Run(0.5f);
    player.velocity = {60, 0, 0};
    for (; player.position.x < 55; player.position.x += 1.2f) test.Run(0.02f);
    test.Run(0.4f);
    CHECK(scenes.loaded == Loaded{"Harbour"});
    CHECK_FALSE(services.IsPause());
}

TEST_CASE_FIXTURE(Town, "walls stand before what hasn't been downloaded, and offer it") {
    scenes.needsDownload = true;
    services.bundles = {false, 0};
    Load();
    CHECK(CountWalls() == 8);
    CHECK(notices.text == "GameModeDownloadOfferKey");
    CHECK_FALSE(limiter->IsAvailablePointForPlayer({150, 0, 0}));
    CHECK(limiter->IsAvailablePointForPlayer({0, 0, 0}));
    CHECK(limiter->IsAvailablePointForPlayer({60, 0, 0}));  // it would come here, but the ground isn't its own

    const auto bump = [&] {
        const std::vector<Object*> roots = engine::AllRoots(test.world);
        const Object* const wall =
            *std::ranges::find(roots, std::string("Limiter"), [](const Object* each) { return each->Name(); });
        auto& walls = dynamic_cast<ICollisionEnterManager&>(*limiter);
        const int id = FindComponent<Zan::Mission::LocationLimiter::LocationLimiter>(*wall)->ID();
        CHECK(walls.IsContainsID(id));
        engine::Collider& any = *engine::FindComponent<engine::Collider>(*wall);
        walls.CollisionEnter(id, player.GetPlayerID(), {any, any});
    };
    bump();
    bump();
    CHECK(question.asked == 1);
    question.yes();
    CHECK(services.wasDownloadStarted);
    services.bundles.isDownloaded = true;
    test.Run(1);
    CHECK(notices.text == "Complete!");
    CHECK(CountWalls() == 0);
    CHECK(limiter->IsAvailablePointForPlayer({150, 0, 0}));
}
