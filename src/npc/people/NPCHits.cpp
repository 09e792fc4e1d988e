#include "combat/camera/IAimAssistTargets.h"
#include "combat/explosion/IExplodableManager.h"
#include "combat/statuseffects/Flames.h"
#include "combat/statuseffects/IStatusEffectReceiverManager.h"
#include "combat/statuseffects/StatusEffectInfo.h"
#include "combat/statuseffects/StatusEffectStuff.h"
#include "combat/universaldialing/ICollisionEnterManager.h"
#include "combat/universaldialing/IEvadeCarCollision.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IMeleeHitReceiverManager.h"
#include "combat/universaldialing/ITelekinesisReactable.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "combat/voidzone/IVoidZoneReactable.h"
#include "combat/weapon/WeaponInfo.h"
#include "core/Manager.h"
#include "engine/animation/Animator.h"
#include "engine/math/Random.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collision.h"
#include "npc/INPCManager.h"
#include "npc/NPCInfo.h"
#include "npc/NPCStatus.h"
#include "npc/brawl/IBrawlScoreManager.h"
#include "npc/camp/ICampManager.h"
#include "npc/people/INPCHolder.h"
#include "npc/police/IPoliceManager.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/exp/IExpManager.h"
#include "player/humanoid/ImpactTest.h"
#include "player/inventory/IInventoryManager.h"
#include "player/manager/IPlayerManager.h"
#include "services/factmanager/IFactManager.h"
#include "services/sound/ISoundManager.h"
#include "services/timetracking/IGameplayTrackingManager.h"
#include "services/vfx/IVFXManager.h"
#include "services/vfx/VFXParameters.h"
#include "world/area/IAreaManager.h"
#include "world/district/IDistrictManager.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::Zan::Mission::NPC {

