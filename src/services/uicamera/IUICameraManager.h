#pragma once

#include "core/container/Bean.h"
#include "engine/math/Quat.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Global::UICamera {

/// The menu's camera. It films what the menu shows behind and between its widgets.
class IUICameraManager : public virtual IBean {
public:
    virtual void SetMenuCameraState(bool state) = 0;
    /// Whether the menu's shade lies before what the camera films.
    virtual void EnableBackground(bool isEnabled) = 0;

    virtual Vec3 GetCameraPosition() const = 0;
    virtual Vec3 GetCameraRotation() const = 0;  ///< degrees about x, y and z
    virtual Vec3 GetCameraRightDirection() const = 0;
    virtual void SetCameraPosition(Vec3 position) = 0;
    virtual void SetCameraRotation(Vec3 eulerAngles) = 0;
    virtual void SetCameraPositionAndRotation(Vec3 position, Quat rotation) = 0;

    virtual float GetFarClipPlane() const = 0;  ///< m
    /// Of a point at (0, 0) to (1, 1) on the screen and z m before the camera.
    virtual Vec3 ViewportToWorldPoint(Vec3 position) const = 0;
};

}  // namespace Vontra::Zan::Global::UICamera

namespace Vontra {
using namespace Zan::Global::UICamera;
}
