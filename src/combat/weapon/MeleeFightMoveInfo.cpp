#include "combat/weapon/MeleeFightMoveInfo.h"

namespace Vontra::Zan::Mission::Player {

DEFINE_ASSET(MeleeFightMoveInfo)

}  // namespace Vontra::Zan::Mission::Player
