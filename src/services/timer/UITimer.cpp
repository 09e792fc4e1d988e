#include "services/timer/UITimer.h"

#include <algorithm>
#include <cctype>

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
    timerTexts[0]->SetText(std::to_string(seconds / Day) + UnitOf("Days") + " : " +
                           std::to_string(seconds / Hour % 24) + UnitOf("Hours") + " : " +
                           std::to_string(seconds / Minute % 60) + UnitOf("Minutes"));
}

/// The first letter of the word, in lower case.
std::string UITimer::UnitOf(const char* key) {
    const std::string word = localizationManager->Translate(key);
    size_t length = word.empty() ? 0 : 1;
    while (length < word.size() && (static_cast<unsigned char>(word[length]) & 0xC0) == 0x80) ++length;
    std::string letter = word.substr(0, length);
    if (length == 1) letter[0] = static_cast<char>(std::tolower(static_cast<unsigned char>(letter[0])));
    return letter;
}

void UITimer::InternetConnection(bool nowConnected) {
    if (std::exchange(isConnected, nowConnected) == nowConnected) return;
    shownSeconds = -1;
    if (!isConnected) ShowDigits({"-", "-", "-", "-", "-", "-"});
    disconnectionImage->SetActive(!isConnected);
    for (const Ref<Image>& image : timerImages) image->SetColor(isConnected ? connectedColor : disconnectedColor);
}

}  // namespace Vontra::Zan::Common::UI
