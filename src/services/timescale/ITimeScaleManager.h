#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::TimeScale {

/// Whoever stops or slows game time. It is a component, or something else that is Tracked: what it asked for ends with
/// it.
class ITimeScaleChanger {
public:
    virtual ~ITimeScaleChanger() = default;
};

/// Lets several stop and slow game time without undoing each other's wishes. Whoever asks twice resumes twice.
class ITimeScaleManager : public virtual IBean {
public:
    virtual void Pause(ITimeScaleChanger& changer) = 0;
    virtual void ReduceTimeScale(ITimeScaleChanger& changer) = 0;
    /// Takes back the first of his wishes that still holds.
    virtual void Resume(ITimeScaleChanger& changer) = 0;
    virtual bool IsPause() const = 0;
};

}  // namespace Vontra::Zan::Global::TimeScale

namespace Vontra {
using namespace Zan::Global::TimeScale;
}
