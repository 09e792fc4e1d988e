#include "combat/battlefield/IBattlefieldManager.h"
#include "combat/dangerarea/DangerAreaHelper.h"
#include "combat/dangerarea/IDangerAreaManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "tests/ManagerTest.h"
#include "tests/player/FakePlayerManager.h"
#include "tests/services/FakeLoadSceneManager.h"
#include "tests/world/FakeSectorManager.h"
#include "world/district/CarForSpawn.h"
#include "world/district/IDistrictManager.h"

using namespace Vontra;

namespace {

struct NoMansLand : Tracked, virtual IDistrictManager {
    CarForSpawn car;
    std::string GetAreaForSector(int, Vec3) const override { return "None"; }
    std::string GetPedestrianForSector(int) override { return {}; }
    const CarForSpawn& GetCarForSector(int) override { return car; }
};

struct Battles : Tracked, virtual IBattlefieldManager {
    int sources = 0;
    void RegisterSource(int, BfSourceType type, Vec3, float) override {
        sources += type == BfSourceType::PlayerInDangerArea;
    }
    std::vector<BattlefieldMemberInfo> GetBattlefieldMembers(int) const override { return {}; }
    void ResetAllBattlefields() override {}
    int GetBattlefieldsCount() const override { return 0; }
};

struct Modes : Tracked, IGameModeManager {
    std::string mode = GameModeType::GlobalGame;
    void ContinueGame() override {}
    void RunGameMode(const std::string&) override {}
    const std::string& CurrentGameMode() const override { return mode; }
    bool IsGameModeReady(const std::string&) override { return true; }
    DownloadStatus GetGameModeDownloadStatus(const std::string&, AutoStartDownload) override { return {}; }
};

struct LoadedScenes : FakeLoadSceneManager {
    void LocationCame(Scene& scene) {
        SceneContainer container;
        container.sceneType = SceneType::Location;
        RaiseEvent<LoadSceneEvent>({&scene, &container, LoadMode::Additive});
    }
};

}  // namespace

TEST_CASE("a gang minds the player on its ground, border included") {
    FakePlayerManager player;
    FakeSectorManager sectors;
    NoMansLand districts;
    Battles battles;
    LoadedScenes scenes;
    Modes modes;
    TestContext test(player, sectors, districts, battles, scenes, modes);
    auto& manager = test.Start<IDangerAreaManager>();
    test.scene.Create("Camp").Add<DangerAreaHelper>().Add({{50, 0, 0}, {20, 10, 20}});
    scenes.LocationCame(test.scene);
    const auto noticed = [&](Vec3 place) {
        player.position = place;
        const int before = battles.sources;
        test.Run(0.35f);
        return battles.sources > before;
    };
    CHECK_FALSE(noticed({39, 0, 0}));
    CHECK(manager.GetActiveDangerAreaFraction() == FractionType::Player);
    CHECK(noticed({40, 5, -10}));
    CHECK(manager.GetActiveDangerAreaFraction() == FractionType::Gangster);
    CHECK_FALSE(noticed({45, 6, 0}));
    modes.mode = GameModeType::Tutorial;
    CHECK_FALSE(noticed({40, 5, -10}));
}
