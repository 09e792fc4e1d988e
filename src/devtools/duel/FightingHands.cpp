#include "devtools/duel/FightingHands.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "combat/universaldialing/EntityId.h"
#include "combat/weapon/IWeapon.h"
#include "combat/weapon/Projectile.h"
#include "combat/weapon/WeaponInfo.h"
#include "devtools/walk/TurnView.h"
#include "engine/input/Input.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Physics.h"
#include "npc/IFightTargets.h"
#include "player/humanoid/ModelHelper.h"

namespace Vontra::Zan::Mission::Duel {

namespace {

constexpr float ArmsLength = 1.2f;  // m

Vec3 MiddleOf(const Object& person) {
    auto* const model = FindComponentBelow<ModelHelper>(person);
    const Object* const chest = model ? model->GetBoneTransform(HumanBone::Chest) : nullptr;
    return chest ? chest->Pose().Position() : person.Pose().Position() + Vec3::Up();
}

}  // namespace

double FightingHands::Now() const { return world.GetTime().Now(); }

float FightingHands::Reach() const {
    const auto* const gun = dynamic_cast<const IRangeWeapon*>(around.inventory->GetCurrentWeapon());
    return gun ? gun->Range().maxRange : ArmsLength;
}

bool FightingHands::HasWon() const {
    constexpr double Quiet = 3;  // s
    return lastSeen >= 0 && Now() - lastSeen > Quiet && !hasDied && !hasFled;
}

void FightingHands::Frame() {
    const float health = around.player->GetPlayerHP();
    if (health < lastHealth) {
        const Vec3 place = around.player->GetPlayerPosition();
        hotPlaces.push_back({place, Now()});
        healthLost[around.bosses->GetBossMood(around.bosses->GetNearestBoss(place))] += lastHealth - health;
    }
    std::erase_if(hotPlaces, [&](const HotPlace& each) { return Now() - each.since > 6; });
    lastHealth = health;
    hasDied = hasDied || !around.player->IsAlive();
    if (hasDied) return LetGo();
    if (Now() >= nextDecision) {
        nextDecision = Now() + reaction;
        Decide();
    }
    Move();
    Aim();
    Heal();
}

void FightingHands::LetGo() { held.HoldOnly(world.Get<Input>(), {}); }

Object* FightingHands::FindCar() const {
    constexpr float Sight = 60;  // m
    const Vec3 me = around.player->GetPlayerPosition();
    Object* nearest = nullptr;
    for (const Collider* const each : world.Get<Physics>().Overlap(Sphere{me, Sight}, {vehicles}, Queries::ManyHits)) {
        Object& car = each->Owner().Root();
        const int id = EntityIdOf(car);
        if (id == -1 || !around.cars->IsContainsID(id)) continue;
        if (!nearest || Distance(car.Pose().Position(), me) < Distance(nearest->Pose().Position(), me)) nearest = &car;
    }
    return nearest;
}

/// The nearest one. Of those not at his side, as in the street below his roof, he prefers whom he sees, and whom his
/// quest has sent to bystanders that he has made angry.
Object* FightingHands::FindFoe(float within) const {
    if (around.player->IsPlayerCarDrive()) return FindCar();
    Object* nearest = nullptr;
    constexpr float Near = 15, Floor = 2.5f;  // m
    float least = within * 3;
    const auto consider = [&](const IFightTargets::Target& each, bool isSent) {
        const Vec3 there = each.transform->Pose().Position(), me = around.player->GetPlayerPosition();
        const float way = Distance(there, me);
        if (way >= within || way >= least) return;
        const bool isBeside = way < Near && std::fabs(there.y - me.y) < Floor;
        const bool isLost = !isBeside && !IsInSight(*each.transform), isBystander = !isBeside && !isSent;
        const float effort = way + (isLost ? within : 0) + (isBystander ? within : 0);
        if (effort >= least) return;
        nearest = each.transform;
        least = effort;
    };
    for (const auto& each : dynamic_cast<const NPC::IFightTargets&>(*around.bosses).GetPresentersForFight())
        consider(each, true);
    for (const auto& each : dynamic_cast<const NPC::IFightTargets&>(*around.npcs).GetPresentersForFight()) {
        const MapIconType mark = around.npcSettings->GetMapIconTypeForNPC(each.id);  // quest givers have none
        const bool isSent = mark == MapIconType::QuestSpawnedEnemyNPC;
        if (isSent || (mark != MapIconType::None && Attacks(each.id))) consider(each, isSent);
    }
    return nearest;
}

bool FightingHands::Attacks(int npcID) const {
    return around.npcs->GetBestTargetForNPC(npcID).ID == around.player->GetPlayerID();
}

void FightingHands::Decide() {
    constexpr float Sight = 45;  // m
    const Object* const last = foe.Get();
    foe = FindFoe(Max(Sight, Reach()));
    foe ? Watch(last) : GiveUp();
}

/// Nobody is there to fight with: he has won, or he has run too far.
void FightingHands::GiveUp() {
    constexpr float TooFar = 33;  // m
    hasFled = hasFled || (began >= 0 && Distance(around.player->GetPlayerPosition(), middle) > TooFar);
    outOfFire = {};
    isCharged = hurries = false;
}

void FightingHands::Watch(const Object* last) {
    constexpr float TooNear = 6;  // m
    constexpr float Charge = 9;   // m/s
    hasFled = false;
    const Vec3 me = around.player->GetPlayerPosition(), there = foe->Pose().Position();
    lastSeen = Now();
    if (began < 0) {
        began = Now();
        middle = there;
    }
    const Vec3 away = (me - there).Flat().Normalized();
    const float distance = Distance(me, there);
    const int boss = around.bosses->GetNearestBoss(me);
    const bool isGiant = Distance(around.bosses->GetBossPosition(boss), there) < 0.5f;
    const float far = isGiant ? 20 : Clamp(Reach() * 0.5f, 8.0f, 20.0f), near = far * 0.65f;
    const Vec3 rush = last == foe.Get() ? (there - foePlace) / Max(reaction, 0.02f) : Vec3();
    const bool isStuck = held.Any() && Distance(me, myPlace) < reaction * 0.7f;
    if (isStuck || (!hurries && Now() > nextTurn)) {
        side = -side;
        nextTurn = Now() + random.Range(1.5f, 3.5f);
    }
    outOfFire = WayOutOfFire(me);
    const std::string mood = around.bosses->GetBossMood(boss);
    const bool isWarned = std::ranges::find(warnings, mood) != warnings.end();
    const bool wasCharged = isCharged;
    isCharged = isWarned || (Dot(rush, away) > Charge && distance < 30);
    if (isCharged) {
        const Vec3 aside = Cross(Vec3::Up(), away), home = (middle - me).Flat();
        const bool isFarOut = home.Length() > 10;
        if (!wasCharged) dashSide = isFarOut ? std::copysign(1.0f, Dot(aside, home)) : side;
        dash = (aside * dashSide + away * 0.3f).Normalized();
    }
    hurries =
        !around.player->IsPlayerCarDrive() && (outOfFire != Vec3() || isCharged || (isGiant && distance < TooNear));
    // How far away from his foe he goes, for each metre round him.
    outwards = distance < near ? 1.4f : distance > far ? -1.7f : 0;
    foePlace = there;
    myPlace = me;
}

/// Who fights on a roof, or beside a channel, stays there.
Vec3 FightingHands::Way() const {
    const Vec3 wanted = WantedWay();
    for (const float turn : {0, 50, -50, 100, -100, 180}) {
        const Vec3 way = Quat::Euler(0, turn, 0) * wanted;
        if (!LeadsOverEdge(way)) return way;
    }
    return {};
}

/// Four keys only know eight directions: he may come off his way by half a step.
bool FightingHands::LeadsOverEdge(Vec3 way) const {
    constexpr float Ahead = 2, Deep = 1.2f;  // m
    const Vec3 head = around.player->GetPlayerPosition() + Vec3::Up() * 1.5f;
    return std::ranges::any_of(std::array{-25, 0, 25}, [&](int turn) {
        const Vec3 there = head + Quat::Euler(0, static_cast<float>(turn), 0) * way * Ahead;
        return !world.Get<Physics>().Raycast({there, -Vec3::Up()}, 1.5f + Deep, Triggers::Ignored);
    });
}

Vec3 FightingHands::WantedWay() const {
    constexpr float Arena = 17;  // m
    if (outOfFire != Vec3()) return outOfFire;
    if (isCharged) return dash;
    const Vec3 me = around.player->GetPlayerPosition();
    if (post && Distance(me.Flat(), post->middle.Flat()) > post->radius * 0.8f)
        return (post->middle - me).Flat().Normalized();
    if (!foe) return Distance(me, middle) > Arena && began >= 0 ? (middle - me).Flat().Normalized() : Vec3();
    const Vec3 away = (me - foe->Pose().Position()).Flat().Normalized();
    if (!HoldsGun()) return Distance(me, foe->Pose().Position()) > ArmsLength ? -away : Vec3();
    const Vec3 aside = Cross(Vec3::Up(), away) * side;
    const bool isFarOut = Distance(me, middle) > Arena;
    Vec3 way = aside + (isFarOut ? (middle - me).Flat().Normalized() : away * outwards);
    constexpr float Hot = 4;  // m
    for (const HotPlace& each : hotPlaces) {
        const Vec3 from = (me - each.place).Flat();
        if (from.Length() < Hot) way += from.Normalized() * 0.7f;
    }
    return way.Normalized();
}

/// Aside of what flies at him, and away from what lies there and burns down.
Vec3 FightingHands::WayOutOfFire(Vec3 me) const {
    constexpr float Range = 14, Blast = 7;  // m
    Vec3 escape;
    for (const Object* const root : AllRoots(world)) {
        ForEachComponent<Zan::Common::Weapon::Projectile>(*root, Inactive::Skipped, [&](auto& each) {
            if (each.OwnerID() == around.player->GetPlayerID()) return;
            const Vec3 to = (me - each.Pose().Position()).Flat();
            const Vec3 speed = FindComponent<Body>(each.Owner())->Velocity().Flat();
            if (to.Length() > Range) return;
            if (speed.Length() < 2) {
                if (to.Length() < Blast) escape += to.Normalized();
            } else if (Dot(speed.Normalized(), to.Normalized()) > 0.6f) {
                const Vec3 across = Cross(Vec3::Up(), speed.Normalized());
                escape += across * (Dot(across, to) < 0 ? -1.0f : 1.0f);
            }
        });
    }
    return escape.Normalized();
}

bool FightingHands::HoldsGun() const {
    return dynamic_cast<const RangeWeaponInfo*>(around.inventory->GetCurrentWeaponInfo());
}

bool FightingHands::IsLying() const { return around.player->GetNPCTargetOffset() == Vec3(); }

/// Who hurries turns round and sprints, since that only goes ahead.
void FightingHands::Move() {
    if (around.player->IsPlayerCarDrive()) return;
    const Vec3 way = IsLying() ? Vec3() : Way();  // who lies would only roll about, and not get up
    const Vec3 ahead = around.camera->GetGameCameraForward().Flat().Normalized();
    const float forward = Dot(way, ahead), right = Dot(way, Cross(Vec3::Up(), ahead));
    constexpr float Half = 0.38f;  // of the way between two keys
    const bool sprints = hurries && forward > 0.8f;
    Hold(Key::W, forward > Half);
    Hold(Key::S, forward < -Half);
    Hold(Key::D, right > Half && !sprints);
    Hold(Key::A, right < -Half && !sprints);
    Hold(Key::LeftShift, sprints);
}

void FightingHands::Aim() {
    constexpr float HalfWidth = 0.5f;  // m
    const Ray sight = around.camera->GetShootRay();
    const Vec3 target = foe ? MiddleOf(*foe) : sight.origin + Way();
    const Vec2 wanted = AnglesOf(hurries ? Way() : target - sight.origin), seen = AnglesOf(sight.direction);
    const Vec2 error(DeltaAngle(seen.x, wanted.x), wanted.y - seen.y);
    TurnView(world.Get<Input>(), error);
    const float good = std::atan2(HalfWidth, Distance(target, sight.origin)) / ToRadians;
    const bool isDriving = around.player->IsPlayerCarDrive();
    if (!isDriving && !HoldsGun()) return Strike();
    const bool sees = foe && (isDriving || (!IsLying() && IsInSight(*foe)));
    const bool hits = error.Length() < good && (isDriving || Distance(target, sight.origin) < Reach() + 5);
    Hold(Key::MouseRight, !hurries && sees && !isDriving);
    Hold(Key::MouseLeft, !hurries && sees && hits);
}

/// One press a blow.
void FightingHands::Strike() {
    const bool isNear = foe && Distance(foe->Pose().Position(), around.player->GetPlayerPosition()) < ArmsLength * 2;
    Hold(Key::MouseRight, false);
    Hold(Key::MouseLeft, isNear && !IsLying() && std::fmod(Now(), 0.3) < 0.15);
}

bool FightingHands::IsInSight(const Object& other) const {
    const Vec3 head = around.player->GetPlayerPosition() + Vec3::Up() * 1.6f;
    return around.shots->TargetInVision(around.player->GetPlayerID(), head, other,
                                        MiddleOf(other) - other.Pose().Position());
}

bool FightingHands::SeesFoe(float within) const {
    const Object* const nearest = FindFoe(within);
    return nearest && IsInSight(*nearest);
}

std::optional<Vec3> FightingHands::NearestFoe(float within) const {
    const Object* const nearest = FindFoe(within);
    return nearest ? std::optional(nearest->Pose().Position()) : std::nullopt;
}

void FightingHands::Heal() {
    constexpr float BadlyHurt = 0.5f;  // of his health
    const bool needsKit = lastHealth < around.player->GetPlayerMaxHP() * BadlyHurt && Now() - lastKit > 1.5;
    Hold(Key::H, needsKit);
    if (needsKit) lastKit = Now();
    const bool isBare = around.player->GetPlayerArmor() == 0 && Now() - lastArmor > 20;
    Hold(Key::J, isBare);
    if (isBare) lastArmor = Now();
}

void FightingHands::Hold(Key key, bool isDown) { held.Hold(world.Get<Input>(), key, isDown); }

}  // namespace Vontra::Zan::Mission::Duel
