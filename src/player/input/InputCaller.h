#pragma once

#include "core/Names.h"

namespace Vontra::Zan::Common::Input {

/// A control on the screen that the player holds: a button, a stick ...
class InputCaller {
public:
    virtual ~InputCaller() = default;
    /// As if he had let go.
    virtual void ResetToDefaultState() {}
};

}  // namespace Vontra::Zan::Common::Input
