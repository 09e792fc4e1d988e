#include <algorithm>

#include "combat/explosion/IExplosionManager.h"
#include "core/Manager.h"
#include "core/container/SceneContext.h"
#include "core/pool/IPoolManager.h"
#include "engine/math/Random.h"
#include "engine/objects/Time.h"
#include "movement/ability/IKickableManager.h"
#include "movement/ability/IRopeDraggableManager.h"
#include "player/manager/IPlayerManager.h"
#include "player/presenters/IPlayerPresenter.h"
#include "services/sound/ISoundManager.h"
#include "services/timetracking/IGameplayTrackingManager.h"
#include "vehicles/vehicle/IDestroyedVehiclesManager.h"
#include "vehicles/vehicle/VehicleInfo.h"
#include "vehicles/vehicle/VehicleStatus.h"
#include "vehicles/wreck/DestroyedVehiclePresenter.h"

namespace Vontra::Zan::Mission::Vehicle {

class DestroyedVehiclesManager final : public Component,
                                       public virtual IDestroyedVehiclesManager,
                                       public virtual IKickableManager,
                                       public virtual IRopeDraggableManager {
    COMPONENT()

    Inject<IPoolManager> poolManager;
    Inject<IExplosionManager> explosionManager;
    Inject<ISoundManager> soundManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<IPlayerManager> playerManager;
    Inject<Random> random;

    Template FIELD(destroyedVehiclePresenter);

    static constexpr float DestroyedVehicleLifeTime = 5;  // s
    static constexpr float BodyForce = 250000;            // N, for one step
    static constexpr float KickForceMultipler = 2;

    struct VehicleContainer {
        std::unique_ptr<VehicleStatus> Status;
        Ref<DestroyedVehiclePresenter> Presenter;
    };
    std::vector<VehicleContainer> containers;  // in the order of their end

    Object& DestroyVehicle(std::unique_ptr<VehicleStatus> status) override {
        status->IsDead = true;
        status->DeadTime = static_cast<float>(GetTime().Now());
        for (int* const sound : {&status->EngineSoundID, &status->SpecificProcessSoundID}) {
            soundManager->Stop(std::exchange(*sound, ISoundManager::NoPlayback));
        }
        const VehicleInfo& info = *status->Info;
        auto& wreck = *poolManager->GetFromPool<DestroyedVehiclePresenter>(destroyedVehiclePresenter);
        wreck.Setup(SceneContext::Instance(GetWorld()), info.destroyedModel, status->CurrentVehiclePalette, info.mass,
                    status->VehicleID);
        status->RestoreData(wreck);
        BlowUp(wreck);
        gameplayTrackingManager->TrackEvent(TrackingId::VehicleDestroyed, 1);
        if (info.kindred == Kindred::Police) gameplayTrackingManager->TrackEvent(TrackingId::PoliceVehicleDestroyed, 1);
        containers.push_back({std::move(status), &wreck});
        return wreck.GetRootGameObject();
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
        std::erase_if(containers, [&](const VehicleContainer& each) {
            const bool isOld = GetTime().Now() - each.Status->DeadTime >= DestroyedVehicleLifeTime;
            return isOld && !CarriesPlayer(each) && poolManager->ReturnToPool(each.Presenter.Get());
        });
    }
    /// He lies there until he comes back to life.
    bool CarriesPlayer(const VehicleContainer& wreck) const {
        const Object& player = playerManager->GetCurrentPlayerPresenter().GetTransform();
        return player.IsUnder(wreck.Presenter->GetRootGameObject());
    }

    DestroyedVehiclePresenter* Find(int id) const {
        const auto found = std::find_if(containers.begin(), containers.end(),
                                        [&](const VehicleContainer& each) { return each.Status->VehicleID == id; });
        return found == containers.end() ? nullptr : found->Presenter.Get();
    }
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
