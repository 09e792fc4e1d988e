#include "npc/presenters/TransportNPCPresenter.h"

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"

namespace Vontra::Zan::Mission::NPC {

void TransportNPCPresenter::Setup(Object& model, const Asset<Avatar>& modelAvatar, int npcId) {
    BaseNPCPresenter::Setup(model, modelAvatar, npcId);
    SwitchColliders(false);
}
void TransportNPCPresenter::DeInit() {
    SwitchColliders(true);
    SetSeen(true);
    BaseNPCPresenter::DeInit();
}
void TransportNPCPresenter::SwitchColliders(bool areOn) const {
    for (Collider* const collider : GetModelHelper().Colliders()) collider->SetEnabled(areOn);
}
void TransportNPCPresenter::ApplyDieTriggerOnAnimator() { GetAnimator().SetTrigger("deadInCar"); }
void TransportNPCPresenter::SetDeadStateInstant() { GetAnimator().CrossFade("DeadInCar", 0); }
void TransportNPCPresenter::SetSeen(bool value) {
    GetModel().SetActive(value);
    GetAnimator().SetEnabled(value);
}

}  // namespace Vontra::Zan::Mission::NPC
