#pragma once

#include "core/Names.h"
#include "engine/base/NameId.h"

namespace Vontra::Shaders {

/// The two paints of a vehicle, as its materials name them.
struct VontraShaderHelper {
    static constexpr NameId GetRedPropertyID() { return "_ColorVar0"; }
    static constexpr NameId GetGreenPropertyID() { return "_ColorVar1"; }
};

}  // namespace Vontra::Shaders

namespace Vontra {
using Shaders::VontraShaderHelper;
}
