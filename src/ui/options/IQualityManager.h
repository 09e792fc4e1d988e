#pragma once

#include <string>
#include <vector>

#include "core/container/Bean.h"
#include "core/events/IEventController.h"

namespace Vontra::Zan::Global::Quality {

struct QualityChangeEvent : BaseEvent {};
struct QualityChangeEventParametrs {};

/// How much the picture costs: one of a few presets.
class IQualityManager : public virtual IBean,
                        public virtual IEventController<QualityChangeEvent, QualityChangeEventParametrs> {
public:
    virtual int GetConfigsCount() const = 0;
    virtual int GetCurrentConfigIndex() const = 0;
    virtual void SetConfig(int index) = 0;
    /// Keys of their names, of those that this machine can have.
    virtual std::vector<std::string> GetAvailableConfigsName() const = 0;

    // Of the current one.
    virtual float GetMaxFarClipPlane() const = 0;  ///< m
    virtual int GetMaxParkingCarCount() const = 0;
    virtual bool BloomIsEnabled() const = 0;
    virtual std::string GetCurrentQualityAnalyticId() const = 0;
};

}  // namespace Vontra::Zan::Global::Quality

namespace Vontra {
using namespace Zan::Global::Quality;
}
