#include <algorithm>
#include <stdexcept>
#include <utility>

#include "core/Manager.h"
#include "core/runtimeid/RuntimeID.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "monetization/vip/IVIPSubscriptionManager.h"
#include "progression/buildings/BuildingNotices.h"
#include "progression/buildings/IBuildingActions.h"
#include "progression/buildings/IBuildingAnalytics.h"
#include "progression/buildings/IBuildingCards.h"
#include "progression/buildings/IBuildingManager.h"
#include "progression/buildings/UpgradeChain.h"
#include "services/achievements/IAchievementManager.h"
#include "services/factmanager/IFactManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/spendcurrency/ISpendCurrencyManager.h"
#include "services/storage/IStorageManager.h"
#include "services/timemanager/ITimeManager.h"
#include "ui/hud/IGameMessages.h"
#include "world/area/IAreaManager.h"

namespace Vontra::Zan::Global::Buildings {

namespace {

/// What he couldn't pay, and what the building was like then.
struct LastBuyingInfo {
    enum Type { Upgrade, SkipTimer } BuyingType = Upgrade;
    int ID = -1;
    int Level = 0;
    BuildingState State{};
};

constexpr DateTime Never = DateTime::Min();

}  // namespace

/// Who owns which building, and at which level. All its clocks are the server's, and go on while nobody plays.
class BuildingManager final : public Component,
                              public virtual IBuildingManager,
                              public virtual IBuildingActions,
                              public virtual IBuildings,
                              public virtual IPostResolved,
                              public ICurrencySpender {
    COMPONENT()

    static constexpr float SlowUpdatePeriod = 0.633f;  // s

    Inject<IDatabaseManager> databaseManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<ITimeManager> timeManager;
    Inject<IStorageManager> storageManager;
    Inject<ISpendCurrencyManager> spendCurrencyManager;
    Inject<IAchievementManager> achievementManager;
    Inject<IVIPSubscriptionManager> vipSubscriptionManager;
    Inject<IFactManager> factManager;
    Inject<IMapUIController> mapUIController;
    Inject<IBuildingCards> cards;
    Inject<IBuildingAnalytics> analytics;
    InjectMission<Mission::Area::IAreaManager> areaManager;
    InjectMission<Mission::Hud::IGameMessages> gameMessages;
    UpgradeChain upgrades;
    BuildingNotices notices;

    std::vector<std::unique_ptr<Building>> containers;
    LastBuyingInfo lastBuyingInfo;
    size_t processIndex = 0;
    SlowUpdateProc slowUpdateProc{[this] { SlowCheck(); }, SlowUpdatePeriod};

    /// The others ask for levels as they start.
    const TypeList* PostResolveDependency() const override {
        return Dependencies<IDatabaseManager, IPreferenceManager>();
    }
    void PostResolved() override {
        for (const BuildingInfo* const info : databaseManager->GetAllInfoByType<BuildingInfo>()) {
            if (info->MaxLevel() >= 0) containers.push_back(std::make_unique<Building>(Load(*info)));
        }
        loadSceneManager->AddListener<LoadSceneEvent>(On<&BuildingManager::OnSceneLoaded>(this));
    }

    const std::vector<std::unique_ptr<Building>>& All() const override { return containers; }

    // -- What is saved

    Building Load(const BuildingInfo& info) {
        Building building;
        building.ID = runtimeGeneratorID->GetUniqueID();
        building.Info = &info;
        const auto load = [&](const char* key, auto value) {
            return preferenceManager->LoadValue(info.GetName() + key, value);
        };
        building.CurrentLevel = std::clamp(load("BuildingLevel", info.startLevel), -1, info.MaxLevel());
        building.StartUpgradeTime = load("BuildingUpgradeTime", Never);
        building.LevelToUpgrade = std::min(load("BuildingLevelToUpgrade", Building::NoUpgrade), info.MaxLevel());
        building.LastCollectTime = load("BuildingCollectTime", Never);
        building.LastReduceTime = load("BuildingReduceTime", Never);
        building.IsLocked = info.isLocked && !load("BuildingUnlocked", false);
        if (building.LevelToUpgrade <= building.CurrentLevel) {  // it has lost that level since
            building.LevelToUpgrade = Building::NoUpgrade;
            building.StartUpgradeTime = Never;
        }
        building.CurrentState = StartStateOf(building);
        building.Mark.Stars = building.CurrentLevel + 1;
        return building;
    }
    template <class T>
    void Save(const Building& building, const char* key, const T& value) {
        preferenceManager->SaveValue(building.Name() + key, value);
    }
    void SaveUpgrade(const Building& building) {
        Save(building, "BuildingUpgradeTime", building.StartUpgradeTime);
        Save(building, "BuildingLevelToUpgrade", building.LevelToUpgrade);
    }

    // -- Areas

    void OnSceneLoaded(const SceneEventParametrs& parameters) {
        if (!parameters.sceneContainer) return;
        const SceneType type = parameters.sceneContainer->sceneType;
        if (type == SceneType::Mission && areaManager) {
            areaManager->AddListener<AreaStateChangedEvent>(On<&BuildingManager::OnAreaStateChanged>(this));
        }
        if (type != SceneType::Location) return;
        for (const auto& building : containers) building->CurrentState = StartStateOf(*building);
    }
    BuildingState StartStateOf(const Building& building) const {
        if (building.StartUpgradeTime != Never) return BuildingState::ProcessUpgrade;
        const std::string& area = building.Info->areaOwn;
        const bool isHis = area == AreaNames::None || (areaManager && IsHis(areaManager->GetAreaState(area)));
        return isHis ? BuildingState::Idle : BuildingState::NotAvailable;
    }
    static bool IsHis(AreaState state) { return state == AreaState::LightGreen || state == AreaState::Green; }
    void OnAreaStateChanged(const AreaManagerEventParams& area) {
        if (!IsHis(area.State)) return;
        for (const auto& building : containers) {
            if (building->Info->areaOwn != area.Area || building->CurrentState != BuildingState::NotAvailable) continue;
            building->CurrentState = BuildingState::Idle;
            building->Mark.StickerEnable = true;
            TellOfNextLevel(*building);
        }
    }
    void TellOfNextLevel(const Building& building) {
        if (building.CurrentLevel >= building.Info->MaxLevel() || building.IsLocked) return;
        notices.Add(building, BuildingNotificationType::AvailableForBuild);
    }

    // -- Time

    void OnFrame() override {
        if (loadSceneManager->IsAnyLocationSceneLoaded())
            slowUpdateProc.ProceedOnFixedUpdate(GetTime().UnscaledDelta());
    }
    void SlowCheck() {
        if (containers.empty()) return;
        Building& building = *containers[processIndex++ % containers.size()];
        ForgetFuture(building);
        FinishIfReady(building);
        building.Mark.HighlightningEnable = IsIncomeReady(building);
        if (building.Mark.HighlightningEnable) notices.Add(building, BuildingNotificationType::IncomeReady);
    }
    void ForgetFuture(Building& building) {
        const std::optional<DateTime> now = timeManager->GetServerTime();
        if (!now) return;
        if (WasClockAhead(building.LastCollectTime, *now)) StartIncome(building, *now);
        if (!WasClockAhead(building.StartUpgradeTime, *now)) return;
        building.StartUpgradeTime = *now;
        SaveUpgrade(building);
    }
    void FinishIfReady(Building& building) override {
        if (!building.IsUpgrading()) return;
        const std::optional<DateTime> now = timeManager->GetServerTime();
        const DateTime end = building.StartUpgradeTime + TimeSpan::FromSeconds(upgrades.DurationOf(building));
        if (now && *now >= end) FinishUpgradeBuilding(building, end);
    }

    // -- Levels

    void StartUpgradeBuilding(int id) override {
        Building* const building = Find(id);
        if (!building || !building->CanUpgrade() || !timeManager->GetServerTime()) return;
        lastBuyingInfo = {LastBuyingInfo::Upgrade, id, building->CurrentLevel, building->CurrentState};
        if (!TryToSpendCurrency(*building, upgrades.PriceOf(*building), SpendCurrencyPurposeType::Build)) return;
        for (const auto& [step, level] : upgrades.StepsTo(*building, building->CurrentLevel + 1)) {
            StartUpgradeToLevel(*step, level);
        }
        notices.Reset(*building, BuildingNotificationType::AvailableForBuild);
    }
    /// One that is paid up to a higher level still gets there.
    void StartUpgradeToLevel(Building& building, int level) {
        building.StartUpgradeTime = *timeManager->GetServerTime();
        building.LevelToUpgrade = std::max(building.LevelToUpgrade, level);
        building.CurrentState = BuildingState::ProcessUpgrade;
        SaveUpgrade(building);
        analytics->UpgradeStarted(building);
    }
    /// It earns from that moment on, though he may have been away since.
    void FinishUpgradeBuilding(Building& building, std::optional<DateTime> end) {
        const int level = std::exchange(building.LevelToUpgrade, Building::NoUpgrade);
        building.StartUpgradeTime = Never;
        building.CurrentState = BuildingState::Idle;
        SaveUpgrade(building);
        ReachLevel(building, level, end);
    }
    void ReachLevel(Building& building, int level, std::optional<DateTime> end) {
        building.CurrentLevel = level;
        building.Mark.Stars = level + 1;
        building.Mark.StickerEnable = true;
        Save(building, "BuildingLevel", level);
        if (building.AsProperty()) StartIncome(building, end.value_or(Never));
        RaiseEvent<BuildingUpgradedEvent>({building.Name(), level, building.Info->GetBuildingType()});
        if (level >= 0) {
            achievementManager->SendEvent(
                level == 0 ? AchievementType::BuildBuildings : AchievementType::UpgradeBuildings, 1);
        }
        notices.Add(building, BuildingNotificationType::Upgraded);
        if (building.CurrentState == BuildingState::Idle) TellOfNextLevel(building);
    }
    /// What he has paid for and is being built goes on above that level.
    void SetBuildingLevel(const std::string& buildingName, int level) override {
        Building& building = Get(buildingName);
        const int wanted = std::clamp(level, BuildingInfo::NotBuilt, building.Info->MaxLevel());
        if (building.IsUpgrading() && building.LevelToUpgrade > wanted)
            return ReachLevel(building, wanted, timeManager->GetServerTime());
        building.LevelToUpgrade = wanted;
        FinishUpgradeBuilding(building, timeManager->GetServerTime());
    }
    bool TryToSpendCurrency(const Building& building, const CurrencyPrice& price, SpendCurrencyPurposeType purpose) {
        SpendCurrencyContainer container;
        container.Spender = this;
        container.Currency = price.Currency;
        container.Amount = price.Price;
        container.ID = building.Name();
        container.Type = purpose;
        return spendCurrencyManager->TryToSpendCurrency(container);
    }
    /// Unless time has given him meanwhile what he wanted to pay for.
    void MoreCurrencyReceived() override {
        const LastBuyingInfo refused = lastBuyingInfo;
        const Building* const building = Find(refused.ID);
        if (building && building->CurrentLevel == refused.Level && building->CurrentState == refused.State) {
            refused.BuyingType == LastBuyingInfo::Upgrade ? StartUpgradeBuilding(refused.ID)
                                                          : SkipTimer(refused.ID, true);
        }
        mapUIController->RefreshLastMapInfo();
    }

    // -- Shorter waits

    void SkipTimer(int id, bool useCurrency) override {
        if (Building* const building = Find(id)) SkipTimer(*building, useCurrency);
    }
    void SkipTimer(const std::string& buildingName, bool useCurrency) override {
        SkipTimer(Get(buildingName), useCurrency);
    }
    void SkipTimer(Building& building, bool useCurrency) {
        const std::optional<DateTime> now = timeManager->GetServerTime();
        if (!now) return;
        lastBuyingInfo = {LastBuyingInfo::SkipTimer, building.ID, building.CurrentLevel, building.CurrentState};
        const auto pay = [&](const CurrencyPrice& price) {
            return !useCurrency || TryToSpendCurrency(building, price, SpendCurrencyPurposeType::Timer);
        };
        if (building.IsUpgrading()) {
            if (!pay(upgrades.SkipPriceOf(building))) return;
            for (const auto& [step, level] : upgrades.StepsTo(building, building.LevelToUpgrade)) {
                if (step->IsUpgrading()) FinishUpgradeBuilding(*step, now);
            }
            factManager->SendEvent(BuildingSpeedUped());
            return;
        }
        const PropertyBuildingLevelInfo* const income = building.Income();
        if (!income || building.CurrentState != BuildingState::Idle || IsIncomeReady(building)) return;
        if (!pay({income->skipIncomeTimerCurrency, income->skipIncomeTimerPrice})) return;
        StartIncome(building, *now - TimeSpan::FromSeconds(income->incomeTime));
    }

    bool IsReduceForADSReady(int id) const override {
        const Building* const building = Find(id);
        const std::optional<DateTime> now = timeManager->GetServerTime();
        return building && now && now->Date() != building->LastReduceTime.Date();
    }
    void ReduceTimerForADS(int id) override {
        Building* const building = Find(id);
        if (!IsReduceForADSReady(id) || !building->IsUpgrading()) return;
        building->LastReduceTime = *timeManager->GetServerTime();
        Save(*building, "BuildingReduceTime", building->LastReduceTime);
        Reduce(*building, building->NextLevelInfo().reduceUpgradeTimeForADS);
    }
    static std::string VipKeyOf(const Building& building) {
        return building.Name() + std::to_string(building.CurrentLevel) + "TimeWasReducedForVip";
    }
    bool IsReduceForVIPReady(int id) const override {
        const Building* const building = Find(id);
        return building && !preferenceManager->LoadValue(VipKeyOf(*building), false);
    }
    bool ReduceTimerForVIPCharge(int id) override {
        Building* const building = Find(id);
        if (!IsReduceForVIPReady(id) || !building->IsUpgrading()) return false;
        if (!vipSubscriptionManager->TryToUseCharge(VipChargeType::SpeedUpTimer)) return false;
        preferenceManager->SaveValue(VipKeyOf(*building), true);
        Reduce(*building, building->NextLevelInfo().reduceUpgradeTimeForVIP);
        return true;
    }
    void Reduce(Building& building, float seconds) {
        building.StartUpgradeTime = building.StartUpgradeTime - TimeSpan::FromSeconds(seconds);
        SaveUpgrade(building);
        factManager->SendEvent(BuildingSpeedUped());
        FinishIfReady(building);
    }

    // -- Income

    void StartIncome(Building& building, DateTime since) {
        building.LastCollectTime = since;
        Save(building, "BuildingCollectTime", since);
    }
    bool IsIncomeReady(const Building& building) const override {
        const PropertyBuildingLevelInfo* const income = building.Income();
        if (!income || building.CurrentState == BuildingState::NotAvailable) return false;
        const auto passed = timeManager->SecondsSince(building.LastCollectTime);
        return passed && *passed >= income->incomeTime;
    }
    bool IsIncomeReady(const std::string& buildingName) const override { return IsIncomeReady(Get(buildingName)); }
    void CollectBuildingIncome(int id, bool needToCreateMessage) override {
        Building* const building = Find(id);
        if (!building || !timeManager->GetServerTime()) return;
        if (building->AsMechanic()) {
            throw std::runtime_error("Try collect income from not property building with id '" + std::to_string(id) +
                                     "'.");
        }
        if (!IsIncomeReady(*building)) return;
        const PropertyBuildingLevelInfo& income = *building->Income();
        storageManager->ChangeItemCount(income.incomeCurrencyType, income.incomePerTime);
        StartIncome(*building, *timeManager->GetServerTime());
        building->Mark.HighlightningEnable = false;
        if (needToCreateMessage && gameMessages) {
            const CurrencyPrice shown = upgrades.Price(income.incomeCurrencyType, income.incomePerTime);
            gameMessages->CreateInGameMessage(std::to_string(shown.Price), Mission::Hud::MessageType::Money,
                                              shown.CurrencyIcon);
        }
        achievementManager->SendEvent(AchievementType::CollectProfitsFromBuildings, 1);
        notices.Reset(*building, BuildingNotificationType::IncomeReady);
        analytics->IncomeCollected(*building);
    }

    // -- What others ask

    bool IsBuildingID(int id) const override { return Find(id); }
    int GetBuildingID(const std::string& buildingName) const override { return Get(buildingName).ID; }
    int GetBuildingLevel(const std::string& buildingName) const override { return Get(buildingName).CurrentLevel; }
    int GetBuildingLevel(int id) const override {
        const Building* const building = Find(id);
        return building ? building->CurrentLevel : BuildingInfo::NotBuilt;
    }
    BuildingState GetBuildingState(const std::string& buildingName) const override {
        return Get(buildingName).CurrentState;
    }
    void UnlockBuilding(const std::string& buildingName) override {
        Building& building = Get(buildingName);
        building.IsLocked = false;
        Save(building, "BuildingUnlocked", true);
    }
    void ToggleBuilding(const std::string& buildingName, bool state) override {
        if (const Building& building = Get(buildingName); building.Object) building.Object->Owner().SetActive(state);
    }
    int GetBuildingsGaragesSlotsCountByType(const std::string& garageSlotType) const override {
        int count = 0;
        for (const auto& building : containers) {
            const MechanicBuildingInfo* const info = building->AsMechanic();
            for (int level = 0; info && level <= building->CurrentLevel; ++level) {
                for (const GarageSlot& slot : info->LevelInfo(level).garageSlots) {
                    if (slot.garageSlotName == garageSlotType) count += slot.number;
                }
            }
        }
        return count;
    }
    std::string GetCurrentHomeName() const override {
        int highest = -1;
        std::string home;
        for (const auto& building : containers) {
            const MechanicBuildingInfo* const info = building->AsMechanic();
            if (!info || !info->homeBuilding || !building->IsBuilt() || info->homePriority <= highest) continue;
            highest = info->homePriority;
            home = building->Name();
        }
        return home;
    }
    std::vector<std::string> GetMascotsNamesForLevel(int id, int level) const override {
        const Building* const building = Find(id);
        return building ? cards->GetMascotsNamesForLevel(*building, level) : std::vector<std::string>();
    }
    std::vector<AreaBuildingInfo> GetBuildingsInfoForArea(const std::string& area) const override {
        return cards->GetBuildingsInfoForArea(area);
    }
};

}  // namespace Vontra::Zan::Global::Buildings
