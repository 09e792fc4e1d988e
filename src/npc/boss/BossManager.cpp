#include <algorithm>

#include "combat/camera/ICameraManager.h"
#include "combat/explosion/IExplodableManager.h"
#include "combat/statuseffects/IStatusEffectReceiverManager.h"
#include "combat/universaldialing/ICollisionEnterManager.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IKickableManager.h"
#include "combat/universaldialing/IMeleeHitReceiverManager.h"
#include "combat/voidzone/IVoidZoneManager.h"
#include "combat/voidzone/IVoidZoneReactable.h"
#include "combat/weapon/WeaponInfo.h"
#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/NavAgent.h"
#include "npc/IFightTargets.h"
#include "npc/INPCManager.h"
#include "npc/boss/IBossManager.h"
#include "npc/boss/TransformerBossController.h"
#include "npc/boss/mind/BossBehaviourController.h"
#include "npc/shoot/INPCShootManager.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/inventory/IInventoryManager.h"
#include "player/manager/IPlayerManager.h"
#include "quests/questmanager/IQuestAction.h"
#include "quests/questmanager/IQuestManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/factmanager/IFactManager.h"
#include "services/sound/ISoundManager.h"
#include "services/vfx/IVFXManager.h"
#include "ui/hud/ICommonGameUIController.h"
#include "world/targetmark/ITargetMarkManager.h"

namespace Vontra::Zan::Mission::Boss {

namespace {

struct BossContainer {
    Boss::BossStatus BossStatus;
    std::unique_ptr<BaseBossController> Controller;
    std::unique_ptr<BossBehaviour::BossBehaviourController> BehaviourController;
    Ref<BossPresenter> Presenter;
    Ref<Object> Model;
    bool IsHeld = true;  ///< false from the boss's removal on

