#include "monetization/iap/RowWithItemInfoForPack.h"

namespace Vontra::Zan::Global::IAP {

DEFINE_COMPONENT(RowWithItemInfoForPack)

}  // namespace Vontra::Zan::Global::IAP
