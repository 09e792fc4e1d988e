#include "ui/options/SliderRow.h"

namespace Vontra::Zan::Global::Options {

DEFINE_COMPONENT(SliderRow)

}  // namespace Vontra::Zan::Global::Options
