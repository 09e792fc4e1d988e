#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::Preferences {

// What it keeps among the saved values, under keys that no value can have.
inline constexpr const char* VersionKey = "version";
inline constexpr const char* MaskCheckKey = "StorageMaskCheck";  // a known number under the mask

/// Once it has started, everything that older versions of the game have saved has its present form.
class IPreferenceVersionManager : public virtual IBean {};

}  // namespace Vontra::Zan::Global::Preferences
