#include <algorithm>
#include <memory>

#include "combat/statuseffects/IStatusEffectManager.h"
#include "combat/statuseffects/IStatusEffectReceiverManager.h"
#include "combat/statuseffects/StatusEffectInfo.h"
#include "combat/statuseffects/StatusEffectStuff.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "core/Manager.h"
#include "core/runtimeid/RuntimeID.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "engine/base/Log.h"
#include "engine/objects/Time.h"
#include "services/content/IDatabaseManager.h"

namespace Vontra::Zan::Common::StatusEffects {

namespace {

/// Someone burns.
struct Burning {
    int id;
    const BurningStatusEffectInfo* info;
    BurningStatusEffectStuff stuff;
    double endTime;  // s
    SlowUpdateProc tics;
};

}  // namespace

class StatusEffectManager final : public Component, public virtual IStatusEffectManager {
    COMPONENT()

    Inject<IRuntimeGeneratorID> idGenerator;
    Inject<IUniversalDialer> universalDialer;
    Inject<IDatabaseManager> databaseManager;

    std::vector<std::shared_ptr<Burning>> effects;  // the oldest first; shared, since a tic may end its own effect

    const StatusEffectInfo* GetInfo(const std::string& statusEffectType) const override {
        return databaseManager->FindInfo<StatusEffectInfo>(statusEffectType);
    }

    void AddStatus(const std::string& statusEffectType, int targetID, int ownerID) override {
        for (const auto& effect : effects) {
            if (effect->stuff.TargetID == targetID) effect->endTime = GetTime().Now() + effect->info->durationTime;
        }
        if (statusEffectType != StatusEffectType::Flame) return;
        const auto* const info = dynamic_cast<const BurningStatusEffectInfo*>(GetInfo(statusEffectType));
        if (!info) return LogError("Bad StatusEffectInfo!");
        auto effect = std::make_shared<Burning>(
            Burning{idGenerator->GetUniqueID(), info, BurningStatusEffectStuff(statusEffectType, targetID, ownerID),
                    GetTime().Now() + info->durationTime, SlowUpdateProc({}, info->ticDeltaTime)});
        effect->tics = SlowUpdateProc([this, burning = effect.get()] { Hurt(*burning); }, info->ticDeltaTime);
        effects.push_back(std::move(effect));
    }

    void OnStep() override {
        const auto now = effects;
        for (const auto& effect : now) {
            if (!IsThere(*effect)) continue;
            effect->tics.ProceedOnFixedUpdate(GetTime().Delta());
            if (GetTime().Now() >= effect->endTime) RemoveStatusEffect(effect->id);
        }
    }
    bool IsThere(const Burning& effect) const {
        return std::ranges::any_of(effects, [&](const auto& each) { return each.get() == &effect; });
    }
    void Hurt(Burning& effect) {
        BurningStatusEffectStuff& stuff = effect.stuff;
        universalDialer->Dial<IStatusEffectReceiverManager>(stuff.TargetID).UpdateStatusEffect(stuff);
        universalDialer->Dial<IHitReceiverManager>(stuff.TargetID)
            .Hit(stuff.TargetID, stuff.OwnerID, effect.info->damagePerTic, DamageType::Fire, stuff.LastHitPos, {},
                 BodyPartType::Body);
    }

    void RemoveStatusEffect(int id) override {
        RemoveWhere([id](const Burning& effect) { return effect.id == id; });
    }
    void RemoveAllTargetStatusEffects(int targetID) override {
        RemoveWhere([targetID](const Burning& effect) { return effect.stuff.TargetID == targetID; });
    }
    template <class Matches>
    void RemoveWhere(Matches matches) {
        std::vector<std::shared_ptr<Burning>> removed;
        std::erase_if(effects, [&](const std::shared_ptr<Burning>& each) {
            if (!matches(*each)) return false;
            removed.push_back(each);
            return true;
        });
        for (const auto& effect : removed) {
            universalDialer->Dial<IStatusEffectReceiverManager>(effect->stuff.TargetID)
                .RemoveStatusEffect(effect->stuff);
        }
    }
};

}  // namespace Vontra::Zan::Common::StatusEffects
