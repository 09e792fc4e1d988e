#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "combat/battlefield/IBattlefieldManager.h"
#include "combat/battlefield/IBattlefieldReact.h"
#include "combat/camera/IGameCamera.h"
#include "combat/statuseffects/IStatusEffectManager.h"
#include "combat/universaldialing/IDynamicObjectHolder.h"
#include "combat/universaldialing/IHitReceiverManager.h"
#include "combat/universaldialing/IUniversalDialer.h"
#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "core/runtimeid/RuntimeID.h"
#include "engine/animation/Animator.h"
#include "engine/base/Log.h"
#include "engine/math/Scalar.h"
#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Queries.h"
#include "npc/IFightTargets.h"
#include "npc/INPCManager.h"
#include "npc/NPCInfo.h"
#include "npc/NPCStatus.h"
#include "npc/PersonModel.h"
#include "npc/QuestSpawns.h"
#include "npc/camp/ICampManager.h"
#include "npc/people/DeathRewards.h"
#include "npc/people/INPCHolder.h"
#include "npc/people/NPCPaths.h"
#include "npc/people/NPCTargets.h"
#include "npc/police/IPoliceManager.h"
#include "npc/police/IPolicemanHolder.h"
#include "npc/presenters/DummyNPCPresenter.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/humanoid/RagdollKick.h"
#include "player/manager/IPlayerManager.h"
#include "quests/questmanager/IQuestAction.h"
#include "quests/questmanager/IQuestManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/factmanager/IFactManager.h"
#include "services/sound/ISoundManager.h"
#include "services/timetracking/IGameplayTrackingManager.h"
#include "world/map/IMapMarks.h"
#include "world/sectormanager/ISectorManager.h"
#include "world/water/IWaterManager.h"

