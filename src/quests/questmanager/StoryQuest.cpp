#include "quests/questmanager/StoryQuest.h"

#include <algorithm>

#include "core/loadassetmanager/ILoadAssetHelper.h"
#include "core/loadassetmanager/ILoadAssetManager.h"
#include "engine/objects/Guard.h"
#include "engine/objects/Search.h"
#include "market/mechanics/IMechanicsManager.h"
#include "quests/helpers/QuestScoreHelper.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/tasks/QuestStartPointMark.h"
#include "services/items/ShopItemInfo.h"
#include "services/preferences/IPreferenceManager.h"
#include "services/stats/IStatsUpgradeInfo.h"
#include "services/stats/StatTypes.h"
#include "services/storage/IStorageManager.h"
#include "services/timemanager/ITimeManager.h"
#include "ui/map/QuestMapInfo.h"
#include "world/area/IAreaManager.h"

namespace Vontra::Zan::Mission::QuestManager {

namespace {

constexpr const char* NoArea = "None";

float PowerOf(const ShopItemInfo& item) {
    const auto* const upgrading = dynamic_cast<const IStatsUpgradeInfo*>(&item);
    if (!upgrading) return 0;
    const auto& upgrades = upgrading->GetStatsUpgrade();
    const auto power = std::ranges::find(upgrades, StatTypes::PlayerPower, &StatsUpgrade::statName);
    return power == upgrades.end() ? 0 : power->modifier;
}

bool MakesName(const RewardContainer& reward) { return reward.AreaReputationReward.ReputationValue > 0; }

}  // namespace

StoryQuest::StoryQuest(const QuestInfo& info, const QuestReferencesContainer& references,
                       const QuestNeighbours& neighbours, Object& place)
    : info(info), references(references), neighbours(neighbours), place(place) {}

Spot StoryQuest::StartPoint() const {
    const Matrix mark = info.tasks.PlaceOf(*info.tasks.Find<QuestStartPointMark>());
    return {mark.origin, Quat::Look(mark.forward)};
}

// Whether it can begin.

bool StoryQuest::AreQuestsBeforeDone() const {
    return std::ranges::all_of(info.questDependency, [this](const std::string& quest) {
        return references.QuestManagerInstance->IsQuestFinished(quest);
    });
}

bool StoryQuest::IsAllDependenciesAreEliminated() const {
    const auto isReady = [this](const MechanicDependency& each) {
        return each.MechanicName.empty() ||
               neighbours.mechanicsManager->GetMechanicLevel(each.MechanicName) >= each.MinMechanicLevel;
    };
    if (info.manualActivation || !AreQuestsBeforeDone() || !AreAreasReady() ||
        !std::ranges::all_of(info.mechanicDependencies, isReady)) {
        return false;
    }
    const bool needsItem = info.itemCategoryDependency > MarketCategoryType::Recomended;
    if (needsItem && !neighbours.storageManager->IsHaveAnyBoughtItemByCategory(info.itemCategoryDependency, 0))
        return false;
    return !info.connectionDependency || neighbours.timeManager->GetServerTime();
}

bool StoryQuest::AreAreasReady() const {
    return std::ranges::all_of(info.areaStateDependencies, [this](const AreaStateDependency& each) {
        return each.AreaName == NoArea ||
               (neighbours.areaManager->GetAreaState(each.AreaName) >= each.MinAreaState &&
                neighbours.areaManager->GetAreaReputation(each.AreaName) >= each.MinAreaReputation);
    });
}

std::string StoryQuest::AreaToTakeOver() const {
    const std::string& area = Reward().LightGreenAreaUnlock;
    return area == NoArea ? "" : area;
}

std::string StoryQuest::ReputationArea() const {
    if (info.isStarable) {
        const auto& thresholds = info.starThresholds.thresholds;
        const auto first = std::ranges::find_if(thresholds, MakesName, &Threshold::MainRewards);
        return first == thresholds.end() ? "" : first->MainRewards.AreaReputationReward.Area;
    }
    const auto first = std::ranges::find_if(info.rewardContainers, MakesName);
    return first == info.rewardContainers.end() ? "" : first->AreaReputationReward.Area;
}

bool StoryQuest::IsWeaponQuest() const {
    using enum MarketCategoryType;
    constexpr MarketCategoryType Weapons[]{AllWeapons, Pistols, SMG, Rifles, Shotguns, HeavyWeapon, MeleeWeapons};
    return std::ranges::count(Weapons, info.itemCategoryDependency) > 0;
}

bool StoryQuest::IsVehicleQuest() const {
    using enum MarketCategoryType;
    constexpr MarketCategoryType Vehicles[]{AllVehicles,       Cars, Jeeps, Moto, Planes, Helicopters, BattlePlanes,
                                            BattleHelicopters, Tanks};
    return std::ranges::count(Vehicles, info.itemCategoryDependency) > 0;
}

std::vector<Global::Map::QuestAllowedItemViewInfo> StoryQuest::GetAllowedItemsInfos() const {
    if (info.itemCategoryDependency <= MarketCategoryType::Recomended) return {};
    auto items = neighbours.storageManager->GetAllBoughtItemsByCategory(info.itemCategoryDependency);
    std::ranges::stable_sort(items, std::greater(), [](const ShopItemInfo* each) { return PowerOf(*each); });
    std::vector<Global::Map::QuestAllowedItemViewInfo> infos;
    for (const ShopItemInfo* const each : items) infos.push_back({each->GetName(), each->GetIcon()});
    return infos;
}

std::string StoryQuest::GetTargetMechanicName() const {
    if (IsWeaponQuest()) return "Mechanics/Armory";
    return IsVehicleQuest() ? "Mechanics/Vehicle" : "";
}

bool StoryQuest::IsMechanicLevelEnoughForQuest() const {
    const std::string mechanic = GetTargetMechanicName();
    return mechanic.empty() || neighbours.mechanicsManager->GetMechanicLevel(mechanic) >= info.itemTierDependency ||
           neighbours.storageManager->IsHaveAnyBoughtItemByCategory(info.itemCategoryDependency,
                                                                    info.itemTierDependency);
}

bool StoryQuest::IsAvailableToStart() const {
    return references.QuestManagerInstance->IsActivatedManualQuest(info.questId) || IsAllDependenciesAreEliminated();
}

// What is saved, and what it pays.

int StoryQuest::RepeatCount() const { return neighbours.preferenceManager->LoadValue(info.questId, 0); }
void StoryQuest::CountRepeat() { neighbours.preferenceManager->SaveValue(info.questId, RepeatCount() + 1); }
int StoryQuest::BestStars() const { return neighbours.preferenceManager->LoadValue("BestStars" + info.questId, 0); }
int StoryQuest::BestStarsOnMap() const { return info.isStarable ? BestStars() : QuestMapInfo::NoStars; }

const RewardContainer& StoryQuest::Reward() const {
    static const RewardContainer nothing;
    if (info.isStarable) return starReward;
    if (info.rewardContainers.empty()) return nothing;
    const int last = static_cast<int>(info.rewardContainers.size()) - 1;
    return info.rewardContainers[info.isRepeatable ? std::clamp(RepeatCount(), 0, last) : 0];
}

void StoryQuest::SettleStars() {
    if (!info.isStarable) return;
    const int best = BestStars();
    lastStars = info.starThresholds.GetStars(references.ScoreHelper->GetScore());
    starReward = info.starThresholds.RewardFor(lastStars, best);
    if (lastStars > best) neighbours.preferenceManager->SaveValue("BestStars" + info.questId, lastStars);
}

// The run.

void StoryQuest::StartQuest() {
    lastStars = 0;
    tasks = &info.tasks.Copy(place);
    ToggleAssets(*tasks, true);
    std::vector<Ref<AbstractTask>> inOrder;
    ForEachComponent<AbstractTask>(*tasks, Inactive::Skipped, [&](AbstractTask& each) { inOrder.emplace_back(&each); });
    walk = std::make_shared<TaskWalk>(std::move(inOrder), references,
                                      [this](bool isCompleted) { isCompleted ? End(true) : QuestFail(); });
    const auto running = walk;
    running->Begin();
}

void StoryQuest::Update() {
    if (const auto running = walk) running->Update();
}

void StoryQuest::LetCurrentTask(Action<void(AbstractTask&)> work) {
    if (const auto running = walk) running->LetCurrent(std::move(work));
}

void StoryQuest::JumpToTask(const AbstractTask& task) {
    if (const auto running = walk) running->JumpTo(task);
}

void StoryQuest::Finish(bool isCompleted) {
    if (!walk) return;
    walk->Stop();
    if (AbstractTask* const task = CurrentTask())
        Guard(*task, "QuestFinished", [&] { task->QuestFinished(isCompleted); });
    End(isCompleted);
}

void StoryQuest::End(bool isCompleted) {
    if (!walk) return;  // what the last task let go of has ended it already
    std::exchange(walk, nullptr)->Stop();
    const Ref<Object> done = std::exchange(tasks, {});
    SettleStars();
    references.QuestManagerInstance->FinishQuest(*this, isCompleted);
    if (!done) return;
    ToggleAssets(*done, false);
    done->Destroy();
}

void StoryQuest::ToggleAssets(const Object& ofTasks, bool isUsed) const {
    ForEachComponent<ILoadAssetHelper>(ofTasks, Inactive::Included, [&](ILoadAssetHelper& each) {
        if (isUsed) {
            neighbours.loadAssetManager->LoadAssetHelperActivated(each);
        } else {
            neighbours.loadAssetManager->LoadAssetHelperDeactivated(each);
        }
    });
}

}  // namespace Vontra::Zan::Mission::QuestManager
