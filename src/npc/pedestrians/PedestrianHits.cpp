#include "combat/battlefield/IBattlefieldManager.h"
#include "combat/battlefield/IBattlefieldReact.h"
#include "combat/camera/IAimAssistTargets.h"
#include "combat/dangerarea/IDangerAreaManager.h"
#include "combat/explosion/IExplodableManager.h"
#include "combat/universaldialing/IAerostatAttacherManager.h"
#include "combat/universaldialing/ICollisionEnterManager.h"
#include "combat/universaldialing/IDynamicObjectHolder.h"
#include "combat/universaldialing/IEvadeCarCollision.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IJumperReactableManager.h"
#include "combat/universaldialing/IKickableManager.h"
#include "combat/universaldialing/IMeleeHitReceiverManager.h"
#include "combat/universaldialing/IRopeDraggableManager.h"
#include "combat/universaldialing/ITelekinesisReactable.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "combat/voidzone/IVoidZoneReactable.h"
#include "core/Manager.h"
#include "engine/physics/Collision.h"
#include "npc/NPCInfo.h"
#include "npc/pedestrians/IPedestrianHolder.h"
#include "npc/pedestrians/IPedestrianManager.h"
#include "npc/police/IPolicemanHolder.h"
#include "player/humanoid/ImpactTest.h"
#include "quests/questmanager/IQuestManager.h"

