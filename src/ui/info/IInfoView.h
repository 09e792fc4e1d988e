#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Info {

/// Who plays on the radio, what the game is built with, and what support wants to know.
class IInfoView : public virtual IView {};

}  // namespace Vontra::Zan::Global::Info

namespace Vontra {
using namespace Zan::Global::Info;
}
