#include "movement/ability/AbilityInfo.h"

namespace Vontra::Zan::Mission::Ability {

DEFINE_RECORD(AbilityInfo)

}  // namespace Vontra::Zan::Mission::Ability
