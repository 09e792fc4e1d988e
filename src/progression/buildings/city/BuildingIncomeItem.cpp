#include "progression/buildings/city/BuildingIncomeItem.h"

namespace Vontra::Zan::Mission::Buildings {

void BuildingIncomeItem::Init() {
    state = State::None;
    caseAnimator->Play("Stands");
    cashAnimator->Play("Closed");
}

void BuildingIncomeItem::Collect() {
    constexpr double collectEffectDelay = 1;  // s
    state = State::Collecting;
    nextStateTime = GetTime().Now() + collectEffectDelay;
    cashAnimator->SetTrigger("open");
}

void BuildingIncomeItem::OnFrame() {
    constexpr double removeDelayTime = 1.2;  // s
    if (state == State::None || GetTime().Now() <= nextStateTime) return;
    if (state == State::Collecting) {
        state = State::Delaying;
        nextStateTime = GetTime().Now() + removeDelayTime;
        collectEffect->Play();
        caseAnimator->SetTrigger("disappear");
    } else {
        state = State::Collected;
    }
}

}  // namespace Vontra::Zan::Mission::Buildings
