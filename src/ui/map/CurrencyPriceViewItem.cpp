#include "ui/map/CurrencyPriceViewItem.h"

namespace Vontra::Zan::Global::Map {

DEFINE_COMPONENT(CurrencyPriceViewItem)

}  // namespace Vontra::Zan::Global::Map
