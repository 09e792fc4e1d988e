#include "combat/statuseffects/Flames.h"

#include "combat/statuseffects/StatusEffectInfo.h"
#include "combat/statuseffects/StatusEffectStuff.h"
#include "services/vfx/VFXParameters.h"

namespace Vontra::Zan::Common::StatusEffects {

const BurningStatusEffectInfo* Flames::Show(StatusEffectStuff& stuff, Object* burning) const {
    auto* const effect = dynamic_cast<BurningStatusEffectStuff*>(&stuff);
    if (!effect || effect->StateEffectParameters) return nullptr;
    const auto& info = databaseManager->GetInfo<BurningStatusEffectInfo>(stuff.StatusEffectType);
    effect->StateEffectParameters = std::make_shared<ParentedVFXParameters>(info.burningVXF, burning);
    vfxManager->PlayEffect(*effect->StateEffectParameters);
    return &info;
}

bool Flames::PutOut(const StatusEffectStuff& stuff) const {
    const auto* const effect = dynamic_cast<const BurningStatusEffectStuff*>(&stuff);
    if (!effect || !effect->StateEffectParameters) return false;
    vfxManager->StopEffect(*effect->StateEffectParameters);
    return true;
}

}  // namespace Vontra::Zan::Common::StatusEffects
