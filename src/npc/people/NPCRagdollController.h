#pragma once

#include "player/humanoid/BaseRagdollController.h"

namespace Vontra::Zan::Mission::NPC {

/// Lets someone lie, and get up if he lives.
class NPCRagdollController final : public BaseRagdollController {
public:
    /// Who knows how he is, and is told what becomes of him.
    class Listener {
    public:
        virtual ~Listener() = default;
        virtual bool CanStandUp(int id) const = 0;
        virtual void StandsAgain(int id) = 0;
        virtual void HasNoRoomToStandUp(int id) = 0;
    };
    NPCRagdollController(Listener& listener, int id, Animator& animator, Object& rootTransform,
                         ModelHelper& modelHelper, LayerMask groundedLayerMask)
        : BaseRagdollController(animator, rootTransform, modelHelper, groundedLayerMask), listener(listener), id(id) {}

private:
    void OnFailWakeupAttempt() override { listener.HasNoRoomToStandUp(id); }
    bool AdditionalStandUpCondition() override { return listener.CanStandUp(id); }
    void EndStandUp() override { listener.StandsAgain(id); }

    Listener& listener;
    const int id;
};

}  // namespace Vontra::Zan::Mission::NPC
