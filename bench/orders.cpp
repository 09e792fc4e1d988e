// A thousand random orders about his buildings in the real game, with areas that change hands, missions that end and
// new starts. It fails if he loses a level that he has paid for, or if his money doesn't add up:
// bench/run orders [SEED [HOW MANY]]
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <memory>
#include <optional>

#include "core/container/GlobalContext.h"
#include "core/container/SceneContext.h"
#include "engine/app/App.h"
#include "engine/math/Random.h"
#include "engine/platform/device/SimulatedClock.h"
#include "market/mechanics/IMechanicsManager.h"
#include "market/mechanics/MechanicInfo.h"
#include "progression/buildings/IBuildingActions.h"
#include "progression/buildings/IBuildingManager.h"
#include "progression/buildings/IBuildings.h"
#include "services/gamemode/IGameModeManager.h"
#include "services/items/Currencies.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/storage/IStorageManager.h"
#include "services/timemanager/ITimeManager.h"
#include "tests/NewcomerFolder.h"
#include "world/area/IAreaManager.h"

using namespace Vontra;
using Zan::Global::Buildings::IBuildings;

namespace {

/// From a start of the game to its end.
class Session {
public:
    Session(const TestFolder& saves, uint64_t seed)
        : app({.headless = true,
               .seed = seed,
               .saves = saves.path,
               .cache = GAME_DATA "/../build/cache",
               .data = GAME_DATA}),
          world(app.GetWorld()) {
        world.GetScenes().Load("Menu", engine::LoadMode::Single);
        Run(3);
        Play();
    }
    ~Session() { Get<IPreferenceManager>().EmergencySave(); }

    template <class T>
    T& Get() {
        return GlobalContext::Instance(world).GetBean<T>();
    }
    void Run(float seconds) {
        for (float time = 0; time < seconds; time += engine::Time::Step) world.RunFrame(engine::Time::Step);
    }
    void Play() {
        Get<IGameModeManager>().RunGameMode(GameModeType::GlobalGame);
        for (int i = 0; i < 60 && !Get<ILoadSceneManager>().IsAnyLocationSceneLoaded(); ++i) Run(0.5f);
        Run(1);
    }

private:
    engine::App app;

public:
    engine::World& world;
};

/// Keeps the books beside the game.
class Owner {
public:
    explicit Owner(uint64_t seed) : seed(seed), chance(seed) {
        Restart();
        for (const auto& each : All()) mine[each->Name()] = each->CurrentLevel;
    }

