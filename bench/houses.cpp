// Whether the player can walk to all that his buildings have for him and out again, at each level: bench/run houses
// walk And whether he can go on after a building has changed its level around him, at twenty places of each, on foot
// and in a car: bench/run houses levels [FIRST [LAST]] And what buildings cost a frame, far from all of them and when a
// full garage opens: bench/run houses cost
#include <cmath>
#include <cstdio>
#include <cstdlib>

#include "bench/RoadDriver.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/Search.h"
#include "player/slots/ISlotsManager.h"
#include "progression/buildings/BuildingHelper.h"
#include "progression/buildings/IBuildingManager.h"
#include "progression/buildings/IBuildings.h"
#include "services/storage/IStorageManager.h"

using namespace Vontra;

namespace {

constexpr float RoomTime = 6.5f;  // s, until the next room has come
constexpr const char* Car = "Vehicle/CarMedium/1";

class Visitor {
public:
    void Visit(bool isWalk, int first, int last) {
        player.FreezeHp(true);
        city.StopWalkers();
        const auto& all = buildings.All();
        for (int i = first; i <= last && i < static_cast<int>(all.size()); ++i) {
            if (!Reach(*all[static_cast<size_t>(i)])) continue;
            if (isWalk) {
                WalkThrough();
                DriveIn();
                continue;
            }
            SetTraffic(false);
            StandAtAll(false);
            SetTraffic(true);
            GetIn();
            StandAtAll(true);
            SetTraffic(true);
            Leave();
        }
    }

    void Measure() {
        city.StopWalkers();
        SetTraffic(false);
        MeasureFarAway();
        Reach(buildings.Get("Mechanic/GhettoGarage"));
        for (const int level : {-1, building->Info->MaxLevel()}) {
            houses.SetBuildingLevel(building->Name(), level);
            for (const char* const Car : {"Vehicle/CarSmall/3", "Vehicle/CarMedium/3", "Vehicle/Special/Swat_1"}) {
                if (level >= 0) GlobalContext::Instance(city.world).GetBean<IStorageManager>().GiveReward({Car, 1});
            }
            const auto cars = city.Bean<ISlotsManager>().GetEquippedVehiclesInSlot("GarageSlot/Car");
            std::vector<double> worst;
            for (int i = 0; i < 9; ++i) worst.push_back(WorstOfVisit());
            std::printf("the worst frame when he comes to %s with %zu cars: %.2f ms, the first time %.2f\n",
                        building->Name().c_str(), cars.size(), Middle(worst) / 1000, worst.front() / 1000);
        }
    }

private:
    /// In turns, since the machine may be busy.
    void MeasureFarAway() {
        std::vector<engine::Component*> parts;
        for (const engine::Object* const root : engine::AllRoots(city.world)) {
            engine::ForEachComponent<engine::Component>(*root, engine::Inactive::Skipped, [&](engine::Component& each) {
                const std::string_view name = each.GetClass().Name();
                if (name == "BuildingManager" || name == "BuildingPlaces" || name == "BuildingVisits")
                    parts.push_back(&each);
            });
        }
        city.Stand(CitySession::Centre);
        city.Run(8);
        std::vector<double> differences;
        for (int i = 0; i < 21; ++i) {
            const double with = city.FrameTime(300);
            for (engine::Component* const each : parts) each->SetEnabled(false);
            const double without = city.FrameTime(300);
            for (engine::Component* const each : parts) each->SetEnabled(true);
            differences.push_back(with - without);
        }
        std::printf("far from all of them %zu parts take %.1f us a frame\n", parts.size(), Middle(differences));
    }
    /// Microseconds.
    double WorstOfVisit() {
        city.Stand(place.At({0, 0.3f, -24}));
        city.Run(8);
        city.Stand(place.At({0, 0.3f, -7}));
        city.Run(0.1f);
        double worst = 0;
        for (int i = 0; i < 200; ++i) {
            const double start = ProcessorTime();
            city.world.RunFrame(engine::Time::Step);
            worst = std::max(worst, ProcessorTime() - start);
        }
        return worst;
    }

