#pragma once

#include "npc/boss/BaseBossController.h"

namespace Vontra::Zan::Mission::Boss {

/// A boss who finds his way over the ground.
class TransformerBossController final : public BaseBossController {
public:
    using BaseBossController::BaseBossController;

    void SetPresenter(BossPresenter& presenter) override;
    void ProcessFixedUpdate() override;
    void BossDie() override;
    /// A place far from all ground that he can walk on is not taken.
    void SetMovementPoint(Vec3 point) override;
    void SetMovementSpeed(MovementCharacteristics characteristics) override;
    void SetDefaultMovementSpeed() override;

private:
    static constexpr float DefaultMovementSpeed = 8, DefaultAcceleration = 8;  // m/s, m/s²

    bool PutOnGround();
    void Tread(float way);

    float stride = 0;  // m since his last step
    SizedExplosionParametrs dust{VisualEffectType::ExplosionDust};
};

}  // namespace Vontra::Zan::Mission::Boss
