#pragma once

#include "core/Names.h"

namespace Vontra::Zan::Mission::Map {

/// A part of the map's picture that keeps its size on the screen.
class IMapDetail {
public:
    virtual ~IMapDetail() = default;
    /// In each frame. 0: the map is tilted.
    virtual void Adapt(float metresACanvasUnit) = 0;
};

}  // namespace Vontra::Zan::Mission::Map
