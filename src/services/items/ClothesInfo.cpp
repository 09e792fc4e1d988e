#include "services/items/ClothesInfo.h"

namespace Vontra::Zan::Common::Items {

DEFINE_RECORD(ClothesInfo)

}  // namespace Vontra::Zan::Common::Items
