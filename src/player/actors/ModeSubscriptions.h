#pragma once

#include <vector>

#include "core/events/IEventController.h"
#include "engine/base/Action.h"
#include "player/input/IInputManager.h"

namespace Vontra::Zan::Mission::Player {

/// What a mode listens to while it runs. End() takes all of it back, so that no mode forgets one.
class ModeSubscriptions {
public:
    void Subscribe(IInputManager& inputManager, InputType type, const ListenerOf<float>& action,
                   LastInput lastInput = LastInput::Skipped);

    template <class Event, class Base, class Parameters>
    void Listen(IEventController<Base, Parameters>& announcer,
                std::type_identity_t<const ListenerOf<Parameters>&> listener) {
        announcer.template AddListener<Event>(listener);
        takeBacks.push_back(
            [&announcer, listener] { announcer.template RemoveListener<Event>(listener); });
    }

    void End();

private:
    std::vector<Action<void()>> takeBacks;
};

}  // namespace Vontra::Zan::Mission::Player
