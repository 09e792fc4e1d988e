/*
 * Presents the scene object named "Player" as a living, unharmed player on foot. Position and NPC
 * target come from that object, looked up at each call; the vital figures are constants, and
 * damage, healing and weapon calls change nothing. After resolving, it registers itself with the
 * panel manager and waits for a location to load before activating the object.
 */
#include "core/Manager.h"
#include "engine/objects/Scene.h"
#include "player/manager/IPlayerManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/panelmanager/IPanelManager.h"

namespace Vontra::StandIns {

/// The player is a man who strolls about, and nothing happens to him.
class PlayerManager final : public Component, public virtual IPlayerManager, public virtual IPostResolved {
    COMPONENT()

    Inject<IPanelManager> panelManager;
    Inject<ILoadSceneManager> loadSceneManager;

    void PostResolved() override {
        // Passes a reference to this component, so panels ask it directly about the player.
        panelManager->SetUpPlayerManager(*this);
        loadSceneManager->AddListener<LoadSceneEvent>(On<&PlayerManager::SceneLoad>(this), EventContextType::Scene);
    }
    void SceneLoad(const SceneEventParametrs& parameters) {
        // Only a scene of the Location type counts as ground to stand on; activating the player
        // for another scene could leave him with nothing beneath him.
        const bool isGround = parameters.sceneContainer && parameters.sceneContainer->sceneType == SceneType::Location;
        if (isGround && Body()) Body()->SetActive(true);
    }
    // Null when the scene has no such object. Position falls back to a default Vec3, but
    // GetNPCTargetTransform passes the null on to its caller.
    Object* Body() const { return Owner().GetScene().Find("Player"); }

    int GetPlayerID() const override { return 0; }
    // False for 0 too, although GetPlayerID returns it.
    bool IsContainsID(int) const override { return false; }
    bool IsAlive() const override { return true; }
    Vec3 GetPlayerPosition() const override { return Body() ? Body()->Pose().Position() : Vec3(); }
    Vec3 GetPlayerVelocity() const override { return {}; }
    Object* GetNPCTargetTransform() const override { return Body(); }
    Vec3 GetNPCTargetOffset() const override { return {}; }
    bool IsAttacking() const override { return false; }
    bool IsCarIDPlayer(int, bool) const override { return false; }
    bool IsPlayerCarDrive() const override { return false; }
    void SetCarRemovableInactiveSector(int, bool) override {}
    bool IsCanTeleportPlayer(Vec3, Quat, bool) const override { return false; }
    // The player stays where he is; false tells the caller that no teleport took place.
    bool TeleportPlayer(Vec3, Quat, bool) override { return false; }

    // Health is 100 of 100, a full bar, while armor is 0 of 100, an empty one. Hits and healing
    // never move these figures.
    float GetPlayerHP() const override { return 100; }
    float GetPlayerMaxHP() const override { return 100; }
    float GetPlayerArmor() const override { return 0; }
    float GetPlayerMaxArmor() const override { return 100; }
    float GetPlayerStamina() const override { return 100; }
    float GetPlayerMaxStamina() const override { return 100; }
    float GetPlayerPower() const override { return 1; }
    void HealPlayer(float) override {}
    void AddArmor(float) override {}
    void FreezeHp(bool) override {}
    // Stays true even after FreezeHp(false), in keeping with health that can't change.
    bool IsHpFrozen() const override { return true; }
    void FreezeStamina(bool) override {}
    // Every action is affordable, because ConfirmStaminaAction takes nothing away.
    bool IsEnoughStaminaForAction(StaminaActionType) const override { return true; }
    void ConfirmStaminaAction(StaminaActionType) override {}
    bool IsExhausted() const override { return false; }
    void CallDie() override {}
    void Resurrect() override {}

    void SpawnPlayerOnTransform(const Object&) override {}
    // A reference can't be null, so throwing is the only way to say there is no presenter. Callers
    // must not reach this in normal play.
    IPlayerPresenter& GetCurrentPlayerPresenter() const override {
        throw std::logic_error("the player has no presenter yet");
    }
    // Throws as well, through the getter, whatever type is requested.
    IPlayerPresenter& ChangePlayerPresenter(const std::type_info&) override { return GetCurrentPlayerPresenter(); }
    void PresenterEnterInTrigger(Collider&) override {}
    void PresenterExitFromTrigger(Collider&) override {}
    void DressPlayerModel() override {}
    void PresenterRedress() override {}
    void SetCurrentWeaponModel() override {}
    std::string GetCurrentWeaponName() const override { return {}; }
    void ApplyGodModeEffect() override {}
    LayerMask GetGroundedLayerMask() const override { return LayerMask::Visible(); }

    void Hit(int, int, float, DamageType, Vec3, Vec3, BodyPartType) override {}
    // Agrees with IsAlive: the player remains a valid target, though Hit has no effect on him.
    bool IsHitTargetLivelyAndNotDead(int, Vec3, Vec3) override { return true; }
    void CollisionEnter(int, int, const Collision&) override {}
    void Explode(int, int, Vec3, Vec3, float, DamageType, float, ForceMode) override {}
    bool NeedDefferedExplodeDamage() const override { return false; }
    void HitMelee(int, int, float, Vec3, Vec3, DamageType) override {}
    void ApplyJumperForce(int, Vec3) override {}
    void HitByVoidZone(int, int, float, DamageType, Vec3, bool, Vec3) override {}
};

}  // namespace Vontra::StandIns
