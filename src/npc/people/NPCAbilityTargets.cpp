#include <algorithm>
#include <map>

#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IJumperReactableManager.h"
#include "combat/universaldialing/IKickableManager.h"
#include "combat/universaldialing/IRopeDraggableManager.h"
#include "combat/universaldialing/ITelekinesisReactable.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "core/Manager.h"
#include "engine/objects/Time.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "npc/NPCStatus.h"
#include "npc/people/INPCHolder.h"
#include "player/manager/IPlayerManager.h"
#include "quests/questmanager/IQuestAction.h"
#include "quests/questmanager/IQuestManager.h"
#include "services/achievements/IAchievementManager.h"
#include "world/balloons/AerostatMover.h"

namespace Vontra::Zan::Mission::NPC {

/// What the player's abilities, balloons and jump pads do with people.
class NPCAbilityTargets final : public Component,
                                public virtual IKickableManager,
                                public virtual IRopeDraggableManager,
                                public virtual ITelekinesisReactable,
                                public virtual IJumperReactableManager,
                                public Aerostat::AerostatMover {
    COMPONENT()

    Inject<INPCHolder> holder;
    Inject<IUniversalDialer> universalDialer;
    Inject<IPlayerManager> playerManager;
    Inject<IAchievementManager> achievementManager;
    Inject<IQuestManager> questManager;

    mutable std::map<int, Controller> aerostatControllers;  // of those who hang on a balloon, by their ids

    bool IsContainsID(int id) const override { return holder->Find(id) != nullptr; }
    EntityType GetTargetType() const override { return EntityType::NPC; }

    void Kick(int id, float damage, float force, Vec3 kickPos, Vec3 kickDir) override {
        const auto npc = holder->Find(id);
        if (!npc) return;
        holder->KnockDown(*npc);
        universalDialer->Dial<IHitReceiverManager>(id).Hit(id, playerManager->GetPlayerID(), damage, DamageType::Blunt,
                                                           kickPos, kickDir, BodyPartType::Body);
        if (!npc->IsHeld) return;
        for (Body* const body : npc->Rigidbodies()) body->AddForceAt(kickDir * force, kickPos, ForceMode::Impulse);
        achievementManager->SendEvent(AchievementType::KickNPC, 1);
    }
    Object* Drag(int id, Vec3 direction, float force) override {
        const auto npc = holder->Find(id);
        if (!npc) return nullptr;
        holder->KnockDown(*npc);
        for (Body* const body : npc->Rigidbodies()) body->AddForce(direction * force, ForceMode::VelocityChange);
        return &npc->Presenter->Owner();
    }

    Controller* ControllerOf(int id) const override {
        const auto found = aerostatControllers.find(id);
        return found == aerostatControllers.end() ? nullptr : &found->second;
    }
    /// It holds him by the limb that was hit.
    void AttachAerostat(int targetID, Vec3 worldAttachPoint) override {
        constexpr Aerostat::AerostatPower Power{15, 1};
        const auto npc = ControllerOf(targetID) ? nullptr : holder->Find(targetID);
        if (!npc) return;
        holder->KnockDown(*npc);
        std::vector<Body*> limbs = npc->Rigidbodies();
        const auto nearest = std::ranges::min_element(
            limbs, {}, [&](const Body* limb) { return Distance(limb->Pose().Position(), worldAttachPoint); });
        if (nearest == limbs.end()) return;
        Body& held = **nearest;
        limbs.erase(nearest);
        const Collider* const shape = FindComponent<Collider>(held.Owner());
        aerostatControllers[targetID];
        Hang(targetID, held, shape ? shape->ClosestPoint(worldAttachPoint) : held.Pose().Position(), Power)
            .SetAdditionalFollowObjects(limbs);
        npc->IsHanging = true;
        questManager->GetActionReceiver().NPCWasAttachAerostat(targetID);
    }
    void BlowBallon(int attachedObjectId) override {
        if (!ControllerOf(attachedObjectId)) return;
        AerostatMover::BlowBallon(attachedObjectId);
        aerostatControllers.erase(attachedObjectId);
        if (const auto npc = holder->Find(attachedObjectId)) npc->IsHanging = false;
        questManager->GetActionReceiver().NPCWasDetachAerostat(attachedObjectId);
    }
    float GetBallonHeight() const override { return Aerostat::AerostatHeights::NPCHeight; }
    void OnStep() override {
        std::vector<int> released;
        for (const auto& [id, controller] : aerostatControllers) {
            const auto npc = holder->Find(id);
            if (npc && npc->IsHanging && !npc->Status->IsDead) {
                controller->ProceedFixedUpdate();
            } else {
                released.push_back(id);
            }
        }
        for (const int id : released) BlowBallon(id);
    }

    void Grab(int id, Vec3 velocity) override {
        const auto npc = holder->Find(id);
        if (!npc) return;
        holder->KnockDown(*npc);
        npc->Rigidbodies().front()->SetVelocity(velocity);
        SetDetection(*npc, CollisionDetection::Continuous);
        if (npc->Status->IsDead) npc->Status->NPCDieTime = static_cast<float>(GetTime().Now());
    }
    void GrabEnd(int id) override {
        const auto npc = holder->Find(id);
        if (npc && npc->CurrentState == NPCState::Ragdoll) SetDetection(*npc, CollisionDetection::Discrete);
    }
    static void SetDetection(const NPCContainer& npc, CollisionDetection detection) {
        for (Body* const body : npc.Rigidbodies()) body->SetDetection(detection);
    }
    Object* GetTransformForGrab(int id) override {
        const auto npc = holder->Find(id);
        return npc ? npc->Presenter->GetModelHelper().GetBoneTransform(HumanBone::Spine) : nullptr;
    }

    void ApplyJumperForce(int id, Vec3 force) override {
        constexpr float JumperRagdollTorque = 10;  // radians/s
        const auto npc = holder->Find(id);
        if (!npc || npc->IsHanging) return;
        if (npc->CurrentState == NPCState::Waiting) holder->ChangeNPCState(*npc, NPCState::Smart);
        if (npc->CurrentState == NPCState::Smart) return npc->Controller->NPCStepOnJumper(force);
        for (Body* const body : npc->Rigidbodies()) body->SetVelocity(force);
        Body& hips = *npc->Rigidbodies().front();
        hips.AddTorque(hips.Pose().Up() * -JumperRagdollTorque, ForceMode::VelocityChange);
    }
};

}  // namespace Vontra::Zan::Mission::NPC
