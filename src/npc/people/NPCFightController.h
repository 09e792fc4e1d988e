#pragma once

#include "player/humanoid/HumanoidFightController.h"

namespace Vontra::Zan::Mission::NPC {

/// Strikes whom his mind has told him to.
class NPCFightController final : public HumanoidFightController {
public:
    using HumanoidFightController::HumanoidFightController;
    void SetMeleeTarget(std::optional<int> id, Object* transform) {
        currentTarget = id;
        target = transform;
    }

private:
    Object* GetTargetTransform() const override { return target.Get(); }

    Ref<Object> target;
};

}  // namespace Vontra::Zan::Mission::NPC
