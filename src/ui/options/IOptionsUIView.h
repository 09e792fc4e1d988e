#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Options {

/// Where the player sets the game up as he likes it.
class IOptionsUIView : public virtual IView {};

}  // namespace Vontra::Zan::Global::Options

namespace Vontra {
using namespace Zan::Global::Options;
}
