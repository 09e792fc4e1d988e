#include <array>
#include <deque>
#include <stdexcept>

#include "core/Manager.h"
#include "engine/math/Scalar.h"
#include "player/input/IInputManager.h"

namespace Vontra::Zan::Common::Input {

namespace {

/// One channel.
class Input {
public:
    float LastValue() const { return lastValue; }

    void Add(const ListenerOf<float>& action) { actions.push_back(action); }

    void Remove(const ListenerOf<float>& action) {
        for (size_t i = actions.size(); i-- > 0;) {
            if (!(actions[i] == action)) continue;
            actions[i] = {};
            break;
        }
        DropGone();
    }

    void Tell(float value) {
        if (value == lastValue) return;
        lastValue = value;
        ++raises;
        const size_t count = actions.size();
        for (size_t i = 0; i < count; ++i) {
            // A copy: the call may remove it. The value is that of this raise, whatever the listeners raise meanwhile.
            const Listener action = actions[i];
            if (!action.IsGone()) action.Call(&value);
        }
        --raises;
        DropGone();
    }

private:
    /// While listeners are called, those who go leave a gap.
    void DropGone() {
        if (raises == 0) std::erase_if(actions, [](const Listener& each) { return each.IsGone(); });
    }

    std::deque<ListenerOf<float>> actions;
    float lastValue = 0;
    int raises = 0;  // that are going on
};

}  // namespace

class InputManager final : public Component, public virtual IInputManager {
    COMPONENT()

    std::array<Input, static_cast<size_t>(InputType::Jetpack) + 1> inputs;
    bool useStandaloneInputs = false;

    bool GetStandaloneInputsStatus() const override { return useStandaloneInputs; }
    void SetStandaloneInputsStatus(bool status) override { useStandaloneInputs = status; }

    Input& Channel(InputType type) {
        if (type == InputType::None) throw std::invalid_argument("the input \"None\" has no channel");
        return inputs.at(static_cast<size_t>(type));
    }

    void SubscribeToInputEvent(InputType type, const ListenerOf<float>& action, LastInput lastInput) override {
        Input& channel = Channel(type);
        channel.Add(action);
        if (lastInput == LastInput::Skipped) return;
        const float value = channel.LastValue();
        action.Call(&value);
    }
    void UnsubscribeFromInputEvent(InputType type, const ListenerOf<float>& action) override {
        Channel(type).Remove(action);
    }

    void RaiseInputEvent(InputType type, float value) override {
        const bool isMap = type == InputType::HorizontalScrollMap || type == InputType::VerticalScrollMap ||
                           type == InputType::MapZoom;  // these tell metres
        Channel(type).Tell(isMap ? value : Clamp(value, -1.0f, 1.0f));
    }
    void RaiseLogicalInputEvent(InputType type, bool value) override { Channel(type).Tell(value ? 1.0f : 0.0f); }
};

}  // namespace Vontra::Zan::Common::Input
