#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "core/Manager.h"
#include "core/runtimeid/RuntimeID.h"
#include "core/slowupdate/SlowUpdateProc.h"
#include "engine/math/Random.h"
#include "engine/math/Scalar.h"
#include "npc/pedestrians/IPedestrianManager.h"
#include "progression/buildings/IBuildingManager.h"
#include "quests/questmanager/IQuestManager.h"
#include "services/achievements/IAchievementManager.h"
#include "services/content/IDatabaseManager.h"
#include "services/items/ItemViewInfo.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/spendcurrency/ISpendCurrencyManager.h"
#include "services/storage/IStorageManager.h"
#include "services/timemanager/ITimeManager.h"
#include "ui/hud/IGameMessages.h"
#include "ui/map/AreaMapInfo.h"
#include "ui/map/IMapUIController.h"
#include "world/area/AreaContainer.h"
#include "world/area/AreaInfo.h"
#include "world/area/AreaNotices.h"
#include "world/area/AreaPlacesHelper.h"
#include "world/area/IAreaManager.h"
#include "world/area/SavedArea.h"
#include "world/district/IDistrictManager.h"
#include "world/map/IMapMarkOwner.h"
#include "world/map/IMapMarks.h"

namespace Vontra::Zan::Mission::Area {

namespace {

/// In which colours an area's numbers show.
struct IncreaseReputationMessage {
    std::string FIELD(AreaName, "None", "Areas");
    Hud::MessageType FIELD_AS(Type, "MessageType");
};

/// What the mission knows of an area.
struct RuntimeAreaContainer {
    const AreaInfo* Info;
    AreaContainer Saved;
    int ID;
    Ref<Object> PlaceOnLocation = {};
    bool WasViewed = true;                     ///< since its state changed
    float SecondsLeft = AreaMapInfo::NoTimer;  ///< until it is taken over, when the server's time was last known
};

float At(const Curve& curve, AreaState state) { return curve.Evaluate(static_cast<float>(state)); }

}  // namespace

class AreaManager final : public Component,
                          public virtual IAreaManager,
                          public virtual IPedestrianSender,
                          public Map::IMapMarkOwner,
                          public virtual IPostResolved,
                          public ICurrencySpender {
    COMPONENT()

    static constexpr float SlowUpdateDelay = 1;  // s

    std::vector<IncreaseReputationMessage> FIELD(increaseReputationMessages);

    Inject<ITimeManager> timeManager;
    Inject<IPreferenceManager> preferenceManager;
    Inject<IDatabaseManager> databaseManager;
    Inject<ILoadSceneManager> loadSceneManager;
    Inject<IRuntimeGeneratorID> runtimeGeneratorID;
    Inject<ILocalizationManager> localizationManager;
    Inject<IStorageManager> storageManager;
    Inject<ISpendCurrencyManager> spendCurrencyManager;
    Inject<IDistrictManager> districtManager;
    Inject<Map::IMapMarks> mapMarks;
    Inject<IMapUIController> mapUIController;
    Inject<Hud::IGameMessages> gameMessages;
    Inject<IBuildingManager> buildingManager;
    Inject<IQuestManager> questManager;
    Inject<IAchievementManager> achievementManager;
    Inject<Random> random;
    AreaNotices notices;

    std::vector<RuntimeAreaContainer> areas;  // in the order of the catalogue
    int lastSkipContainerID = -1;
    SlowUpdateProc slowUpdateProc{[this] { CheckTimers(); }, SlowUpdateDelay};

    /// Quests begin with the areas as they are, and this has them.
    const TypeList* PostResolveDependency() const override { return Dependencies<IDistrictManager>(); }
    void PostResolved() override {
        for (const AreaInfo* const info : databaseManager->GetAllInfoByType<AreaInfo>()) {
            areas.push_back({info, LoadArea(*preferenceManager, *info), runtimeGeneratorID->GetUniqueID()});
            mapMarks->SetAreaState(areas.back().Saved.Area, areas.back().Saved.State);
        }
        loadSceneManager->AddListener<LoadSceneEvent>(On<&AreaManager::OnSceneLoaded>(this));
    }
    void Save(const RuntimeAreaContainer& area) { preferenceManager->SaveValue(area.Saved.Area, area.Saved); }
    void OnSceneLoaded(const SceneEventParametrs& parameters) {
        if (!parameters.sceneContainer || parameters.sceneContainer->sceneType != SceneType::Location) return;
        const auto* const helper = FindComponentAnywhere<AreaPlacesHelper>(GetWorld());
        if (!helper) return;
        for (const AreaPlace& place : helper->GetAreaPlaces()) {
            Find(place.AreaName).PlaceOnLocation = place.PlaceOnLocation;
        }
    }

    RuntimeAreaContainer* FindByID(int id) {
        const auto found = std::ranges::find(areas, id, &RuntimeAreaContainer::ID);
        return found == areas.end() ? nullptr : &*found;
    }
    RuntimeAreaContainer& Find(const std::string& area) {
        for (RuntimeAreaContainer& each : areas) {
            if (each.Saved.Area == area) return each;
        }
        throw std::runtime_error("There is no area '" + area + "'");
    }
    const RuntimeAreaContainer& Find(const std::string& area) const {
        return const_cast<AreaManager*>(this)->Find(area);
    }

    AreaState GetAreaState(const std::string& area) const override { return Find(area).Saved.State; }
    const AreaInfo& GetAreaInfoByName(const std::string& areaName) const override { return *Find(areaName).Info; }
    int GetAreaID(const std::string& areaName) const override { return Find(areaName).ID; }

    // -- The player's name

    int GetAreaReputation(const std::string& area) const override {
        return area == AreaNames::None ? 0 : Find(area).Saved.CurrentReputationValue;
    }
    bool AreaReputationCanBeChanged(const std::string& area, int& maxAvailableRep) const override {
        maxAvailableRep = 0;
        if (area == AreaNames::None) return false;
        const RuntimeAreaContainer& found = Find(area);
        maxAvailableRep = found.Info->maxReputationValue - found.Saved.CurrentReputationValue;
        return found.Saved.State == AreaState::Gray && maxAvailableRep > 0;
    }
    void ChangeAreaReputation(const std::string& area, int reputationValue) override {
        if (area == AreaNames::None) return;
        RuntimeAreaContainer& found = Find(area);
        if (found.Saved.State != AreaState::Gray) return;
        int& reputation = found.Saved.CurrentReputationValue;
        const int most = found.Info->maxReputationValue;
        reputation = static_cast<int>(std::clamp<int64_t>(int64_t{reputation} + reputationValue, 0, most));
        Save(found);
        for (const IncreaseReputationMessage& message : increaseReputationMessages) {
            if (message.AreaName != area) continue;
            gameMessages->ShowNumericalValues(static_cast<float>(reputation), static_cast<float>(reputationValue),
                                              message.Type, ViewOf(area, reputationValue).Icon,
                                              static_cast<float>(most));
        }
        notices.ReputationChanged(*found.Info, found.ID, reputation - reputationValue, reputation);
        RaiseEvent<AreaReputationChangedEvent>({area, found.Saved.State, reputation});
    }
    void ChangeAreaReputation(const AreaReputationContainer& change, bool createInGameMessage) override {
        ChangeAreaReputation(change.Area, change.ReputationValue);
        const auto message =
            std::ranges::find(increaseReputationMessages, change.Area, &IncreaseReputationMessage::AreaName);
        if (!createInGameMessage || message == increaseReputationMessages.end()) return;
        const ItemViewInfo view = ViewOf(change.Area, change.ReputationValue);
        gameMessages->CreateInGameMessage("+ " + std::to_string(view.Amount), message->Type, view.Icon);
    }
    ItemViewInfo ViewOf(const std::string& area, int reputation) const {
        return storageManager->GetUIRewardItem({area, reputation});
    }

    // -- Whose it is

    void ChangeAreaState(RuntimeAreaContainer& area, AreaState state) {
        area.Saved.State = state;
        area.WasViewed = false;
        Save(area);
        RaiseEvent<AreaStateChangedEvent>({area.Saved.Area, state, area.Saved.CurrentReputationValue});
        mapMarks->SetAreaState(area.Saved.Area, state);
        if (state == AreaState::Green) achievementManager->SendEvent(AchievementType::ClaimAreas, 1);
    }
    void LightGreenAreaUnlock(const std::string& area) override {
        RuntimeAreaContainer& found = Find(area);
        if (found.Saved.State != AreaState::Gray) {
            throw std::runtime_error("Try to unlock light green state on non gray area with name '" + area + "'");
        }
        found.Saved.NeedStartTimer = true;
        if (timeManager->GetServerTime()) found.SecondsLeft = static_cast<float>(found.Info->lightGreenTimer);
        ChangeAreaState(found, AreaState::LightGreen);
        notices.CaptureStarted(*found.Info, found.ID);
    }

    void SetAreaState(const std::string& area, AreaState state) override {
        RuntimeAreaContainer& found = Find(area);
        found.Saved.NeedStartTimer = state == AreaState::LightGreen;
        found.SecondsLeft = AreaMapInfo::NoTimer;
        if (state == AreaState::Green) found.Saved.CurrentReputationValue = found.Info->maxReputationValue;
        ChangeAreaState(found, state);
    }

    void CheckTimers() {
        for (RuntimeAreaContainer& area : areas) {
            if (area.Saved.State == AreaState::LightGreen) CheckTimer(area);
        }
    }
    void CheckTimer(RuntimeAreaContainer& area) {
        const std::optional<DateTime> now = timeManager->GetServerTime();
        if (!now) return;
        if (std::exchange(area.Saved.NeedStartTimer, false) || WasClockAhead(area.Saved.StartTimerTime, *now)) {
            area.Saved.StartTimerTime = *now;
            Save(area);
        }
        const auto whole = static_cast<float>(area.Info->lightGreenTimer);
        const float taken = std::nearbyint(*timeManager->SecondsSince(area.Saved.StartTimerTime));
        area.SecondsLeft = Clamp(whole - taken, 0.0f, whole);
        if (area.SecondsLeft == 0) TakeOver(area);
    }
    void TakeOver(RuntimeAreaContainer& area) {
        area.Saved.NeedStartTimer = false;
        ChangeAreaState(area, AreaState::Green);
        for (const std::string& name : area.Info->linkedAreas) {
            RuntimeAreaContainer& next = Find(name);
            if (next.Saved.State == AreaState::Red) ChangeAreaState(next, AreaState::Gray);
        }
        notices.CaptureEnded(*area.Info);
        mapUIController->RefreshLastMapInfo();
    }
    void SkipTimer(int id) override {
        RuntimeAreaContainer* const area = FindByID(id);
        if (!area || area->Saved.State != AreaState::LightGreen || !timeManager->GetServerTime()) return;
        lastSkipContainerID = id;
        SpendCurrencyContainer price;
        price.Spender = this;
        price.Currency = area->Info->skipTimerCurrency;
        price.Amount = area->Info->skipTimerPrice;
        price.Type = SpendCurrencyPurposeType::Timer;
        if (spendCurrencyManager->TryToSpendCurrency(price)) TakeOver(*area);
    }
    void MoreCurrencyReceived() override { SkipTimer(lastSkipContainerID); }

    // -- Who walks and stands there

    int Order() const override { return 20; }
    std::string NeedSpawnPedestrian(int sector, Vec3 position) override {
        const std::string area = districtManager->GetAreaForSector(sector, position);
        if (area == AreaNames::None) return {};
        const RuntimeAreaContainer& found = Find(area);
        const AreaSpawnSet& set = found.Info->spawnSet;
        if (found.Saved.State == AreaState::Green || set.SpawnPedestrians.empty()) return {};
        if (At(set.AreaStateToSpawnChance, found.Saved.State) < random->Share()) return {};
        return set.SpawnPedestrians[random->Range(0, static_cast<int>(set.SpawnPedestrians.size()))];
    }
    int MaxGuardsCount(const std::string& area, int usual) const override {
        if (area == AreaNames::None) return usual;
        const RuntimeAreaContainer& found = Find(area);
        return RoundToInt(At(found.Info->areaStateToMaxGuards, found.Saved.State));
    }

    // -- The map

    void OnFrame() override {
        slowUpdateProc.ProceedOnFixedUpdate(GetTime().UnscaledDelta());
        for (const RuntimeAreaContainer& area : areas) {
            if (!area.PlaceOnLocation) continue;
            const Transform& place = area.PlaceOnLocation->Pose();
            mapMarks->SetMapIcon(area.ID, area.Info->GetMapIcontTypeForState(area.Saved.State), place.Position(),
                                 place.Rotation(), Map::MapIconTemplateType::Area, this);
        }
    }
    Map::SpecialMapIconInfo GetSpecialMapIconInfo(int id) const override {
        const auto found = std::ranges::find(areas, id, &RuntimeAreaContainer::ID);
        Map::SpecialMapIconInfo info;
        info.StickerEnable = found != areas.end() && !found->WasViewed;
        return info;
    }
    void MapIconClicked(int id) override {
        if (RuntimeAreaContainer* const area = FindByID(id)) area->WasViewed = true;
    }
    std::unique_ptr<IBaseMapInfo> GetMapInfo(int id) override {
        return std::make_unique<AreaMapInfo>(GetMapInfoForArea(id));
    }
    AreaMapInfo GetMapInfoForArea(int id) override {
        const RuntimeAreaContainer* const area = FindByID(id);
        if (!area) throw std::runtime_error("There is no area with the id " + std::to_string(id));
        const AreaInfo& info = *area->Info;
        AreaMapInfo map;
        map.Name = localizationManager->Translate(info.titleNameKey);
        map.IconSprite = info.gangSprite;
        map.AreaState = area->Saved.State;
        map.Reputation = area->Saved.CurrentReputationValue;
        map.MaxReputation = info.maxReputationValue;
        if (area->Saved.State == AreaState::LightGreen && timeManager->GetServerTime()) map.Timer = area->SecondsLeft;
        map.QuestsInArea = questManager->GetQuestsForArea(area->Saved.Area);
        map.SkipPrice = info.skipTimerPrice;
        map.SkipPriceCurrencyIcon = databaseManager->GetInfo<IInfo>(info.skipTimerCurrency).GetIcon();
        map.BuildingInfos = buildingManager->GetBuildingsInfoForArea(area->Saved.Area);
        for (const GrayAreaHint& hint : info.grayAreaHints) {
            GrayAreaHint& translated = map.GrayAreaHints.emplace_back(hint);
            translated.Text = localizationManager->Translate(hint.Text);
        }
        return map;
    }
    void CollectAreaIncome(int id) override {
        const RuntimeAreaContainer* const area = FindByID(id);
        if (!area) return;
        for (const AreaBuildingInfo& building : buildingManager->GetBuildingsInfoForArea(area->Saved.Area)) {
            if (building.BuildingType != Global::Buildings::BuildingType::Property || !building.IncomeReady) continue;
            buildingManager->CollectBuildingIncome(building.ID, false);
        }
    }
};

}  // namespace Vontra::Zan::Mission::Area
