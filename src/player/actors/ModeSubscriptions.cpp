#include "player/actors/ModeSubscriptions.h"

#include <utility>

namespace Vontra::Zan::Mission::Player {

void ModeSubscriptions::Subscribe(IInputManager& inputManager, InputType type, const ListenerOf<float>& action,
                                  LastInput lastInput) {
    // First, since the action may be called at once and end the mode.
    takeBacks.push_back([&inputManager, type, action] { inputManager.UnsubscribeFromInputEvent(type, action); });
    inputManager.SubscribeToInputEvent(type, action, lastInput);
}

void ModeSubscriptions::End() {
    for (const Action<void()>& takeBack : std::exchange(takeBacks, {})) takeBack();
}

}  // namespace Vontra::Zan::Mission::Player
