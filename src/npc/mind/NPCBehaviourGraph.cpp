#include "npc/mind/NPCBehaviourGraph.h"

#include "core/mind/ReadBehaviourGraph.h"

namespace engine {

using Vontra::Zan::Mission::NPC::NPCBehaviour::NPCBehaviourGraph;

void TypeIo<NPCBehaviourGraph>::Read(const Value& from, NPCBehaviourGraph& to, Reader& reader) {
    Vontra::Zan::Common::ReadBehaviourGraph(from, to, reader);
}

}  // namespace engine