    bool Reach(Building& next) {
        building = &next;
        for (const engine::Object* const root : engine::AllRoots(city.world)) {
            const auto* const helper = engine::FindComponent<BuildingHelper>(*root);
            for (size_t i = 0; helper && i < helper->GetBuildingPlaces().size(); ++i) {
                const BuildingPlace& each = helper->GetBuildingPlaces()[i];
                if (each.BuildingName == next.Name()) place = {each.Position, each.Rotation};
            }
        }
        for (int i = 0; i < 15 && !building->Object; ++i) {
            city.Stand(place.At({0, 0.3f, -2}));
            city.Run(1);
        }
        if (!building->Object) std::printf("%s isn't there\n", next.Name().c_str());
        city.Stand(place.At({0, 0.3f, -2}));
        city.Run(3);
        return static_cast<bool>(building->Object);
    }
    void GetIn() {
        driver.TakeAnyCar(Car);
        driver.LetGo();
        city.Run(2);  // he has to sit before he can be put somewhere else
        SetTraffic(false);
    }
    /// It has hit many walls.
    void ChangeCar() {
        SetTraffic(true);
        Leave();
        GetIn();
    }
    /// Nothing drives, which saves half the time.
    void SetTraffic(bool drives) { dynamic_cast<engine::Component&>(city.Bean<ITrafficManager>()).SetEnabled(drives); }
    void Leave() {
        player.TeleportPlayer(place.At({0, 0.5f, -8}), place.rotation, true);
        for (int i = 0; i < 5 && player.IsPlayerCarDrive(); ++i) {
            city.Run(2);
            Press(engine::Key::E);
            city.Run(2);
        }
    }

    // -- Levels

    void StandAtAll(bool drives) {
        const PlanHouse& house = *city.world.GetAssets().Get<CityPlan>("Plan")->buildings.Find(building->Name());
        int count = 0, stuck = 0, fallen = 0;
        for (int tries = 0; tries < 400 && count < 20; ++tries) {
            if (drives && tries % 12 == 11) ChangeCar();
            const engine::Vec3 local(chance.Range(-house.width / 2, house.width / 2), 0,
                                     chance.Range(drives ? -5.0f : -2.5f, house.depth));
            const engine::Quat heading = place.rotation * engine::Quat::Euler(0, chance.Range(0.0f, 360.0f), 0);
            if (!IsFree(local, heading, drives)) continue;
            player.TeleportPlayer(place.At(local) + engine::Vec3(0, drives ? 0.4f : 0.1f, 0), heading, true);
            city.Run(0.6f);
            if (Distance(Local().Flat(), local.Flat()) > 1 || !CanGoOn(drives)) continue;  // no place to be at
            player.TeleportPlayer(place.At(local) + engine::Vec3(0, drives ? 0.4f : 0.1f, 0), heading, true);
            city.Run(0.4f);
            if (player.IsPlayerCarDrive() != drives) throw std::runtime_error("he has left his car, or taken one");
            ++count;
            const int level = building->CurrentLevel;
            houses.SetBuildingLevel(building->Name(), level == building->Info->MaxLevel() ? -1 : level + 1);
            city.Run(RoomTime);
            const Ref<engine::Object>& far =
                building->Object->GetLevelObject(building->CurrentLevel).FakeInteriorObject;
            if (far && far->IsActive()) throw std::runtime_error("its room hasn't come");
            const engine::Vec3 now = Local();
            const bool hasFallen = now.y < -1.5f || now.y > 8, isStuck = !hasFallen && !CanGoOn(drives);
            if (hasFallen || isStuck) {
                std::printf("  %s: level %d at %.1f %.1f, then %.1f %.1f %.1f\n", hasFallen ? "fallen" : "stuck",
                            building->CurrentLevel, local.x, local.z, now.x, now.y, now.z);
            }
            fallen += hasFallen;
            stuck += isStuck;
        }
        std::printf("%-32s %-8s %2d places, %d stuck, %d fallen\n", building->Name().c_str(),
                    drives ? "in a car" : "on foot", count, stuck, fallen);
        std::fflush(stdout);
    }
    engine::Vec3 Local() const { return place.rotation.Inverse() * (player.GetPlayerPosition() - place.position); }
    bool IsFree(engine::Vec3 local, engine::Quat heading, bool drives) const {
        const auto& physics = city.world.Get<engine::Physics>();
        const engine::Queries::Filter solid(engine::LayerMask{0, 3, 8, 15, 17}, engine::Triggers::Ignored);
        const engine::Vec3 at = place.At(local);
        if (drives)
            return !physics.TouchesAny(engine::Box{at + engine::Vec3(0, 1.1f, 0), {1, 0.7f, 2.5f}, heading}, solid);
        return !physics.TouchesAny(engine::Sphere{at + engine::Vec3(0, 0.8f, 0), 0.35f}, solid);
    }
    /// Some metres in any direction.
    bool CanGoOn(bool drives) {
        for (int way = 0; way < (drives ? 4 : 8); ++way) {
            const engine::Vec3 start = player.GetPlayerPosition();
            if (drives) {
                const engine::Key pedal = way % 2 == 0 ? engine::Key::W : engine::Key::S;
                const engine::Key turn = way < 2 ? engine::Key::A : engine::Key::D;
                Push(pedal, true), Push(turn, true);
                city.Run(1.5f);
                Push(pedal, false), Push(turn, false);
            } else {
                SetStick(engine::Quat::Euler(0, static_cast<float>(way) * 135, 0) * engine::Vec3::Forward());
                city.Run(0.7f);
                SetStick({});
            }
            if (Distance(start.Flat(), player.GetPlayerPosition().Flat()) > 1) return true;
        }
        return false;
    }

