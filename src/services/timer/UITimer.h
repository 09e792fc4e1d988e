#pragma once

#include <array>

#include "core/Manager.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "services/localization/ILocalizationManager.h"

namespace Vontra::Zan::Common::UI {

ENUM(TimerFormat,
     Simple,    // 26:03:04
     BuyOffer)  // 2d : 5h : 30m, as long as there is a day left

/// Shows the time that something still takes. Its owner counts it.
class UITimer final : public Component, public virtual IBean {
    COMPONENT()
public:
    void OpenTimer(Object& parent);
    void OpenTimer() { Owner().SetActive(true); }
    void CloseTimer() { Owner().SetActive(false); }
    bool IsOpen() const { return Owner().IsActive(); }

    void DrawTimer(double seconds);
    /// Without the server's time nobody knows how long: --:--:--
    void InternetConnection(bool nowConnected);

private:
    using Digits = std::array<std::string, 6>;  // hours, minutes, seconds

    void DrawSimpleTimer(int seconds);
    void ShowDigits(const Digits& digits);
    void DrawBuyOfferTimer(int seconds);

    Inject<ILocalizationManager> localizationManager;

    std::vector<Ref<Text>> FIELD(timerTexts);  ///< one for all of it, or one for each of the six digits
    std::vector<Ref<Image>> FIELD(timerImages);
    Ref<Object> FIELD(disconnectionImage);
    Color FIELD(connectedColor, Color::Hex(0xf5f2ea));
    Color FIELD(disconnectedColor, Color::Hex(0x4a5670));
    TimerFormat FIELD(format);

    bool isConnected = true;
    int shownSeconds = -1;
};

}  // namespace Vontra::Zan::Common::UI

namespace Vontra {
using Zan::Common::UI::UITimer;
}