namespace Vontra::Zan::Mission::NPC {

namespace {

struct NPCBehaviourRow {
    NPCBehaviourType FIELD_AS(behaviourType, "Type");
    Asset<NPCBehaviourGraph> FIELD(Graph);
};

struct NPCWaitingAnimators {
    NPCWaitingType FIELD_AS(waitingType, "Type");
    AnimatorController FIELD(Animator);
};

}  // namespace

class NPCManager final : public Component,
                         public virtual INPCManager,
                         public virtual INPCHolder,
                         public virtual IFightTargets,
                         public virtual IPolicemanHolder,
                         public virtual IDynamicObjectHolder,
                         public virtual IBattlefieldReact,
                         public virtual IPostResolved,
                         public NPCRagdollController::Listener {
    COMPONENT()

    static constexpr int MaxActiveNPC = 10;           // who think and walk at a time
    static constexpr double DeadRagdollLifeTime = 5;  // s

    Template FIELD(dummyPresenterPrefab);
    Template FIELD(smartPresenterPrefab);
    Template FIELD(ragdollNPCPresenter);
    AnimatorController FIELD(defaultSmartAnimatorController);
    std::vector<NPCBehaviourRow> FIELD(behaviours);
    std::vector<NPCWaitingAnimators> FIELD(waitingAnimators);
    Asset<PhysicsMaterial> FIELD(highFrictionMaterial);
    Asset<PhysicsMaterial> FIELD(zeroFrictionMaterial);
    LayerMask FIELD(groundLayerMask);
    Curve FIELD(npcReactionCurve);         ///< s, at a random place between 0 and 1
    Loot::LootInfo FIELD(commonLootInfo);  ///< of all who leave anything

    Inject<IPoolManager> poolManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<ISoundManager> soundManager;
    Inject<IUniversalDialer> universalDialer;
    Inject<INPCShootManager> shootManager;
    Inject<IPlayerManager> playerManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;
    Inject<IGameCamera> gameCamera;
    Inject<IPoliceManager> policeManager;
    Inject<IQuestManager> questManager;
    Inject<ISectorManager> sectorManager;
    Inject<IWaterManager> waterManager;
    Inject<IStatusEffectManager> statusEffectManager;
    Inject<IBattlefieldManager> battlefieldManager;
    Inject<IMapMarks> mapMarks;
    Inject<ICampManager> campManager;
    Inject<INPCSettings> npcSettings;
    Inject<IFactManager> factManager;
    Inject<IGameplayTrackingManager> gameplayTrackingManager;
    Inject<Queries> queries;

    NPCList containers;  // who may act first comes first
    NPCTargets targets;
    NPCPaths paths;
    DeathRewards deathRewards;
    SlowUpdateProc npcStatesSlowUpdate{[this] { ProcessStates(); }, 1};
    size_t waterCheckIndex = 0;
    double lastTauntTime = 0;  // s, of all of them

    const TypeList* PostResolveDependency() const override { return Dependencies<IPlayerManager, IPoolManager>(); }
    void PostResolved() override {
        currentActorProcessor->AddListener<PlayerActorChangeEvent>(On<&NPCManager::OnActorChanged>(this));
    }
    void OnActorChanged() { targets.PlayerActorChanged(); }

    // Who is there.
    std::shared_ptr<NPCContainer> Find(int id) const override {
        const auto found = std::ranges::find(containers, id, [](const auto& each) { return each->Status->NPCID; });
        return found == containers.end() ? nullptr : *found;
    }
    const NPCList& All() const override { return containers; }
    bool IsContainsID(int id) const override { return Find(id) != nullptr; }
    int GetManagedNPCCount() const override { return static_cast<int>(containers.size()); }

    // How they come and go.
    int SpawnSmartNPC(const std::string& npcName, Vec3 position, Quat rotation, int priority) override {
        const auto& info = databaseManager->GetInfo<NPCInfo>(npcName);
        auto status = NPCStatus::Create(info, runtimeGeneratorID->GetUniqueID());
        Object& model = TakeModel(*poolManager, *status, info.modelPrefab, position, rotation);
        const int id = status->NPCID;
        TakeControllAboveNPC(model, std::move(status), priority);
        return id;
    }
    int SpawnQuestNPC(const QwestNPCSpawn& spawn) override {
        constexpr int Priority = 100;
        const Spot& place = spawn.SpawnPosition;
        const int id = SpawnSmartNPC(spawn.NPCName, place.position, place.rotation, Priority);
        npcSettings->SetNPCBehaviour(id, spawn.BehaviourType);
        npcSettings->SetNPCRemovableInactiveSector(id, false);
        npcSettings->SetMapIconForNPC(id, MapIconType::QuestSpawnedEnemyNPC);
        npcSettings->SetNPCHealthMultipler(id, spawn.HealthMultipler);
        if (!spawn.ForceUseWeapon.empty()) npcSettings->SetForceWeaponToNPC(id, spawn.ForceUseWeapon);
        return id;
    }
    void TakeControllAboveNPC(Object& model, std::shared_ptr<NPCStatus> status, int priority) override {
        const int id = status->NPCID;
        const NPCInfo& info = *status->Info;
        auto controller = std::make_unique<NPCController>(BodySurroundings(), status, MakeWeapons(info));
        auto mind = std::make_unique<NPCBehaviourController>(MindSurroundings(), *controller, id);
        const auto npc = std::make_shared<NPCContainer>(std::move(status), std::move(controller), std::move(mind));
        npc->IconType = info.preferedIconType;
        npc->NPCModelInstance = &model;
        npc->AdditionalActivityPriority = priority;
        SetBehaviour(*npc, info.preferedBehaviour);
        containers.push_back(npc);
        questManager->GetActionReceiver().ActivateSmartNPCAction(id);
        ChangeNPCState(*npc, NPCState::Waiting);
        npcStatesSlowUpdate.CallTickAndReset();
        campManager->NPCBecameSmart(id);
    }
    NPCController::Surroundings BodySurroundings() {
        return {{GetWorld(), *soundManager, groundLayerMask, highFrictionMaterial, zeroFrictionMaterial},
                {GetWorld(), *universalDialer, *soundManager, groundLayerMask},
                *shootManager,
                paths,
                npcReactionCurve};
    }
    NPCBehaviourController::Surroundings MindSurroundings() {
        return {GetWorld(), *this, *npcSettings, *playerManager, *currentActorProcessor, *policeManager};
    }
    std::vector<NPCWeaponConfig> MakeWeapons(const NPCInfo& info) const {
        std::vector<NPCWeaponConfig> weapons;
        for (const NPCWeaponSettings& settings : info.usedWeapons) {
            NPCWeaponConfig& weapon =
                weapons.emplace_back(&databaseManager->GetInfo<NPCWeaponInfo>(settings.weaponName));
            weapon.PositionOffset = settings.PositionOffset;
            weapon.RotationOffset = settings.RotationOffset;
            weapon.IsCanUse = !settings.NotUseByDefault;
        }
        return weapons;
    }

    Person RemoveNPCControl(int id) override {
        const auto npc = Find(id);
        if (!npc) return {};
        LetGo(*npc);
        return {npc->Status, npc->NPCModelInstance.Get()};
    }
    void LetGo(NPCContainer& npc) {
        npc.IsHeld = false;
        statusEffectManager->RemoveAllTargetStatusEffects(npc.Status->NPCID);  // the next one in this body doesn't burn
        npc.RagdollController.reset();
        npc.Controller->ForgetPresenter();
        paths.Cancel(*npc.Controller);
        targets.Forget(npc.Status->NPCID);
        npc.Presenter->DeInit();
        poolManager->ReturnToPool(npc.Presenter.Get());
        std::erase_if(containers, [&](const auto& each) { return each.get() == &npc; });
    }
    void RemoveNPC(NPCContainer& npc) {
        if (!npc.IsHeld) return;
        LetGo(npc);
        poolManager->ReturnToPool(npc.NPCModelInstance.Get());
    }
    void RemoveAllNotQuestActorNPC() override {
        for (const auto& npc : NPCList(containers)) {
            if (npc->Status->Info->preferedBehaviour != NPCBehaviourType::QuestActor1) RemoveNPC(*npc);
        }
    }
    void ClearAreaFromObject(int idObject, Vec3, float, bool) override {
        if (const auto npc = Find(idObject)) RemoveNPC(*npc);
    }

    // What state they are in.
    void ChangeNPCState(NPCContainer& npc, NPCState newState) override {
        if (npc.CurrentState == newState) return;
        npc.RagdollController.reset();
        switch (newState) {
            case NPCState::Smart:
                Activate(npc);
                break;
            case NPCState::Ragdoll:
                Drop(npc);
                break;
            default:
                Deactivate(npc);
        }
        npc.CurrentState = newState;
    }
    void Deactivate(NPCContainer& npc) {
        BaseNPCPresenter& presenter = SetNPCNewPresenter(npc, dummyPresenterPrefab, NPCState::Waiting);
        const NPCWaitingType type = npc.Status->Info->waitingAnimType;
        const auto row = std::ranges::find(waitingAnimators, type, &NPCWaitingAnimators::waitingType);
        if (row == waitingAnimators.end()) {
            throw std::runtime_error("Not found NPC waiting animation with type: '" + ToText(type) + "'.");
        }
        presenter.GetAnimator().SetController(row->Animator);
    }
    void Activate(NPCContainer& npc) {
        SetNPCNewPresenter(npc, smartPresenterPrefab, NPCState::Smart);
        Animate(npc);
    }
    void RenewAnimator(NPCContainer& npc) override {
        if (npc.CurrentState == NPCState::Smart) Animate(npc);
    }
    void Animate(NPCContainer& npc) {
        auto& presenter = dynamic_cast<SmartNPCPresenter&>(*npc.Presenter);
        presenter.GetAnimator().SetController(SmartAnimatorOf(npc));
        npc.Controller->SetPresenter(presenter);
    }
    const AnimatorController& SmartAnimatorOf(const NPCContainer& npc) const {
        if (npc.FlamesAnimator) return npc.FlamesAnimator;
        const AnimatorController& own = npc.Status->Info->smartOverrideAnimator;
        return own ? own : defaultSmartAnimatorController;
    }
    void Drop(NPCContainer& npc) {
        BaseNPCPresenter& presenter = SetNPCNewPresenter(npc, ragdollNPCPresenter, NPCState::Ragdoll);
        npc.RagdollController =
            std::make_unique<NPCRagdollController>(*this, npc.Status->NPCID, presenter.GetAnimator(), presenter.Owner(),
                                                   presenter.GetModelHelper(), groundLayerMask);
    }

    BaseNPCPresenter& SetNPCNewPresenter(NPCContainer& npc, const Template& prefab, NPCState newState) {
        const bool falls = newState == NPCState::Ragdoll;
        const bool changesModel =
            npc.CurrentState != NPCState::None && falls != (npc.CurrentState == NPCState::Ragdoll);
        BaseNPCPresenter* const old = npc.Presenter.Get();
        npc.Controller->ForgetPresenter();
        Object& oldModel = *npc.NPCModelInstance;
        if (old) old->DeInit();
        if (changesModel) ReplaceModel(npc, falls ? npc.Status->Info->ragdollPrefab : npc.Status->Info->modelPrefab);
        auto& presenter = *poolManager->GetFromPool<BaseNPCPresenter>(prefab, oldModel.Pose().Position());
        presenter.Setup(*npc.NPCModelInstance, npc.Status->Info->animatorAvatar, npc.Status->NPCID);
        npc.Presenter = &presenter;
        if (old) poolManager->ReturnToPool(old);
        if (changesModel && falls) KickRagdoll(npc);
        return presenter;
    }
    void ReplaceModel(NPCContainer& npc, const Template& prefab) {
        Object& old = *npc.NPCModelInstance;
        Object& model = TakeModel(*poolManager, *npc.Status, prefab, old.Pose().Position(), old.Pose().Rotation());
        model.SetActive(false);
        CopyModelTransforms(*FindComponent<ModelHelper>(old), *FindComponent<ModelHelper>(model));
        model.SetActive(true);
        npc.NPCModelInstance = &model;
        poolManager->ReturnToPool(&old);
    }
    void KickRagdoll(NPCContainer& npc) override {
        constexpr float LastHitLiveTime = 1;  // s
        const bool flies = Common::KickRagdoll(npc.Presenter->GetModelHelper(), npc.LastHit, LastHitLiveTime);
        if (flies && npc.Status->IsDead) npc.Status->NPCDieTime = static_cast<float>(GetTime().Now());
    }
    void KnockDown(NPCContainer& npc) override {
        npc.IsHanging = false;
        if (npc.RagdollController) {
            npc.RagdollController->SetStandUpState(false);
        } else {
            ChangeNPCState(npc, NPCState::Ragdoll);
        }
    }
    void DropNPCToRagdoll(int id, Vec3 kickForce) override {
        const auto npc = Find(id);
        if (!npc) return;
        KnockDown(*npc);
        const auto bodies = static_cast<float>(npc->Rigidbodies().size());
        for (Body* const body : npc->Rigidbodies()) body->AddForce(kickForce / bodies, ForceMode::Impulse);
    }

    // From the ragdoll controller of who lies, which may end with the answer.
    bool CanStandUp(int id) const override {
        const auto npc = Find(id);
        return !npc->Status->IsDead && !npc->IsHanging;
    }
    void StandsAgain(int id) override { standing.push_back(id); }
    void HasNoRoomToStandUp(int id) override {
        const auto npc = Find(id);
        HitNPCContainer fact;
        fact.ownerID = id;
        fact.npcWasDie = true;
        fact.position = npc->Presenter->Pose().Position();
        fact.fraction = npc->Status->Info->fraction;
        fact.areaName = npc->Status->AreaSettings.Area;
        fact.maximumHP = npc->Status->Info->maxHealth;
        factManager->SendEvent(fact);
        campManager->SendNPCHitFact(fact);
        NPCDie(*npc, npc->Status->IsWasAttackedByID(playerManager->GetPlayerID()));
    }
    std::vector<int> standing;  // whose ragdoll controllers are to go once they have returned

    void NPCDie(NPCContainer& npc, bool isForPlayer) override {
        if (std::exchange(npc.Status->IsDead, true)) return;
        npc.Status->NPCDieTime = static_cast<float>(GetTime().Now());
        npc.Controller->CurrentMapIcon = MapIconType::None;
        gameplayTrackingManager->TrackEvent(TrackingId::NPCKilled, 1);
        if (const auto kind = TrackingOf(npc.Status->Info->fraction)) gameplayTrackingManager->TrackEvent(*kind, 1);
        if (isForPlayer) deathRewards.Give(*npc.Status, PositionOf(npc), commonLootInfo);
        KnockDown(npc);
        paths.Cancel(*npc.Controller);
    }
    static std::optional<TrackingId> TrackingOf(FractionType fraction) {
        switch (fraction) {
            case FractionType::Army:
                return TrackingId::ArmyNPCKilled;
            case FractionType::Police:
                return TrackingId::PoliceNPCKilled;
            case FractionType::Civilian:
                return TrackingId::CivilianNPCKilled;
            case FractionType::Gangster:
                return TrackingId::GangsterNPCKilled;
            default:
                return {};
        }
    }

    /// The ten who matter most act; the others wait, once they stand: only who acts has a body that falls.
    void ProcessStates() {
        constexpr float Ring = 20;  // m: within it nobody counts as nearer
        const Vec3 player = playerManager->GetPlayerPosition();
        const auto rank = [&](const std::shared_ptr<NPCContainer>& npc) {
            const bool lies = npc->CurrentState == NPCState::Ragdoll;
            const int priority = lies ? 0 : npc->Status->Info->startPriority + npc->AdditionalActivityPriority;
            return std::pair(-priority, std::floor(Distance(npc->Presenter->Pose().Position(), player) / Ring));
        };
        std::ranges::stable_sort(containers, {}, rank);
        int place = 0;
        for (const auto& npc : NPCList(containers)) {
            const bool acts = place++ < MaxActiveNPC || IsInAir(*npc);
            if (acts && npc->CurrentState == NPCState::Waiting) ChangeNPCState(*npc, NPCState::Smart);
            if (!acts && npc->CurrentState == NPCState::Smart) ChangeNPCState(*npc, NPCState::Waiting);
        }
    }
    /// As when the car has gone that he stood on, or lies on its roof and he has got out of it.
    bool IsInAir(const NPCContainer& npc) const {
        constexpr float Knee = 0.5f, Kerb = 0.25f;  // m
        const Vec3 feet = npc.Presenter->Pose().Position();
        return !queries->Raycast({feet + Vec3::Up() * Knee, -Vec3::Up()}, Knee + Kerb,
                                 {groundLayerMask, Triggers::Ignored});
    }

    // What they do.
    void OnStep() override {
        for (const auto& npc : NPCList(containers)) {
            if (npc->IsHeld && npc->CurrentState == NPCState::Smart) Act(*npc);
        }
        npcStatesSlowUpdate.ProceedOnFixedUpdate(GetTime().Delta());
        targets.Process(GetTime().Delta());
        CheckWater();
    }
    void Act(NPCContainer& npc) {
        npc.Controller->Process();
        if (const auto speed = npc.Controller->TakeHardLanding()) return Land(npc, *speed);
        try {
            npc.BehaviourController->ProcessUpdate();
        } catch (const std::exception& error) {  // the others go on
            if (!std::exchange(npc.HasFailed, true)) LogError(error.what());
        }
        Taunt(npc);
    }
    void Land(NPCContainer& npc, float verticalSpeed) {
        const int id = npc.Status->NPCID;
        universalDialer->Dial<IHitReceiverManager>(id).Hit(id, -1, -2 * verticalSpeed, DamageType::Simple,
                                                           npc.Presenter->Pose().Position(), -Vec3::Up(),
                                                           BodyPartType::Body);
        DropNPCToRagdoll(id, {});
    }
    void Taunt(const NPCContainer& npc) {
        constexpr double TauntDeltaTime = 5;  // s
        const std::string& sound = npc.Status->Info->vocalizeTaunt;
        if (sound == "None" || GetTime().Now() - lastTauntTime <= TauntDeltaTime) return;
        soundManager->Play(sound, npc.Presenter->Owner());
        lastTauntTime = GetTime().Now();
    }
    /// One of them each step.
    void CheckWater() {
        if (containers.empty()) return;
        if (waterCheckIndex >= containers.size()) waterCheckIndex = 0;
        const auto npc = containers[waterCheckIndex++];
        const Vec3 position = npc->Presenter->Pose().Position();
        const bool isUnder = waterManager->GetWaterInteraction(position).type == WaterInteractionType::Underwater;
        if (!isUnder || npc->Status->IsDead) return;
        NPCDie(*npc, npc->Status->IsWasAttackedByID(playerManager->GetPlayerID()));
        questManager->GetActionReceiver().NpcKilledAction(npc->Status->NPCID, -1, position,
                                                          npc->Status->Info->fraction);
    }

    void OnFrame() override {
        paths.Process();
        for (const auto& npc : NPCList(containers)) {
            if (npc->IsHeld) ShowOnMap(*npc);
            if (npc->IsHeld && npc->RagdollController) npc->RagdollController->ProcessUpdate();
            if (npc->IsHeld) RemoveIfOver(*npc);
        }
        for (const int id : std::exchange(standing, {})) {
            if (const auto npc = Find(id)) ChangeNPCState(*npc, NPCState::Waiting);
        }
    }
    void OnAfterFrame() override {
        for (const auto& npc : containers) {
            if (npc->RagdollController) npc->RagdollController->ProcessLateUpdate();
        }
    }
    void ShowOnMap(const NPCContainer& npc) {
        if (npc.Controller->CurrentMapIcon == MapIconType::None) return;
        mapMarks->SetMapIcon(npc.Status->NPCID, npc.Controller->CurrentMapIcon, npc.Presenter->GetSourcePosition(),
                             npc.Presenter->GetSourceRotation(), MapIconTemplateType::Common);
    }
    void RemoveIfOver(NPCContainer& npc) {
        constexpr float FadeTime = 0.8f;  // s
        const int id = npc.Status->NPCID;
        const double left = npc.Status->NPCDieTime + DeadRagdollLifeTime - GetTime().Now();
        if (npc.Status->IsDead && left < FadeTime) {
            SetShareSeen(*npc.NPCModelInstance, Clamp01(static_cast<float>(left) / FadeTime));
        }
        if (npc.Status->IsDead && left <= 0) {
            RemoveNPC(npc);
        } else if (npc.RemovableInactiveSector &&
                   (!sectorManager->IsInActiveSector(npc.Presenter->Pose().Position()) || IsLeftBehind(npc))) {
            RemoveNPC(npc);
            questManager->GetActionReceiver().NPCRemoveFromInactiveSector(id);
        }
    }
    /// An officer on foot whom the player has shaken off: others come by the road.
    bool IsLeftBehind(const NPCContainer& npc) const {
        constexpr float ReachOnFoot = 80;  // m
        const Vec3 position = npc.Presenter->Pose().Position();
        return IsPolice(npc) && Distance(position, playerManager->GetPlayerPosition()) > ReachOnFoot &&
               !gameCamera->IsInSight(position, IPoliceManager::NoticedWithin);
    }

    // Questions.
    Vec3 PositionOf(const NPCContainer& npc) const override {
        if (npc.CurrentState != NPCState::Ragdoll) return npc.Presenter->Pose().Position();
        return npc.Presenter->GetModelHelper().GetBoneTransform(HumanBone::Hips)->Pose().Position();
    }
    Vec3 GetNPCPosition(int id, Vec3& headOffset) const override {
        headOffset = {};
        const auto npc = Find(id);
        if (!npc) return {};
        ModelHelper& model = npc->Presenter->GetModelHelper();
        const Vec3 position = PositionOf(*npc);
        headOffset =
            model.GetBoneTransform(HumanBone::Head)->Pose().Position() + Vec3::Up() * model.HeadSize() - position;
        return position;
    }
    bool IsNPCAllRight(int id) const override {
        const auto npc = Find(id);
        return npc && !npc->Status->IsDead && npc->CurrentState != NPCState::Ragdoll;
    }
    float GetNPCHealth(int id, float& maxHealth) const override {
        const auto npc = Find(id);
        maxHealth = npc ? npc->Status->Info->maxHealth * npc->Status->CurrentHealthMultipler : 1;
        return npc ? npc->Status->CurrentHP : 0;
    }
    Object* GetTargetTransform(int id) const override {
        const auto npc = Find(id);
        return npc ? &npc->Presenter->Owner() : nullptr;
    }
    bool NeedDisplayNPCHealthBar(int id) const override {
        const auto npc = Find(id);
        return npc && !npc->Status->Info->notDisplayHealthBar;
    }
    std::vector<Target> GetPresentersForFight() const override {
        std::vector<Target> all;
        for (const auto& npc : containers) {
            if (!npc->Status->IsDead && !npc->IsHanging) all.push_back({npc->Status->NPCID, &npc->Presenter->Owner()});
        }
        return all;
    }
    NPCTarget GetBestTargetForNPC(int idNPC) override {
        const auto npc = Find(idNPC);
        if (!npc) throw std::runtime_error("Not found NPC container with id '" + std::to_string(idNPC) + "'.");
        return targets.GetBestTargetForNPC(*npc, GetTime().Now());
    }
    void FillNPCTargetsList(std::vector<NPCTarget>& targetsList) const override {
        for (const auto& npc : containers) {
            if (npc->Status->IsDead) continue;
            const NPCInfo& info = *npc->Status->Info;
            const bool fights = npc->CurrentState == NPCState::Smart;
            targetsList.push_back({npc->Status->NPCID, &npc->Presenter->Owner(), info.npcShootOffset, info.fraction,
                                   fights ? NPCTargetState::Active : NPCTargetState::Passive});
        }
    }
    void IDInBattlefield(int objID, int bfID, bool, Vec3, float) override {
        const auto npc = Find(objID);
        if (!npc) return;
        std::vector<int>& known = *npc->BattlefieldMembers;
        for (const BattlefieldMemberInfo& member : battlefieldManager->GetBattlefieldMembers(bfID)) {
            if (std::ranges::find(known, member.CreatorID) == known.end()) known.push_back(member.CreatorID);
        }
    }

    void GetAlivePolicemansPositions(std::vector<Policeman>& positions) const override {
        positions.clear();
        for (const auto& npc : containers) {
            if (!npc->Status->IsDead && IsPolice(*npc)) {
                positions.push_back({{npc->Status->NPCID, npc->Presenter->Pose().Position()}, PolicemanType::Npc});
            }
        }
    }
    static bool IsPolice(const NPCContainer& npc) { return npc.Status->Info->fraction == FractionType::Police; }
    bool MakePolicemanActive(int) override { return false; }
    PursuitType GetPursuit() const override { return PursuitType::OnGround; }
    bool IsIDPoliceman(int ID) const override {
        const auto npc = Find(ID);
        return npc && IsPolice(*npc);
    }

    void SetBehaviour(NPCContainer& npc, NPCBehaviourType type) override {
        const auto row = std::ranges::find(behaviours, type, &NPCBehaviourRow::behaviourType);
        if (row == behaviours.end()) {
            throw std::runtime_error("Not found behaviour graph with type '" + ToText(type) + "'");
        }
        npc.BehaviourController->SetBehaviourGraph(row->Graph);
    }
};

}  // namespace Vontra::Zan::Mission::NPC
