#include "devtools/play/QuestDriver.h"

#include <algorithm>
#include <cmath>

#include "devtools/drive/LineOnMap.h"
#include "engine/math/Scalar.h"
#include "player/actors/IPlayerActorWithVehicle.h"
#include "vehicles/air/IAircraftPlayerActor.h"
#include "vehicles/air/IHelicopterPlayerActor.h"
#include "vehicles/tank/ITankPlayerActor.h"

namespace Vontra::Zan::Mission::Duel {

namespace {

float LengthOf(const std::vector<Vec3>& way) {
    float length = 0;
    for (size_t i = 1; i < way.size(); ++i) length += Distance(way[i - 1].Flat(), way[i].Flat());
    return length;
}

}  // namespace

QuestDriver::QuestDriver(World& world, const QuestNeighbours& neighbours, QuestEyes& eyes, Fingers& fingers,
                         LayerMask obstacles, Speeds speeds)
    : world(world),
      around(neighbours),
      eyes(eyes),
      fingers(fingers),
      speeds(speeds),
      wheel({world, *neighbours.player, *neighbours.actors, obstacles}),
      wings({world, *neighbours.player, *neighbours.actors, obstacles}) {}

void QuestDriver::LetGo() {
    wheel.LetGo();
    wings.LetGo();
    tools.HoldOnly(world.Get<Input>(), {});
}

void QuestDriver::Frame(QuestTask& task) {
    if (around.Does<IAircraftPlayerActor>()) {
        const auto goal = eyes.Marked();
        goal ? wings.FlyTo(*goal) : wings.LetGo();
    } else if (around.Does<IHelicopterPlayerActor>()) {
        Hover();
    } else {
        Drive(task);
    }
}

/// To the mark; without one he lands and gets out.
void QuestDriver::Hover() {
    const auto goal = eyes.Marked();
    if (goal) wings.HoverTo(*goal);
    const bool isDown = !goal && wings.Land();
    isDown ? fingers.Tap(Key::E, world.GetTime().Now(), 1, 0.2) : fingers.LetGo();
}

void QuestDriver::Drive(QuestTask& task) {
    task.vehicle = around.player->GetPlayerPosition();
    const IPlayerActorWithVehicle& driver = *around.actors->GetCurrentActorWithVehicle();
    health = driver.GetVehicleHP() / driver.GetVehicleMaxHP() * 100;
    Repair();
    const bool isInTank = around.Does<ITankPlayerActor>();
    if (const auto hunter = eyes.Marked("Pursuer")) return Flee(*hunter);
    if (const auto target = eyes.Marked("QuestRedTarget")) {
        if (isInTank) return Fire(*target);
        if (task.name == "ManagePDOTask") return RunDown(task.place);
        return Follow(*target, task);
    }
    const bool isCareful = task.name == "GetOutToPointTask";  // most of them mind every scratch
    const auto goal = eyes.Marked();
    const bool isThere = goal && IsThere(*goal, isCareful, driver.GetVehicleID());
    constexpr float FewSteps = 30;  // m, to the vehicle that he was to take instead of this one
    const bool isWrong = task.name.starts_with("GetInto") && goal && Distance(*goal, *task.vehicle) < FewSteps;
    if (isWrong || (isThere && task.name != "DriveToPointTask")) return GetOut(isInTank);
    if (goal && isInTank) return RollTo(*goal);
    fingers.LetGo();
    DriveTo(goal, isCareful);
}

bool QuestDriver::IsThere(Vec3 goal, bool isCareful, int vehicle) {
    constexpr float Around = 40;  // m, of the goal
    const bool isLocked = !around.quests->IsCanInteractWithVehicle(vehicle);
    wasLocked = wasLocked || isLocked;
    const float distance = Distance(goal.Flat(), around.player->GetPlayerPosition().Flat());
    // A hint frames the way out.
    const bool isTold = distance < Around && FindShown(world, "TutorialOverlay/Frame/Ring");
    const bool isStopped = isCareful && distance < 9 && around.player->GetPlayerVelocity().Length() < 0.5f;
    return distance < 7 || isStopped || isTold || (wasLocked && !isLocked);
}

void QuestDriver::GetOut(bool isInTank) {
    const bool isMoving = isInTank ? around.player->GetPlayerVelocity().Length() > 1 : wheel.Brake();
    isMoving ? fingers.LetGo() : fingers.Tap(Key::E, world.GetTime().Now(), 1, 0.2);
}

/// Without a goal the map may still show a way.
void QuestDriver::DriveTo(std::optional<Vec3> goal, bool isCareful) {
    constexpr float Gap = 6;  // m, between the road and the goal
    const Vec3 me = around.player->GetPlayerPosition();
    const std::vector<Vec3> way = LineOnMap(world, "QuestRoute");
    const bool leadsThere = goal && !way.empty() && Distance(way.front().Flat(), goal->Flat()) < Gap;
    if (goal && HasShortcut(*goal, leadsThere ? LengthOf(way) : 0))
        return wheel.Steer(shortcut, {isCareful ? 9.0f : 14.0f, speeds.turning, 0});
    if (way.size() > 1 && (!goal || Distance(way.front().Flat(), me.Flat()) > 5))
        return wheel.Steer(way, {isCareful ? 14 : speeds.cruising, isCareful ? 6 : speeds.turning, 3});
    if (goal) return wheel.Steer({*goal, me}, {speeds.turning + 2, speeds.turning, 0});
    wheel.Brake();
}

/// As soon as it smokes.
void QuestDriver::Repair() {
    constexpr float Smokes = 40;  // % of its health
    tools.Hold(world.Get<Input>(), Key::K, health < Smokes && std::fmod(world.GetTime().Now(), 2) < 0.1);
}

/// A tank's gun points where he looks.
void QuestDriver::Fire(Vec3 car) {
    constexpr float Range = 45;  // m
    if (Distance(car, around.player->GetPlayerPosition()) < Range) return ShootAt(car, Range);
    RollTo(car);
}

/// A tank drives to where he looks.
void QuestDriver::RollTo(Vec3 place) {
    constexpr float Ahead = 10, Straight = 30;  // m, degrees
    const Vec3 me = around.player->GetPlayerPosition();
    const std::vector<Vec3> way = HasShortcut(place, 0) ? shortcut : std::vector{place, me};
    const auto isAhead = [&](Vec3 each) { return Distance(each.Flat(), me.Flat()) > Ahead; };
    const auto next = std::find_if(way.rbegin(), way.rend(), isAhead);
    const Vec3 goal = next == way.rend() ? way.front() : *next;
    fingers.Hold(eyes.AimError(goal + Vec3::Up()) < Straight ? std::vector{Key::W} : std::vector<Key>());
}

/// The map knows the roads only, and some goals lie on open ground. `onRoads`: m, or 0 where none leads there.
bool QuestDriver::HasShortcut(Vec3 goal, float onRoads) {
    constexpr float Much = 1.6f, Near = 5;  // times as far; m
    const double now = world.GetTime().Now();
    if (now < nextPlan) return !shortcut.empty();
    nextPlan = now + 0.5;
    shortcut.clear();
    const NavMesh* const ground = around.navigation->Mesh("Car");
    const Vec3 me = around.player->GetPlayerPosition();
    const auto start = ground ? ground->Nearest(me, 4) : std::nullopt;
    if (!start) return false;
    std::vector<Vec3> way = ground->FindPath(*start, goal);
    if (way.empty() || Distance(way.back().Flat(), goal.Flat()) > Near) return false;
    way.insert(way.begin(), me);
    if (onRoads > 0 && LengthOf(way) * Much > onRoads) return false;
    shortcut.assign(way.rbegin(), way.rend());
    return true;
}

/// He can't turn on the spot: he takes what lies ahead, or makes room first.
void QuestDriver::RunDown(Vec3 start) {
    constexpr float Curve = 5, Behind = 30;  // m; what lies behind him is that much farther
    constexpr float Far = 20;                // m; something may stand between them
    const Vec3 me = around.player->GetPlayerPosition().Flat();
    const Vec3 ahead = (around.actors->GetPlayerRotation() * Vec3::Forward()).Flat().Normalized();
    const auto isInCurve = [&](Vec3 thing) {
        const Vec3 way = thing.Flat() - me, right = Cross(Vec3::Up(), ahead);
        return Distance(way, right * std::copysign(Curve, Dot(way, right))) < Curve;
    };
    const auto effort = [&](Vec3 thing) {
        const Vec3 way = thing.Flat() - me;
        return way.Length() + (1 - Dot(way.Normalized(), ahead)) / 2 * Behind + (isInCurve(thing) ? 1000 : 0);
    };
    const std::vector<Vec3> all = eyes.AllMarked("QuestRedTarget");
    const Vec3 best = *std::ranges::min_element(all, {}, effort);
    const auto room = around.navigation->Mesh("Car")->Nearest(me + ahead * 12, 4);
    const bool isInSea = !room || room->y < -0.3f;
    const Vec3 away = isInSea ? start : *room;
    const Vec3 goal = isInCurve(best) ? away : best;
    const bool goesRound = Distance(goal.Flat(), me) > Far && HasShortcut(goal, 0);
    wheel.Steer(goesRound ? shortcut : std::vector{goal, me}, {12, 3.5f, 0, true});
}

/// To that one of some far places which leads away from it.
void QuestDriver::Flee(Vec3 hunter) {
    if (!around.map->IsHaveUserMark()) {
        const std::vector<Vec3> places{{-419, 0, 190}, {440, 0, 60}, {25, 0, 400}, {220, 0, -366}, {-220, 0, -366}};
        const Vec3 me = around.player->GetPlayerPosition();
        const auto lead = [&](Vec3 each) { return Min(Distance(each, me), 200) + Distance(each, hunter) * 0.5f; };
        around.map->SetUserMark(*std::ranges::max_element(places, {}, lead));
    }
    wheel.Steer(LineOnMap(world, "OwnRoute"), {28, 10, 3});
}

void QuestDriver::ShootAt(Vec3 car, float range) {
    constexpr float HalfWidth = 1;  // m
    const float distance = Distance(car, around.player->GetPlayerPosition());
    const bool isAimed = eyes.AimError(car + Vec3::Up()) < std::atan2(HalfWidth, distance) * ToDegrees;
    fingers.Hold(isAimed && distance < range ? std::vector{Key::MouseLeft} : std::vector<Key>());
}

/// Where it went, and to there by whatever way is open.
void QuestDriver::Follow(Vec3 car, const QuestTask& task) {
    constexpr float Near = 15, Leap = 30, Far = 100;  // m
    const Vec3 me = around.player->GetPlayerPosition();
    if (!trail.empty() && Distance(trail.front(), car) > Leap) trail.clear();  // it is another one
    if (trail.empty() || Distance(trail.front(), car) > 2) trail.push_front(car);
    const auto nearest = std::ranges::min_element(trail, {}, [&](Vec3 each) { return Distance(each, me); });
    trail.erase(nearest + 1, trail.end());  // there he has been
    const float distance = Distance(car.Flat(), me.Flat());
    const bool shoots = task.name == "DestroyMoveCarTask";
    if (shoots) ShootAt(car, 35);       // out of the window
    const float gap = shoots ? 6 : 20;  // m, behind one that stands
    const bool keepsGap = shoots || task.name == "ChaseCarTask";
    const float speed = keepsGap ? Clamp((distance - gap) * 0.7f, 0.0f, 26.0f) : 25;  // m/s
    if (speed < 1) return static_cast<void>(wheel.Brake());
    std::vector<Vec3> way(trail.begin(), trail.end());
    const float lag = Distance(trail.back(), me), lead = LengthOf(way);
    const bool cutsOff = lag < Near && lead > Far && HasShortcut(car, lead);
    if (cutsOff) trail.assign(1, car);  // from now on he goes there at once
    const bool seesWay = lag > Near && HasShortcut(trail.back(), 0);
    if (seesWay) way.insert(way.end(), shortcut.begin(), shortcut.end());
    if (lag > Far && !seesWay) return FollowMap(trail.back());
    around.map->RemoveUserMark();
    way.push_back(me);
    wheel.Steer(way, {speed, Min(speed, 9), 2});
}

/// To a place that is too far away to see how to get there.
void QuestDriver::FollowMap(Vec3 place) {
    if (!around.map->IsHaveUserMark()) around.map->SetUserMark(place);
    wheel.Steer(LineOnMap(world, "OwnRoute"), {25, 9, 3});
}

}  // namespace Vontra::Zan::Mission::Duel
