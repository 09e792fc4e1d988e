#include "services/timetracking/TrackingEntityProcessor.h"

#include "core/collections/OrderedMapIo.h"
#include "core/numbers/AddCapped.h"
#include "services/preferences/IPreferenceManager.h"

namespace Vontra::Zan::Global::TimeTracking {

namespace {

constexpr const char* TrackingEntities = "TrackingEntities";

TrackingType GroupOf(TrackingId id) {
    using enum TrackingId;
    switch (id) {
        case PlayerDied:
        case NPCKilled:
        case PoliceNPCKilled:
        case CivilianNPCKilled:
        case ArmyNPCKilled:
        case GangsterNPCKilled:
        case VehicleDestroyed:
        case PoliceVehicleDestroyed:
        case NPCKilledInVehicle: return TrackingType::KillDestroy;
        case MoneyEarned:
        case MoneySpent:
        case GemsEarned:
        case GemsSpent:
        case LvlEarned:
        case SpSpent:
        case HealUsed:
        case ArmorUsed:
        case RepairKitUsed: return TrackingType::ItemSpend;
        case FreeGemsMoney:
        case AdsBribe:
        case AdsDontDie:
        case AdsDoubleReward: return TrackingType::Ads;
        case VIPBribe:
        case VIPDontDie:
        case VIPTransportDelivey:
        case VIPReduceTimer: return TrackingType::VIP;
        default: return TrackingType::None;
    }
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
