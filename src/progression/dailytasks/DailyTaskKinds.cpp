#include <algorithm>

#include "combat/fraction/FractionType.h"
#include "progression/dailytasks/DailyTaskInfo.h"
#include "services/items/ShopItemInfo.h"

// All kinds of tasks: which facts count for them.
namespace Vontra::Zan::Global::DailyTasks {

namespace {

/// Each fact of that kind counts.
template <class Counted>
struct FactDailyTaskInfo : BaseDailyTaskInfo {
protected:
    bool IsCounted(const Fact& fact, const DailyTaskTarget& target) const override {
        const auto* const found = std::get_if<Counted>(&fact);
        return found && IsWanted(*found, target);
    }
    virtual bool IsWanted(const Counted&, const DailyTaskTarget&) const { return true; }
};

/// Somebody whom the player has beaten.
struct KillNPCDailyTaskInfo : FactDailyTaskInfo<HitNPCContainer> {
protected:
    bool IsWanted(const HitNPCContainer& hit, const DailyTaskTarget& target) const final {
        return hit.npcWasDie && hit.isPlayerKill && IsRightOne(hit, target);
    }
    virtual bool IsRightOne(const HitNPCContainer& hit, const DailyTaskTarget& target) const = 0;
};

}  // namespace

struct WatchRewardADSDailyTaskInfo final : FactDailyTaskInfo<RewardADSWatched> {
    RECORD()
    DailyTaskNeed GetNeed() const override { return DailyTaskNeed::Advert; }
};
struct KnockDownPedestrianDailyTaskInfo final : FactDailyTaskInfo<PedestrianKnockedDown> {
    RECORD()
};
struct KnockDownPDODailyTaskInfo final : FactDailyTaskInfo<PDOKnockedDown> {
    RECORD()
};
struct SpeedUpBuildingDailyTaskInfo final : FactDailyTaskInfo<BuildingSpeedUped> {
    RECORD()
    DailyTaskNeed GetNeed() const override { return DailyTaskNeed::BuildingSite; }
};
struct GetAchievmentsDailyTaskInfo final : FactDailyTaskInfo<GetAchievment> {
    RECORD()
    DailyTaskNeed GetNeed() const override { return DailyTaskNeed::Achievement; }
};
struct OpenChestsDailyTaskInfo final : FactDailyTaskInfo<ChestOpened> {
    RECORD()
};
struct FindCollectablesDailyTaskInfo final : FactDailyTaskInfo<PickedCollectable> {
    RECORD()
};

struct ExplodeNPCDailyTaskInfo final : FactDailyTaskInfo<NPCExploded> {
    RECORD()
    bool IsWanted(const NPCExploded& fact, const DailyTaskTarget&) const override { return fact.byPlayer; }
};
/// With a living driver or without: he often dies first.
struct DestroyVehiclesDailyTaskInfo final : BaseDailyTaskInfo {
    RECORD()
    bool IsCounted(const Fact& fact, const DailyTaskTarget&) const override {
        const auto* const driven = std::get_if<VehicleDestroyedContainer>(&fact);
        const auto* const other = std::get_if<TrafficManagerContainer>(&fact);
        return (driven && driven->byPlayer) || (other && other->isPlayerKill);
    }
};
struct KillNPCInVehicleDailyTaskInfo final : FactDailyTaskInfo<KillPassengerContainer> {
    RECORD()
    bool IsWanted(const KillPassengerContainer& fact, const DailyTaskTarget&) const override { return fact.byPlayer; }
};
struct CompleteQuestsDailyTaskInfo final : FactDailyTaskInfo<QuestFinished> {
    RECORD()
    bool IsWanted(const QuestFinished& fact, const DailyTaskTarget&) const override { return fact.isComplete; }
};

struct KillNPCInDangerAreaDailyTaskInfo final : KillNPCDailyTaskInfo {
    RECORD()
    DailyTaskNeed GetNeed() const override { return DailyTaskNeed::DangerArea; }
    bool IsRightOne(const HitNPCContainer& hit, const DailyTaskTarget&) const override { return hit.inDangerArea; }
};
struct KillNPCWithFractionDailyTaskInfo final : KillNPCDailyTaskInfo {
    RECORD()
    bool IsRightOne(const HitNPCContainer& hit, const DailyTaskTarget& target) const override {
        return ToText(hit.fraction) == target.Name;
    }
    void Draw(const DailyTaskVariant& variant, DailyTaskTarget& target, SeededRandom& random) const override {
        DrawCount(variant, target, random);
        target.Name = variant.Targets.at(0);
    }
};
struct KillNPCWithWeaponDailyTaskInfo final : KillNPCDailyTaskInfo {
    RECORD()
    bool IsRightOne(const HitNPCContainer& hit, const DailyTaskTarget& target) const override {
        return hit.weaponName == target.Name;
    }
    void Draw(const DailyTaskVariant& variant, DailyTaskTarget& target, SeededRandom& random) const override {
        DrawCount(variant, target, random);
        DrawName(variant, target, random);
    }
};

struct StealVehiclesDailyTaskInfo final : FactDailyTaskInfo<GetInVehicleContainer> {
    RECORD()
    bool IsWanted(const GetInVehicleContainer& vehicle, const DailyTaskTarget& target) const override {
        return vehicle.wasStealed && vehicle.vehicleName == target.Name;
    }
    void Draw(const DailyTaskVariant& variant, DailyTaskTarget& target, SeededRandom& random) const override {
        DrawName(variant, target, random);
        DrawCount(variant, target, random);
    }
};

/// The most stars that he has had at once.
struct GetCopStarDailyTaskInfo final : BaseDailyTaskInfo {
    RECORD()
    int CountAfter(const Fact& fact, const DailyTaskTarget&, int before) const override {
        const auto* const stars = std::get_if<CopStarsReached>(&fact);
        return stars ? std::max(before, stars->starsCount) : before;
    }
    void Draw(const DailyTaskVariant&, DailyTaskTarget&, SeededRandom&) const override {}
};

struct BuyItemDailyTaskInfo final : FactDailyTaskInfo<ItemBought> {
    RECORD()
    bool IsWanted(const ItemBought& fact, const DailyTaskTarget& target) const override {
        return std::ranges::any_of(fact.itemInfo->marketCategories,
                                   [&](MarketCategoryType each) { return ToText(each) == target.Name; });
    }
    void Draw(const DailyTaskVariant& variant, DailyTaskTarget& target, SeededRandom& random) const override {
        DrawName(variant, target, random);
    }
};

// These have one variant.

struct GetAwayFromCopsDailyTaskInfo final : FactDailyTaskInfo<LeftTheCops> {
    RECORD()
    bool DrawsVariant() const override { return false; }
    void Draw(const DailyTaskVariant&, DailyTaskTarget&, SeededRandom&) const override {}
};
struct GiveBribeDailyTaskInfo final : FactDailyTaskInfo<BribeGiven> {
    RECORD()
    bool DrawsVariant() const override { return false; }
    void Draw(const DailyTaskVariant&, DailyTaskTarget&, SeededRandom&) const override {}
};
struct EnterInBuildingDailyTaskInfo final : FactDailyTaskInfo<EnteredInBuilding> {
    RECORD()
    bool IsWanted(const EnteredInBuilding& fact, const DailyTaskTarget& target) const override {
        return fact.buildingName == target.Name;
    }
    bool DrawsVariant() const override { return false; }
    void Draw(const DailyTaskVariant& variant, DailyTaskTarget& target, SeededRandom& random) const override {
        DrawName(variant, target, random);
    }
};

}  // namespace Vontra::Zan::Global::DailyTasks
