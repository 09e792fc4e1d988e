#include "world/area/AreaInfo.h"

namespace Vontra::Zan::Mission::Area {

DEFINE_RECORD(AreaInfo)

}  // namespace Vontra::Zan::Mission::Area