namespace Vontra::Zan::Mission::Pedestrian {

/// Whatever happens to someone on the pavement makes him one of those who think, and then happens to him there.
class PedestrianHits final : public Component,
                             public virtual IHitReceiverManager,
                             public virtual IMeleeHitReceiverManager,
                             public virtual IExplodableManager,
                             public virtual ICollisionEnterManager,
                             public virtual IAerostatAttacherManager,
                             public virtual IKickableManager,
                             public virtual IRopeDraggableManager,
                             public virtual ITelekinesisReactable,
                             public virtual IJumperReactableManager,
                             public virtual IVoidZoneReactable,
                             public virtual IEvadeCarCollision,
                             public virtual IBattlefieldReact,
                             public virtual IDynamicObjectHolder,
                             public virtual IPolicemanHolder,
                             public virtual IAimAssistTargets {
    COMPONENT()

    static constexpr ForceCheckParametrs KnockDownTest{4, 0.2f};

    Inject<IPedestrianHolder> holder;
    Inject<IPedestrianManager> pedestrianManager;
    Inject<INPCManager> npcManager;
    Inject<IUniversalDialer> universalDialer;
    Inject<IBattlefieldManager> battlefieldManager;
    Inject<IDangerAreaManager> dangerAreaManager;
    Inject<INPCSettings> npcSettings;
    Inject<IQuestManager> questManager;

    bool IsContainsID(int id) const override { return holder->Find(id) != nullptr; }
    EntityType GetTargetType() const override { return EntityType::NPC; }
    bool GiveWayToTapped() const override { return true; }

    /// Hands him over as he stands, and the event after him. False when he isn't here.
    template <class Receiver, class Event>
    bool PassOn(int id, Event event) {
        const PedestrianContainer* const pedestrian = holder->Find(id);
        if (!pedestrian) return false;
        pedestrian->Presenter->GetModelHelper().SaveBonesCache();
        if (!pedestrianManager->HandOver(id)) return false;
        event(universalDialer->Dial<Receiver>(id));
        return true;
    }

    void Hit(int ownerID, int otherID, float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir,
             BodyPartType bodyPartType) override {
        PassOn<IHitReceiverManager>(ownerID, [&](IHitReceiverManager& to) {
            to.Hit(ownerID, otherID, damage, damageType, hitPos, hitDir, bodyPartType);
        });
    }
    bool IsHitTargetLivelyAndNotDead(int targetID, Vec3, Vec3) override {
        const PedestrianContainer* const pedestrian = holder->Find(targetID);
        return pedestrian && !pedestrian->Status->IsDead;
    }
    void HitMelee(int ownerID, int otherID, float damage, Vec3 hitPosition, Vec3 hitDirection,
                  DamageType damageType) override {
        PassOn<IMeleeHitReceiverManager>(ownerID, [&](IMeleeHitReceiverManager& to) {
            to.HitMelee(ownerID, otherID, damage, hitPosition, hitDirection, damageType);
        });
    }
    void Explode(int id, int initiatorID, Vec3 closestPoint, Vec3 direction, float damage, DamageType damageType,
                 float force, ForceMode applyForceMode) override {
        PassOn<IExplodableManager>(id, [&](IExplodableManager& to) {
            to.Explode(id, initiatorID, closestPoint, direction, damage, damageType, force, applyForceMode);
        });
    }
    bool NeedDefferedExplodeDamage() const override { return false; }

    void CollisionEnter(int ownerID, int otherID, const Collision& collision) override {
        const PedestrianContainer* const pedestrian = holder->Find(ownerID);
        if (!pedestrian) return;
        if (!IsEnoughForceForRagdoll(collision, pedestrian->Presenter->Pose().Forward(), KnockDownTest).knocksDown)
            return;
        PassOn<ICollisionEnterManager>(
            ownerID, [&](ICollisionEnterManager& to) { to.CollisionEnter(ownerID, otherID, collision); });
        LetThrough(collision);
    }
    void AttachAerostat(int targetID, Vec3 worldAttachPoint) override {
        PassOn<IAerostatAttacherManager>(
            targetID, [&](IAerostatAttacherManager& to) { to.AttachAerostat(targetID, worldAttachPoint); });
    }
    void Kick(int id, float damage, float force, Vec3 kickPos, Vec3 kickDir) override {
        PassOn<IKickableManager>(id, [&](IKickableManager& to) { to.Kick(id, damage, force, kickPos, kickDir); });
    }
    Object* Drag(int id, Vec3 direction, float force) override {
        Object* held = nullptr;
        PassOn<IRopeDraggableManager>(id, [&](IRopeDraggableManager& to) { held = to.Drag(id, direction, force); });
        return held;
    }
    void Grab(int id, Vec3 velocity) override {
        PassOn<ITelekinesisReactable>(id, [&](ITelekinesisReactable& to) { to.Grab(id, velocity); });
    }
    void GrabEnd(int) override {}
    Object* GetTransformForGrab(int id) override { return pedestrianManager->GetTargetTransform(id); }
    void ApplyJumperForce(int id, Vec3 force) override {
        PassOn<IJumperReactableManager>(id, [&](IJumperReactableManager& to) { to.ApplyJumperForce(id, force); });
    }
    void JumpAside(int id, Vec3 dangerDirection, bool forceJump) override {
        PassOn<IEvadeCarCollision>(id, [&](IEvadeCarCollision& to) { to.JumpAside(id, dangerDirection, forceJump); });
    }
    void HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType, Vec3 closestPoint,
                       bool dropToRagdoll, Vec3 hitForce) override {
        if (!IsContainsID(targetID)) return;
        Hit(targetID, zoneOwnerID, damage, damageType, closestPoint, Vec3::Up(), BodyPartType::Body);
        if (dropToRagdoll) npcManager->DropNPCToRagdoll(targetID, hitForce);
    }
    /// People fight round him. Those whom a quest has sent are as many as the player can beat: others run away, but for
    /// those whom the player must find at their places.
    void IDInBattlefield(int objID, int bfID, bool, Vec3, float) override {
        const PedestrianContainer* const pedestrian = holder->Find(objID);
        if (!pedestrian || !Minds(*pedestrian, bfID)) return;
        if (pedestrian->Status->Info->preferedBehaviour == NPCBehaviourType::QuestActor1) return;
        const bool keepsOut = questManager->IsQuestActive() && !IsPolice(*pedestrian);
        if (pedestrianManager->HandOver(objID) && keepsOut)
            npcSettings->SetNPCBehaviour(objID, NPCBehaviourType::Running);
    }
    /// That the player is merely there bothers only those who defend the place.
    bool Minds(const PedestrianContainer& pedestrian, int battlefield) const {
        const auto members = battlefieldManager->GetBattlefieldMembers(battlefield);
        if (members.size() != 1 || members[0].SourceType != BfSourceType::PlayerInDangerArea) return true;
        if (questManager->IsQuestActive()) return false;
        const FractionType owner = dangerAreaManager->GetActiveDangerAreaFraction();
        return owner != FractionType::Player && owner == pedestrian.Status->Info->fraction;
    }

    void ClearAreaFromObject(int idObject, Vec3, float, bool) override {
        const PedestrianContainer* const pedestrian = holder->Find(idObject);
        if (pedestrian && !pedestrian->IsGuard) holder->Remove(idObject);
    }

    static bool IsPolice(const PedestrianContainer& pedestrian) {
        return pedestrian.Status->Info->fraction == FractionType::Police;
    }
    void GetAlivePolicemansPositions(std::vector<Policeman>& positions) const override {
        positions.clear();
        for (const auto& each : holder->All()) {
            if (IsPolice(*each)) positions.push_back({{each->Status->NPCID, each->Position()}, PolicemanType::Npc});
        }
    }
    bool MakePolicemanActive(int ID) override { return IsIDPoliceman(ID) && pedestrianManager->HandOver(ID); }
    bool IsIDPoliceman(int ID) const override {
        const PedestrianContainer* const pedestrian = holder->Find(ID);
        return pedestrian && IsPolice(*pedestrian);
    }
};

}  // namespace Vontra::Zan::Mission::Pedestrian
