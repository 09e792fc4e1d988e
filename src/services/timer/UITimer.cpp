#include "services/timer/UITimer.h"

#include <algorithm>

#include "engine/base/TimeSpan.h"
#include "engine/ui/RectTransform.h"

namespace Vontra::Zan::Common::UI {

namespace {

constexpr int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;
constexpr double Longest = 1e9;  // s

}  // namespace

void UITimer::OpenTimer(Object& parent) {
    Owner().SetParent(&parent);
    Pose().SetLocalScale(Vec3::One());
    Pose().SetLocalPosition({});
    OpenTimer();
}

void UITimer::DrawTimer(double seconds) {
    if (!isConnected) return;
    const int whole = static_cast<int>(std::clamp(seconds, 0.0, Longest));
    if (std::exchange(shownSeconds, whole) == whole) return;
    format == TimerFormat::BuyOffer&& whole >= Day ? DrawBuyOfferTimer(whole) : DrawSimpleTimer(whole);
}

void UITimer::DrawSimpleTimer(int seconds) {
    const int hours = seconds / Hour, minutes = seconds / Minute % 60;
    Digits digits;
    std::ranges::transform(
        std::array{hours / 10, hours % 10, minutes / 10, minutes % 10, seconds % 60 / 10, seconds % 10}, digits.begin(),
        [](int digit) { return std::to_string(digit); });
    ShowDigits(digits);
}

void UITimer::ShowDigits(const Digits& digits) {
    if (timerTexts.size() == digits.size()) {
        for (size_t i = 0; i < digits.size(); ++i) timerTexts[i]->SetText(digits[i]);
    } else if (timerTexts.size() == 1) {
        const auto& [hour, hours, minute, minutes, second, seconds] = digits;
        timerTexts[0]->SetText(hour + hours + ":" + minute + minutes + ":" + second + seconds);
    }
}

void UITimer::DrawBuyOfferTimer(int seconds) {
    if (timerTexts.empty()) return;
    const std::string pattern = localizationManager->Translate("Days, hours and minutes");
    timerTexts[0]->SetText(TimeSpan::FromSeconds(seconds).Format(pattern));
}

void UITimer::InternetConnection(bool nowConnected) {
    if (std::exchange(isConnected, nowConnected) == nowConnected) return;
    shownSeconds = -1;
    if (!isConnected) ShowDigits({"-", "-", "-", "-", "-", "-"});
    disconnectionImage->SetActive(!isConnected);
    for (const Ref<Image>& image : timerImages) image->SetColor(isConnected ? connectedColor : disconnectedColor);
}

}  // namespace Vontra::Zan::Common::UI
