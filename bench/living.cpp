// What a frame costs the main thread in five situations, in processor time and without drawing: bench/run living
// "bench/run living 3" measures the third one alone. Machines differ: compare binaries in turns.
#include <cstdio>
#include <cstdlib>
#include <optional>

#include "bench/CitySession.h"
#include "bench/RoadDriver.h"
#include "engine/script/ScriptPlayer.h"
#include "npc/INPCManager.h"
#include "npc/police/IPoliceManager.h"

using namespace Vontra;

namespace {

constexpr int Minute = 3000;  // frames

class FrameTimes {
public:
    explicit FrameTimes(CitySession& city) : city(&city) {}
    void GoOnIn(CitySession& next) { city = &next; }

    void Run() {
        const double start = ProcessorTime();
        city->world.RunFrame(Time::Step);
        times.push_back((ProcessorTime() - start) / 1000);
    }
    void Run(int frames) {
        while (frames-- > 0) Run();
    }
    void Print(const char* name) {
        std::ranges::sort(times);
        const auto at = [&](double share) {
            return times[static_cast<size_t>(share * static_cast<double>(times.size() - 1))];
        };
        std::printf("%-28s %8.2f %8.2f %8.2f\n", name, at(0.5), at(0.99), times.back());
        std::fflush(stdout);
    }

private:
    CitySession* city;
    std::vector<double> times;  // ms
};

void MeasureStreet() {
    CitySession city;
    city.Run(10);
    FrameTimes frames(city);
    frames.Run(Minute);
    frames.Print("main street");
}

/// Soldiers on one side, gangsters on the other. Nobody dies.
void AddFighters(CitySession& city, Vec3 middle, int count) {
    auto& people = city.Bean<INPCManager>();
    for (int i = 0; i < count; ++i) {
        const bool isSoldier = i % 2 == 0;
        const Vec3 place = middle + Vec3(static_cast<float>(i / 2 % 5) * 3 - 6, 0,
                                         (isSoldier ? 0.0f : 20.0f) + static_cast<float>(i / 10) * 3);
        const int id = people.SpawnSmartNPC(isSoldier ? "NPC/Military/2" : "NPC/Ghetto/Lvl-2", place,
                                            Quat::Euler(0, isSoldier ? 0 : 180, 0), 50);
        city.Bean<INPCSettings>().SetNPCHealthMultipler(id, 1e6f);
    }
}

void MeasureFighters() {
    CitySession city;
    city.Bean<IPlayerManager>().FreezeHp(true);
    city.Stand({25, 0.1f, -60});
    city.Run(3);
    AddFighters(city, {25, 0.1f, -46}, 30);
    city.Run(3);
    FrameTimes frames(city);
    frames.Run(Minute);
    frames.Print("thirty who fight there");
}

void Chase(uint64_t seed, std::optional<FrameTimes>& frames) {
    CitySession city("", "", seed);
    auto& police = city.Bean<IPoliceManager>();
    RoadDriver driver(city, seed);
    driver.isInHurry = true;
    city.Stand({20, 0.2f, -90});
    city.Run(3);
    driver.TakeAnyCar("Vehicle/CarMedium/8");
    auto& player = city.Bean<IPlayerManager>();
    player.FreezeHp(true);  // the question whether he wants to live on would stop the game
    police.PlayerCreateCriminal(Criminal::KillCar, -1, player.GetPlayerPosition());
    frames ? frames->GoOnIn(city) : void(frames.emplace(city));
    for (int i = 0; i < Minute; ++i) {
        if (police.CurrentCriminalStars() < 5) police.ChangeCriminalPoints(2500);
        const bool mayTry = i % 50 == 0;  // who lies on the road gets into none, and each try leaves cars behind
        if (mayTry && !player.IsPlayerCarDrive()) driver.TakeAnyCar("Vehicle/CarMedium/8");
        driver.Drive();
        frames->Run();
    }
}

/// Several: any small change leads a chase another way, where it may cost half as much again.
void MeasureChase() {
    std::optional<FrameTimes> frames;
    for (uint64_t seed = 1; seed <= 6; ++seed) Chase(seed, frames);
    frames->Print("chases with five stars");
}

void MeasureTour() {
    CitySession city("", "wait for CarControls\nwait 1\nunhurt\nget Item/RepairKit 500\ntour 60 1 1");
    RoadDriver driver(city, 1);
    driver.isInHurry = true;
    city.Stand({20, 0.2f, -90});
    city.Run(3);
    driver.TakeAnyCar("Vehicle/CarMedium/8");
    city.Run(1.5f);  // the script plans its way and puts him there, which no player waits for
    FrameTimes frames(city);
    const auto& script = city.world.Get<engine::ScriptPlayer>();
    try {
        while (!script.IsOver()) frames.Run();
    } catch (const engine::ScriptError& error) {  // what stood in his way doesn't matter here
        std::fprintf(stderr, "%s\n", error.what());
    }
    frames.Print("a drive through all quarters");
}

void MeasureQuest() {
    constexpr Vec3 park(-130, 0.2f, 2);
    CitySession city("", "wait 8\nunhurt\nquest Repeatable/ParkMassacre\nplay at KillQuestNPCTask 60");
    city.Stand(park, 270);
    const auto& script = city.world.Get<engine::ScriptPlayer>();
    while (!script.IsOver()) city.Run(0.1f);
    AddFighters(city, park + Vec3(0, 0, 4), 17);  // with three of the quest's
    FrameTimes frames(city);
    frames.Run(Minute);
    frames.Print("a quest with twenty people");
}

}  // namespace

int main(int count, char** arguments) {
    void (*const situations[])() = {MeasureStreet, MeasureFighters, MeasureChase, MeasureTour, MeasureQuest};
    const int only = count > 1 ? std::atoi(arguments[1]) : 0;
    std::printf("%-28s %8s %8s %8s\n", "ms a frame", "half", "99 %", "worst");
    for (int i = 0; i < 5; ++i) {
        if (only == 0 || only == i + 1) situations[i]();
    }
}
