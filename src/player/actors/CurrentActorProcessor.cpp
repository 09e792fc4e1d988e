#include <stdexcept>

#include "core/Manager.h"
#include "engine/data/TypeName.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/actors/IPlayerActorWithVehicle.h"
#include "player/manager/IPlayerManager.h"
#include "player/presenters/IPlayerPresenter.h"
#include "services/timetracking/IGameplayTrackingManager.h"

namespace Vontra::Zan::Mission::Player {

class CurrentActorProcessor final : public Component,
                                    public virtual ICurrentActorProcessor,
                                    public virtual IPostResolved {
    COMPONENT()

    Inject<IDefaultPlayerActor> defaultPlayerActor;
    Inject<IPlayerManager> playerManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;

    IPlayerActor* currentActor = nullptr;  // a bean of the same mission
    int lastPlayerVehicleID = -1;

    void PostResolved() override {
        playerManager->GetCurrentPlayerPresenter().SetIKReactable(this);
        playerManager->AddListener<PlayerPresenterChangeEvent>(On<&CurrentActorProcessor::OnPresenterChanged>(this));
        defaultPlayerActor->Play();
    }
    void OnPresenterChanged(const PlayerEventParametrs& parameters) {
        parameters.PresenterParametrs.NewPresenter->SetIKReactable(this);
    }

    void ProcessNewActor(IPlayerActor& actor) override {
        if (&actor == currentActor) return;
        if (currentActor && !currentActor->IsStopped()) {
            throw std::logic_error("Try change not stopped current actor. Current actor:'" +
                                   TypeName(typeid(*currentActor)) + "', disturber:'" + TypeName(typeid(actor)) + "'");
        }
        currentActor = &actor;
        RaiseEvent<PlayerActorChangeEvent>({});
        if (const IPlayerActorWithVehicle* const withVehicle = GetCurrentActorWithVehicle()) {
            lastPlayerVehicleID = withVehicle->GetVehicleID();
        }
    }

    void OnFrame() override {
        if (currentActor) currentActor->ProcessUpdate();
    }
    void OnStep() override {
        if (!currentActor) return;
        gameplayTrackingManager->ActiveActor(currentActor);
        currentActor->ProcessFixedUpdate();
    }
    void OnAfterFrame() override {
        if (currentActor) currentActor->ProcessLateUpdate();
    }

    IPlayerActor& Current() const {
        if (!currentActor) throw std::logic_error("the player has no mode yet");
        return *currentActor;
    }
    IPlayerActor* GetCurrentActor() const override { return currentActor; }
    IPlayerActorWithVehicle* GetCurrentActorWithVehicle() const override {
        return dynamic_cast<IPlayerActorWithVehicle*>(currentActor);
    }

    void PlayerHit(float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir) override {
        Current().PlayerHit(damage, damageType, hitPos, hitDir);
    }
    void PlayerExplode(Vec3 direction, DamageType damageType, float force, ForceMode mode) override {
        Current().PlayerExplode(direction, damageType, force, mode);
    }
    void PlayerDie() override { Current().PlayerDie(); }
    void PlayerResurrect() override { Current().PlayerResurrect(); }
    void ProcessPlayerAnimatorIK(int layerIndex) override {
        if (currentActor) currentActor->ProcessPlayerAnimatorIK(layerIndex);
    }

    Vec3 GetPlayerPosition() const override { return Current().GetPlayerPosition(); }
    Quat GetPlayerRotation() const override { return Current().GetPlayerRotation(); }
    Vec3 GetPlayerVelocity() const override { return Current().GetPlayerVelocity(); }
    Object* GetNPCTargetTransform() const override { return Current().GetNPCTargetTransform(); }
    Vec3 GetNPCTargetOffset() const override { return Current().GetNPCTargetOffset(); }
    bool IsCarIDPlayer(int ID, bool checkLastVehicle) const override {
        return Current().IsCarIDPlayer(ID) ||
               (checkLastVehicle && lastPlayerVehicleID != -1 && lastPlayerVehicleID == ID);
    }
    bool IsPlayerCarDrive() const override { return Current().IsPlayerCarDrive(); }
    bool CurrentActorCanShoot() const override { return Current().IsCanShoot(); }
    bool CurrentActorCanRegenStamina() const override { return Current().IsCanRegenStamina(); }

    void PlayerEnterInCollision(int ownerID, int otherID, const Collision& collision) override {
        Current().OnPlayerCollisionEnter(ownerID, otherID, collision);
    }
    void PlayerTriggerEnter(Collider& col) override { Current().OnPlayerTriggerEnter(col); }
    void PlayerTriggerExit(Collider& col) override { Current().OnPlayerTriggerExit(col); }
    void PlayerStepOnJumper(Vec3 force) override { Current().PlayerStepOnJumper(force); }
    void OnRedressFinished() override {
        if (currentActor) currentActor->OnRedressFinished();
    }
    bool IsCanTeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) const override {
        return Current().IsCanTeleportPlayer(pos, rot, isForceTeleport);
    }
    bool TeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) override {
        return Current().TeleportPlayer(pos, rot, isForceTeleport);
    }
};

}  // namespace Vontra::Zan::Mission::Player