    bool IsActing() const { return IsHeld && !BossStatus.IsDead && Presenter->IsShowed(); }
};

}  // namespace

class BossManager final : public Component,
                          public virtual IBossManager,
                          public virtual IHitReceiverManager,
                          public virtual IMeleeHitReceiverManager,
                          public virtual IExplodableManager,
                          public virtual IKickableManager,
                          public virtual IVoidZoneReactable,
                          public virtual NPC::IFightTargets,
                          public virtual IPostResolved {
    COMPONENT()

    static constexpr double AfterDeathLifeTime = 5, EmptyBarTime = 2;  // s

    Template FIELD(bossPresenter);

    Inject<IDatabaseManager> databaseManager;
    Inject<IPoolManager> poolManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<Hud::ICommonGameUIController> commonGameUIController;
    Inject<IPlayerManager> playerManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IInventoryManager> inventoryManager;
    Inject<IFactManager> factManager;
    Inject<IQuestManager> questManager;
    Inject<NPC::INPCManager> npcManager;
    Inject<NPC::INPCSettings> npcSettings;
    Inject<NPC::INPCShootManager> shootManager;
    Inject<ITargetMarkManager> targetMarkManager;
    Inject<ISoundManager> soundManager;
    Inject<IVFXManager> vfxManager;
    Inject<IVoidZoneManager> voidZoneManager;
    Inject<ICameraManager> cameraManager;

    using Bosses = std::vector<std::shared_ptr<BossContainer>>;
    Bosses containers;  // who came first comes first

    void PostResolved() override { commonGameUIController->SetBossHealthSlider(false, 0, 1); }

    // -- How they come and go

    int SpawnBoss(const std::string& bossName, Vec3 position, Quat rotation,
                  const BossTaskInfoContainer& infoContainer) override {
        const auto& info = databaseManager->GetInfo<BossInfo>(bossName);
        const auto boss = std::make_shared<BossContainer>();
        const int id = runtimeGeneratorID->GetUniqueID();
        boss->BossStatus = {id, &info, info.maxHealth};
        boss->Model = &poolManager->GetFromPool(info.modelPrefab, position, rotation);
        boss->Controller = std::make_unique<TransformerBossController>(Surroundings(), boss->BossStatus,
                                                                       MakeWeapons(info), infoContainer);
        boss->BehaviourController = std::make_unique<BossBehaviour::BossBehaviourController>(*boss->Controller);
        boss->Presenter = poolManager->GetFromPool<BossPresenter>(bossPresenter, position, rotation);
        boss->Presenter->Setup(*boss->Model, info.animatorAvatar, id);
        boss->Presenter->GetAnimator().SetController(info.animator);
        boss->Controller->SetPresenter(*boss->Presenter);
        containers.push_back(boss);
        if (containers.size() == 1) ShowHealth(*boss);
        boss->BehaviourController->SetBehaviourGraph(info.behaviourGraph);
        return id;
    }
    BaseBossController::Surroundings Surroundings() {
        return {GetWorld(),         *npcManager,         *npcSettings,           *shootManager,
                *targetMarkManager, *runtimeGeneratorID, *soundManager,          *vfxManager,
                *voidZoneManager,   *playerManager,      *currentActorProcessor, *cameraManager};
    }
    std::vector<BossWeaponConfig> MakeWeapons(const BossInfo& info) const {
        std::vector<BossWeaponConfig> weapons;
        for (const BossWeaponSettings& settings : info.usedWeapons) {
            weapons.emplace_back(databaseManager->GetInfo<NPCWeaponInfo>(settings.WeaponName), settings);
        }
        return weapons;
    }
    void RemoveBoss(int id) override {
        if (const auto boss = Find(id)) Remove(*boss);
    }
    void Remove(BossContainer& boss) {
        if (!std::exchange(boss.IsHeld, false)) return;
        boss.BehaviourController->DeInit();
        boss.Presenter->DeInit();
        poolManager->ReturnToPool(boss.Model.Get());
        poolManager->ReturnToPool(boss.Presenter.Get());
        std::erase_if(containers, [&](const auto& each) { return each.get() == &boss; });
        if (containers.empty()) commonGameUIController->SetBossHealthSlider(false, 0, 1);
    }

    std::shared_ptr<BossContainer> Find(int id) const {
        const auto found = std::ranges::find(containers, id, [](const auto& each) { return each->BossStatus.BossID; });
        return found == containers.end() ? nullptr : *found;
    }
    void ToggleBoss(int id, bool status) override {
        if (const auto boss = Find(id)) boss->Presenter->TogglePresenter(status);
    }
    void TeleportBoss(int id, Vec3 position, Quat rotation) override {
        const auto boss = Find(id);
        if (!boss) return;
        boss->Presenter->Pose().SetPose(position, rotation);
        boss->Presenter->GetAgent().Warp(position);
    }
    Vec3 GetBossPosition(int id) const override {
        const auto boss = Find(id);
        return boss ? boss->Presenter->Pose().Position() : Vec3();
    }
    Vec3 GetBossMarkOffset(int id) const override {
        const auto boss = Find(id);
        return boss ? boss->BossStatus.BossInfo->markOffset : Vec3();
    }
    bool IsBossAlive(int id) const override {
        const auto boss = Find(id);
        return boss && !boss->BossStatus.IsDead;
    }

    std::string GetBossMood(int id) const override {
        const auto boss = Find(id);
        return boss ? boss->BehaviourController->StateName() : std::string();
    }

    int GetNearestBoss(Vec3 position) const override {
        const BossContainer* const boss =
            FindNearest(position, [](const BossContainer& each) { return !each.BossStatus.IsDead; });
        return boss ? boss->BossStatus.BossID : -1;
    }
    template <class Condition>
    const BossContainer* FindNearest(Vec3 position, Condition isMeant) const {
        const BossContainer* nearest = nullptr;
        float distance = 1e9f;
        for (const auto& boss : containers) {
            const float way = Distance(boss->Presenter->Pose().Position(), position);
            if (!isMeant(*boss) || way >= distance) continue;
            distance = way;
            nearest = boss.get();
        }
        return nearest;
    }
    std::optional<BossFace> GetNearestFace(Vec3 position) const override {
        const BossContainer* const boss =
            FindNearest(position, [](const BossContainer& each) { return each.Presenter->IsShowed(); });
        if (!boss) return {};
        ModelHelper& model = boss->Presenter->GetModelHelper();
        const Vec3 head = model.GetBoneTransform(HumanBone::Head)->Pose().Position();
        const Vec3 back = head - model.GetBoneTransform(HumanBone::Hips)->Pose().Position();
        Vec3 front = boss->Presenter->Pose().Forward();
        const bool liesOnBack = back.Flat().Length() > back.y;
        if (liesOnBack) front = (Vec3::Up() * 2 - back.Flat().Normalized()).Normalized();  // over his chest
        return BossFace{head, front, boss->Model->Pose().LocalScale().y};
    }

    void OnFrame() override {
        for (const auto& boss : Bosses(containers)) {
            const BossStatus& status = boss->BossStatus;
            const double sinceDeath = status.IsDead ? GetTime().Now() - status.DieTime : 0;
            if (sinceDeath > EmptyBarTime && GetNearestBoss({}) == -1)
                commonGameUIController->SetBossHealthSlider(false, 0, 1);
            if (sinceDeath >= AfterDeathLifeTime) Remove(*boss);
            if (boss->IsActing()) boss->Controller->ProcessUpdate();
            if (boss->IsActing()) boss->BehaviourController->ProcessUpdate();
        }
    }
    void OnStep() override {
        for (const auto& boss : Bosses(containers)) {
            if (boss->IsActing()) boss->Controller->ProcessFixedUpdate();
        }
    }

    // -- What hurts them

    bool IsContainsID(int id) const override { return Find(id) != nullptr; }
    EntityType GetTargetType() const override { return EntityType::Boss; }

    void ShowHealth(const BossContainer& boss) {
        commonGameUIController->SetBossHealthSlider(true, boss.BossStatus.CurrentHP,
                                                    boss.BossStatus.BossInfo->maxHealth);
    }
    void Hurt(int id, int attackerID, float damage, DamageType damageType) {
        const auto boss = Find(id);
        if (!boss || boss->BossStatus.Invulnerability) return;
        BossStatus& status = boss->BossStatus;
        const auto& resists = status.BossInfo->damageResists;
        const auto resist = std::ranges::find(resists, damageType, &DamageResist::Type);
        status.CurrentHP -= damage * (1 - (resist == resists.end() ? 0 : resist->Resist));
        if (!status.IsDead) ShowHealth(*boss);
        HitBossContainer fact;
        fact.bossHealthPercent = status.HealthShare();
        fact.hitByPlayer = attackerID == playerManager->GetPlayerID();
        const WeaponInfo* const weapon = fact.hitByPlayer ? inventoryManager->GetCurrentWeaponInfo() : nullptr;
        if (weapon) fact.weaponName = weapon->GetName();
        fact.bossWasDie = status.CurrentHP <= 0 && !status.IsDead;
        if (fact.bossWasDie) Die(*boss);
        factManager->SendEvent(fact);
    }
    void Die(BossContainer& boss) {
        boss.BossStatus.IsDead = true;
        boss.BossStatus.DieTime = GetTime().Now();
        boss.Controller->BossDie();
        questManager->GetActionReceiver().BossKilledAction(boss.BossStatus.BossID);
    }

    void Hit(int ownerID, int otherID, float damage, DamageType damageType, Vec3, Vec3, BodyPartType) override {
        Hurt(ownerID, otherID, damage, damageType);
    }
    bool IsHitTargetLivelyAndNotDead(int targetID, Vec3, Vec3) override { return IsBossAlive(targetID); }
    void HitMelee(int ownerID, int otherID, float damage, Vec3, Vec3, DamageType damageType) override {
        Hurt(ownerID, otherID, damage, damageType);
    }
    void Explode(int id, int initiatorID, Vec3, Vec3, float damage, DamageType damageType, float, ForceMode) override {
        if (id != initiatorID) Hurt(id, initiatorID, damage, damageType);
    }
    bool NeedDefferedExplodeDamage() const override { return false; }
    void Kick(int id, float damage, float, Vec3, Vec3) override {
        Hurt(id, playerManager->GetPlayerID(), damage, DamageType::Blunt);
    }
    void HitByVoidZone(int targetID, int zoneOwnerID, float damage, DamageType damageType, Vec3, bool, Vec3) override {
        Hurt(targetID, zoneOwnerID, damage, damageType);
    }
    std::vector<Target> GetPresentersForFight() const override {
        std::vector<Target> all;
        for (const auto& boss : containers) {
            if (!boss->BossStatus.IsDead) all.push_back({boss->BossStatus.BossID, &boss->Presenter->Owner()});
        }
        return all;
    }
};

}  // namespace Vontra::Zan::Mission::Boss
