// What people cost on the main street: ten who fight, twenty who wait for their turn and seventy who walk, and what the
// sixth to the tenth fighter add. Game only, nothing is drawn: bench/run fighters
// "bench/run fighters 60" lets them fight for an hour instead, where nobody else is, and tells what is left over.
#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <fstream>

#include "core/container/SceneContext.h"
#include "npc/INPCManager.h"
#include "npc/pedestrians/IPedestrianHolder.h"
#include "player/manager/IPlayerManager.h"
#include "services/gamemode/IGameModeManager.h"
#include "tests/Game.h"

using namespace Vontra;

namespace {

constexpr Vec3 Middle(25, 0.1f, -60);  // of the street

struct Street : Game {
    explicit Street(const char* mode = "GlobalGame") {
        Get<IGameModeManager>().RunGameMode(mode);
        Run(2);
        OfMission<IPlayerManager>().FreezeHp(true);
        OfMission<IPlayerManager>().TeleportPlayer(Middle, {}, true);
        Run(2);
    }
    template <class T>
    T& OfMission() {
        return SceneContext::Instance(world).GetBean<T>();
    }
    /// Soldiers on one side, gangsters on the other. Nobody dies.
    void AddFighters(int count, float health = 1e6f) {
        for (int i = 0; i < count; ++i, ++fighters) {
            const bool isSoldier = fighters % 2 == 0;
            const Vec3 place = Middle + Vec3(static_cast<float>(fighters / 2 % 5) * 3 - 6, 0,
                                             (isSoldier ? 14.0f : 34.0f) + static_cast<float>(fighters / 10 % 3) * 3);
            const int id = OfMission<INPCManager>().SpawnSmartNPC(isSoldier ? "NPC/Military/1" : "NPC/Ghetto/Lvl-2",
                                                                  place, Quat::Euler(0, isSoldier ? 0 : 180, 0), 50);
            OfMission<INPCSettings>().SetNPCHealthMultipler(id, health);
        }
    }
    /// The nearest ones stay; the city has more.
    void KeepWalkers(size_t count) {
        auto& holder = OfMission<IPedestrianHolder>();
        std::vector<std::pair<float, int>> all;
        for (const auto& each : holder.All()) {
            all.emplace_back(Distance(each->Position(), Middle), each->Status->NPCID);
        }
        std::ranges::sort(all);
        for (size_t i = count; i < all.size(); ++i) holder.Remove(all[i].second);
    }
    /// ms a frame: the usual one, and the mean.
    std::pair<double, double> Measure(size_t walkers = 1000) {
        using Clock = std::chrono::steady_clock;
        Run(3);
        std::vector<double> times;
        double sum = 0;
        for (int i = 0; i < 900; ++i) {
            KeepWalkers(walkers);
            const auto start = Clock::now();
            world.RunFrame(Time::Step);
            times.push_back(std::chrono::duration<double, std::milli>(Clock::now() - start).count());
            sum += times.back();
        }
        std::ranges::nth_element(times, times.begin() + 450);
        return {times[450], sum / 900};
    }
    int Acting() {
        std::vector<NPCTarget> all;
        OfMission<INPCManager>().FillNPCTargetsList(all);
        return static_cast<int>(std::ranges::count(all, NPCTargetState::Active, &NPCTarget::TargetState));
    }
    /// New ones come and go, until the end of it.
    void Battle(int minutes) {
        auto& people = OfMission<INPCManager>();
        for (int wave = 0; wave < minutes * 4; ++wave) {
            if (people.GetManagedNPCCount() > 24) people.RemoveAllNotQuestActorNPC();  // one side has won
            AddFighters(6, 1);
            Run(15);
            if (wave % 20 == 19) PrintState(wave / 4 + 1);
        }
        people.RemoveAllNotQuestActorNPC();
        Run(10);
        PrintState(minutes);
    }
    void PrintState(int minute) {
        long pages = 0;
        std::ifstream("/proc/self/statm") >> pages >> pages;
        std::printf("minute %3d: %2d of %d people, %4ld MB\n", minute, OfMission<INPCManager>().GetManagedNPCCount(),
                    fighters, pages / 256);
    }
    int fighters = 0;
};

void Print(const char* what, std::pair<double, double> times) {
    std::printf("%-44s %6.2f ms a frame, %6.2f on average\n", what, times.first, times.second);
}

/// Where nobody else is.
void MeasureOne() {
    Street field("Playground");
    field.AddFighters(5);
    const auto five = field.Measure();
    field.AddFighters(5);
    const auto ten = field.Measure();
    std::printf("%-44s %6.0f us, %.0f on average\n", "each of the sixth to tenth fighter",
                (ten.first - five.first) * 200, (ten.second - five.second) * 200);
}

}  // namespace

int main(int count, char** arguments) {
    if (count > 1) {
        Street("Playground").Battle(std::atoi(arguments[1]));
        return 0;
    }
    Street street;
    Print("the street with its own people", street.Measure());
    street.AddFighters(10);
    street.AddFighters(20);
    Print("ten who fight, and 20 more who wait", street.Measure());
    Print("the same with 70 who walk", street.Measure(70));
    std::printf("%d walk, %d are managed\n", static_cast<int>(street.OfMission<IPedestrianHolder>().All().size()),
                street.OfMission<INPCManager>().GetManagedNPCCount());
    MeasureOne();
}
