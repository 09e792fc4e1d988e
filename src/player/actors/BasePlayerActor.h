#pragma once

#include "core/Manager.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/actors/ModeSubscriptions.h"
#include "player/manager/IPlayerManager.h"
#include "player/presenters/IPlayerPresenter.h"

namespace Vontra::Zan::Mission::Player {

/// What all modes of the player share. A mode sets itself up in Play(), whose last line is BecomeCurrent(). To leave,
/// it ends itself and then plays the next one:
/// ```
/// Stop();
/// swimmingPlayerActor->Play();
/// ```
/// Whatever calls others may end the mode on the way, a hit above all: ask `IsStopped()` before you hand over after it.
class BasePlayerActor : public Component, public virtual IPlayerActor {
public:
    bool IsStopped() const final { return isStopped; }

    void ProcessUpdate() override {}
    void ProcessFixedUpdate() override {}
    void ProcessLateUpdate() override {}
    void ProcessPlayerAnimatorIK(int) override {}
    void OnPlayerCollisionEnter(int, int, const Collision&) override {}
    void OnPlayerTriggerEnter(Collider&) override {}
    void OnPlayerTriggerExit(Collider&) override {}
    void OnRedressFinished() override {}
    void PlayerResurrect() override {}

    // On his own feet, where the presenter stands.
    Vec3 GetPlayerPosition() const override;
    Quat GetPlayerRotation() const override;
    Object* GetNPCTargetTransform() const override;
    Vec3 GetNPCTargetOffset() const override { return Vec3::Up(); }
    bool IsCanTeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) const override;
    bool TeleportPlayer(Vec3 pos, Quat rot, bool isForceTeleport) override;

    bool IsCarIDPlayer(int) const override { return false; }
    bool IsPlayerCarDrive() const override { return false; }
    std::optional<float> IsHaveSpecificPlayerPower() const override { return {}; }

protected:
    /// From now on this is what the player does.
    void BecomeCurrent();
    /// The mode's own end comes before: this takes back what it listens to. False when it had ended already.
    bool EndMode();

    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IPlayerManager> playerManager;
    ModeSubscriptions subscriptions;
    Ref<IPlayerPresenter> playerPresenter;  ///< set by the mode's Play

private:
    bool isStopped = true;
};

}  // namespace Vontra::Zan::Mission::Player
