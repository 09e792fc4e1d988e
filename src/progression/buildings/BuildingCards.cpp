#include <algorithm>

#include "core/Manager.h"
#include "market/garages/IGarageManager.h"
#include "market/mascots/IMascotManager.h"
#include "market/mascots/MascotInfo.h"
#include "progression/buildings/IBuildingActions.h"
#include "progression/buildings/IBuildingCards.h"
#include "progression/buildings/UpgradeChain.h"
#include "services/content/IDatabaseManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/storage/IStorageManager.h"
#include "services/timemanager/ITimeManager.h"
#include "ui/map/BuildingMapInfo.h"
#include "world/area/AreaInfo.h"
#include "world/map/IMapMarks.h"

namespace Vontra::Zan::Global::Buildings {

namespace {

struct MascotByMapIconType {
    MapIconType FIELD(mapIconType);
    std::string FIELD(mascot, "", "Mascots");
};

enum class Levels { UpToThatOne, ThatOneAlone };

constexpr Color NobodysColor{1, 0, 1, 1};

}  // namespace

class BuildingCards final : public Component, public virtual IBuildingCards {
    COMPONENT()

    std::vector<MascotByMapIconType> FIELD(mascotsByMapIconTypes);

    Inject<IBuildings> buildings;
    Inject<IBuildingActions> buildingActions;
    Inject<IDatabaseManager> databaseManager;
    Inject<ITimeManager> timeManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<IStorageManager> storageManager;
    Inject<IMechanicsManager> mechanicsManager;
    Inject<IMascotManager> mascotManager;
    Inject<IGarageManager> garageManager;
    Inject<Mission::Map::IMapMarks> mapMarks;
    UpgradeChain upgrades;

    std::string GetMascotByMapIconType(MapIconType type) const override {
        const auto found = std::ranges::find(mascotsByMapIconTypes, type, &MascotByMapIconType::mapIconType);
        return found == mascotsByMapIconTypes.end() ? std::string() : found->mascot;
    }
    Color GetBackColor(const Building& building) const override {
        const MascotInfo* const mascot =
            mascotManager->GetMascotInfo(GetMascotByMapIconType(building.Info->mapIconType));
        return mascot ? mascot->mascotColor : NobodysColor;
    }
    static bool IsHome(const Building& building) {
        const MechanicBuildingInfo* const info = building.AsMechanic();
        return info && info->homeBuilding;
    }

    std::unique_ptr<IBaseMapInfo> GetBuildingMapInfo(Building& building) const override {
        if (const PropertyBuildingInfo* const property = building.AsProperty()) {
            auto card = std::make_unique<PropertyBuildingMapInfo>();
            FillCommon(building, *card);
            FillProperty(building, *property, *card);
            return card;
        }
        auto card = std::make_unique<MechanicBuildingMapInfo>();
        FillCommon(building, *card);
        FillMechanic(building, *card);
        return card;
    }
    void FillCommon(Building& building, IBuildingMapInfo& card) const {
        card.Name = localizationManager->Translate(building.Info->nameKey);
        card.IconSprite = building.Info->iconSprite;
        card.Description = localizationManager->Translate(building.Info->descriptionKey);
        card.BuildingState = building.CurrentState;
        if (const auto* const area = databaseManager->FindInfo<Mission::Area::AreaInfo>(building.Info->areaOwn)) {
            card.AreaTitle = localizationManager->Translate(area->titleNameKey);
        }
        card.Claimed = building.IsBuilt();
        card.CanUpgrade = building.CanUpgrade();
        if (card.CanUpgrade) {
            const CurrencyPrice price = upgrades.PriceOf(building);
            card.UpgradePrice = price.Price;
            card.UpgradePriceCurrencySprite = price.CurrencyIcon;
        }
        if (building.IsUpgrading()) FillTimer(building, card);
    }
    void FillTimer(Building& building, IBuildingMapInfo& card) const {
        if (const auto passed = timeManager->SecondsSince(building.StartUpgradeTime)) {
            card.Time = std::max(0.0f, upgrades.DurationOf(building) - *passed);
        }
        const CurrencyPrice price = upgrades.SkipPriceOf(building);
        card.SkipUpgradePrice = price.Price;
        card.SkipUpgradeCurrencySprite = price.CurrencyIcon;
        card.CanReduceUpgradeTimeForADS = buildingActions->IsReduceForADSReady(building.ID);
        card.CanReduceUpgradeTimeForVIP = buildingActions->IsReduceForVIPReady(building.ID);
        card.ReduceForADSTimeValue = building.NextLevelInfo().reduceUpgradeTimeForADS;
        card.ReduceForVIPTimeValue = building.NextLevelInfo().reduceUpgradeTimeForVIP;
    }

    void FillProperty(const Building& building, const PropertyBuildingInfo& property,
                      PropertyBuildingMapInfo& card) const {
        const auto iconOf = [this](const std::string& currency) { return upgrades.Price(currency, 0).CurrencyIcon; };
        card.CollectReady = buildings->IsIncomeReady(building);
        const PropertyBuildingLevelInfo& now = property.LevelInfo(std::max(building.CurrentLevel, 0));
        card.IncomeCount = now.incomePerTime;
        card.IncomeDeltaTime = now.incomeTime;
        card.IncomeCurrencySprite = iconOf(now.incomeCurrencyType);
        if (building.IsBuilt() && building.CurrentState == BuildingState::Idle) {
            card.SkipCollectTimerPrice = now.skipIncomeTimerPrice;
            card.SkipCollectTimerCurrencyIcon = iconOf(now.skipIncomeTimerCurrency);
            const auto passed = timeManager->SecondsSince(building.LastCollectTime);
            if (passed) card.Time = std::max(0.0f, now.incomeTime - *passed);
        }
        const bool grows = card.CanUpgrade || building.IsUpgrading();
        if (!building.IsBuilt() || !grows) return;
        const PropertyBuildingLevelInfo& next = property.LevelInfo(building.CurrentLevel + 1);
        card.NextLvlIncomeCount = next.incomePerTime;
        card.NextLvlIncomeDeltaTime = next.incomeTime;
        card.NextLvlIncomeCurrencySprite = iconOf(next.incomeCurrencyType);
    }

