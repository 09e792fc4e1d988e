#pragma once

#include "core/container/Bean.h"
#include "core/events/Listener.h"
#include "player/input/InputType.h"

namespace Vontra::Zan::Common::Input {

/// Whether a new listener is told at once how the control stands. Who walks on while a mode changes wants that; a
/// button that is still held must not count as pressed again.
enum class LastInput { Skipped, Told };

/// Where controls meet those who obey them. Nobody asks for keys or fingers:
/// `inputManager->SubscribeToInputEvent(InputType::Jump, On<&Swimmer::OnJump>(this));` with `void OnJump(float value)`.
///
/// Unlike events, listeners are called in the order in which they came, and one who came twice is called twice. Who
/// comes while a change is told hears of the next one.
class IInputManager : public virtual IBean {
public:
    /// Whether something else than the controls on the screen drives the channels.
    virtual bool GetStandaloneInputsStatus() const = 0;
    virtual void SetStandaloneInputsStatus(bool status) = 0;

    virtual void SubscribeToInputEvent(InputType type, const ListenerOf<float>& action,
                                       LastInput lastInput = LastInput::Skipped) = 0;
    /// Takes back the newest subscription of that action.
    virtual void UnsubscribeFromInputEvent(InputType type, const ListenerOf<float>& action) = 0;

    /// -1 to 1, but for those of the map. Only a change is told.
    virtual void RaiseInputEvent(InputType type, float value) = 0;
    virtual void RaiseLogicalInputEvent(InputType type, bool value) = 0;
};

}  // namespace Vontra::Zan::Common::Input

namespace Vontra {
using namespace Zan::Common::Input;
}
