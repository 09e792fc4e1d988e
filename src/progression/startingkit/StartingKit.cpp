#include "progression/startingkit/StartingKit.h"

#include <algorithm>

#include "market/garages/GarageInfo.h"
#include "movement/ability/AbilityInfo.h"
#include "world/area/AreaContainer.h"
#include "world/area/AreaNames.h"

namespace Vontra::Zan::Global::Tutorial {

namespace {

constexpr const char *Kick = "Ability/Kick", *Car = "Vehicle/CarSmall/4", *Home = "Mechanic/StartPlayerHome";
constexpr int Money = 3000;

}  // namespace

void StartingKit::Give() {
    SetArea(AreaNames::Home, AreaState::Green);
    SetArea(AreaNames::Ghetto, AreaState::Gray);
    storageManager->SetItemCount(Currencies::Money, Money);
    storageManager->SetItemCount(Kick, 1);
    slotsManager->EquipItem(Kick);
    buildingManager->SetBuildingLevel(Home, 0);
    storageManager->SetItemCount(Car, 1);
    slotsManager->EquipItem(Car);
}

void StartingKit::GiveWhatIsMissing() {
    const auto raiseArea = [this](const char* area, AreaState state) {
        const auto saved = preferenceManager->LoadValue<AreaContainer>(area);
        if (!saved || saved->State < state) SetArea(area, state);
    };
    raiseArea(AreaNames::Home, AreaState::Green);
    raiseArea(AreaNames::Ghetto, AreaState::Gray);
    storageManager->SetItemCount(Currencies::Money, std::max(storageManager->Money(), Money));
    if (buildingManager->GetBuildingLevel(Home) < 0) buildingManager->SetBuildingLevel(Home, 0);
    if (!storageManager->IsItemBought(Kick)) {
        storageManager->SetItemCount(Kick, 1);
        if (HasRoomForAbility()) slotsManager->EquipItem(Kick);
    }
    if (!storageManager->IsItemBought(Car)) {
        storageManager->SetItemCount(Car, 1);
        if (HasRoomForCar()) slotsManager->EquipItem(Car);
    }
}

/// A home is his for good; how far he has got with the others stays as it is.
void StartingKit::SetArea(const char* area, AreaState state) {
    AreaContainer saved = preferenceManager->LoadValue<AreaContainer>(area).value_or(AreaContainer());
    saved.Area = area;
    saved.State = state;
    if (state == AreaState::Green) saved.StartTimerTime = DateTime::Max();
    preferenceManager->SaveValue(area, saved);
}

bool StartingKit::HasRoomForCar() const {
    const auto parked = slotsManager->GetEquippedVehiclesInSlot(GarageName::Car).size();
    return static_cast<int>(parked) < garageManager->GetMaxVehiclesCountForGarage(GarageName::Car);
}

bool StartingKit::HasRoomForAbility() const {
    constexpr int ActiveSlots = 3;
    return std::ranges::count_if(slotsManager->GetAllEqippedAbilities(), [](const ISlotsManager::SlotAbility& each) {
               return each.ability->isActiveAbility;
           }) < ActiveSlots;
}

}  // namespace Vontra::Zan::Global::Tutorial
