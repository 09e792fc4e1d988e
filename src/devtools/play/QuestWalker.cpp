#include "devtools/play/QuestWalker.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "combat/weapon/WeaponInfo.h"
#include "engine/math/Scalar.h"
#include "engine/objects/FindShown.h"
#include "movement/swimming/ISwimmingPlayerActor.h"

namespace Vontra::Zan::Mission::Duel {

namespace {

constexpr float Floor = 2.5f;          // m
constexpr float Rifle = 50, Far = 14;  // m: its reach, and from where on it is better to wait
constexpr double Patience = 15;        // s, for someone to show himself

/// The moods in which any of them winds up for something that one can run away from.
std::vector<std::string> BossWarnings() {
    return {"Draw",  "Scrape", "Scrape3", "Crouch", "Jump",   "Stamp", "Stamp3",
            "Smash", "Sweep",  "Rockets", "Salvo",  "Salvo3", "Rev"};
}

}  // namespace

QuestWalker::QuestWalker(World& world, const QuestNeighbours& neighbours, QuestEyes& eyes, Fingers& fingers,
                         LayerMask vehicles)
    : world(world),
      around(neighbours),
      eyes(eyes),
      fingers(fingers),
      vehicles(vehicles),
      feet({world, *neighbours.player, *neighbours.camera, *neighbours.navigation}) {}

void QuestWalker::Pause() {
    if (fists) fists->LetGo();
    feet.LetGo();
}

void QuestWalker::LetGo() {
    Pause();
    fists.reset();
}

void QuestWalker::Frame(QuestTask& task) {
    if (const auto load = eyes.Marked("Aerostat")) {  // he has a gun for balloons, and nothing to fight with
        DropFists();
        return Lift(*load, task);
    }
    const double now = world.GetTime().Now();
    if (HasBetterWeapon(task)) {
        Pause();
        return fingers.Tap(Key::Q, now, 0.6, 0.1);
    }
    if (!fists) fists.emplace(world, around, vehicles, 0.3f, BossWarnings());
    LookForFoes(task);
    const bool isBoss = eyes.Marked("BossTarget").has_value();
    if (now - lastFoe < (isBoss ? 4 : 0.5)) {  // s; nobody runs after a giant at once
        feet.LetGo();
        fingers.LetGo();
        fists->StayIn(Post(task));
        return fists->Frame();
    }
    FollowMarks(task);
}

void QuestWalker::LookForFoes(const QuestTask& task) {
    const double now = world.GetTime().Now();
    if (now < nextLook) return;
    nextLook = now + 0.3;
    const float far = Max(45, fists->Reach());  // m
    const bool isAttacked = now - lastHurt < 3;
    const bool isOnHisWay = task.name == "MoveToTask" || task.name.starts_with("GetInto");  // he runs past quarrels
    const bool isSent = eyes.Marked("EnemyTarget") || eyes.Marked("BossTarget");
    const float near = isAttacked || isSent ? far : isOnHisWay ? 0 : 14;  // m
    if (!around.Does<ISwimmingPlayerActor>() && fists->SeesFoe(near)) lastFoe = now;
}

void QuestWalker::DropFists() {
    if (fists) fists->LetGo();
    fists.reset();
}

/// To what matters most of all that he sees.
void QuestWalker::FollowMarks(QuestTask& task) {
    constexpr float OnMap = 80;  // m
    const float reach = fists->Reach();
    const auto carrier = task.name == "CollectItemFromCustomNPCTask" ? fists->NearestFoe(OnMap) : std::nullopt;
    DropFists();
    if (const auto item = eyes.Marked("QuestItemTarget")) return Go(*item);
    if (carrier) return Go(*carrier);
    if (task.vehicle && task.name == "ManagePDOTask") return GetIn(*task.vehicle, task);  // it has thrown him off
    if (const auto prop = eyes.Marked("QuestRedTarget")) return Shoot(*prop, reach, task);
    if (const auto boss = eyes.Marked("BossTarget")) return GoFor(*boss, true, reach, task);
    if (const auto enemy = eyes.Marked("EnemyTarget")) return GoFor(*enemy, false, reach, task);
    if (const auto goal = eyes.Marked()) {
        const bool isVehicle = task.name.starts_with("GetInto") || task.name == "DriveToPointTask";
        return isVehicle ? GetIn(*goal, task) : Go(*goal);
    }
    const auto zone = eyes.Zone();
    if (zone && Distance(zone->middle.Flat(), around.player->GetPlayerPosition().Flat()) > zone->radius / 2)
        return Go(zone->middle);
    Stand();
}

void QuestWalker::Stand() {
    feet.LetGo();
    fingers.LetGo();
}

/// Someone whom he doesn't see yet.
void QuestWalker::GoFor(Vec3 enemy, bool isBoss, float reach, QuestTask& task) {
    if (eyes.Zone()) return Go(enemy);                               // to that edge of it
    if (around.Does<ISwimmingPlayerActor>()) return Go(task.place);  // in the water he can't strike
    const Vec3 me = around.player->GetPlayerPosition();
    const bool isBelow = enemy.y < me.y - Floor && enemy.y < Floor;  // not on another roof
    const bool isPatient =
        world.GetTime().Now() - lastFoe < Patience || world.GetTime().UnscaledNow() - task.start < Patience;
    const bool waits = !isBoss && reach >= Rifle && Distance(enemy, me) > Far && isPatient;
    if (!waits && (isBelow || feet.CanReach(enemy))) return Go(enemy);
    if (!feet.CanReach(task.place)) task.place = me;  // then he was in the air, or has fallen since
    const Vec3 post = reach >= Rifle ? Lookout(enemy, task.place) : task.place;
    if (Distance(post, me) > 2) return Go(post);
    Stand();
}

/// Where he fights. Who has a rifle stays where he is while they are far away.
std::optional<FightingHands::Circle> QuestWalker::Post(const QuestTask& task) {
    constexpr float Step = 12;  // m
    if (const auto zone = eyes.Zone()) return zone;
    const auto enemy = eyes.Marked("EnemyTarget");
    const bool isFar = enemy && Distance(*enemy, around.player->GetPlayerPosition()) > Far;
    if (!isFar || fists->Reach() < Rifle) return {};
    return FightingHands::Circle{task.place, Step};
}

/// Whoever doesn't see his enemy from his post goes nearer, and aside, as far as the floor leads.
Vec3 QuestWalker::Lookout(Vec3 enemy, Vec3 post) const {
    constexpr float Step = 10;  // m
    constexpr double Stay = 8;  // s
    constexpr std::array Sides{0.0f, 45.0f, -45.0f, 90.0f, -90.0f};
    const NavMesh* const ground = around.navigation->Mesh();
    const auto turn = static_cast<size_t>(world.GetTime().Now() / Stay) % Sides.size();
    const Vec3 way = Quat::Euler(0, Sides[turn], 0) * (enemy - post).Flat().Normalized();
    return ground ? ground->Step(post, post + way * Step) - way : post;  // not to the edge
}

/// What he would rather have in his hand: a gun with bullets before a blade, and of those the dearest; launchers hurt
/// himself, too. Things don't come to him: for them he takes the one that reaches farthest.
int QuestWalker::WorthOf(const EquippedWeaponStuff& weapon, const QuestTask& task) const {
    constexpr int Loaded = 1'000'000;
    const auto& info = around.database->GetInfo<WeaponInfo>(weapon.WeaponName);
    if (!weapon.Ammo.HasAmmo) return info.currencyPrice;
    const auto* const gun = task.name == "ManagePDOTask" ? dynamic_cast<const RangeWeaponInfo*>(&info) : nullptr;
    const int price = gun ? RoundToInt(gun->maxRange) : info.currencyPrice;
    const bool isLoaded = weapon.Ammo.CartridgeAmmo + weapon.Ammo.TotalAmmo > 0;
    return !isLoaded ? -1 : weapon.Slot == WeaponSlot::Launcher ? 0 : Loaded + price;
}

bool QuestWalker::HasBetterWeapon(const QuestTask& task) const {
    const auto weapons = around.inventory->GetAllEquippedWeaponsStuffs();
    const auto held = static_cast<size_t>(around.inventory->GetCurrentWeaponIndex());
    return held < weapons.size() && std::ranges::any_of(weapons, [&](const EquippedWeaponStuff& each) {
               return WorthOf(each, task) > WorthOf(weapons[held], task);
           });
}

void QuestWalker::Go(Vec3 goal) {
    fingers.LetGo();
    const Vec3 me = around.player->GetPlayerPosition();
    if (const auto zone = eyes.Zone()) {
        const Vec3 way = (goal - zone->middle).Flat();
        const bool isOutside = way.Length() > zone->radius;
        if (isOutside) goal = zone->middle.Flat() + way.Normalized() * zone->radius * 0.8f + Vec3::Up() * me.y;
        if (isOutside && Distance(goal, me) < 1) return feet.LetGo();
    }
    const bool swims = around.Does<ISwimmingPlayerActor>();
    const bool isHigh = !swims && (std::fabs(goal.y - me.y) > Floor || goal.y > Floor);
    if (isHigh && !feet.CanReach(goal)) {
        if (const auto pad = eyes.JumpPad()) goal = *pad;
    }
    feet.StepTo(goal, Distance(goal, me) > 8);
    if (IsHeldUp(me)) {
        feet.LetGo();
        fingers.Hold({detours % 2 == 1 ? Key::D : Key::A, Key::S});
    }
}

/// By something that his map doesn't know: he walks round it, farther each time, on one side and then on the other.
bool QuestWalker::IsHeldUp(Vec3 me) {
    constexpr double Soon = 8;  // s
    const double now = world.GetTime().Now();
    if (now < nextStep) return isHeldUp;
    isHeldUp = !isHeldUp && now - nextStep < 0.5 && Distance(me, lastStep) < 0.4f;
    if (isHeldUp) {
        detours = now - lastDetour < Soon + detours ? detours + 1 : 1;
        lastDetour = now;
    }
    nextStep = now + (isHeldUp ? detours : 1);
    lastStep = me;
    return isHeldUp;
}

void QuestWalker::GetIn(Vec3 vehicle, const QuestTask& task) {
    constexpr float Near = 8, Beside = 3, Reach = 5;  // m; he may come past others
    const Vec3 me = around.player->GetPlayerPosition();
    const bool isOnBoard = FindShown(world, "SkateboardControls/InteractButton");
    const float distance = Distance(vehicle.Flat(), me.Flat());
    // Between the two he would only get into his own again. Who is to drive on wants just that, wherever it has fallen.
    const auto& own = task.vehicle;
    const bool isAnother = own && task.name.starts_with("GetInto") && Distance(*own, vehicle) > 1;
    const bool leftAnother = isAnother && Distance(*own, me) < Reach;
    if (leftAnother) return Go(vehicle + (vehicle - *own).Flat().Normalized() * Reach);
    const bool isNear = distance < (isOnBoard ? Beside : Near);
    if (!isNear || !(isOnBoard || FindShown(world, "StreetControls/Interact"))) return Go(vehicle);
    feet.LetGo();
    fingers.Tap(Key::E, world.GetTime().Now(), 1, 0.2);
}

/// From afar, since he may have to keep to a circle; then from near enough, and nearer if that doesn't help.
void QuestWalker::Shoot(Vec3 thing, float reach, const QuestTask& task) {
    constexpr double Afar = 40;         // s
    constexpr float ArmsLength = 1.3f;  // m
    const double now = world.GetTime().Now();
    const float near = std::fmod(now, 12) < 8 ? 12 : 3;
    const bool isSure = eyes.Zone() || reach >= Rifle;
    const float sure = isSure ? reach : Max(reach / 2, ArmsLength);  // bullets are dear
    const Vec3 me = around.player->GetPlayerPosition();
    const auto zone = eyes.Zone();
    const bool isAtEdge = zone && Distance(zone->middle.Flat(), me.Flat()) > zone->radius * 0.75f;
    const float range = Min(sure, isAtEdge || world.GetTime().UnscaledNow() - task.start < Afar ? 80 : near);
    const float distance = Distance(thing, me);
    if (distance > range) return Go(thing);
    feet.LetGo();
    if (reach <= ArmsLength) {
        const bool strikes = eyes.AimError(thing) < 20 && std::fmod(now, 0.6) < 0.1;
        return fingers.Hold(strikes ? std::vector{Key::MouseLeft} : std::vector<Key>());
    }
    std::vector<Key> keys{Key::MouseRight};
    if (eyes.AimError(eyes.PartInSight(thing)) < Min(1.5f, 20 / distance)) keys.push_back(Key::MouseLeft);
    fingers.Hold(keys);
}

/// Onto a balloon. If it is to be brought somewhere, he ties it to himself, and goes there.
void QuestWalker::Lift(Vec3 load, const QuestTask& task) {
    constexpr float Near = 7, Lost = 20;  // m
    const float distance = Distance(load.Flat(), around.player->GetPlayerPosition().Flat());
    const auto goal = task.name == "BringAerostatCarTo" ? eyes.Marked() : std::nullopt;
    isTied = isTied && goal && distance < Lost;
    if (isTied) return Go(*goal);
    const Vec3 middle = load + Vec3::Up() * 0.8f;
    if (distance > Near || eyes.IsCovered(middle)) return Go(load);
    feet.LetGo();
    const bool presses = eyes.AimError(middle) < 2 && std::fmod(world.GetTime().Now(), 1) < 0.3;
    std::vector<Key> keys{Key::MouseRight};
    if (presses) keys.push_back(goal ? Key::B : Key::MouseLeft);
    isTied = presses && goal;
    fingers.Hold(keys);
}

}  // namespace Vontra::Zan::Mission::Duel
