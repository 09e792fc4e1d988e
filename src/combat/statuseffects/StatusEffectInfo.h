#pragma once

#include "engine/animation/AnimatorController.h"
#include "services/content/IInfo.h"
#include "services/content/KeyTable.h"

namespace Vontra::Zan::Common::StatusEffects {

KEYS(StatusEffectType, "StatusEffect", None = "None", Flame = "Flame", Freeze = "Freeze")

/// Something that lasts, and that one does to another.
struct StatusEffectInfo : IInfo {
    RECORD()
};

struct BurningStatusEffectInfo final : StatusEffectInfo {
    RECORD()
    AnimatorController FIELD(npcFireAnimatorController);  ///< of people who burn
    float FIELD(durationTime, 2.5f, "s", {0, 1e3});
    float FIELD(damagePerTic, 1.5f, nullptr, {0, 1e6});
    float FIELD(ticDeltaTime, 0.5f, "s", {0.01, 100});
    std::string FIELD(burningVXF, "None", "VisualEffect");
};

}  // namespace Vontra::Zan::Common::StatusEffects

namespace Vontra {
using namespace Zan::Common::StatusEffects;
}
