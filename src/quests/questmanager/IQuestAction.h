#pragma once

#include <string>

#include "combat/fraction/FractionType.h"
#include "core/Names.h"
#include "engine/math/Vec3.h"

namespace Vontra::Zan::Mission::QuestManager {

/// What quests want to know as it happens. Who listens overrides what he cares for.
class IQuestAction {
public:
    virtual ~IQuestAction() = default;
    virtual void PlayerWasDie() {}
    virtual void BossKilledAction(int /*bossID*/) {}
    /// Someone fights now, or flees.
    virtual void ActivateSmartNPCAction(int /*npcID*/) {}
    virtual void NPCRemoveFromInactiveSector(int /*npcID*/) {}
    virtual void NpcKilledAction(int /*npcID*/, int /*killerID*/, Vec3 /*position*/, Fraction::FractionType) {}
    virtual void PickUpTaskItemAction(const std::string& /*pickupName*/, int /*amount*/) {}
    virtual void RemoveItemById(int /*id*/) {}  ///< that pickup lies there no more
};

}  // namespace Vontra::Zan::Mission::QuestManager

namespace Vontra {
using namespace Zan::Mission::QuestManager;
}
