#include <stdexcept>

#include "combat/battlefield/IBattlefieldManager.h"
#include "combat/camera/CameraFocusParameters.h"
#include "combat/camera/ICameraManager.h"
#include "combat/universaldialing/ISourceWithID.h"
#include "engine/math/Scalar.h"
#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "npc/INPCManager.h"
#include "npc/police/IPoliceManager.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/actors/IDefaultPlayerActor.h"
#include "player/actors/IPlayerActorWithVehicle.h"
#include "player/exp/IExpManager.h"
#include "player/manager/IPlayerManager.h"
#include "player/manager/PlayerBody.h"
#include "player/manager/PlayerRespawnContext.h"
#include "player/manager/PlayerVitals.h"
#include "player/shoot/IPlayerShootManager.h"
#include "progression/buildings/IBuildingManager.h"
#include "quests/questmanager/IQuestAction.h"
#include "quests/questmanager/IQuestManager.h"
#include "services/factmanager/IFactManager.h"
#include "services/items/ItemInfo.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/timescale/ITimeScaleManager.h"
#include "services/timetracking/IGameplayTrackingManager.h"
#include "ui/hud/ICommonGameView.h"
#include "ui/hud/IGameMessages.h"
#include "ui/hud/IYouDiedView.h"
#include "vehicles/car/ICarPlayerActor.h"
#include "world/map/IMapMarks.h"
#include "world/map/MapPlacesHelper.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::Zan::Mission::Player {

