#include "npc/boss/mind/BossBehaviourGraph.h"

#include "core/mind/ReadBehaviourGraph.h"

namespace engine {

using Vontra::Zan::Mission::Boss::BossBehaviour::BossBehaviourGraph;

void TypeIo<BossBehaviourGraph>::Read(const Value& from, BossBehaviourGraph& to, Reader& reader) {
    Vontra::Zan::Common::ReadBehaviourGraph(from, to, reader);
}

}  // namespace engine
