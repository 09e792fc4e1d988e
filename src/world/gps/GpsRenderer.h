#pragma once

#include "core/Manager.h"

namespace Vontra::Zan::Mission::GPS {

/// Shows a route.
class GpsRenderer : public Component, public virtual IBean {
public:
    virtual void SetPositions(std::vector<Vec3> positions) = 0;
    virtual void SetActive(bool status) = 0;
    virtual bool IsActive() const = 0;
};

}  // namespace Vontra::Zan::Mission::GPS
