#include "npc/NPCInfo.h"

namespace Vontra::Zan::Mission::NPC {

DEFINE_RECORD(NPCInfo)

}  // namespace Vontra::Zan::Mission::NPC
