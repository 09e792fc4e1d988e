/*
 * Lends pooled effects to whoever asks by key and takes them back once they have faded. At the
 * start each template fills its pool and is filed under its effect type; a request then looks up
 * that entry, reuses a running copy with the same id or takes one from the pool, and notes the
 * time. Each frame drops copies that were destroyed, stops those whose lifetime is over and
 * returns the ending ones with nothing left to see. Stopping a copy does not return it; the frame
 * step does that, or Take when the type is full.
 */
#include "core/Manager.h"
#include "core/collections/OrderedMap.h"
#include "core/pool/IPoolManager.h"
#include "engine/data/Value.h"
#include "engine/objects/Time.h"
#include "services/vfx/BaseVFX.h"
#include "services/vfx/IVFXManager.h"

namespace Vontra::Zan::Global::VFX {

class VFXManager final : public Component, public virtual IVFXManager, public virtual IPostResolved {
    COMPONENT()

    Inject<IPoolManager> poolManager;

    std::vector<Template> FIELD(effects);  // of two for one key, the first one serves

    struct Instance {
        int id;
        Ref<BaseVFX> effect;    // from a pool
        double startTime = 0;   // s
        bool isEnding = false;  // it goes back to its pool as soon as nothing more can be seen
    };
    struct Shown {
        Template prefab;
        const BaseVFX* settings;
        std::vector<Instance> existingInstances;  // the oldest first
    };
    OrderedMap<std::string, Shown> shownByType;

    static constexpr size_t MostAtOnce = 100;  // that a pool lends

    void PostResolved() override {
        for (const Template& prefab : effects) {
            const BaseVFX* const settings = prefab.Find<BaseVFX>();
            // A template without an effect component breaks off the start with an error, so the
            // settings pointer kept below is never null.
            if (!settings) throw DataError("the template " + prefab.Name() + " is no effect");
            poolManager->InitPoolingPrefab(prefab, settings->initPoolCount);
            shownByType.Add(settings->effectType, {prefab, settings, {}});
        }
    }

    /// Some may hang on what outlives the mission.
    void OnDestroyed() override {
        for (auto& [type, shown] : shownByType) {
            for (const Instance& each : shown.existingInstances) {
                if (each.effect) each.effect->Owner().Destroy();
            }
        }
    }

    void EmitEffect(const VFXParameters& parameters) override {
        if (BaseVFX* const effect = FindOrTake(parameters)) effect->Emit(parameters);
    }
    void PlayEffect(const VFXParameters& parameters) override {
        if (BaseVFX* const effect = FindOrTake(parameters)) effect->Play(parameters);
    }
    void StopEffect(const VFXParameters& parameters) override {
        Shown* const shown = shownByType.Find(parameters.EffectType);
        // Copies of such a type are not told apart by id, so none can be singled out to stop.
        if (!shown || shown->settings->instantiate) return;
        if (Instance* const instance = Find(*shown, parameters)) Stop(*instance, *shown->settings);
    }

    /// Null for a key without an effect.
    BaseVFX* FindOrTake(const VFXParameters& parameters) {
        Shown* const shown = shownByType.Find(parameters.EffectType);
        if (!shown) return nullptr;
        Instance* instance = shown->settings->instantiate ? nullptr : Find(*shown, parameters);
        if (!instance) instance = &Take(*shown, parameters.InstanceIdentificator);
        // A repeated request restarts the lifetime: with lifeTime 3, played at 10 and again at 12,
        // the copy is stopped at 15, not 13.
        instance->startTime = GetTime().Now();
        return instance->effect.Get();
    }
    static Instance* Find(Shown& shown, const VFXParameters& parameters) {
        for (Instance& each : shown.existingInstances) {
            const bool isIt = shown.settings->singleton || each.id == parameters.InstanceIdentificator;
            // An ending copy is passed over, so asking again while the old smoke fades takes
            // another one.
            if (isIt && each.effect && !each.isEnding) return &each;
        }
        return nullptr;
    }
    /// When there are as many as there may be, the oldest gives way.
    Instance& Take(Shown& shown, int id) {
        auto& instances = shown.existingInstances;
        // Goes first, so destroyed copies neither count towards the limit nor stand at the front,
        // where a live effect is handed back.
        DropGone(instances);
        if (instances.size() == MostAtOnce) {
            poolManager->ReturnToPool(instances.front().effect.Get());
            instances.erase(instances.begin());
        }
        return instances.emplace_back(Instance{id, poolManager->GetFromPool<BaseVFX>(shown.prefab)});
    }

    static void Stop(Instance& instance, const BaseVFX& settings) {
        instance.effect->Stop();
        // Without oneshot the copy stays listed, and the next request for its id starts it again.
        instance.isEnding = settings.oneshot;
    }

    void OnFrame() override {
        const double now = GetTime().Now();
        for (auto& [type, shown] : shownByType) {
            // Must come before the steps below, which use each effect without a null check.
            DropGone(shown.existingInstances);
            const BaseVFX& settings = *shown.settings;
            for (Instance& each : shown.existingInstances) {
                // A lifeTime of 0 sets no limit either.
                if (settings.lifeTime > 0 && each.startTime + settings.lifeTime <= now) Stop(each, settings);
            }
            std::erase_if(shown.existingInstances, [&](const Instance& each) {
                return each.isEnding && !each.effect->CanBeSeen() && poolManager->ReturnToPool(each.effect.Get());
            });
        }
    }
    /// What goes away takes the effects along that hang on it.
    static void DropGone(std::vector<Instance>& instances) {
        std::erase_if(instances, [](const Instance& each) { return !each.effect; });
    }
};

}  // namespace Vontra::Zan::Global::VFX