    void Order(int number) {
        const int which = chance.Range(0, 100);
        Building& building = *All()[static_cast<size_t>(chance.Range(0, static_cast<int>(All().size())))];
        const int money = Count(Currencies::Money), gems = Count(Currencies::Gems);
        std::string what;
        int paid = 0;  // money
        if (which < 35) {
            what = "build";
            paid = PriceOf(building, money);
            game->Get<IBuildingActions>().StartUpgradeBuilding(building.ID);
        } else if (which < 50) {
            what = "skip";
            game->Get<IBuildingActions>().SkipTimer(building.ID, chance.Share() < 0.7f);
        } else if (which < 65 && building.AsProperty()) {
            what = "collect";
            const bool isReady = game->Get<IBuildingManager>().IsIncomeReady(building.Name());
            paid = isReady ? -building.Income()->incomePerTime : 0;
            game->Get<IBuildingManager>().CollectBuildingIncome(building.ID, false);
        } else if (which < 70) {
            what = "quest";
            const int level = chance.Range(0, building.Info->MaxLevel() + 1);
            if (level > building.CurrentLevel) game->Get<IBuildingManager>().SetBuildingLevel(building.Name(), level);
        } else if (which < 78 && building.Info->areaOwn != AreaNames::None) {
            what = "area";
            constexpr AreaState States[] = {AreaState::Red, AreaState::Gray, AreaState::LightGreen, AreaState::Green};
            SceneContext::Instance(game->world)
                .GetBean<IAreaManager>()
                .SetAreaState(building.Info->areaOwn, States[chance.Range(0, 4)]);
        } else if (which < 80) {
            what = "money";
            paid = -chance.Range(0, 60000);
            game->Get<IStorageManager>().ChangeItemCount(Currencies::Money, -paid);
            game->Get<IStorageManager>().ChangeItemCount(Currencies::Gems, 3);
        }
        Check(number, what + " " + building.Name(), money - paid,
              what == "skip" || what == "money" ? std::nullopt : std::optional(gems));
        if (which >= 95 && which < 97) {
            game->Get<IGameModeManager>().RunGameMode(GameModeType::None);
            game->Run(2);
            game->Play();
            ++missions;
        } else if (which >= 97) {
            Restart();
        } else if (which >= 80) {
            game->world.Get<engine::SimulatedClock>().Sleep(chance.Range(0, 2000));
            game->Run(chance.Range(0.0f, 4.0f));
        }
        Check(number, "time", std::nullopt, {});
    }
    int Finish() {
        game->world.Get<engine::SimulatedClock>().Sleep(200000);
        game->Run(40);
        for (const auto& each : All()) {
            if (each->CurrentLevel < mine[each->Name()]) Fail("end", each->Name() + " never gets its level");
        }
        std::printf("%d missions ended, %d starts, %d mistakes; ", missions, starts, mistakes);
        int levels = 0;
        for (const auto& each : All()) levels += each->CurrentLevel + 1;
        std::printf("he has %d levels and has paid %d for them\n", levels, spent);
        return mistakes;
    }

private:
    const std::vector<std::unique_ptr<Building>>& All() { return game->Get<IBuildings>().All(); }
    int Count(const std::string& currency) { return game->Get<IStorageManager>().GetItemCount(currency); }
    void Restart() {
        game.reset();
        game = std::make_unique<Session>(saves, seed + static_cast<uint64_t>(++starts));
        if (!game->Get<ITimeManager>().GetServerTime()) game->Run(5);
        if (!game->Get<ITimeManager>().GetServerTime()) Fail("start", "there is no server");
    }
    /// Of all levels that he has to pay for it and hasn't yet; 0 if that can't begin, or costs too much.
    int PriceOf(const Building& building, int money) {
        if (!building.CanUpgrade()) return 0;
        int price = 0;
        const auto add = [&](const Building& step, int level) {
            for (int each = mine[step.Name()] + 1; each <= level; ++each)
                price += step.Info->LevelInfo(each).upgradePrice;
        };
        if (building.AsProperty()) {
            add(building, building.CurrentLevel + 1);
        } else {
            const auto steps = game->Get<IMechanicsManager>().GetBuildingUpgradeDependencies(building.Name(),
                                                                                             building.CurrentLevel + 1);
            for (const auto& [name, level] : steps) {
                const Building& step = game->Get<IBuildings>().Get(name);
                if (step.CurrentState != BuildingState::NotAvailable) add(step, level);  // the panel doesn't offer it
            }
        }
        if (price > money) return 0;
        spent += price;
        return price;
    }
    void Check(int number, const std::string& what, std::optional<int> money, std::optional<int> gems) {
        const std::string order = std::to_string(number) + " " + what;
        if (money && Count(Currencies::Money) != *money) {
            Fail(order, "he has " + std::to_string(Count(Currencies::Money)) + ", not " + std::to_string(*money));
        }
        if (gems && Count(Currencies::Gems) != *gems) Fail(order, "his gems have changed");
        for (const auto& each : All()) {
            int& own = mine[each->Name()];
            const int now = std::max(each->CurrentLevel, each->LevelToUpgrade);
            if (now < own) Fail(order, each->Name() + " has lost level " + std::to_string(own));
            own = now;
        }
    }
    void Fail(const std::string& order, const std::string& what) {
        std::printf("%s: %s\n", order.c_str(), what.c_str());
        ++mistakes;
    }

    uint64_t seed;
    engine::Random chance;
    NewcomerFolder saves;
    std::unique_ptr<Session> game;
    std::map<std::string, int> mine;  // the highest level that he has, or has paid for
    int spent = 0, missions = 0, starts = 0, mistakes = 0;
};

}  // namespace

int main(int count, char** arguments) {
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    Owner owner(count > 1 ? std::strtoull(arguments[1], nullptr, 10) : 1);
    const int orders = count > 2 ? std::atoi(arguments[2]) : 1000;
    for (int i = 1; i <= orders; ++i) owner.Order(i);
    return owner.Finish() > 0;
}