    // -- Ways

    /// From the street to everything that he can use, and out again.
    void WalkThrough() {
        for (int level = -1; level <= building->Info->MaxLevel(); ++level) {
            const BuildingObjectContainer& what = building->Object->GetLevelObject(level);
            city.Stand(place.At({0, 0.3f, -7}));
            houses.SetBuildingLevel(building->Name(), level);
            city.Run(RoomTime);
            if (what.InteractablePoint.PointTransform)
                WalkTo("its door", *what.InteractablePoint.PointTransform, what.InteractablePoint.InteractionDistance);
            for (const MascotInteractablePoint& each : what.SpecificInteractablePoints)
                WalkTo(each.InterractablePointMascot.c_str(), *each.Point.PointTransform,
                       each.Point.InteractionDistance);
            for (const BuildingPickupPlace& each : what.PickupPlaces)
                WalkTo(each.PickupName.c_str(), *each.PlaceTransform, 1);
            for (const GarageObjectPlace& each : what.GaragePlaces) {
                for (const Ref<engine::Object>& one : each.GaragePlaceTransforms)
                    WalkTo(each.GarageSlotName.c_str(), *one, 1.5f);
            }
            if (what.PlayerSpawnPoint) WalkTo("the street", *what.PlayerSpawnPoint, 1);
        }
        std::printf("%-32s %d ways, %d of them blocked\n", building->Name().c_str(), ways, blocked);
        ways = blocked = 0;
    }
    void WalkTo(const char* what, const engine::Object& goal, float reach) {
        ++ways;
        const engine::Vec3 at = goal.Pose().Position();
        const engine::NavMesh* const ground = city.world.Get<engine::Navigation>().Mesh();
        for (int i = 0; i < 150; ++i) {
            const engine::Vec3 me = player.GetPlayerPosition();
            if (Distance(me, at) < engine::Min(reach, 1.5f)) return SetStick({});
            engine::Vec3 corner = at;
            const auto start = ground ? ground->Nearest(me, 3) : std::nullopt;
            if (start) {
                for (const engine::Vec3 each : ground->FindPath(*start, at)) {
                    if (Distance(each.Flat(), me.Flat()) <= 0.7f) continue;
                    corner = each;
                    break;
                }
            }
            SetStick((corner - me).Flat());
            city.Run(0.1f);
        }
        SetStick({});
        const engine::Vec3 now = Local();
        std::printf("  level %d: no way to %s, he is %.1f m from it, at %.1f %.1f %.1f\n", building->CurrentLevel, what,
                    Distance(player.GetPlayerPosition(), at), now.x, now.y, now.z);
        ++blocked;
    }

