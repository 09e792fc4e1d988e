#pragma once

#include <stdexcept>

#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "engine/objects/Scene.h"
#include "player/actors/BasePlayerActor.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/presenters/ComplexPlayerPresenter.h"
#include "player/ragdoll/IRagdollPlayerActor.h"
#include "quests/minigames/IMiniGameActor.h"
#include "quests/minigames/MiniGameContainer.h"
#include "quests/questmanager/IQuestAction.h"
#include "quests/questmanager/IQuestManager.h"
#include "services/loadscene/ILoadSceneManager.h"

namespace Vontra::Zan::Mission::MiniGame {

/// What the player's games share. He plays on a `Thing`, one of a MiniGameContainer, by `GameSettings`. Whoever waits
/// for the result hears of it when he is in his next mode: what comes then may want him elsewhere.
template <class Thing, class GameSettings>
class MiniGameActor : public BasePlayerActor, public virtual IMiniGameActor, public virtual IPostResolved {
public:
    void PostResolved() override {
        loadSceneManager->AddListener<LoadSceneEvent>(On<&MiniGameActor::OnSceneLoaded>(this));
    }

    void Play() final {
        throw std::logic_error(
            "Нельзя использовать данный метод на MiniGameActor, используйте Play(IMiniGameActivator activator)");
    }
    void Play(const IMiniGameSettings* wanted) final {
        thing = FindNearest();
        if (!thing) {
            LogError(Owner().Path() + ": there is nothing here to play on");
            defaultPlayerActor->Play();
            return TellResult(false);
        }
        const auto* const own = dynamic_cast<const GameSettings*>(wanted);
        settings = own ? *own : defaultSettings;  // a copy: the game may outlast the quest that it belongs to
        score = 0;
        TakePlayer();
        BeginGame();
        BecomeCurrent();
    }

    Vec3 GetPlayerVelocity() const override { return OwnBody().Velocity(); }
    bool IsOnGround() const override { return true; }
    bool IsCanShoot() const override { return false; }
    bool IsCanRegenStamina() const override { return false; }
    bool IsCanTeleportPlayer(Vec3, Quat, bool) const override { return false; }
    bool TeleportPlayer(Vec3, Quat, bool) override { return false; }
    void PlayerStepOnJumper(Vec3) override {}

    void PlayerHit(float, DamageType, Vec3, Vec3) override { FailGame(true); }
    void PlayerExplode(Vec3 direction, DamageType damageType, float force, ForceMode forceMode) override {
        if (IsStopped()) return;
        ThrowPlayer(direction, damageType, force, forceMode);
        TellLoss();
    }
    void PlayerDie() override {
        if (IsStopped()) return;
        Stop();
        ragdollPlayerActor->Play();
    }

protected:
    virtual void BeginGame() = 0;
    /// Ends the mode, if it runs.
    virtual void Stop() { EndMode(); }
    void FinishGame() {
        GoOnFoot();
        TellResult(true);
    }
    /// `force`: it wasn't the player who wanted to stop, nor is his time over.
    virtual void FailGame(bool /*force*/) {
        if (IsStopped()) return;
        GoOnFoot();
        TellLoss();
    }
    virtual void TellLoss() { TellResult(false); }

    void ThrowPlayer(Vec3 direction, DamageType damageType, float force, ForceMode forceMode) {
        Stop();
        ragdollPlayerActor->Play();
        ragdollPlayerActor->PlayerExplode(direction, damageType, force, forceMode);
    }

    const GameSettings& Settings() const { return settings; }
    Body& OwnBody() const { return *playerPresenter->GetRigidbody(); }
    Transform& BodyPose() const { return playerPresenter->GetTransform().Pose(); }
    void ToggleColliders(bool status) {
        for (Collider* const each : playerPresenter->GetPlayerColliders(true)) each->SetEnabled(status);
    }

    Ref<Thing> thing;  ///< that he plays on
    int score = 0;

private:
    void OnSceneLoaded(const SceneEventParametrs& parameters) {
        if (!parameters.sceneContainer || parameters.sceneContainer->sceneType != SceneType::Location) return;
        things.clear();
        for (const Object* const root : parameters.scene->Roots()) {
            ForEachComponent<MiniGameContainer<Thing>>(*root, Inactive::Included, [this](const auto& container) {
                things.insert(things.end(), container.Objects().begin(), container.Objects().end());
            });
        }
    }
    Thing* FindNearest() const {
        Thing* nearest = nullptr;
        float least = 0;
        for (const Ref<Thing>& each : things) {
            if (!each) continue;  // it has gone with its location
            const float distance = Distance(each->Pose().Position(), playerManager->GetPlayerPosition());
            if (nearest && distance >= least) continue;
            nearest = each.Get();
            least = distance;
        }
        return nearest;
    }
    void TakePlayer() {
        playerPresenter = &playerManager->ChangePlayerPresenter<ComplexPlayerPresenter>();
        playerPresenter->GetAnimator().rootMotion = false;
        OwnBody().SetFrozenAxes(Body::TurnX | Body::TurnZ);
        OwnBody().SetGravity(true);
        OwnBody().SetVelocity({});
    }
    void GoOnFoot() {
        Stop();
        defaultPlayerActor->Play();
    }
    void TellResult(bool isWon) { questManager->GetActionReceiver().FinishMiniGame(isWon, score); }

    GameSettings FIELD(defaultSettings);  ///< of who plays without a quest's

    Inject<IDefaultPlayerActor> defaultPlayerActor;
    Inject<IRagdollPlayerActor> ragdollPlayerActor;
    Inject<IQuestManager> questManager;
    Inject<ILoadSceneManager> loadSceneManager;

    std::vector<Ref<Thing>> things;
    GameSettings settings;
};

}  // namespace Vontra::Zan::Mission::MiniGame

namespace Vontra {
using namespace Zan::Mission::MiniGame;
}
