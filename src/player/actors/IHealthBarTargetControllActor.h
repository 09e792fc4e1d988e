#pragma once

#include <optional>

#include "core/Names.h"

namespace Vontra::Zan::Mission::Player {

/// A mode that has a say in whose health is shown.
class IHealthBarTargetControllActor {
public:
    virtual ~IHealthBarTargetControllActor() = default;
    /// Whether it may be whom the camera looks at.
    virtual bool NeedProcessHealthBarByCameraFocus() const = 0;
    virtual std::optional<int> IsHaveSpecificHealthBarTarget() const = 0;
    /// Whether that one has to be in sight.
    virtual bool NeedCheckHealthBarTargetVision() const = 0;
};

}  // namespace Vontra::Zan::Mission::Player

namespace Vontra {
using namespace Zan::Mission::Player;
}
