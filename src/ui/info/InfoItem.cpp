#include "ui/info/InfoItem.h"

namespace Vontra::Zan::Global::Info {

DEFINE_COMPONENT(InfoItem)

}  // namespace Vontra::Zan::Global::Info
