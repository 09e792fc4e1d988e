#pragma once

#include <memory>
#include <vector>

#include "combat/universaldialing/LastHit.h"
#include "core/container/Bean.h"
#include "npc/NPCBehaviourType.h"
#include "npc/mind/NPCBehaviourController.h"
#include "npc/people/NPCController.h"
#include "npc/people/NPCRagdollController.h"
#include "npc/presenters/BaseNPCPresenter.h"

namespace Vontra::Zan::Mission::NPC {

enum class NPCState {
    None,
    Waiting,  // he stands there, and neither thinks nor walks
    Smart,
    Ragdoll
};

/// One person among those who fight, flee or lie.
struct NPCContainer {
    NPCContainer(std::shared_ptr<NPCStatus> status, std::unique_ptr<NPCController> controller,
                 std::unique_ptr<NPCBehaviourController> behaviourController)
        : Status(std::move(status)),
          Controller(std::move(controller)),
          BehaviourController(std::move(behaviourController)) {}

    std::shared_ptr<NPCStatus> Status;
    std::unique_ptr<NPCController> Controller;
    std::unique_ptr<NPCBehaviourController> BehaviourController;
    std::unique_ptr<NPCRagdollController> RagdollController;  ///< while he lies
    Ref<Object> NPCModelInstance;
    Ref<BaseNPCPresenter> Presenter;
    NPCState CurrentState = NPCState::None;
    bool IsHeld = true;  ///< false from his removal on: who has kept him in a list passes him over
    bool RemovableInactiveSector = true;
    Vontra::LastHit LastHit;
    MapIconType IconType{};
    int AdditionalActivityPriority = 0;
    std::shared_ptr<std::vector<int>> BattlefieldMembers = std::make_shared<std::vector<int>>();
    bool CriminalDisabled = false;
    bool IsHanging = false;  ///< on a balloon: he lies in the air, and doesn't get up
    int Flames = 0;          ///< that he burns with
    Asset<NPCBehaviour::NPCBehaviourGraph> TaskBeforeFlames;
    AnimatorController FlamesAnimator;  ///< while he burns
    bool HasFailed = false;             ///< his mind has met a mistake, which was told

    const std::vector<Body*>& Rigidbodies() const { return Presenter->GetModelHelper().Rigidbodies(); }
};
using NPCList = std::vector<std::shared_ptr<NPCContainer>>;

/// The people that the NPC manager looks after, to those beans that do something with them. They keep a copy of the
/// list while they walk through it.
class INPCHolder : public virtual IBean {
public:
    virtual std::shared_ptr<NPCContainer> Find(int id) const = 0;  ///< or null
    virtual const NPCList& All() const = 0;
    virtual void ChangeNPCState(NPCContainer& npc, NPCState newState) = 0;
    /// He falls, or lies down again. A balloon that holds him lets go.
    virtual void KnockDown(NPCContainer& npc) = 0;
    virtual void NPCDie(NPCContainer& npc, bool isForPlayer) = 0;  ///< whether it brings him anything
    /// What has hit him last throws him.
    virtual void KickRagdoll(NPCContainer& npc) = 0;
    virtual void SetBehaviour(NPCContainer& npc, NPCBehaviourType type) = 0;
    /// He has begun to burn, or stopped: it shows in how he moves.
    virtual void RenewAnimator(NPCContainer& npc) = 0;
    virtual Vec3 PositionOf(const NPCContainer& npc) const = 0;  ///< of his hips, if he lies
};

}  // namespace Vontra::Zan::Mission::NPC
