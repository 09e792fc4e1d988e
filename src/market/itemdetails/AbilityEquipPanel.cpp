#include "market/itemdetails/AbilityEquipPanel.h"

#include <algorithm>

#include "engine/ui/Widgets.h"
#include "engine/ui/events/Focus.h"
#include "movement/ability/AbilityInfo.h"

namespace Vontra::Zan::Global::Market::ItemDetails {

DEFINE_COMPONENT(AbilityEquipPanel)

void AbilityEquipPanel::PostResolved() {
    for (const AbilityEquipButton& each : equipAbilitiesButtons) {
        each.Button->clicked.Listen(*this, [this, slot = each.SlotIndex] { onChoice(slot); });
    }
}

/// The keys begin with the first slot that is free, or else with the first that fits; once he sees them, since what he
/// has just bought is presented first.
void AbilityEquipPanel::Show(bool forActiveAbility) {
    const Selectable* const focused = widgets->GetFocus().Get();
    const bool isChoosing = std::ranges::any_of(
        equipAbilitiesButtons, [=](const AbilityEquipButton& each) { return each.Button.Get() == focused; });
    Owner().SetActive(true);
    const auto equipped = slotsManager->GetAllEqippedAbilities();
    Button *firstFree = nullptr, *first = nullptr;
    for (const AbilityEquipButton& each : equipAbilitiesButtons) {
        const auto here = std::ranges::find(equipped, each.SlotIndex, &ISlotsManager::SlotAbility::slot);
        const bool isFree = here == equipped.end(), fits = each.ForActiveAbility == forActiveAbility;
        each.Button->SetInteractable(fits);
        each.AbilityIcon->Owner().SetActive(!isFree);
        if (!isFree) each.AbilityIcon->SetDrawing(here->ability->icon);
        if (fits && !first) first = each.Button.Get();
        if (fits && isFree && !firstFree) firstFree = each.Button.Get();
    }
    if (!isChoosing) begin = firstFree ? firstFree : first;
}
void AbilityEquipPanel::OnFrame() {
    if (!begin || !widgets->IsReachable(begin->Owner())) return;
    begin->TakeFocus();
    begin = {};
}

}  // namespace Vontra::Zan::Global::Market::ItemDetails
