#include <algorithm>

#include "combat/camera/IGameCamera.h"
#include "combat/universaldialing/IDynamicObjectHolder.h"
#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "engine/render/surfaces/LineView.h"
#include "player/input/IInputManager.h"
#include "player/manager/IPlayerManager.h"
#include "player/presenters/IPlayerPresenter.h"
#include "quests/questmanager/IQuestAction.h"
#include "quests/questmanager/IQuestManager.h"
#include "services/achievements/IAchievementManager.h"
#include "services/sound/ISoundManager.h"
#include "services/timetracking/IGameplayTrackingManager.h"
#include "services/vfx/IVFXManager.h"
#include "ui/hud/IDefaultUIController.h"
#include "world/balloons/Ballon.h"
#include "world/balloons/IAerostatManager.h"
#include "world/balloons/IAerostatMover.h"

namespace Vontra::Zan::Mission::Aerostat {

class AerostatManager final : public Component,
                              public virtual IAerostatManager,
                              public virtual IDynamicObjectHolder,
                              public virtual IPostResolved {
    COMPONENT()

    static constexpr float ButtonTimeout = 1;     // s
    static constexpr float BindBreakTimeout = 3;  // s
    static constexpr float DamageToBlow = 1;
    static constexpr int Nothing = -1;

    Template FIELD(ballonPrefab);
    float FIELD(bindDistance, 1, "m");
    float FIELD(bindBreakDistance, 10, "m");
    Ref<LineView> PART(playerRope);

    Inject<IPoolManager> poolManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<IPlayerManager> playerManager;
    Inject<IInputManager> inputManager;
    Inject<IGameCamera> gameCamera;
    Inject<IDefaultUIController> defaultUIController;
    Inject<IQuestManager> questManager;
    Inject<ISoundManager> soundManager;
    Inject<IVFXManager> vfxManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<IAchievementManager> achievementManager;

    struct AerostatStatus {
        int ID;  // of the balloon
        int AttahcedObjectId;
        IAerostatMover* Mover;
        Ref<Ballon> BallonInstance;
    };
    std::vector<AerostatStatus> aerostats;  // a handful at most

    int bindedId = Nothing;  // what the player is tied to
    float bindBreakTimer = 0;
    int toBindId = Nothing;                                           // what he could tie himself to
    float lastFocusTime = 0, lastFocusedObjectTime = -ButtonTimeout;  // s of game time
    AerostatButtonType buttonType = AerostatButtonType::None;
    SimpleDirectedVFXParameters ropeBreakVFXParameters{VisualEffectType::RopeBreakEffect};

    const TypeList* PostResolveDependency() const override {
        return Dependencies<IPlayerManager, IDefaultUIController>();
    }
    void PostResolved() override {
        inputManager->SubscribeToInputEvent(InputType::AerostatBind, On<&AerostatManager::OnBind>(this));
        inputManager->SubscribeToInputEvent(InputType::AerostatUnbind, On<&AerostatManager::OnUnbind>(this));
        playerManager->AddListener<PlayerDieEvent>(On<&AerostatManager::BreakBind>(this));
    }

    // -- Which balloon lifts what.

    AerostatStatus* Find(int AerostatStatus::*key, int id) {
        const auto found = std::ranges::find(aerostats, id, key);
        return found == aerostats.end() ? nullptr : &*found;
    }
    AerostatStatus* FindByAttached(int id) { return Find(&AerostatStatus::AttahcedObjectId, id); }
    AerostatStatus* FindByBallon(int id) { return Find(&AerostatStatus::ID, id); }
    bool IsContainsID(int id) const override { return std::ranges::count(aerostats, id, &AerostatStatus::ID) > 0; }

    Ballon& RegisterAerostat(int attachedToId, IAerostatMover& mover) override {
        if (AerostatStatus* const known = FindByAttached(attachedToId)) {
            known->Mover = &mover;
            if (attachedToId == bindedId) Bind(bindedId, false);
            return *known->BallonInstance;
        }
        auto& ballon = *poolManager->GetFromPool<Ballon>(ballonPrefab);
        ballon.SetID(runtimeGeneratorID->GetUniqueID());
        aerostats.push_back({ballon.ID(), attachedToId, &mover, &ballon});
        gameplayTrackingManager->TrackEvent(TrackingId::AerostatAttached, 1);
        achievementManager->SendEvent(AchievementType::UseAerostat, 1);
        return ballon;
    }

    void RemoveBallon(Ballon* ballon) override {
        if (!ballon) return;
        if (const AerostatStatus* const status = FindByBallon(ballon->ID())) {
            if (status->AttahcedObjectId == bindedId) BreakBind();
            std::erase_if(aerostats, [&](const AerostatStatus& each) { return each.ID == ballon->ID(); });
        }
        SizedExplosionParametrs scraps(VisualEffectType::AerostatProjectileExplosion);
        scraps.Set(ballon->Pose().Position(), 3);
        vfxManager->PlayEffect(scraps);
        ballon->BlowAway([this, ballon] { poolManager->ReturnToPool(ballon); });
    }
    /// Who has taken a thing away together with its controller doesn't let the balloon burst. One a step is enough.
    void BurstLonelyBalloon() {
        const auto lonely = std::ranges::find_if(aerostats, [](const AerostatStatus& each) {
            return !each.Mover->GetAttachPoint(each.AttahcedObjectId).attachedTransform;
        });
        if (lonely != aerostats.end()) RemoveBallon(lonely->BallonInstance.Get());
    }
    static void Blow(const AerostatStatus* status) {
        if (status) status->Mover->BlowBallon(status->AttahcedObjectId);
    }
    void ForceBlow(int AttachedObjectId) override { Blow(FindByAttached(AttachedObjectId)); }
    void ClearAreaFromObject(int idObject, Vec3, float, bool) override { Blow(FindByBallon(idObject)); }

    void Hit(int ownerID, int, float damage, DamageType, Vec3, Vec3, BodyPartType) override {
        if (damage > DamageToBlow) Blow(FindByBallon(ownerID));
    }
    bool IsHitTargetLivelyAndNotDead(int, Vec3, Vec3) override { return false; }
    EntityType GetTargetType() const override { return EntityType::PDO; }
    Object* Drag(int id, Vec3, float) override {
        const AerostatStatus* const status = FindByBallon(id);
        if (!status) return nullptr;
        Object* const ballon = &status->BallonInstance->Owner();
        Blow(status);
        return ballon;
    }

    // -- The player's rope.

    void OnStep() override {
        BurstLonelyBalloon();
        if (bindedId != Nothing) Tow();
        OfferToBind();
        const auto wanted = toBindId != Nothing   ? AerostatButtonType::Bind
                            : bindedId != Nothing ? AerostatButtonType::Unbind
                                                  : AerostatButtonType::None;
        if (std::exchange(buttonType, wanted) != wanted) defaultUIController->ToggleAerostatButton(wanted);
    }
    Vec3 Muzzle() const {
        const Object* const muzzle = playerManager->GetCurrentPlayerPresenter().GetMuzzleTransform();
        return muzzle ? muzzle->Pose().Position() : playerManager->GetPlayerPosition() + Vec3::Up();
    }
    AerostatAttachPoint WhereTied() {
        const AerostatStatus* const status = FindByAttached(bindedId);
        return status ? status->Mover->GetAttachPoint(bindedId) : AerostatAttachPoint();
    }
    std::optional<Vec3> TiePoint() {
        const AerostatAttachPoint point = WhereTied();
        if (!point.attachedTransform) return {};
        return point.attachedTransform->Pose().ToWorld().Point(point.localPoint);
    }
    /// Between two steps both ends are on their way.
    void OnAfterFrame() override {
        const AerostatAttachPoint point = WhereTied();
        if (!point.attachedTransform) return;
        const Object* const muzzle = playerManager->GetCurrentPlayerPresenter().GetMuzzleTransform();
        playerRope->SetPoints({point.attachedTransform->Pose().Seen().Point(point.localPoint),
                               muzzle ? muzzle->Pose().Seen().origin : Muzzle()});
    }
    void Tow() {
        const std::optional<Vec3> tiePoint = TiePoint();
        if (!tiePoint) return BreakBind();
        IAerostatMover& mover = *FindByAttached(bindedId)->Mover;
        const Vec3 player = playerManager->GetPlayerPosition();
        const float distance = Distance(player.Flat(), tiePoint->Flat());
        if (distance > bindDistance) {
            mover.MoveAerostatToPoint(bindedId, player + Vec3::Up() * mover.GetBallonHeight());
        }
        bindBreakTimer = distance > bindBreakDistance ? bindBreakTimer + Time::Step : 0;
        if (bindBreakTimer >= BindBreakTimeout) BreakBind();
    }
    void OfferToBind() {
        const CameraRayResult focus = gameCamera->GetCameraFocus();
        const float now = static_cast<float>(GetTime().Now());
        if (focus.Time > lastFocusTime && focus.HittedId != CameraRayResult::Nobody) {
            lastFocusTime = focus.Time;
            if (focus.HittedId != bindedId && FindByAttached(focus.HittedId)) {
                toBindId = focus.HittedId;
                lastFocusedObjectTime = now;
            }
        }
        if (now - lastFocusedObjectTime >= ButtonTimeout) toBindId = Nothing;
    }

    void OnBind(float value) {
        if (value < 1 || toBindId == Nothing) return;
        if (bindedId != Nothing) BreakBind();
        Bind(std::exchange(toBindId, Nothing), true);
    }
    void OnUnbind(float value) {
        if (value >= 1 && bindedId != Nothing) BreakBind();
    }
    void Bind(int targetId, bool playFX) {
        const AerostatStatus* const status = FindByAttached(targetId);
        if (!status || !status->Mover->GetAttachPoint(targetId).attachedTransform) return;
        bindedId = targetId;
        bindBreakTimer = 0;
        playerRope->Owner().SetActive(true);
        if (!playFX) return;
        soundManager->Play("Attack/Aerostat/ShootRope", Muzzle());
        gameplayTrackingManager->TrackEvent(TrackingId::AerostatTied, 1);
        questManager->GetActionReceiver().AerostatBind(targetId);
    }
    void BreakBind() {
        if (bindedId == Nothing) return;
        if (const std::optional<Vec3> tiePoint = TiePoint()) {
            ropeBreakVFXParameters.Set(Muzzle(), *tiePoint - Muzzle());
            vfxManager->EmitEffect(ropeBreakVFXParameters);
            soundManager->Play("Attack/Aerostat/ShootRope", Muzzle());
        }
        const int released = std::exchange(bindedId, Nothing);
        questManager->GetActionReceiver().AerostatBrakeBind(released);
        if (const AerostatStatus* const status = FindByAttached(released)) status->Mover->StopFollow(released);
        playerRope->SetPoints({});
        playerRope->Owner().SetActive(false);
    }
};

}  // namespace Vontra::Zan::Mission::Aerostat
