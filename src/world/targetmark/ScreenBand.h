#pragma once

#include "core/Names.h"
#include "engine/math/Vec3.h"
#include "engine/render/camera/View.h"

namespace Vontra::Zan::Mission::TargetMark {

/// Where a mark stands on the screen, in pixels: over its place, or on a band inside the edges on the way there.
Vec3 MarkerPosition(const View& view, Vec3 place);

}  // namespace Vontra::Zan::Mission::TargetMark
