#pragma once

#include "core/container/Bean.h"

namespace Vontra::Zan::Common::BackButton {

/// Brings the back key to those who have something to close: first the mission's screens, then the menu's.
class IBackButtonManager : public virtual IBean {};

}  // namespace Vontra::Zan::Common::BackButton

namespace Vontra {
using namespace Zan::Common::BackButton;
}
