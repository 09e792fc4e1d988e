#pragma once

#include "engine/objects/Routine.h"

namespace Vontra::Zan::Common::TestHelpers::TestUtils {

/// Goes on after the end of so many frames; at once if there are none to wait for.
engine::Routine WaitForEndFrames(int frameCount);

}  // namespace Vontra::Zan::Common::TestHelpers::TestUtils
