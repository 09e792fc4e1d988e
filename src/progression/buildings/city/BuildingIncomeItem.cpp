#include "progression/buildings/city/BuildingIncomeItem.h"

namespace Vontra::Zan::Mission::Buildings {

void BuildingIncomeItem::Init() {
    state = State::None;
    caseAnimator->Play("Stands");
    cashAnimator->Play("Closed");
}

void BuildingIncomeItem::Collect() {
    constexpr double CollectEffectDelay = 1;  // s
    state = State::Collecting;
    nextStateTime = GetTime().Now() + CollectEffectDelay;
    cashAnimator->SetTrigger("open");
}

void BuildingIncomeItem::OnFrame() {
    constexpr double RemoveDelayTime = 1.2;  // s
    if (state == State::None || GetTime().Now() <= nextStateTime) return;
    if (state == State::Collecting) {
        state = State::Delaying;
        nextStateTime = GetTime().Now() + RemoveDelayTime;
        collectEffect->Play();
        caseAnimator->SetTrigger("disappear");
    } else {
        state = State::Collected;
    }
}

}  // namespace Vontra::Zan::Mission::Buildings
