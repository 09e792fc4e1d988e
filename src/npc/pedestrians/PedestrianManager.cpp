#include <algorithm>

#include "core/Manager.h"
#include "core/collections/OrderedMap.h"
#include "core/pool/IPoolManager.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/animation/Animator.h"
#include "engine/math/Random.h"
#include "engine/physics/Queries.h"
#include "npc/IFightTargets.h"
#include "npc/NPCInfo.h"
#include "npc/PersonModel.h"
#include "npc/pedestrians/IPedestrianHolder.h"
#include "npc/pedestrians/IPedestrianManager.h"
#include "player/manager/IPlayerManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/factmanager/IFactManager.h"
#include "services/sound/ISoundManager.h"
#include "world/district/IDistrictManager.h"
#include "world/roads/IRoadManager.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::Zan::Mission::Pedestrian {

class PedestrianManager final : public Component,
                                public virtual IPedestrianManager,
                                public virtual IPedestrianHolder,
                                public virtual IFightTargets {
    COMPONENT()

    Template FIELD(presenterPrefab);
    AnimatorController FIELD(pedestrianAnimator);
    LayerMask FIELD(groundLayerMask);
    LayerMask FIELD(obstacleLayerMask);
    LayerMask FIELD(signalLayerMask);
    LayerMask FIELD(laneLayerMask);
    float FIELD(moveSpeed, 1.4f, "m/s");

    Inject<IPoolManager> poolManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<ISoundManager> soundManager;
    Inject<IFactManager> factManager;
    Inject<IRoadManager> roadManager;
    Inject<ISectorManager> sectorManager;
    Inject<IDistrictManager> districtManager;
    Inject<INPCManager> npcManager;
    Inject<IPlayerManager> playerManager;
    Inject<Queries> queries;
    Inject<Random> random;

    std::vector<std::unique_ptr<PedestrianContainer>> managedPedestrians;
    OrderedMap<std::string, int> uniqueNPCs;  // the id of the one who lives, by his name

    void OnFrame() override {
        constexpr float FarAway = 40;  // m, from where on nobody misses every other pose
        const Vec3 player = playerManager->GetPlayerPosition();
        int turn = GetTime().Frame();
        for (const auto& each : managedPedestrians) {
            each->Controller->UpdateProcess();
            each->Presenter->GetAnimator().keepsPose = ++turn % 2 && Distance(each->Position(), player) > FarAway;
            if (const auto step = each->Controller->UpdateStepTimer(GetTime().Delta()))
                soundManager->Play("Move/Human", *step);
        }
    }

    // Who is there.
    const std::vector<std::unique_ptr<PedestrianContainer>>& All() const override { return managedPedestrians; }
    PedestrianContainer* Find(int id) const override {
        const auto found =
            std::ranges::find(managedPedestrians, id, [](const auto& each) { return each->Status->NPCID; });
        return found == managedPedestrians.end() ? nullptr : found->get();
    }

    // How they come.
    void SpawnWalker(const std::string& npcName, Vec3 place, const RoadPoint& next) override {
        PedestrianContainer& pedestrian = Create(npcName, place, Quat::Look((next.Point - place).Flat()), false);
        pedestrian.Controller->SetNextRoadPoint(&next);
        pedestrian.Controller->MoveSpeed = moveSpeed;
    }
    void SpawnGuard(const std::string& npcName, const RoadPoint& post) override {
        Create(npcName, post.Point, post.Rotation, true);
    }
    int SpawnGuardNPCOnPoint(const std::string& npcName, Vec3 position, Quat rotation) override {
        return Create(npcName, OnGround(position), rotation, true).Status->NPCID;
    }
    /// Places are often told without the kerb on which they lie.
    Vec3 OnGround(Vec3 place) const {
        constexpr float Kerb = 0.3f;  // m
        const Ray down{place + Vec3::Up() * Kerb, -Vec3::Up()};
        const auto ground = queries->Raycast(down, 2 * Kerb, {groundLayerMask, Triggers::Ignored});
        return ground ? ground->point : place;
    }
    PedestrianContainer& Create(const std::string& npcName, Vec3 position, Quat rotation, bool isGuard) {
        const auto& info = databaseManager->GetInfo<NPCInfo>(npcName);
        const int id = runtimeGeneratorID->GetUniqueID();
        if (info.isUniqueNPC) ReplaceUnique(npcName, id);
        auto status = NPCStatus::Create(info, id);
        Object& model = NPC::TakeModel(*poolManager, *status, info.modelPrefab, position, rotation);
        PedestrianContainer& pedestrian = TakeOver(std::move(status), model);
        pedestrian.IsGuard = isGuard;
        factManager->SendEvent(PedestrianSpawned{id, npcName, isGuard});
        return pedestrian;
    }
    void AddPedestrianControl(std::shared_ptr<NPCStatus> status, Object& model) override {
        TakeOver(std::move(status), model);
    }
    PedestrianContainer& TakeOver(std::shared_ptr<NPCStatus> status, Object& model) {
        const NPCInfo& info = *status->Info;
        auto pedestrian = std::make_unique<PedestrianContainer>();
        auto& presenter = *poolManager->GetFromPool<DummyNPCPresenter>(presenterPrefab, model.Pose().Position(),
                                                                       model.Pose().Rotation());
        presenter.Setup(model, info.animatorAvatar, status->NPCID);
        presenter.GetAnimator().SetController(pedestrianAnimator);
        std::vector<const PedestrianAnimationSetInfo*> sets;
        for (const std::string& key : info.animationSetIdList)
            sets.push_back(&databaseManager->GetInfo<PedestrianAnimationSetInfo>(key));
        pedestrian->Controller = std::make_unique<PedestrianController>(
            PedestrianController::Surroundings{*roadManager,
                                               *queries,
                                               GetTime(),
                                               *random,
                                               {groundLayerMask, obstacleLayerMask, signalLayerMask, laneLayerMask}},
            presenter.Owner(), presenter.GetAnimator(), info, std::move(sets));
        pedestrian->Status = std::move(status);
        pedestrian->Presenter = &presenter;
        pedestrian->NPCModelInstance = &model;
        const Vec3 position = pedestrian->Position();
        pedestrian->SpawnArea = districtManager->GetAreaForSector(sectorManager->FindSector(position), position);
        return *managedPedestrians.emplace_back(std::move(pedestrian));
    }
    /// The one before him goes, wherever he is.
    void ReplaceUnique(const std::string& npcName, int newId) {
        const int known = std::exchange(uniqueNPCs[npcName], newId);
        if (Find(known)) return Remove(known);
        const INPCManager::Person person = npcManager->RemoveNPCControl(known);
        if (person.model) poolManager->ReturnToPool(person.model);
    }

    // How they go.
    INPCManager::Person RemovePedestrianControl(int id) override {
        PedestrianContainer* const pedestrian = Find(id);
        if (!pedestrian) return {};
        const INPCManager::Person person{pedestrian->Status, pedestrian->NPCModelInstance.Get()};
        pedestrian->Controller.reset();
        pedestrian->Presenter->DeInit();
        poolManager->ReturnToPool(pedestrian->Presenter.Get());
        std::erase_if(managedPedestrians, [&](const auto& each) { return each.get() == pedestrian; });
        return person;
    }
    void Remove(int id) override {
        if (Object* const model = RemovePedestrianControl(id).model) poolManager->ReturnToPool(model);
    }
    bool HandOver(int id) override {
        const INPCManager::Person person = RemovePedestrianControl(id);
        if (!person.status || !person.model) return false;
        npcManager->TakeControllAboveNPC(*person.model, person.status, 0);
        return true;
    }
    void SetPedestrianRemovableInactiveSector(int id, bool removableInactiveSector) override {
        if (PedestrianContainer* const pedestrian = Find(id))
            pedestrian->RemovableInActiveSector = removableInactiveSector;
    }

    // Questions.
    Object* GetTargetTransform(int id) const override {
        const PedestrianContainer* const pedestrian = Find(id);
        return pedestrian ? &pedestrian->Presenter->Owner() : nullptr;
    }
    Vec3 GetPedestrianPosition(int id, Vec3& headOffset) const override {
        headOffset = {};
        const PedestrianContainer* const pedestrian = Find(id);
        if (!pedestrian) return {};
        ModelHelper& model = pedestrian->Presenter->GetModelHelper();
        const Vec3 head = model.GetBoneTransform(HumanBone::Head)->Pose().Position();
        headOffset = head + Vec3::Up() * model.HeadSize() - pedestrian->Position();
        return pedestrian->Position();
    }
    float GetPedestrainHealth(int id, float& maxHealth) const override {
        const PedestrianContainer* const pedestrian = Find(id);
        maxHealth = pedestrian ? pedestrian->Status->Info->maxHealth : 1;
        return pedestrian ? pedestrian->Status->CurrentHP : 0;
    }
    bool NeedDisplayPedestrianHealthBar(int id) const override {
        const PedestrianContainer* const pedestrian = Find(id);
        return pedestrian && !pedestrian->Status->Info->notDisplayHealthBar;
    }
    std::vector<Target> GetPresentersForFight() const override {
        std::vector<Target> all;
        for (const auto& each : managedPedestrians) {
            if (!each->Status->IsDead) all.push_back({each->Status->NPCID, &each->Presenter->Owner()});
        }
        return all;
    }
    void FillNPCTargetsList(std::vector<NPCTarget>& targetsList) const override {
        for (const auto& each : managedPedestrians) {
            const NPCInfo& info = *each->Status->Info;
            targetsList.push_back({each->Status->NPCID, &each->Presenter->Owner(), info.npcShootOffset, info.fraction,
                                   NPCTargetState::Passive});
        }
    }
};

}  // namespace Vontra::Zan::Mission::Pedestrian
