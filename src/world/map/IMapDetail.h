#pragma once

#include <vector>

#include "core/Names.h"
#include "engine/math/Bounds.h"

namespace Vontra::Zan::Mission::Map {

/// A part of the map's picture that keeps its size on the screen.
class IMapDetail {
public:
    virtual ~IMapDetail() = default;
    /// In each frame. 0: the map is tilted.
    virtual void Adapt(float metresACanvasUnit) = 0;
    /// In each frame in which the map isn't tilted: where icons lie over it.
    virtual void MakeRoomFor(const std::vector<engine::Bounds>& /*icons*/) {}
};

}  // namespace Vontra::Zan::Mission::Map