    void FillMechanic(Building& building, MechanicBuildingMapInfo& card) const {
        const int level = std::max(building.CurrentLevel, 0);
        card.MascotMapInfos = MascotRows(building, level, Levels::UpToThatOne);
        card.GarageSlotInfos = GarageRows(building, level, Levels::UpToThatOne);
        if (!card.CanUpgrade) return;
        const int next = building.CurrentLevel + 1;
        card.NextLevelMascotMapInfos = MascotRows(building, next, Levels::ThatOneAlone);
        card.NextLevelGarageSlotInfos = GarageRows(building, next, Levels::ThatOneAlone);
        card.CanStartMultipleUpgrade = true;
        for (const auto& [step, needed] : upgrades.StepsTo(building, next)) {
            if (step->CurrentState == BuildingState::NotAvailable) card.CanStartMultipleUpgrade = false;
            for (int each = step->CurrentLevel + 1; each <= needed; ++each) AddStep(*step, each, card);
        }
    }
    void AddStep(const Building& step, int level, MechanicBuildingMapInfo& card) const {
        const BuildingLevelInfo& info = step.Info->LevelInfo(level);
        const CurrencyPrice price = upgrades.Price(info.upgradePriceCurrency, info.upgradePrice);
        card.DependencyBuildings.push_back({step.ID, mapMarks->GetSpriteForMapMark(step.Info->mapIconType),
                                            !IsHome(step), GetBackColor(step), price, info.upgradeTime, level == 0});
        card.SummUpgradeTime += info.upgradeTime;
        const auto same = std::ranges::find(card.SummUpgradePrices, price.Currency, &CurrencyPrice::Currency);
        if (same == card.SummUpgradePrices.end()) {
            card.SummUpgradePrices.push_back(price);
        } else {
            same->Price += price.Price;
        }
    }

    std::vector<MascotMapInfo> MascotRows(const Building& building, int level, Levels levels) const {
        std::vector<MascotMapInfo> rows;
        const bool isNew = levels == Levels::ThatOneAlone;
        for (const UpgradedMechanic& opened :
             mechanicsManager->GetBuildingUpgradedMechanics(building.Name(), level, !isNew)) {
            const MascotInfo* const mascot = mascotManager->GetMascotInfoForMechanic(opened.MechanicName);
            if (!mascot) continue;
            const int items =
                isNew ? storageManager->GetItemsCountForMechanicLevel(mascot->GetName(), opened.MechanicLevel) : 0;
            rows.push_back(
                {mascot->GetName(), localizationManager->Translate(mascot->nameKey), mascot->mascotIcon, items});
        }
        return rows;
    }
    std::vector<std::string> GetMascotsNamesForLevel(const Building& building, int level) const override {
        std::vector<std::string> names;
        if (level < 0 || level > building.Info->MaxLevel()) return names;
        for (const MascotMapInfo& row : MascotRows(building, level, Levels::UpToThatOne)) names.push_back(row.Mascot);
        return names;
    }
    std::vector<GarageSlotInfo> GarageRows(const Building& building, int level, Levels levels) const {
        std::vector<GarageSlotInfo> rows;
        const MechanicBuildingInfo* const info = building.AsMechanic();
        for (int each = levels == Levels::UpToThatOne ? 0 : level; each <= level; ++each) {
            for (const GarageSlot& slot : info->LevelInfo(each).garageSlots) {
                const auto same = std::ranges::find(rows, slot.garageSlotName, &GarageSlotInfo::SlotName);
                if (same != rows.end()) {
                    same->SlotNumber += slot.number;
                } else {
                    rows.push_back(
                        {slot.garageSlotName, garageManager->GetGarageIcon(slot.garageSlotName), slot.number});
                }
            }
        }
        return rows;
    }

    std::vector<AreaBuildingInfo> GetBuildingsInfoForArea(const std::string& area) const override {
        std::vector<AreaBuildingInfo> rows;
        for (const auto& building : buildings->All()) {
            if (building->Info->areaOwn == area) rows.push_back(AreaRowOf(*building));
        }
        return rows;
    }
    AreaBuildingInfo AreaRowOf(const Building& building) const {
        AreaBuildingInfo row;
        row.ID = building.ID;
        row.Icon = mapMarks->GetSpriteForMapMark(building.Info->mapIconType);
        row.BuildingType = building.Info->GetBuildingType();
        row.CurrentLevel = building.CurrentLevel + 1;
        row.MaxLevel = building.Info->MaxLevel() + 1;
        row.IncomeReady = buildings->IsIncomeReady(building);
        if (const PropertyBuildingLevelInfo* const income = building.Income()) row.Income = income->incomePerTime;
        row.IsHomeBuilding = IsHome(building);
        if (!building.AsMechanic()) return row;
        if (building.IsBuilt()) row.GarageSlotInfos = GarageRows(building, building.CurrentLevel, Levels::UpToThatOne);
        const bool isShop = !row.IsHomeBuilding && !GetMascotByMapIconType(building.Info->mapIconType).empty();
        if (isShop) row.BuildingBackColor = GetBackColor(building);
        return row;
    }
};

}  // namespace Vontra::Zan::Global::Buildings
