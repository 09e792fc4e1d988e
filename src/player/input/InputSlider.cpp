#include "engine/ui/Handler.h"
#include "engine/ui/controls/Slider.h"
#include "player/input/InputCaller.h"

namespace Vontra::Zan::Common::Input {

/// A slider that shows a channel and sets it: {Slider: {changed: "SliderMoved"}, InputSlider: {slider: "./"}}
class InputSlider final : public InputCaller, public virtual IPostResolved {
    COMPONENT()

    static constexpr float SmallestChange = 0.01f;

    Ref<Slider> FIELD(slider);
    InputType FIELD(inputType);
    float FIELD(currentValue);

    Inject<IInputManager> inputManager;

    void PostResolved() override {
        slider->SetSilently(currentValue);
        inputManager->SubscribeToInputEvent(inputType, On<&InputSlider::OnChannelRaised>(this));
    }
    void HANDLER(SliderMoved)(float value) {
        currentValue = value;
        RaiseInput(inputType, value);
    }
    void OnChannelRaised(float value) {
        if (std::abs(value - currentValue) <= SmallestChange) return;
        currentValue = value;
        slider->SetValue(value);
    }
};

}  // namespace Vontra::Zan::Common::Input
