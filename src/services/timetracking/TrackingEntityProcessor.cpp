#include "services/timetracking/TrackingEntityProcessor.h"

#include <algorithm>

#include "core/collections/OrderedMapIo.h"
#include "core/numbers/AddCapped.h"
#include "services/preferences/IPreferenceManager.h"

namespace Vontra::Zan::Global::TimeTracking {

namespace {

constexpr const char* TrackingEntities = "TrackingEntities";

struct Group {
    TrackingType type;
    std::vector<TrackingId> ids;
};
using enum TrackingId;
const Group groups[] = {
    {TrackingType::KillDestroy,
     {PlayerDied, NPCKilled, PoliceNPCKilled, CivilianNPCKilled, ArmyNPCKilled, GangsterNPCKilled, VehicleDestroyed,
      PoliceVehicleDestroyed, NPCKilledInVehicle}},
    {TrackingType::ItemSpend,
     {MoneyEarned, MoneySpent, GemsEarned, GemsSpent, LvlEarned, SpSpent, HealUsed, ArmorUsed, RepairKitUsed}},
    {TrackingType::Ads, {FreeGemsMoney, AdsBribe, AdsDontDie, AdsDoubleReward}},
    {TrackingType::VIP, {VIPBribe, VIPDontDie, VIPTransportDelivey, VIPReduceTimer}},
};

TrackingType GroupOf(TrackingId id) {
    for (const Group& group : groups) {
        if (std::find(group.ids.begin(), group.ids.end(), id) != group.ids.end()) return group.type;
    }
    return TrackingType::None;
}

/// Whoever reads the reports knows this one with its bracket.
std::string NameOf(TrackingId id) {
    return id == TrackingId::PoliceVehicleDestroyed ? "PoliceVehicleDestroyed)" : ToText(id);
}

}  // namespace

void TrackingEntityProcessor::Load(IPreferenceManager& preferenceManager) {
    permanentCounter = preferenceManager.LoadValue(TrackingEntities, Counts());
}

void TrackingEntityProcessor::Increment(TrackingId id, int valueToAdd) {
    for (Counts* counter : {&currentCounter, &permanentCounter}) {
        int& count = (*counter)[id];
        count = AddCapped(count, valueToAdd);
    }
}

Value::Map TrackingEntityProcessor::Report(TrackingType trackingType, Counted counted) const {
    const bool isTotal = counted == Counted::Ever;
    Value::Map report;
    for (const auto& [id, count] : isTotal ? permanentCounter : currentCounter) {
        if (GroupOf(id) == trackingType) report.push_back({(isTotal ? "total_" : "") + NameOf(id), count});
    }
    return report;
}

void TrackingEntityProcessor::SaveAndRenew(IPreferenceManager& preferenceManager) {
    preferenceManager.SaveValue(TrackingEntities, permanentCounter);
    currentCounter.Clear();
}

}  // namespace Vontra::Zan::Global::TimeTracking
