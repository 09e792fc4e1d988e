#include <set>

#include "core/ScriptCommands.h"
#include "engine/base/Log.h"
#include "engine/platform/device/Device.h"
#include "market/IMarketView.h"
#include "npc/police/IPoliceManager.h"
#include "quests/actors/IQuestActorPosture.h"
#include "quests/actors/QuestActors.h"
#include "quests/dialog/IDialogView.h"
#include "quests/questmanager/IMapQuests.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/IQuestStarter.h"
#include "quests/questmanager/IQuestVehicles.h"
#include "quests/questmanager/QuestActionReceiver.h"
#include "quests/questmanager/QuestHelpers.h"
#include "quests/questmanager/QuestItem.h"
#include "quests/questmanager/QuestLineInfo.h"
#include "quests/questmanager/QuestLoss.h"
#include "quests/questmanager/QuestPay.h"
#include "quests/questmanager/StoryQuest.h"
#include "quests/questmanager/TryWeaponQuestInfo.h"
#include "quests/rateus/IRateUsUIController.h"
#include "quests/stars/IGameStarsUIController.h"
#include "quests/stars/IGameStarsView.h"
#include "quests/startpoints/QuestCalls.h"
#include "quests/startpoints/QuestCards.h"
#include "quests/startpoints/StartOffers.h"
#include "quests/startpoints/StartPoints.h"
#include "quests/startpoints/StartRequests.h"
#include "services/achievements/IAchievementManager.h"
#include "services/analytics/IAnalyticsManager.h"
#include "services/factmanager/IFactManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/sound/ISoundManager.h"
#include "services/timescale/ITimeScaleManager.h"
#include "services/yesno/IYesNoView.h"
#include "ui/hud/ICommonGameUIController.h"
#include "world/map/IBaseMapInfo.h"
#include "world/map/IMapMarkOwner.h"
#include "world/sectormanager/ISectorManager.h"

