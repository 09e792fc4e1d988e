#pragma once

#include "core/container/Bean.h"
#include "engine/data/Enum.h"

namespace Vontra::Zan::Global::Light {

ENUM(LightType, None = 0, Menu = 1, Location = 2)

class ILight {
public:
    virtual ~ILight() = default;
    virtual void ToggleLight(bool status) = 0;
    virtual LightType GetLightType() const = 0;
};

/// The menu has its light, and so has each location. Only those of one type are on at a time.
class ILightManager : public virtual IBean {
public:
    /// It is a component, or something else that is Tracked, and is forgotten when it ends.
    virtual void RegisterLight(ILight& lightInstance) = 0;
    virtual void SwitchLight(LightType lightType) = 0;
    virtual LightType GetCurrentLightType() const = 0;
};

}  // namespace Vontra::Zan::Global::Light

namespace Vontra {
using namespace Zan::Global::Light;
}
