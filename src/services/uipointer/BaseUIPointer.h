#pragma once

#include "engine/objects/Component.h"
#include "services/uipointer/IUIPointerManager.h"

namespace Vontra::Zan::Global::UIPointer {

/// One kind of pointer. It moves in the space of the pointer layer.
class BaseUIPointer : public Component {
public:
    virtual void StartShow(Vec3 startPoint, Vec3 endPoint) = 0;
    virtual void StopShow() = 0;
    virtual void ProcessUpdate() = 0;  ///< once a frame while it shows
    virtual bool IsFinished() const = 0;
};

}  // namespace Vontra::Zan::Global::UIPointer
