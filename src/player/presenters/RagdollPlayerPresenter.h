#pragma once

#include "player/presenters/BasePlayerPresenter.h"

namespace Vontra::Zan::Mission::Player {

/// Carries the player while his limbs do as they like.
class RagdollPlayerPresenter final : public BasePlayerPresenter {
    COMPONENT()
    Ref<Object> PART(cameraTarget);

public:
    PlayerModelType UsedModelType() const override { return PlayerModelType::Ragdoll; }
    Object& GetCameraTarget() const override { return *cameraTarget; }
    Object& GetTransformForEffects() const override { return *GetBodyPart(HumanBone::Hips); }
    Body* GetRigidbody() const override;
};

}  // namespace Vontra::Zan::Mission::Player
