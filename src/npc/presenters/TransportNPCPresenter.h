#pragma once

#include "npc/presenters/BaseNPCPresenter.h"

namespace Vontra::Zan::Mission::NPC {

/// Carries who sits in a vehicle.
class TransportNPCPresenter final : public BaseNPCPresenter {
    COMPONENT()
public:
    void Setup(Object& model, const Asset<Avatar>& modelAvatar,
               int npcId) override;
    void DeInit() override;
    void ApplyDieTriggerOnAnimator();
    void SetDeadStateInstant();  ///< he was dead before
    /// Who isn't seen doesn't move either, and goes on later from there.
    void SetSeen(bool value);

private:
    void SwitchColliders(bool areOn) const;
};

}  // namespace Vontra::Zan::Mission::NPC

namespace Vontra {
using namespace Zan::Mission::NPC;
}