/// What hurts people, and what comes of it: for them, for the player and for the police.
class NPCHits final : public Component,
                      public virtual IHitReceiverManager,
                      public virtual IMeleeHitReceiverManager,
                      public virtual ICollisionEnterManager,
                      public virtual IExplodableManager,
                      public virtual IVoidZoneReactable,
                      public virtual IStatusEffectReceiverManager,
                      public virtual IEvadeCarCollision,
                      public virtual IAimAssistTargets {
    COMPONENT()

    static constexpr ForceCheckParametrs KnockDownTest{4, 0.2f};

    Inject<INPCHolder> holder;
    Inject<INPCManager> npcManager;
    Inject<IPlayerManager> playerManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IInventoryManager> inventoryManager;
    Inject<IExpManager> expManager;
    Inject<IPoliceManager> policeManager;
    Inject<ICampManager> campManager;
    Inject<IBrawlScoreManager> brawlScoreManager;
    Inject<IAreaManager> areaManager;
    Inject<IDistrictManager> districtManager;
    Inject<ISectorManager> sectorManager;
    Inject<IFactManager> factManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<ISoundManager> soundManager;
    Inject<IUniversalDialer> universalDialer;
    Inject<IVFXManager> vfxManager;
    Inject<Random> random;

    SimpleDirectedVFXParameters hitVFXParams;
    Flames flames;

    bool IsContainsID(int id) const override { return holder->Find(id) != nullptr; }
    bool GiveWayToTapped() const override { return false; }
    float Now() const { return static_cast<float>(GetTime().Now()); }

    bool IsPlayer(int id) const { return id == playerManager->GetPlayerID(); }
    bool IsByPlayer(int attackerID) const {
        return IsPlayer(attackerID) || playerManager->IsCarIDPlayer(attackerID, false) ||
               universalDialer->Dial<ITelekinesisReactable>(attackerID).IsWielded(attackerID);
    }
    /// What others do isn't; what is nobody's deed, such as a fall or the end of a car, is.
    bool IsForPlayer(int attackerID) const { return attackerID == -1 || IsByPlayer(attackerID); }
    /// The stronger the person, the less it takes off him.
    float DamageToNPC(const NPCContainer& npc, int attackerID, float damage) const {
        return IsPlayer(attackerID) ? damage * Clamp01(playerManager->GetPlayerPower() / npc.Status->Info->npcPower)
                                    : damage;
    }
    void ReportCrime(const NPCContainer& npc, Criminal crime, Vec3 position) {
        const bool isCampFight =
            npc.Status->Info->fraction == FractionType::Gangster && campManager->IsPlayerFightInCamp();
        if (npc.CriminalDisabled || isCampFight) return;
        policeManager->PlayerCreateCriminal(crime, npc.Status->NPCID, position);
    }
    void ReportCrime(const NPCContainer& npc, Criminal crime) {
        ReportCrime(npc, crime, playerManager->GetPlayerPosition());
    }
    HitNPCContainer FactOf(const NPCContainer& npc, int otherID, DamageType damageType) const {
        HitNPCContainer fact;
        fact.ownerID = npc.Status->NPCID;
        fact.otherID = otherID;
        fact.position = holder->PositionOf(npc);
        fact.fraction = npc.Status->Info->fraction;
        fact.areaName = npc.Status->AreaSettings.Area;
        fact.currentHP = npc.Status->CurrentHP;
        fact.maximumHP = npc.Status->Info->maxHealth;
        fact.damageType = damageType;
        fact.inDangerArea = IsInDangerArea(fact.position);
        return fact;
    }
    bool IsInDangerArea(Vec3 position) const {
        const std::string area = districtManager->GetAreaForSector(sectorManager->FindSector(position), position);
        return area != AreaNames::None && areaManager->GetAreaState(area) == AreaState::Red;
    }
    void Tell(const HitNPCContainer& fact) {
        factManager->SendEvent(fact);
        campManager->SendNPCHitFact(fact);
    }
    /// Whether someone dies of what he has just got.
    bool Dies(NPCContainer& npc, int attackerID) {
        if (npc.Status->CurrentHP > 0 || npc.Status->IsDead) return false;
        const bool isForPlayer = IsForPlayer(attackerID);
        holder->NPCDie(npc, isForPlayer);
        if (!isForPlayer) return true;
        const NPCInfo& info = *npc.Status->Info;
        const char* const action = info.fraction == FractionType::Police ? BrawlActionTypes::PoliceNPC
                                   : info.usedWeapons.size() > 1         ? BrawlActionTypes::ArmedNPC
                                                                         : BrawlActionTypes::PeacefulNPC;
        const AreaReputationContainer& name = npc.Status->AreaSettings;
        brawlScoreManager->OnBrawlAction({action, name.Area, name.ReputationValue});
        return true;
    }

    void Hit(int ownerID, int otherID, float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir,
             BodyPartType bodyPartType) override {
        constexpr float HitVocalizeChance = 0.1f;
        const auto npc = holder->Find(ownerID);
        if (!npc) return;
        npc->Status->AttackedByID(otherID);
        if (!npc->Status->IsDead && random->Share() <= HitVocalizeChance) {
            soundManager->Play(npc->Status->Info->vocalizeHit, npc->Presenter->Owner());
        }
        npc->Status->DamageNPC(DamageToNPC(*npc, otherID, damage), GetTime().Now());
        HitNPCContainer fact = FactOf(*npc, otherID, damageType);
        npc->Controller->RangeHitted(damageType, bodyPartType);
        npc->LastHit = {damage, Now(), hitPos, hitDir, damageType, otherID};
        fact.npcWasDie = Dies(*npc, otherID);
        if (damageType != DamageType::Collision && npc->CurrentState == NPCState::Ragdoll) holder->KickRagdoll(*npc);
        ShowHit(damageType, bodyPartType, hitPos, -hitDir);
        if (IsByPlayer(otherID)) CountForPlayer(*npc, fact);
        Tell(fact);
    }
    void CountForPlayer(const NPCContainer& npc, HitNPCContainer& fact) {
        const bool isInVehicle = currentActorProcessor->IsCurrentActorHasVehicle();
        fact.isPlayerKill = true;
        fact.playerVehicleKill = isInVehicle;
        if (!fact.npcWasDie) {
            const bool isShoved = fact.damageType == DamageType::Collision;  // as happens to whoever runs in a crowd
            if (!isInVehicle && !isShoved) ReportCrime(npc, Criminal::RangeHitNPC);
            return;
        }
        fact.npcIsCop = policeManager->IsIDCop(fact.ownerID);
        ReportCrime(npc, Criminal::KillNPC);
        expManager->AddExperience(ExperienceGainEventType::KillNpc);
        const WeaponInfo* const weapon = inventoryManager->GetCurrentWeaponInfo();
        if (isInVehicle || !weapon) return;
        fact.weaponType = weapon->weaponType;
        fact.weaponName = weapon->GetName();
    }
    bool IsHitTargetLivelyAndNotDead(int targetID, Vec3, Vec3) override {
        const auto npc = holder->Find(targetID);
        return npc && !npc->Status->IsDead;
    }

    void HitMelee(int ownerID, int otherID, float damage, Vec3 hitPosition, Vec3 hitDirection,
                  DamageType damageType) override {
        const auto npc = holder->Find(ownerID);
        if (!npc) return;
        npc->Status->AttackedByID(otherID);
        const bool lies = npc->CurrentState == NPCState::Ragdoll;
        if (lies && !npc->IsHanging) holder->KnockDown(*npc);
        npc->Status->DamageNPC(DamageToNPC(*npc, otherID, damage), GetTime().Now());
        if (damage > 0 && !lies) {
            ShowBlow(damageType, hitPosition, -npc->Presenter->GetModel().Pose().Forward());
        }
        HitNPCContainer fact = FactOf(*npc, otherID, damageType);
        npc->LastHit = {0, Now(), hitPosition, hitDirection, damageType, 0};
        fact.npcWasDie = Dies(*npc, otherID);
        if (!fact.npcWasDie && damage != 0 && !lies) npc->Controller->MeleeHitted();
        if (damage > 0 && IsPlayer(otherID)) {
            const WeaponInfo* const weapon = inventoryManager->GetCurrentWeaponInfo();
            fact.isPlayerKill = true;
            fact.weaponName = weapon ? weapon->GetName() : "";
            ReportCrime(*npc, fact.npcWasDie ? Criminal::KillNPC : Criminal::MeleeHitNPC);
            if (fact.npcWasDie) expManager->AddExperience(ExperienceGainEventType::KillNpc);
        }
        Tell(fact);
    }

    void CollisionEnter(int ownerID, int otherID, const Collision& collision) override {
        constexpr float MinMassForParticleOnCollision = 500;  // kg
        const auto npc = holder->Find(ownerID);
        if (!npc) return;
        const Impact impact = IsEnoughForceForRagdoll(collision, npc->Presenter->Pose().Forward(), KnockDownTest);
        if (!impact.knocksDown || IsSteppedOverBy(*npc, otherID)) return;
        const Vec3 point = collision.points.front().point;
        if (npc->CurrentState == NPCState::Waiting) LetThrough(collision);
        if (npc->CurrentState == NPCState::Ragdoll) {
            if (!npc->IsHanging && otherID != ownerID && collision.otherBody) holder->KnockDown(*npc);
        } else {
            holder->KnockDown(*npc);
            CountKnockDown(*npc, otherID);
        }
        Hit(ownerID, otherID, impact.relativeSpeed, DamageType::Collision, point,
            collision.relativeVelocity.Normalized(), BodyPartType::Body);
        if (!npc->IsHeld || !collision.otherBody) return;
        if (collision.otherBody->Mass() < MinMassForParticleOnCollision) return;
        Show(VisualEffectType::HitBlood, point, -npc->Presenter->GetModel().Pose().Forward());
        soundManager->Play("Hit/BodyToBody", point);
        if (IsPlayer(otherID)) Throw(*npc, collision.relativeVelocity);
    }
    /// Whoever runs up to fight on his side doesn't trample him to death.
    bool IsSteppedOverBy(const NPCContainer& npc, int otherID) const {
        const auto other = npc.CurrentState == NPCState::Ragdoll ? holder->Find(otherID) : nullptr;
        return other && other->CurrentState != NPCState::Ragdoll &&
               other->Status->Info->fraction == npc.Status->Info->fraction;
    }
    /// By somebody on foot who is as heavy as a car: unlike a car, he passes through who lies there.
    static void Throw(const NPCContainer& npc, Vec3 velocity) {
        constexpr float Lift = 2.5f;  // m/s
        for (Body* const body : npc.Rigidbodies()) {
            body->AddForce(velocity + Vec3(0, Lift, 0), ForceMode::VelocityChange);
        }
    }
    void CountKnockDown(const NPCContainer& npc, int otherID) {
        gameplayTrackingManager->TrackEvent(TrackingId::KnockNPC, 1);
        const bool isCar = playerManager->IsCarIDPlayer(otherID, true);
        if (isCar) ReportCrime(npc, Criminal::KnockNPCOnCar);
        if (!isCar && !IsPlayer(otherID)) return;
        factManager->SendEvent(PedestrianKnockedDown());
        npc.Status->AttackedByID(playerManager->GetPlayerID());
    }

    void Explode(int id, int initiatorID, Vec3, Vec3 explosionDirection, float damage, DamageType damageType,
                 float force, ForceMode applyForceMode) override {
        const auto npc = holder->Find(id);
        if (!npc) return;
        holder->KnockDown(*npc);
        Hit(id, initiatorID, damage, damageType, npc->Presenter->Pose().Position(), explosionDirection,
            BodyPartType::Body);
        factManager->SendEvent(NPCExploded{IsPlayer(initiatorID), id});
        if (!npc->IsHeld || npc->CurrentState != NPCState::Ragdoll) return;
        const auto bodies = static_cast<float>(npc->Rigidbodies().size());
        for (Body* const body : npc->Rigidbodies())
            body->AddForce(explosionDirection * (force / bodies), applyForceMode);
    }
    bool NeedDefferedExplodeDamage() const override { return false; }

    void HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType, Vec3 closestPoint,
                       bool dropToRagdoll, Vec3 hitForce) override {
        Hit(targetID, zoneOwnerID, damage, damageType, closestPoint, Vec3::Up(), BodyPartType::Body);
        if (dropToRagdoll) npcManager->DropNPCToRagdoll(targetID, hitForce);
    }

    // Who burns runs about, and then goes on with what he did.
    void UpdateStatusEffect(StatusEffectStuff& stuff) override {
        const auto npc = holder->Find(stuff.TargetID);
        if (!npc) return;
        if (auto* const burning = dynamic_cast<BurningStatusEffectStuff*>(&stuff)) {
            burning->LastHitPos = npc->Presenter->Pose().Position();
        }
        const BurningStatusEffectInfo* const info = flames.Show(stuff, &npc->Presenter->Owner());
        if (!info || npc->Flames++ > 0) return;
        npc->TaskBeforeFlames = npc->BehaviourController->GetBehaviourGraph();
        holder->SetBehaviour(*npc, NPCBehaviourType::Running);
        npc->FlamesAnimator = info->npcFireAnimatorController;
        holder->RenewAnimator(*npc);
    }
    void RemoveStatusEffect(StatusEffectStuff& stuff) override {
        const auto npc = holder->Find(stuff.TargetID);
        if (!npc || !flames.PutOut(stuff) || --npc->Flames > 0) return;
        npc->BehaviourController->SetBehaviourGraph(npc->TaskBeforeFlames);
        npc->FlamesAnimator = {};
        holder->RenewAnimator(*npc);
    }

    void JumpAside(int id, Vec3 dangerDirection, bool forceJump) override {
        const auto npc = holder->Find(id);
        if (!npc || npc->CurrentState != NPCState::Smart) return;
        const Transform& pose = npc->Presenter->Pose();
        if (!forceJump && !IsCanJumpAsideFromCar(pose.Forward(), dangerDirection, *random)) return;
        if (!npc->Controller->GetMovementPoint()) npc->Controller->SetMovementPoint(playerManager->GetPlayerPosition());
        npc->Controller->JumpAside();
        npc->Status->AttackedByID(playerManager->GetPlayerID());
        ReportCrime(*npc, Criminal::TryAccidentWithNPC, pose.Position());
    }

    // What one sees and hears of it.
    void Show(const char* effect, Vec3 position, Vec3 direction) {
        hitVFXParams.EffectType = effect;
        hitVFXParams.Set(position, direction);
        vfxManager->PlayEffect(hitVFXParams);
    }
    void ShowBlow(DamageType damageType, Vec3 position, Vec3 direction) {
        if (damageType != DamageType::Blunt && damageType != DamageType::Slice) return;
        Show(VisualEffectType::HitBlood, position, direction);
        if (damageType == DamageType::Blunt) soundManager->Play("Hit/Melee/Body", position);
    }
    void ShowHit(DamageType damageType, BodyPartType part, Vec3 position, Vec3 direction) {
        if (damageType != DamageType::Bullet) return ShowBlow(damageType, position, direction);
        const bool isHead = part == BodyPartType::Head;
        Show(isHead ? VisualEffectType::HitHeadBlood : VisualEffectType::HitBlood, position, direction);
        soundManager->Play(isHead ? "Hit/Bullet/Head" : "Hit/Bullet/Body", position);
    }
};

}  // namespace Vontra::Zan::Mission::NPC
