#include <algorithm>
#include <deque>
#include <map>

#include "combat/explosion/IExplodableManager.h"
#include "combat/explosion/IExplosionManager.h"
#include "combat/statuseffects/Flames.h"
#include "combat/statuseffects/IStatusEffectReceiverManager.h"
#include "combat/statuseffects/StatusEffectStuff.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IKickableManager.h"
#include "combat/universaldialing/IMeleeHitReceiverManager.h"
#include "combat/universaldialing/IRopeDraggableManager.h"
#include "combat/universaldialing/ITelekinesisReactable.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "combat/voidzone/IVoidZoneReactable.h"
#include "core/Manager.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Time.h"
#include "engine/physics/Body.h"
#include "player/manager/IPlayerManager.h"
#include "services/achievements/IAchievementManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/factmanager/IFactManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/sound/ISoundManager.h"
#include "services/timetracking/IGameplayTrackingManager.h"
#include "services/vfx/IVFXManager.h"
#include "services/vfx/VFXParameters.h"
#include "world/balloons/AerostatMover.h"
#include "world/pdo/HittablePseudoDynamicObject.h"
#include "world/pdo/IPDOManager.h"
#include "world/pickups/IPickupManager.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::Zan::Mission::PDOManager {

namespace {

struct Deeds {
    const char* name;
    AchievementType knockedDown, kicked;
};
constexpr Deeds DeedsWith[] = {
    {"PDO/Pillar", AchievementType::KnockDownPillars, AchievementType::KickPillars},
    {"PDO/TrashCan", AchievementType::KnockDownTrashCans, AchievementType::kickTrashCans},
    {"PDO/Fence", AchievementType::KnockDownFences, AchievementType::KickFences},
};

Vec3 MiddleOf(const std::vector<CollisionPoint>& points) {
    Vec3 sum;
    for (const CollisionPoint& each : points) sum += each.point;
    return sum / static_cast<float>(points.size());
}

}  // namespace

