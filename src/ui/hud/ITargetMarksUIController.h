#pragma once

#include "core/container/Bean.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::TargetMark {
class TargetMarkContainer;
class TargetMarkObject;
}  // namespace Vontra::Zan::Mission::TargetMark

namespace Vontra::Zan::Mission::Hud {

using TargetMark::TargetMarkContainer;
using TargetMark::TargetMarkObject;

/// Shows where things are that the player looks for.
class ITargetMarksUIController : public virtual IBean {
public:
    // The one mark of where his quest leads him.
    virtual void SetMarkPosition(Vec3 screenPoint, int distance) = 0;  ///< in pixels and metres
    virtual void ClearMark() = 0;

    // Any number of others.
    virtual void AddTargetMark(TargetMarkContainer& targetMarkContainer) = 0;
    virtual void RemoveTargetMark(TargetMarkContainer& targetMarkContainer) = 0;
    virtual TargetMarkObject* GetTargetMarkObject(
        const TargetMarkContainer& targetMarkContainer) const = 0;  ///< or null
};

}  // namespace Vontra::Zan::Mission::Hud

namespace Vontra {
using namespace Zan::Mission::Hud;
}
