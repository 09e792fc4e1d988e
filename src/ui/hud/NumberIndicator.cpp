#include "ui/hud/NumberIndicator.h"

#include "core/numbers/FormatNumber.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Time.h"

namespace Vontra::Zan::Mission::Hud {

void NumberIndicator::AddNumberForDisplayContainer(float after, float amount, Color fontColor, const std::string& icon,
                                                   float maxValue) {
    containerQueue.push_back({after - amount, amount, maxValue, fontColor, icon});
    Owner().SetActive(true);
}

void NumberIndicator::Begin() {
    const Number& number = containerQueue.front();
    value->SetColor(number.color);
    value->SetIcon(number.icon);
    change->SetColor(number.color);
    time = 0;
    hasBegun = true;
}

/// Whoever waits ends what stays or fades; what is still counted isn't cut
/// short.
void NumberIndicator::OnFrame() {
    const bool isCounted = time >= animateTime;
    if (hasBegun && (time >= animateTime + stayTime + fadeTime || (isCounted && containerQueue.size() > 1))) {
        containerQueue.pop_front();
        hasBegun = false;
    }
    if (containerQueue.empty()) return Owner().SetActive(false);
    if (!hasBegun) Begin();
    time += GetTime().Delta();
    CountUp(containerQueue.front(), Clamp01(time / animateTime));
    FindComponent<CanvasGroup>(Owner())->SetAlpha(1 - Clamp01((time - animateTime - stayTime) / fadeTime));
}

void NumberIndicator::CountUp(const Number& number, float share) {
    const int counted = RoundToInt(number.change * share);
    std::string text = FormatNumber(TruncateToInt(number.value) + counted);
    if (number.maxValue > 0) text += " / " + FormatNumber(TruncateToInt(number.maxValue));
    value->SetText(text);
    const int left = RoundToInt(number.change) - counted;
    change->Owner().SetActive(left != 0);
    change->SetText((left > 0 ? "+" : "") + std::to_string(left));
    const auto place = FindComponent<RectTransform>(change->Owner());
    place->SetAnchoredPosition({place->AnchoredPosition().x, -animateOffset * (1 - share)});
}

}  // namespace Vontra::Zan::Mission::Hud
