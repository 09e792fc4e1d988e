#pragma once

#include <stdexcept>

#include "engine/objects/Object.h"

namespace Vontra::Zan::Global::CanvasManager {

inline void RefuseParent(const Object& canvas) {
    if (canvas.Parent()) throw std::logic_error("Canvas should be root object");
}

}  // namespace Vontra::Zan::Global::CanvasManager
