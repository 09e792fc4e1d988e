#include "core/Manager.h"
#include "engine/math/Random.h"
#include "engine/objects/ObjectReader.h"
#include "services/vfx/IVFXManager.h"
#include "vehicles/car/ICarPresenter.h"
#include "vehicles/effects/IVehicleEffectManager.h"
#include "vehicles/effects/TireEffectsController.h"

namespace Vontra::Zan::Mission::Vehicle {

class VehicleEffectManager final : public Component,
                                   public virtual IVehicleEffectManager,
                                   public virtual IPostResolved {
    COMPONENT()

    Inject<IVFXManager> vfxManager;
    Inject<Random> random;

    Ref<TireEffectsController> FIELD(tireEffectsControllerPlayer);
    std::vector<Ref<TireEffectsController>> FIELD(tireEffectsControllers);  // of other cars

    void PostResolved() override {
        ForEachController([&](TireEffectsController& each) { each.Init(*vfxManager, *random); });
    }
    void OnFrame() override {
        ForEachController([](TireEffectsController& each) { each.UpdateProcess(); });
    }

    void AddEffectCreator(ICarPresenter* carPresenter, EffectPriority effectPriority) override {
        if (!carPresenter) return;
        if (effectPriority == EffectPriority::Player) {
            if (tireEffectsControllerPlayer) tireEffectsControllerPlayer->SetCarPresenter(carPresenter, true);
        } else if (!FindFollower(carPresenter)) {
            if (TireEffectsController* const free = FindFollower(nullptr)) free->SetCarPresenter(carPresenter, false);
        }
    }
    void RemoveEffectCreator(ICarPresenter* carPresenter) override {
        if (!carPresenter) return;
        if (tireEffectsControllerPlayer && tireEffectsControllerPlayer->Target() == carPresenter) {
            tireEffectsControllerPlayer->SetCarPresenter(nullptr, false);
        } else if (TireEffectsController* const follower = FindFollower(carPresenter)) {
            follower->SetCarPresenter(nullptr, false);
        }
    }

    /// Null finds a free one.
    TireEffectsController* FindFollower(const ICarPresenter* carPresenter) const {
        for (const Ref<TireEffectsController>& each : tireEffectsControllers) {
            if (each && each->Target() == carPresenter) return each.Get();
        }
        return nullptr;
    }
    /// What followed a car that was destroyed has gone with it.
    template <class Function>
    void ForEachController(Function function) const {
        if (tireEffectsControllerPlayer) function(*tireEffectsControllerPlayer);
        for (const Ref<TireEffectsController>& each : tireEffectsControllers) {
            if (each) function(*each);
        }
    }
};

}  // namespace Vontra::Zan::Mission::Vehicle
