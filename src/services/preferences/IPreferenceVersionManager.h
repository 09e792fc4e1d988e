#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Global::Preferences {

/// Once it has started, everything that older versions of the game have saved has its present form.
class IPreferenceVersionManager : public virtual IBean {};

}  // namespace Vontra::Zan::Global::Preferences