/// The player: what happens to him, how he dies, and where he finds himself after that.
class PlayerManager final : public Component,
                            public PlayerVitals,
                            public PlayerBody,
                            public virtual IPlayerManager,
                            public virtual IPostResolved,
                            public ITimeScaleChanger,
                            public ISoundPauseChanger {
    COMPONENT()
    PlaceType FIELD(defaultSpawnPlace);
    float FIELD(resurrectTime, 5, "s", {0, 60});

    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<IMapMarks> mapMarks;
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<IExpManager> expManager;
    Inject<IQuestManager> questManager;
    Inject<IGameMessages> gameMessages;
    Inject<ISoundManager> soundManager;
    Inject<IYouDiedView> youDiedView;
    Inject<ICommonGameView> commonGameView;
    Inject<IBattlefieldManager> battlefieldManager;
    Inject<INPCManager> npcManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<ISectorManager> sectorManager;
    Inject<IPlayerShootManager> playerShootManager;
    Inject<ILocationLimiterManager> locationLimiterManager;
    Inject<IFactManager> factManager;
    Inject<IInventoryManager> inventoryManager;
    Inject<IPoliceManager> policeManager;
    Inject<IBuildingManager> buildingManager;
    Inject<ICameraManager> cameraManager;

    int playerID = -1;
    bool isDead = false;
    double dieTime = 0;  // s
    Respawn::PlayerRespawnContext respawnContext;

    /// Whoever has the player as his neighbour starts after him.
    const TypeList* PostResolveDependency() const override { return Dependencies<IPoolManager>(); }

    void PostResolved() override {
        StartVitals(GetTime());
        playerID = runtimeGeneratorID->GetUniqueID();
        StartBody(Owner(), playerID);
        timeScaleManager->Pause(*this);  // until there is ground below his feet
        loadSceneManager->AddListener<LoadSceneEvent>(On<&PlayerManager::OnSceneLoaded>(this));
        inventoryManager->AddListener<ChangeCurrentWeaponEvent>(On<&PlayerManager::OnWeaponChanged>(this));
        inventoryManager->AddListener<ChangeClothEvent>(On<&PlayerManager::DressPlayerModel>(this));
        inventoryManager->AddListener<ChangeAmmoCountEvent>(On<&PlayerManager::ShowRound>(this));
        skinManager->AddListener<SkinEvent>(On<&PlayerManager::OnSkinChanged>(this));
        statsManager->AddListener<StatsRecalculateEvent>(On<&PlayerManager::RefreshStats>(this));
        expManager->AddListener<PlayerLevelUpEvent>(On<&PlayerManager::OnLevelUp>(this));
        const Transform& place = GetCurrentPlayerPresenter().GetTransform().Pose();
        SetMapIcon(place.Position(), place.Rotation());
        mapMarks->SetCenterTarget(playerID);
        gameplayTrackingManager->PlayerPosition(place.Position());
    }

    void OnSceneLoaded(const SceneEventParametrs& parameters) {
        const SceneContainer* const container = parameters.sceneContainer;
        if (!container || container->sceneType != SceneType::Location) return;
        const auto* const places = FindComponentAnywhere<MapPlacesHelper>(GetWorld(), Inactive::Included);
        if (!places) {
            throw std::runtime_error("Not found places helper for location scene '" + container->SceneName + "'");
        }
        respawnContext.Init(*places, places->GetMapPlacePoint(defaultSpawnPlace));
        PutAtRespawnPoint();
        timeScaleManager->Resume(*this);
        locationLimiterManager->RecalculateSubLocations();
        sectorManager->UpdateActiveSectorsNow();
    }

    void PutAtRespawnPoint() {
        const Transform& point = respawnContext.GetActualRespawnPoint(buildingManager->GetCurrentHomeName()).Pose();
        GetCurrentPlayerPresenter().GetTransform().Pose().SetPose(point.Position(), point.Rotation());
        cameraManager->FocusOnTarget({.TargetDirection = point.Rotation() * Vec3::Forward()});
    }

    void OnLevelUp() {
        ApplyGodModeEffect();
        HealPlayer(GetPlayerMaxHP());
    }

    void OnFrame() override {
        constexpr float Abyss = -60;  // m: whoever has left the world doesn't come back
        const Vec3 position = GetPlayerPosition();
        if (!isDead && position.y < Abyss) Die();
        SetMapIcon(position, currentActorProcessor->GetPlayerRotation());
        if (isDead && GetTime().Now() - dieTime > resurrectTime) Resurrect();
        Regenerate(currentActorProcessor->CurrentActorCanRegenStamina());
        gameplayTrackingManager->PlayerPosition(position);
    }
    void SetMapIcon(Vec3 position, Quat rotation) {
        mapMarks->SetMapIcon(playerID, MapIconType::PlayerIcon, position, rotation, MapIconTemplateType::Common);
    }

    int GetPlayerID() const override { return playerID; }
    bool IsContainsID(int id) const override { return id == playerID; }
    Vec3 GetPlayerPosition() const override { return currentActorProcessor->GetPlayerPosition(); }
    Vec3 GetPlayerVelocity() const override { return currentActorProcessor->GetPlayerVelocity(); }
    Object* GetNPCTargetTransform() const override { return currentActorProcessor->GetNPCTargetTransform(); }
    Vec3 GetNPCTargetOffset() const override { return currentActorProcessor->GetNPCTargetOffset(); }
    bool IsPlayerCarDrive() const override { return currentActorProcessor->IsPlayerCarDrive(); }
    bool IsCarIDPlayer(int ID, bool checkLastVehicle) const override {
        return currentActorProcessor->IsCarIDPlayer(ID, checkLastVehicle);
    }
    void SetCarRemovableInactiveSector(int idCar, bool removable) override {
        IPlayerActorWithVehicle* const actor = currentActorProcessor->GetCurrentActorWithVehicle();
        if (actor) actor->SetCarRemovableInactiveSector(idCar, removable);
    }
    bool IsAttacking() const override {
        if (playerShootManager->IsShooting()) return true;
        const auto* const onFoot = dynamic_cast<IDefaultPlayerActor*>(currentActorProcessor->GetCurrentActor());
        return onFoot && onFoot->IsAttacking();
    }
    float GetPlayerPower() const override {
        const IPlayerActor* const actor = currentActorProcessor->GetCurrentActor();
        const auto power = actor ? actor->IsHaveSpecificPlayerPower() : std::nullopt;
        return Max(1, power ? *power : statsManager->GetStatValue(StatTypes::PlayerPower));
    }

    bool IsCanTeleportPlayer(Vec3 position, Quat rotation, bool isForceTeleport) const override {
        return respawnContext.HasLocation() &&
               currentActorProcessor->IsCanTeleportPlayer(position, rotation, isForceTeleport) &&
               locationLimiterManager->IsAvailablePointForPlayer(position);
    }
    bool TeleportPlayer(Vec3 position, Quat rotation, bool isForceTeleport) override {
        const bool isThere = locationLimiterManager->IsAvailablePointForPlayer(position) &&
                             currentActorProcessor->TeleportPlayer(position, rotation, isForceTeleport);
        if (isThere) locationLimiterManager->RecalculateSubLocations();
        PlayerEventParametrs parametrs;
        parametrs.TeleportParametrs = {GetPlayerPosition()};
        RaiseEvent<PlayerTeleportedEvent>(parametrs);
        return isThere;
    }

    void PresenterRedress() override { currentActorProcessor->OnRedressFinished(); }
    void PresenterEnterInTrigger(Collider& collider) override {
        currentActorProcessor->PlayerTriggerEnter(collider);
        RaiseEvent<PlayerTriggerEnterEvent>(AboutTrigger(collider));
    }
    void PresenterExitFromTrigger(Collider& collider) override {
        currentActorProcessor->PlayerTriggerExit(collider);
        RaiseEvent<PlayerTriggerExitEvent>(AboutTrigger(collider));
    }
    static PlayerEventParametrs AboutTrigger(Collider& collider) {
        PlayerEventParametrs parametrs;
        parametrs.TriggerParametrs = {&collider, FindComponent<ISourceWithID>(collider.Owner())};
        return parametrs;
    }

    void Hit(int ownerID, int otherID, float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir,
             BodyPartType) override {
        if (ownerID != playerID || otherID == playerID) return;
        const float reduced = damage * DamageShare(damageType);
        Take({reduced, Now(), hitPos, hitDir, damageType, otherID});
        currentActorProcessor->PlayerHit(reduced, damageType, hitPos, hitDir);
        gameMessages->EmitUIBlood();
    }
    void HitMelee(int ownerID, int otherID, float damage, Vec3 hitPosition, Vec3 hitDirection,
                  DamageType damageType) override {
        if (ownerID != playerID || otherID == playerID) return;
        Take({damage, Now(), hitPosition, hitDirection, damageType, otherID});
        gameMessages->EmitUIBlood();
        currentActorProcessor->PlayerHit(damage, damageType, hitPosition, {});
    }
    void Explode(int id, int initiatorID, Vec3 closestPoint, Vec3 explosionDirection, float damage,
                 DamageType damageType, float force, ForceMode forceMode) override {
        if (id != playerID) return;
        currentActorProcessor->PlayerExplode(explosionDirection, damageType, force, forceMode);
        Take({damage * DamageShareOf(StatTypes::ExplosionDefence), Now(), closestPoint, explosionDirection, damageType,
              initiatorID});
    }
    bool NeedDefferedExplodeDamage() const override { return false; }
    void HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType, Vec3 closestPoint,
                       bool dropToRagdoll, Vec3 hitForce) override {
        if (targetID != playerID) return;
        if (dropToRagdoll) {
            currentActorProcessor->PlayerExplode(hitForce.Normalized(), damageType, hitForce.Length(),
                                                 ForceMode::Impulse);
        }
        const float reduced = damage * DamageShare(damageType);
        Take({reduced, Now(), closestPoint, {}, damageType, zoneOwnerID});
        currentActorProcessor->PlayerHit(reduced, damageType, closestPoint, Vec3::Up());
        gameMessages->EmitUIBlood();
    }
    bool IsHitTargetLivelyAndNotDead(int, Vec3, Vec3) override { return true; }
    void ApplyJumperForce(int, Vec3 force) override { currentActorProcessor->PlayerStepOnJumper(force); }
    void CollisionEnter(int ownerID, int otherID, const Collision& collision) override {
        if (ownerID == playerID && otherID != playerID) {
            currentActorProcessor->PlayerEnterInCollision(ownerID, otherID, collision);
        }
    }
    float Now() const { return static_cast<float>(GetTime().Now()); }
    /// First who it was: he may die of it.
    void Take(const LastHit& hit) {
        RecordLastHit(hit);
        respawnContext.RecordPlayerHit(hit.DamageType, policeManager->IsIDCop(hit.ID));
        TakeDamage(hit.Damage);
    }

    bool IsAlive() const override { return !isDead; }
    bool IsSaved() override {
        return inventoryManager->TryToUseUsable(ItemNames::SmallMedkit) || dontDieManager->TrySavePlayer([this] {
            if (!IsSavedByQuest()) Die();
        }) || IsSavedByQuest();
    }
    bool IsSavedByQuest() {
        return questManager->TryToSavePlayer([this] { Die(); });
    }

    void Die() override {
        if (isDead) return;
        gameplayTrackingManager->TrackEvent(TrackingId::PlayerDied, 1);
        SilenceWarnings();
        soundManager->Play("Player/Death");
        isDead = true;
        dieTime = GetTime().Now();
        const bool dieInCar = dynamic_cast<ICarPlayerActor*>(currentActorProcessor->GetCurrentActor());
        currentActorProcessor->PlayerDie();
        ChangeArmor(-GetPlayerMaxArmor());
        questManager->GetActionReceiver().PlayerWasDie();
        commonGameView->Close();
        respawnContext.IsArrest() ? youDiedView->OpenForArrest() : youDiedView->Open();
        soundManager->SetPause(*this, true);
        timeScaleManager->ReduceTimeScale(*this);
        RaiseEvent<PlayerDieEvent>({});
        factManager->SendEvent(PlayerDieContainer{playerID, GetLastHit().ID, GetLastHit().DamageType, dieInCar});
    }
    void CallDie() override {
        respawnContext.RecordPlayerHit(DamageType::Simple, false);
        RecordLastHit({0, static_cast<float>(dieTime), {}, {}, DamageType::Simple, 0});
        ChangeArmor(-GetPlayerMaxArmor());
        ChangeHP(-GetPlayerMaxHP(), DeathChecks::Forbidden);
        currentActorProcessor->PlayerHit(GetPlayerMaxHP(), DamageType::Simple, {}, {});
    }

    void Resurrect() override {
        isDead = false;
        ChangeHP(GetPlayerMaxHP(), DeathChecks::Allowed);
        ChangeStamina(GetPlayerMaxStamina());
        currentActorProcessor->PlayerResurrect();
        if (Body* const body = GetCurrentPlayerPresenter().GetRigidbody()) body->SetVelocity({});
        PutAtRespawnPoint();
        locationLimiterManager->RecalculateSubLocations();
        timeScaleManager->Resume(*this);
        youDiedView->Close();
        commonGameView->Open();
        soundManager->SetPause(*this, false);
        battlefieldManager->ResetAllBattlefields();
        npcManager->RemoveAllNotQuestActorNPC();
        sectorManager->UpdateActiveSectorsNow();
        RaiseEvent<PlayerRessurectEvent>({});
    }
};

}  // namespace Vontra::Zan::Mission::Player