class PDOManager final : public Component,
                         public virtual IPDOManager,
                         public virtual IHitReceiverManager,
                         public virtual IMeleeHitReceiverManager,
                         public virtual IExplodableManager,
                         public virtual IKickableManager,
                         public virtual IRopeDraggableManager,
                         public virtual ITelekinesisReactable,
                         public virtual IVoidZoneReactable,
                         public virtual IStatusEffectReceiverManager,
                         public virtual IPostResolved,
                         public Aerostat::AerostatMover,
                         public IPDOReceiver {
    COMPONENT()

    static constexpr float HitKickForce = 300;    // N·s
    static constexpr double CheckPeriod = 0.1;    // s
    static constexpr int MostToggledInStep = 20;  // a sector that wakes up may have hundreds

    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ISectorManager> sectorManager;
    Inject<IVFXManager> vfxManager;
    Inject<ISoundManager> soundManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<IRuntimeGeneratorID> idGenerator;
    Inject<IFactManager> factManager;
    Inject<IUniversalDialer> universalDialer;
    Inject<IExplosionManager> explosionManager;
    Inject<IPlayerManager> playerManager;
    Inject<IPickupManager> pickupManager;
    Inject<IAchievementManager> achievementManager;
    Inject<Random> random;
    Flames flames;

    using PDOs = std::vector<Ref<PseudoDynamicObject>>;
    std::map<int, Ref<PseudoDynamicObject>> objectsById;
    std::map<int, PDOs> objectsBySectors;  // by their homes
    PDOs dynamicPDOs;
    struct ToToggle {
        Ref<PseudoDynamicObject> pdo;
        bool status;
    };
    std::deque<ToToggle> toToggle;
    mutable std::map<int, Controller> aerostatControllers;  // of those that hang on a balloon, by their ids
    double lastCheck = 0;                                   // s
    size_t checkedDynamicPDOIndex = 0;

    void PostResolved() override {
        loadSceneManager->AddListener<LoadSceneEvent>(On<&PDOManager::OnSceneLoad>(this));
        loadSceneManager->AddListener<BeforeUnloadSceneEvent>(On<&PDOManager::OnSceneUnload>(this));
        sectorManager->AddListener<SectorActivateEvent>(On<&PDOManager::OnSectorActivate>(this));
        sectorManager->AddListener<SectorDeactivateEvent>(On<&PDOManager::OnSectorDeactivate>(this));
    }

    // --- Where they stand

    static bool IsOfType(const SceneEventParametrs& parameters, SceneType type) {
        return parameters.sceneContainer && parameters.sceneContainer->sceneType == type;
    }
    void OnSceneLoad(const SceneEventParametrs& parameters) {
        const bool hasThem = IsOfType(parameters, SceneType::Location) || IsOfType(parameters, SceneType::SubLocation);
        if (!hasThem || !parameters.scene) return;
        const std::vector<Object*> roots = parameters.scene->Roots();  // props become roots too
        for (Object* root : roots) {
            if (auto* const helper = FindComponent<PDOHelper>(*root)) AddPDOs(helper->GetAllObjects());
        }
    }
    void OnSceneUnload(const SceneEventParametrs& parameters) {
        if (!IsOfType(parameters, SceneType::SubLocation)) return;
        PDOs gone;
        for (const auto& [id, pdo] : objectsById) {
            if (pdo && &pdo->Owner().GetScene() == parameters.scene) gone.push_back(pdo);
        }
        for (const Ref<PseudoDynamicObject>& pdo : gone) RemovePDO(*pdo);
    }

    void AddPDOs(const PDOs& pdos) override {
        const std::vector<int> active = sectorManager->GetAllActiveSectors();
        for (const Ref<PseudoDynamicObject>& pdo : pdos) {
            if (!pdo) continue;
            const int sector = sectorManager->FindSector(pdo->Pose().Position());
            pdo->SetUpPDO({*this, *universalDialer, *idGenerator, *explosionManager, *vfxManager, *soundManager,
                           *pickupManager, *random});
            pdo->SpawnSector = sector;
            objectsBySectors[sector].push_back(pdo);
            objectsById[pdo->ID()] = pdo;
            pdo->TogglePDO(false);
            if (std::ranges::find(active, sector) != active.end()) toToggle.push_back({pdo, true});
        }
    }
    void RemoveDPOs(const PDOs& pdos) override {
        for (const Ref<PseudoDynamicObject>& pdo : pdos) {
            if (!pdo) continue;
            pdo->TogglePDO(false);
            RemovePDO(*pdo);
            pdo->Owner().Destroy();
        }
    }
    void RemovePDO(PseudoDynamicObject& pdo) {
        BlowBallon(pdo.ID());
        std::erase(dynamicPDOs, Ref(&pdo));
        std::erase(objectsBySectors[pdo.SpawnSector], Ref(&pdo));
        objectsById.erase(pdo.ID());
    }

    void OnSectorActivate(const SectorEventParametrs& parameters) { Toggle(parameters.Sectors, true); }
    void OnSectorDeactivate(const SectorEventParametrs& parameters) { Toggle(parameters.Sectors, false); }
    void Toggle(const std::vector<int>& sectors, bool status) {
        for (const int sector : sectors) {
            const auto found = objectsBySectors.find(sector);
            if (found == objectsBySectors.end()) continue;
            for (const Ref<PseudoDynamicObject>& pdo : found->second) toToggle.push_back({pdo, status});
        }
    }

    void OnStep() override {
        for (int i = 0; i < MostToggledInStep && !toToggle.empty(); ++i) {
            const ToToggle next = toToggle.front();
            toToggle.pop_front();
            if (next.pdo && !next.pdo->IsAlreadyDynamic()) next.pdo->TogglePDO(next.status);
        }
        for (const auto& [id, controller] : aerostatControllers) controller->ProceedFixedUpdate();
        if (GetTime().Now() - lastCheck < CheckPeriod) return;
        lastCheck = GetTime().Now();
        CheckDynamicPDO();
    }
    /// One at a time: who lies where the city sleeps goes home.
    void CheckDynamicPDO() {
        if (dynamicPDOs.empty()) return;
        checkedDynamicPDOIndex = (checkedDynamicPDOIndex + 1) % dynamicPDOs.size();
        PseudoDynamicObject* const pdo = dynamicPDOs[checkedDynamicPDOIndex].Get();
        if (pdo && !sectorManager->IsInActiveSector(pdo->Pose().Position())) pdo->TogglePDO(false);
    }

    void OnTogglePDO(PseudoDynamicObject& pdo, bool status) override {
        if (status) return;
        BlowBallon(pdo.ID());
        std::erase(dynamicPDOs, Ref(&pdo));
    }
    void OnPDOBecomeDynamic(PseudoDynamicObject& pdo) override {
        dynamicPDOs.emplace_back(&pdo);
        for (const Deeds& each : DeedsWith) {
            if (pdo.NameForAchievements() == each.name) achievementManager->SendEvent(each.knockedDown, 1);
        }
    }
    void OnPDOLooted() override {
        achievementManager->SendEvent(AchievementType::LootChest, 1);
        factManager->SendEvent(ChestOpened{});
    }

    // --- What is done to them

    bool IsContainsID(int id) const override { return objectsById.contains(id); }
    /// Null for what is not there now, too: the later pellets of a shot don't hit what the first has blown up.
    PseudoDynamicObject* Find(int id) const {
        const auto found = objectsById.find(id);
        PseudoDynamicObject* const pdo = found == objectsById.end() ? nullptr : found->second.Get();
        return pdo && pdo->IsShown() ? pdo : nullptr;
    }
    PseudoDynamicObject* FindMoving(int id) const {
        PseudoDynamicObject* const pdo = Find(id);
        if (pdo) pdo->SetUpRigidBody();
        return pdo;
    }
    static void Push(const PseudoDynamicObject& pdo, Vec3 impulse, Vec3 point, ForceMode mode = ForceMode::Impulse) {
        if (Body* const body = pdo.RigidbodyInstance()) body->AddForceAt(impulse, point, mode);
    }
    static void Hurt(PseudoDynamicObject& pdo, int otherID, float damage, DamageType damageType, Vec3 hitPos,
                     Vec3 hitDir) {
        auto* const hittable = dynamic_cast<HittablePseudoDynamicObject*>(&pdo);
        if (hittable) hittable->Hit(otherID, damage, damageType, hitPos, hitDir);
    }

    void ClearAreaFromObject(int idObject, Vec3, float, bool forceClear) override {
        PseudoDynamicObject* const pdo = Find(idObject);
        if (pdo && (forceClear || pdo->IsAlreadyDynamic())) pdo->TogglePDO(false);
    }

    void CollisionEnter(int ownerID, int otherID, const Collision& collision) override {
        PseudoDynamicObject* const pdo = Find(ownerID);
        if (!pdo) return;
        if (playerManager->IsContainsID(otherID) || playerManager->IsCarIDPlayer(otherID, false)) {
            factManager->SendEvent(PDOKnockedDown{});
        }
        pdo->SetUpRigidBody();
        gameplayTrackingManager->TrackEvent(TrackingId::PDOMoved, 1);
        const Vec3 velocity = collision.relativeVelocity;
        if (collision.otherBody) {  // as if both had been free all the time
            const float own = static_cast<float>(pdo->BodyMass()), other = collision.otherBody->Mass();
            Push(*pdo, velocity * (other / (own + other) * own), MiddleOf(collision.points));
            if (!collision.otherBody->IsKinematic()) {
                collision.otherBody->SetVelocity(velocity * ((other - own) / (own + other)));
            }
        }
        const CollisionPoint& first = collision.points.front();
        Hurt(*pdo, otherID, std::fabs(Dot(velocity, first.normal)), DamageType::Collision, first.point, first.normal);
    }

    void Hit(int ownerID, int otherID, float damage, DamageType damageType, Vec3 hitPos, Vec3 hitDir,
             BodyPartType) override {
        PseudoDynamicObject* const pdo = Find(ownerID);
        if (!pdo) return;
        Hurt(*pdo, otherID, damage, damageType, hitPos, hitDir);
        if (damageType == DamageType::Bullet) Push(*pdo, hitDir.Normalized() * HitKickForce, hitPos);
    }
    bool IsHitTargetLivelyAndNotDead(int, Vec3, Vec3) override { return false; }

    void HitMelee(int ownerID, int otherID, float damage, Vec3 hitPosition, Vec3 hitDirection,
                  DamageType damageType) override {
        if (auto* const pdo = Find(ownerID)) Hurt(*pdo, otherID, damage, damageType, hitPosition, hitDirection);
    }

    void Explode(int id, int initiatorID, Vec3 closestPoint, Vec3 explosionDirection, float damage,
                 DamageType damageType, float force, ForceMode applyForceMode) override {
        PseudoDynamicObject* const pdo = FindMoving(id);
        if (!pdo) return;
        if (Body* const body = pdo->RigidbodyInstance()) body->AddForce(explosionDirection * force, applyForceMode);
        Hurt(*pdo, initiatorID, damage, damageType, closestPoint, explosionDirection);
    }
    bool NeedDefferedExplodeDamage() const override { return false; }

    EntityType GetTargetType() const override { return EntityType::PDO; }
    void Kick(int id, float damage, float force, Vec3 kickPos, Vec3 kickDir) override {
        PseudoDynamicObject* const pdo = FindMoving(id);
        if (!pdo) return;
        const std::string name = pdo->NameForAchievements();
        Hurt(*pdo, playerManager->GetPlayerID(), damage, DamageType::Blunt, kickPos, kickDir);
        Push(*pdo, kickDir * force, kickPos);
        for (const Deeds& each : DeedsWith) {
            if (name == each.name) achievementManager->SendEvent(each.kicked, 1);
        }
    }
    Object* Drag(int id, Vec3 direction, float force) override {
        PseudoDynamicObject* const pdo = FindMoving(id);
        if (!pdo) return nullptr;
        Push(*pdo, direction * force, pdo->Pose().Position(), ForceMode::VelocityChange);
        return &pdo->Owner();
    }

    Controller* ControllerOf(int id) const override {
        const auto found = aerostatControllers.find(id);
        return found == aerostatControllers.end() ? nullptr : &found->second;
    }
    void AttachAerostat(int targetID, Vec3 worldAttachPoint) override {
        constexpr Aerostat::AerostatPower Power{2, 2};
        PseudoDynamicObject* const pdo = ControllerOf(targetID) ? nullptr : FindMoving(targetID);
        if (!pdo || !pdo->RigidbodyInstance()) return;
        aerostatControllers[targetID];
        Hang(targetID, *pdo->RigidbodyInstance(), worldAttachPoint, Power);
    }
    void BlowBallon(int attachedObjectId) override {
        AerostatMover::BlowBallon(attachedObjectId);
        aerostatControllers.erase(attachedObjectId);
    }
    float GetBallonHeight() const override { return Aerostat::AerostatHeights::PDOHeight; }

    void Grab(int id, Vec3 velocity) override {
        PseudoDynamicObject* const pdo = FindMoving(id);
        Body* const body = pdo ? pdo->RigidbodyInstance() : nullptr;
        if (!body) return;
        body->SetDetection(CollisionDetection::Continuous);
        body->SetVelocity(velocity);
    }
    void GrabEnd(int id) override {
        const PseudoDynamicObject* const pdo = Find(id);
        if (pdo && pdo->RigidbodyInstance()) pdo->RigidbodyInstance()->SetDetection(CollisionDetection::Discrete);
    }
    Object* GetTransformForGrab(int id) override {
        PseudoDynamicObject* const pdo = Find(id);
        return pdo ? &pdo->Owner() : nullptr;
    }

    void HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType, Vec3 closestPoint,
                       bool dropToRagdoll, Vec3 hitForce) override {
        PseudoDynamicObject* const pdo = dropToRagdoll ? FindMoving(targetID) : Find(targetID);
        if (!pdo) return;
        Hurt(*pdo, zoneOwnerID, damage, damageType, closestPoint, hitForce.Normalized());
        if (dropToRagdoll) Push(*pdo, hitForce, closestPoint);
    }

    void UpdateStatusEffect(StatusEffectStuff& stuff) override {
        if (PseudoDynamicObject* const pdo = Find(stuff.TargetID)) flames.Show(stuff, &pdo->Owner());
    }
    void RemoveStatusEffect(StatusEffectStuff& stuff) override { flames.PutOut(stuff); }
};

}  // namespace Vontra::Zan::Mission::PDOManager
