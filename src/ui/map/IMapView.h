#pragma once

#include "services/panelmanager/IView.h"

namespace Vontra::Zan::Global::Map {

/// The map of the city: what the menu shows while a mission waits.
class IMapView : public virtual IView {};

}  // namespace Vontra::Zan::Global::Map

namespace Vontra {
using namespace Zan::Global::Map;
}
