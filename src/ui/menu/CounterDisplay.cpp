#include "ui/menu/CounterDisplay.h"

namespace Vontra::Zan::Global::Menu {

DEFINE_COMPONENT(CounterDisplay)

}  // namespace Vontra::Zan::Global::Menu
