#pragma once

#include "combat/fraction/FractionType.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::QuestManager {

/// What quests want to know as it happens. Who listens overrides what he cares for.
class IQuestAction {
public:
    virtual ~IQuestAction() = default;
    virtual void PlayerWasDie() {}
    /// Someone fights now, or flees.
    virtual void ActivateSmartNPCAction(int /*npcID*/) {}
    virtual void NPCRemoveFromInactiveSector(int /*npcID*/) {}
    virtual void NpcKilledAction(int /*npcID*/, int /*killerID*/, Vec3 /*position*/, Fraction::FractionType) {}
};

}  // namespace Vontra::Zan::Mission::QuestManager

namespace Vontra {
using namespace Zan::Mission::QuestManager;
}
