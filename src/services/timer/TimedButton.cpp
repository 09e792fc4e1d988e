#include "services/timer/TimedButton.h"

namespace Vontra::Zan::Common::UI {

void TimedButton::SetReady(bool isReady) {
    FindComponent<Button>(Owner())->SetInteractable(isReady);
    label->SetActive(isReady);
    wait->Owner().SetActive(!isReady);
}

void TimedButton::DrawTimer(std::optional<double> seconds) {
    wait->InternetConnection(seconds.has_value());
    if (seconds) wait->DrawTimer(*seconds);
}

}  // namespace Vontra::Zan::Common::UI