namespace Vontra::Zan::Mission::QuestManager {

namespace {

/// What waits for the player there.
struct MissionQuests {
    std::string FIELD(mission);
    std::vector<Asset<QuestLineInfo>> FIELD(questLines);
    Asset<QuestActorList> FIELD(questActorSpawns);
};

}  // namespace

/// Runs one quest at a time: begins it, tells it what happens, and pays for it.
class QuestManager final : public Component,
                           public virtual IQuestManager,
                           public virtual IQuestStarter,
                           public virtual IMapQuests,
                           public virtual IQuestActorPosture,
                           public virtual IQuestVehicles,
                           public IMapMarkOwner,
                           public virtual IFactReceiver,
                           public virtual IPostResolved {
    COMPONENT()

    std::vector<MissionQuests> FIELD(missions);              // others have no quests
    float FIELD(activateQwestDistance, 2, "m", {0.1, 100});  ///< from where a quest begins to him
    float FIELD(remindAfter, 60, "s", {0, 1e4});             ///< without a quest, of the next one
    Template FIELD(reachPoint);
    Template FIELD(greenArrow);
    Template FIELD(redArrow);
    LayerMask FIELD(clearAreaMask);
    Color FIELD(questZoneMapColor, Color(0, 1, 1, 1));

    Inject<IPreferenceManager> preferenceManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IAnalyticsManager> analyticsManager;
    Inject<ISoundManager> soundManager;
    Inject<IFactManager> factManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<IAchievementManager> achievementManager;
    Inject<ICommonGameUIController> commonGameUIController;
    Inject<IDialogView> dialogView;
    Inject<IGameStarsView> gameStarsView;
    Inject<IGameStarsUIController> gameStarsUIController;
    Inject<IRateUsUIController> rateUsUIController;
    Inject<ICanvasManager> canvasManager;
    Inject<ITimeScaleManager> timeScaleManager;
    Inject<ISectorManager> sectorManager;
    Inject<IMapUIController> mapUIController;
    Inject<IMarketView> marketView;
    Inject<IYesNoView> yesNoView;
    Inject<Device> device;
    QuestNeighbours neighbours;
    QuestHelpers helpers;
    QuestItem item;
    QuestPay pay;
    StartPoints startPoints;
    StartOffers startOffers;
    StartRequests startRequests;
    QuestCalls questCalls;
    QuestCards cards;
    QuestActors actors;

    static constexpr const char* FinishedQuests = "FinishedQuests";
    static constexpr const char* UnpaidStars = "UnpaidStars";

    QuestReferencesContainer references;
    QuestActionReceiver receiver;
    std::vector<std::unique_ptr<StoryQuest>> quests;  // also the levels of those that have some
    std::set<std::string> finishedQuests;
    StoryQuest* currentQuest = nullptr;
    QuestLoss whyLost = QuestLoss::Other;
    StoryQuest* questToPay = nullptr;  // its stars are shown
    Action<void()> showPay;            // that he has got meanwhile
    float idleTime = 0;                // s, without a quest

    const TypeList* PostResolveDependency() const override {
        return Dependencies<IAreaManager, IPoolManager, ISectorManager>();  // many others have the quests
    }
    void PostResolved() override {
        helpers.areaCleaner.SetLayerMask(clearAreaMask);
        helpers.zone.SetZoneColor(questZoneMapColor);
        helpers.failTasks.SetJump([this](const AbstractTask& task) { currentQuest->JumpToTask(task); });
        references.QuestManagerInstance = this;
        references.ReachPointPrefab = reachPoint;
        references.GreenArrowPrefab = greenArrow;
        references.RedArrowPrefab = redArrow;
        helpers.EnterIn(references);
        for (Helper* const each : helpers.All()) each->MakeGlobalReference(references);
        receiver.SetHelpers(helpers.All());

        const auto finished = preferenceManager->LoadValue(FinishedQuests, std::vector<std::string>());
        finishedQuests = {finished.begin(), finished.end()};
        const auto here =
            std::ranges::find(missions, loadSceneManager->GetCurrentMissionName(), &MissionQuests::mission);
        if (here != missions.end()) {
            for (const Asset<QuestLineInfo>& line : here->questLines) AddQuests(*line);
            actors.Init(here->questActorSpawns->actors);
        }
        startOffers.SetActions([this](const MapQuest& quest) { AcceptOffer(quest); },
                               [this](const MapQuest& quest) { StartQuest(quest.Quest()); });
        KeepStartPointsUpToDate();

        gameStarsUIController->AddListener<CloseGameStarsViewEvent>(On<&QuestManager::PayForStars>(this));
        loadSceneManager->AddListener<BeforeUnloadSceneEvent>(On<&QuestManager::PayBeforeTheEnd>(this));
        device->savingSignal.Listen(*this, [this] {
            if (questToPay) showPay = PayQuietly();
        });
        Start(PayWhatIsOwed());
    }
    void AddQuests(const QuestLineInfo& line) {
        const auto add = [this](const QuestInfo& info) {
            quests.push_back(std::make_unique<StoryQuest>(info, references, neighbours, Owner()));
        };
        for (const auto& each : line.questList) {
            if (const auto* const quest = dynamic_cast<const QuestInfo*>(each.get())) add(*quest);
        }
        for (const auto& level : line.levels) add(*level);
        startPoints.AddLine(line, [this](const std::string& questId) { return Find(questId); });
    }
    void KeepStartPointsUpToDate() {
        neighbours.areaManager->AddListener<AreaStateChangedEvent>(On<&QuestManager::RefreshStartPoints>(this));
        neighbours.areaManager->AddListener<AreaReputationChangedEvent>(On<&QuestManager::RefreshStartPoints>(this));
        neighbours.mechanicsManager->AddListener<MechanicIncreasedEvent>(On<&QuestManager::RefreshStartPoints>(this));
        neighbours.timeManager->AddListener<ServerTimeSyncEvent>(On<&QuestManager::RefreshStartPoints>(this));
        neighbours.storageManager->AddListener<StorageChangeCountEvent>(On<&QuestManager::RefreshAfterShopping>(this));
    }
    void RefreshStartPoints() { startPoints.Refresh(); }
    void RefreshAfterShopping() {
        if (timeScaleManager->IsPause()) startPoints.Refresh();
    }
    StoryQuest* Find(const std::string& questId) const {
        const auto found = std::ranges::find(quests, questId, [](const auto& each) { return each->GetQuestId(); });
        return found == quests.end() ? nullptr : found->get();
    }

    void OnFrame() override {
        if (dialogView->IsActive()) return;
        if (!currentQuest) {
            for (Helper* const each : helpers.All()) each->TidyUp();
            OfferQuests();
        }
        for (Helper* const each : helpers.All()) {
            if (!currentQuest) break;
            each->UpdateProcess();
        }
        if (currentQuest) currentQuest->Update();
        actors.Update(startPoints, currentQuest);
    }

    // How he comes to them.

    void OfferQuests() {
        startPoints.Update([this](const std::string& questId) { return IsQuestFinished(questId); }, cards);
        startPoints.ShowOnMap(*this);
        startOffers.Update(startPoints.All(), cards, activateQwestDistance);
        idleTime += GetTime().Delta();
        if (idleTime > remindAfter) startPoints.Remind();
        const MapQuest* const comes = questCalls.Update(startPoints.All(), GetTime().Now());
        if (comes) StartQuest(comes->Quest());
    }
    void AcceptOffer(const MapQuest& quest) {
        using enum CanStartQuestResult;
        const bool isOffered = !currentQuest && startPoints.Find(quest.Id);
        const CanStartQuestResult result = isOffered ? startRequests.CanStartFromOffer(quest.Quest()) : Other;
        if (result != StartAvaialble) return yesNoView->OpenForNotAvailableQuest(result);
        if (quest.HasLevels) return mapUIController->SelectMark(quest.Id);
        TakeAlongStrongest(quest.Quest());
        ChooseAndStart(quest.Quest());
    }
    void TakeAlongStrongest(const StoryQuest& quest) {
        const auto allowed = quest.GetAllowedItemsInfos();
        startRequests.Equip(item, quest, allowed.empty() ? "" : allowed.front().Name);
    }
    CanStartQuestResult StartQuestFromMap(int id, const std::string& selectedItemName) override {
        return StartDifficultQuestFromMap(id, 0, selectedItemName);
    }
    CanStartQuestResult StartDifficultQuestFromMap(int id, int index, const std::string& selectedItemName) override {
        const MapQuest* const quest = startPoints.Find(id);
        if (!quest) return CanStartQuestResult::Other;
        StoryQuest& level = *quest->Levels.at(index);
        const CanStartQuestResult result = startRequests.CanStartFromMap(level);
        if (result != CanStartQuestResult::StartAvaialble) return result;
        startRequests.Equip(item, level, selectedItemName);
        canvasManager->OpenSceneView();
        ChooseAndStart(level);
        actors.Update(startPoints, currentQuest);
        return result;
    }
    /// In the market, unless there is nothing to choose.
    void ChooseAndStart(StoryQuest& quest) {
        quest.Info().dontShowMarketRecommends ? StartQuest(quest) : marketView->OpenForQuest(quest);
    }
    void StartQuestFromMarket(BaseQuest& quest) override {
        StartQuest(dynamic_cast<StoryQuest&>(quest));
        canvasManager->OpenSceneView();
    }

    void ActivateQuestManually(const std::string& questName) override { startPoints.Want(questName); }
    void DeactivateManuallyQuest(const std::string& questName) override { startPoints.NoLongerWant(questName); }
    bool IsActivatedManualQuest(const std::string& questName) const override { return startPoints.IsWanted(questName); }

    // What the map tells of them.

    std::unique_ptr<IBaseMapInfo> GetMapInfo(int id) override {
        const MapQuest* const quest = startPoints.Find(id);
        return quest ? cards.MapCard(*quest) : nullptr;
    }
    SpecialMapIconInfo GetSpecialMapIconInfo(int id) const override { return startPoints.GetSpecialMapIconInfo(id); }
    void MapIconClicked(int id) override {
        const MapQuest* const quest = startPoints.Find(id);
        if (!quest) return;
        for (StoryQuest* const level : quest->Levels) level->WasViewed |= level->IsAvailableToStart();
        startPoints.Refresh();
    }
    std::vector<std::shared_ptr<IBaseMapInfo>> GetQuestsForArea(const std::string& area) const override {
        std::vector<std::shared_ptr<IBaseMapInfo>> infos;
        for (const MapQuest* const quest : startPoints.All()) {
            if (quest->AreaToTakeOver() == area || quest->ReputationArea() == area)
                infos.push_back(cards.MapCard(*quest));
        }
        return infos;
    }

    // How one begins.

    void StartQuest(StoryQuest& quest) {
        if (currentQuest) throw std::logic_error("Some quest already activated");
        const bool needsItem = quest.IsWeaponQuest() || quest.IsVehicleQuest();
        if (needsItem && !item.FindFor(quest)) return;
        startPoints.TakeDown();
        startOffers.QuestBegins();
        ResetHelpers();
        commonGameUIController->CloseOffer();
        currentQuest = &quest;
        idleTime = 0;
        if (quest.Info().isNeedTeleportToStartPoint) {
            const Spot start = quest.StartPoint();
            helpers.player.StopPlayer();
            helpers.player.TeleportPlayer(start.position, start.rotation, false);
            sectorManager->UpdateActiveSectorsNow();
        }
        if (quest.IsWeaponQuest()) helpers.player.EquipQuestWeapon({item.Name()});
        if (quest.Info().noAdverts) helpers.ads.Forbid();
        pay.ToggleWeaponOffer(quest.Info().weaponOfferContainer, true);
        receiver.SetQuest(&quest);
        analyticsManager->SendEvent(AnalyticsEventType::QuestStart, quest.Info().analyticId);
        RaiseEvent<QuestStartedEvent>({quest.RuntimeID, quest.GetQuestId(), false});
        quest.StartQuest();
    }

    StoryQuest& Get(const std::string& questId) const {
        StoryQuest* const quest = Find(questId);
        if (!quest) throw std::logic_error("there is no quest " + questId);
        return *quest;
    }
    void StartQuestNow(const std::string& questId) override {
        StoryQuest& quest = Get(questId);
        TakeAlongStrongest(quest);
        StartQuest(quest);
    }
    Vec3 GetStartPoint(const std::string& questId) const override { return Get(questId).StartPoint().position; }
    std::string GetCurrentTaskName() const override {
        const AbstractTask* const task = currentQuest ? currentQuest->CurrentTask() : nullptr;
        return task ? std::string(task->GetClass().Name()) : "";
    }

    bool HasQuest(const std::string& questId) const override { return Find(questId); }
    std::vector<std::string> GetOfferedQuests() const override {
        std::vector<std::string> ids;
        for (const MapQuest* const quest : startPoints.All()) {
            ids.push_back(quest->Info.questId);
            for (const StoryQuest* const level : quest->Levels) {
                if (quest->HasLevels && level->IsAvailableToStart()) ids.push_back(level->GetQuestId());
            }
        }
        return ids;
    }

    // How it ends.

    void CompleteCurrentQuest() override {
        if (currentQuest) currentQuest->QuestComplete();
    }
    void FailCurrentQuest(QuestLoss why) override {
        if (!currentQuest) return;
        if (whyLost == QuestLoss::Other) whyLost = why;  // the first reason: others may come in the tasks for that
        if (!helpers.failTasks.TryToFailQuest()) return;
        pay.ToggleWeaponOffer(currentQuest->Info().weaponOfferContainer, false);
        currentQuest->QuestFail();
    }
    void FinishQuest(Quest& quest, bool isCompleted) override {
        if (&quest != currentQuest) throw std::logic_error("Another quest is actual");
        StoryQuest& ended = *currentQuest;
        receiver.SetQuest(nullptr);  // what its end does to the player is no part of it any more
        if (isCompleted) {
            Complete(ended);
        } else {
            TellOfLoss(ended);
            soundManager->Play("Quest/Fail");
            if (ended.Info().isTryWeaponQuest) pay.OfferWeaponInMenu(ended.Info().weaponOfferContainer);
        }
        const std::string& name = ended.GetQuestId();
        factManager->SendEvent(QuestFinished{name, isCompleted});
        RaiseEvent<QuestFinishedEvent>({ended.RuntimeID, name, isCompleted});
        ResetHelpers();
        currentQuest = nullptr;
        whyLost = QuestLoss::Other;
        if (isCompleted || ended.Info().useFailInRateUs) rateUsUIController->QuestComplete(name);
    }
    void TellOfLoss(const StoryQuest& quest) const {
        const std::string reason = whyLost == QuestLoss::Other ? "" : " " + ToText(whyLost);
        Tell("QuestFailKey" + reason);
        const bool isOnMap = quest.Info().mapIconType != MapIconType::None && !quest.Info().autoStartQuest;
        if (isOnMap && quest.IsAvailableToStart()) Tell("QuestWaitsOnMap");
    }
    void Tell(const std::string& text) const {
        commonGameUIController->CreateInGameMessage(localizationManager->Translate(text), MessageType::Undefined, {});
    }
    void Complete(StoryQuest& quest) {
        const bool isNew = finishedQuests.insert(quest.GetQuestId()).second;
        preferenceManager->SaveValue(FinishedQuests,
                                     std::vector<std::string>(finishedQuests.begin(), finishedQuests.end()));
        analyticsManager->SendEvent(AnalyticsEventType::QuestDone, quest.Info().analyticId);
        if (!isNew && !quest.Info().isRepeatable) {
            LogWarning(quest.GetQuestId() + " is completed already: it pays nothing");
        } else if (quest.Info().isStarable) {
            ShowScore(quest);
        } else {
            pay.GiveReward(quest, QuestPay::Show::Windows);
        }
        if (quest.IsWeaponQuest()) helpers.player.UnequipQuestWeapon();
        soundManager->Play("Quest/Complete");
        achievementManager->SendEvent(AchievementType::CompleteQuest, 1);
        DeactivateManuallyQuest(quest.GetQuestId());
    }
    void ResetHelpers() {
        for (Helper* const each : helpers.All()) each->ResetHelper();
    }

    // Stars are paid for once he has seen them; if he never does, all the same.

    void ShowScore(StoryQuest& quest) {
        questToPay = &quest;
        preferenceManager->SaveValue(UnpaidStars, EarnedByStars{quest.GetQuestId(), quest.Reward()});
        gameStarsView->Open();
        gameStarsUIController->SetActivateStars(quest.LastStars());
        gameStarsUIController->SetScore(helpers.score.GetScore());
    }
    Action<void()> Pay(QuestPay::Show show) {
        preferenceManager->SaveValue(UnpaidStars, EarnedByStars());
        return pay.GiveReward(*std::exchange(questToPay, nullptr), show);
    }
    void PayForStars() {
        if (questToPay) Pay(QuestPay::Show::Windows);
        std::exchange(showPay, {})();  // he had turned to another program
    }
    Action<void()> PayQuietly() {
        if (!questToPay) return {};
        Action<void()> show = Pay(QuestPay::Show::Nothing);
        preferenceManager->EmergencySave();
        return show;
    }
    /// The program was ended by force while they were shown.
    Routine PayWhatIsOwed() {
        co_await NextFrame();
        const auto owed = preferenceManager->LoadValue<EarnedByStars>(UnpaidStars);
        StoryQuest* const quest = owed ? Find(owed->Quest) : nullptr;
        if (!quest || questToPay) co_return;
        quest->SetStarReward(owed->Reward);
        questToPay = quest;
        PayQuietly();
    }
    void PayBeforeTheEnd(const SceneEventParametrs& parameters) {
        if (!parameters.sceneContainer || parameters.sceneContainer->sceneType != SceneType::Mission) return;
        PayQuietly();
        showPay = {};
    }

    // What others ask and say.

    const Quest* GetCurrentQuest() const override { return currentQuest; }
    bool IsQuestActive() const override { return currentQuest; }
    bool IsCurrentQuest(const std::string& questName) const override {
        return currentQuest && currentQuest->GetQuestId() == questName;
    }
    bool IsQuestFinished(const std::string& questId) const override { return finishedQuests.contains(questId); }
    std::optional<QuestTimer> GetQuestTimer() const override {
        const auto countdown = helpers.timer.GetQuestTimer();
        return countdown ? countdown : helpers.stopwatch.GetQuestTimerForUI();
    }
    void GiveRewardItemsForQuest(const std::vector<Reward>& rewards) override { pay.GiveItems(rewards); }
    void EquipItemForQuest(const ShopItemInfo& chosen) override { item.Equip(chosen); }
    bool IsEquippedItemForQuest(const ShopItemInfo& asked) const override { return item.IsEquipped(asked); }
    bool TryToSavePlayer(Action<void()> dieAction) override {
        return helpers.failTasks.TryToSavePlayer(std::move(dieAction));
    }
    bool IsCanInteractWithVehicle(int id) const override { return helpers.vehicle.IsCanInteractWithVehicle(id); }
    int GetLeastVehicleHealth(int id) const override {
        const QuestVehicleStatus* const status = helpers.vehicle.GetQuestVehicleStatusById(id);
        return currentQuest && status && status->Group == VehicleGroup::Player ? currentQuest->LeastVehicleHealth() : 0;
    }
    bool IsVehicleDeliveryBlocked() const override { return helpers.vehicle.IsVehicleDeliveryBlocked(); }
    bool IsHisVehicleNear(Vec3 place, float distance) const override {
        return helpers.vehicle.IsHisVehicleNear(place, distance);
    }
    std::vector<Vec3> GetQuestVehicleWayPoints(int id) const override {
        return helpers.vehicle.GetQuestVehicleWayPoints(id);
    }

    IQuestAction& GetActionReceiver() override { return receiver; }
    void ReceiveEvent(const Fact& fact) override {
        if (const auto* const hit = std::get_if<HitNPCContainer>(&fact)) {
            if (hit->npcWasDie) {
                receiver.NpcKilledAction(hit->ownerID, hit->otherID, hit->position, hit->fraction);
            } else {
                receiver.NPCChangeHPAction(hit->ownerID, hit->otherID, hit->position, hit->fraction, hit->currentHP,
                                           hit->maximumHP);
            }
        } else if (const auto* const boss = std::get_if<HitBossContainer>(&fact)) {
            receiver.BossHittedAction(*boss);
        }
    }

    std::vector<TryWeaponQuestInfo> GetTryWeaponQuestInformation() const override {
        std::vector<TryWeaponQuestInfo> infos;
        for (const auto& quest : quests) {
            const QuestInfo& info = quest->Info();
            if (info.isTryWeaponQuest)
                infos.push_back({info.questId, info.weaponOfferContainer.itemName, info.tryWeaponQuestArea});
        }
        return infos;
    }

    bool IsQuestActorID(int id) const override { return actors.IsActor(id); }
    Vec3 GetQuestActorPosition(int index) const override { return actors.Position(index); }
    Quat GetQuestActorRotation(int index) const override { return actors.Rotation(index); }
    Vec3 GetQuestActorStoop(int index) const override { return actors.Stoop(index); }
    bool IsQuestActorAllRight(int index) const override { return actors.IsAllRight(index); }
};

}  // namespace Vontra::Zan::Mission::QuestManager
