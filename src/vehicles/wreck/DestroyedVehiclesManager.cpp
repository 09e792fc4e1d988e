#include <algorithm>

#include "combat/explosion/IExplosionManager.h"
#include "combat/universaldialing/IKickableManager.h"
#include "combat/universaldialing/IRopeDraggableManager.h"
#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "engine/math/Random.h"
#include "engine/objects/Time.h"
#include "player/manager/IPlayerManager.h"
#include "player/presenters/IPlayerPresenter.h"
#include "services/sound/ISoundManager.h"
#include "services/timetracking/IGameplayTrackingManager.h"
#include "services/vfx/IVFXManager.h"
#include "vehicles/owner/ShowVehicle.h"
#include "vehicles/vehicle/IDestroyedVehiclesManager.h"
#include "vehicles/vehicle/VehicleInfo.h"
#include "vehicles/vehicle/VehicleStatus.h"
#include "vehicles/wreck/DestroyedVehiclePresenter.h"
#include "world/balloons/AerostatMover.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::Zan::Mission::Vehicle {

class DestroyedVehiclesManager final : public Component,
                                       public virtual IDestroyedVehiclesManager,
                                       public virtual IKickableManager,
                                       public virtual IRopeDraggableManager,
                                       public Aerostat::AerostatMover {
    COMPONENT()

    Inject<IPoolManager> poolManager;
    Inject<IExplosionManager> explosionManager;
    Inject<ISoundManager> soundManager;
    Inject<IVFXManager> vfxManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<IPlayerManager> playerManager;
    Inject<ISectorManager> sectorManager;
    Inject<Random> random;

    Template FIELD(destroyedVehiclePresenter);

    static constexpr float DestroyedVehicleLifeTime = 5;  // s
    static constexpr float BodyForce = 250000;            // N, for one step
    static constexpr float KickForceMultipler = 2;

    struct VehicleContainer {
        std::unique_ptr<VehicleStatus> Status;
        Ref<DestroyedVehiclePresenter> Presenter;
        bool IsGoing = false;
    };
    std::vector<VehicleContainer> containers;  // in the order of their end

    Object* DestroyVehicle(std::unique_ptr<VehicleStatus> status) override {
        status->IsDead = true;
        status->DeadTime = static_cast<float>(GetTime().Now());
        for (int* const sound : {&status->EngineSoundID, &status->SpecificProcessSoundID}) {
            soundManager->Stop(std::exchange(*sound, ISoundManager::NoPlayback));
        }
        if (status->AerostatController) aerostatManager->RemoveBallon(status->AerostatController->GetBallon());
        status->AerostatController.reset();
        const VehicleInfo& info = *status->Info;
        auto* const wreck = dynamic_cast<DestroyedVehiclePresenter*>(
            ShowVehicle(*poolManager, destroyedVehiclePresenter, *status, info.destroyedModel));
        if (!wreck) return nullptr;
        BlowUp(*wreck);
        gameplayTrackingManager->TrackEvent(TrackingId::VehicleDestroyed, 1);
        if (info.kindred == Kindred::Police) gameplayTrackingManager->TrackEvent(TrackingId::PoliceVehicleDestroyed, 1);
        containers.push_back({std::move(status), wreck});
        return &wreck->GetRootGameObject();
    }
    void BlowUp(DestroyedVehiclePresenter& wreck) {
        Body& body = wreck.GetRigidBody();
        body.AddForce({0, BodyForce, 0});
        const auto torque = [&] { return random->Range(-BodyForce, BodyForce); };
        body.AddTorque({torque(), torque(), torque()});
        wreck.DetachVehicleParts();
        std::vector<Collider*> own;
        for (const Ref<Collider>& each : wreck.GetAllColliders()) own.push_back(each.Get());
        explosionManager->InitExplosion(-1, ExplosionType::Car, wreck.GetPosition(), own);
        wreck.DetachVehicleParts();
    }

    void OnStep() override {
        for (const VehicleContainer& each : containers) {
            if (each.Status->AerostatController) Float(each);
        }
        std::erase_if(containers, [&](VehicleContainer& each) {
            constexpr double Clouds = 0.2;  // s, until the dust hides it
            const double left = each.Status->DeadTime + DestroyedVehicleLifeTime - GetTime().Now();
            if (left > Clouds || CarriesPlayer(each)) return false;
            if (!std::exchange(each.IsGoing, true)) RaiseDust(each);
            return left <= 0 && poolManager->ReturnToPool(each.Presenter.Get());
        });
    }
    /// Nobody shall see it vanish.
    void RaiseDust(const VehicleContainer& wreck) {
        const Vec3 size = wreck.Status->Info->vehicleDimensions;
        const Vec3 toMiddle = wreck.Presenter->GetRotation() * Vec3(0, size.y / 2, 0);  // it may lie on its roof
        SizedExplosionParametrs dust(VisualEffectType::ExplosionDust);
        dust.Set(wreck.Presenter->GetPosition() + toMiddle - Vec3(0, size.y / 2, 0), size.z);
        vfxManager->PlayEffect(dust);
    }
    /// On a balloon it lasts as long as the city round it lives.
    void Float(const VehicleContainer& wreck) {
        wreck.Status->AerostatController->ProceedFixedUpdate();
        wreck.Status->DeadTime = static_cast<float>(GetTime().Now());
        if (sectorManager->IsInActiveSector(wreck.Presenter->GetPosition())) return;
        BlowBallon(wreck.Status->VehicleID);
        wreck.Status->DeadTime -= DestroyedVehicleLifeTime;
    }
    /// He lies there until he comes back to life.
    bool CarriesPlayer(const VehicleContainer& wreck) const {
        const Object& player = playerManager->GetCurrentPlayerPresenter().GetTransform();
        return player.IsUnder(wreck.Presenter->GetRootGameObject());
    }

    const VehicleContainer* FindContainer(int id) const {
        const auto found = std::ranges::find(containers, id, [](const auto& each) { return each.Status->VehicleID; });
        return found == containers.end() ? nullptr : &*found;
    }
    DestroyedVehiclePresenter* Find(int id) const {
        const VehicleContainer* const wreck = FindContainer(id);
        return wreck ? wreck->Presenter.Get() : nullptr;
    }
    Controller* ControllerOf(int id) const override {
        const VehicleContainer* const wreck = FindContainer(id);
        return wreck ? &wreck->Status->AerostatController : nullptr;
    }
    void AttachAerostat(int targetID, Vec3 worldAttachPoint) override {
        const Controller* const controller = ControllerOf(targetID);
        if (controller && !*controller) Hang(targetID, Find(targetID)->GetRigidBody(), worldAttachPoint);
    }
    float GetBallonHeight() const override { return Aerostat::AerostatHeights::CarHeight; }
    bool IsContainsID(int id) const override { return Find(id); }
    EntityType GetTargetType() const override { return EntityType::Vehicle; }
    void Kick(int id, float, float force, Vec3 kickPos, Vec3 kickDir) override {
        if (DestroyedVehiclePresenter* const wreck = Find(id)) {
            wreck->GetRigidBody().AddForceAt(kickDir * (force * KickForceMultipler), kickPos, ForceMode::Impulse);
        }
    }
    Object* Drag(int id, Vec3 direction, float force) override {
        DestroyedVehiclePresenter* const wreck = Find(id);
        if (!wreck) return nullptr;
        wreck->GetRigidBody().AddForce(direction * force, ForceMode::VelocityChange);
        return &wreck->GetRootGameObject();
    }
};

}  // namespace Vontra::Zan::Mission::Vehicle
