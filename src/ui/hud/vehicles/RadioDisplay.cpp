#include "core/Manager.h"
#include "engine/objects/ObjectReader.h"
#include "engine/ui/Handler.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "services/radio/IRadioManager.h"

namespace Vontra::Zan::Mission::Hud {

/// What is on in the vehicle, and the button for another station.
class RadioDisplay final : public Component, public virtual IBean {
    COMPONENT()

    Inject<IRadioManager> radioManager;

    Ref<Image> PART(radioIcon);
    Ref<Text> PART(radioName);

    /// The radio is turned on right after the controls have come.
    void OnEnabled() override {
        After(0, [this] { Show(); });
    }
    void Show() { radioManager->FillContentForRadioView(*radioIcon, *radioName); }
    void HANDLER(NextStation)() {
        radioManager->SwitchStation(true);
        Show();
    }
};

}  // namespace Vontra::Zan::Mission::Hud