    /// From the street to each place for a vehicle.
    void DriveIn() {
        const auto& garages = building->Object->GetLevelObject(building->CurrentLevel).GaragePlaces;
        if (garages.empty()) return;
        GetIn();
        int places = 0, reached = 0;
        for (const GarageObjectPlace& garage : garages) {
            for (const Ref<engine::Object>& each : garage.GaragePlaceTransforms) {
                const engine::Vec3 goal = each->Pose().Position(), out = each->Pose().Forward();
                player.TeleportPlayer(goal + out * 11 + engine::Vec3(0, 0.5f, 0), engine::Quat::Look(out * -1), true);
                city.Run(0.5f);
                Push(engine::Key::W, true);
                float nearest = 99;
                for (int i = 0; i < 40 && nearest > 1.5f; ++i) {
                    city.Run(0.1f);
                    nearest = engine::Min(nearest, Distance(player.GetPlayerPosition().Flat(), goal.Flat()));
                }
                Push(engine::Key::W, false);
                if (nearest > 1.5f) std::printf("  he gets to %.1f m from place %d\n", nearest, places + 1);
                reached += nearest <= 1.5f;
                ++places;
            }
        }
        std::printf("%-32s %d of %d places for vehicles can be driven to\n", building->Name().c_str(), reached, places);
        SetTraffic(true);
        Leave();
    }

    // -- His hands

    void Push(engine::Key key, bool isDown) {
        using Kind = engine::InputEvent::Kind;
        city.world.Get<engine::Input>().Push({.kind = isDown ? Kind::KeyDown : Kind::KeyUp, .key = key});
    }
    void Press(engine::Key key) {
        Push(key, true);
        city.Run(0.1f);
        Push(key, false);
    }
    void SetStick(engine::Vec3 way) {
        engine::Vec2 amount;
        if (way.Length() > 0) {
            const engine::Vec3 look = city.Bean<ICameraManager>().GetGameCameraForward();
            const float angle = SignedAngle(look.Flat(), way, engine::Vec3::Up()) * engine::ToRadians;
            amount = {std::sin(angle), std::cos(angle)};
        }
        city.world.Get<engine::Input>().Push(
            {.kind = engine::InputEvent::Kind::Stick, .pad = 1, .stick = engine::PadStick::Left, .amount = amount});
    }

    struct Place {
        engine::Vec3 position;
        engine::Quat rotation;
        engine::Vec3 At(engine::Vec3 local) const { return position + rotation * local; }
    };
    CitySession city;
    RoadDriver driver{city, 1};
    engine::Random chance{3};
    IPlayerManager& player = city.Bean<IPlayerManager>();
    IBuildingManager& houses = GlobalContext::Instance(city.world).GetBean<IBuildingManager>();
    Zan::Global::Buildings::IBuildings& buildings =
        GlobalContext::Instance(city.world).GetBean<Zan::Global::Buildings::IBuildings>();
    Building* building = nullptr;
    Place place;
    int ways = 0, blocked = 0;
};

}  // namespace

int main(int count, char** arguments) {
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    const auto number = [&](int i, int usual) { return count > i ? std::atoi(arguments[i]) : usual; };
    const std::string what = count > 1 ? arguments[1] : "walk";
    if (what == "cost") return Visitor().Measure(), 0;
    const int first = number(2, 0);
    Visitor().Visit(what == "walk", first, number(3, count > 2 ? first : 99));
}
