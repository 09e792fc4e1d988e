#pragma once

#include <optional>

#include "engine/ui/controls/Button.h"
#include "services/timer/UITimer.h"

namespace Vontra::Zan::Common::UI {

/// A button for what comes again and again: "Widgets/TimedButton". Until the next one is there it is off, and counts
/// down to it.
class TimedButton final : public Component {
    COMPONENT()

    Ref<Object> PART(label);
    Ref<UITimer> PART(wait);

public:
    void SetReady(bool isReady);
    /// While it isn't ready. None: nobody knows how long.
    void DrawTimer(std::optional<double> seconds);
    void TakeFocus() { FindComponent<Button>(Owner())->TakeFocus(); }
};

}  // namespace Vontra::Zan::Common::UI

namespace Vontra {
using Zan::Common::UI::TimedButton;
}
