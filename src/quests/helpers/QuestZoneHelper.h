#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vec3.h"
#include "quests/helpers/Helper.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

/// A circle that the player may leave only for some seconds.
class QuestZoneHelper : public Helper {
public:
    /// `failRadius`: m beyond it, where the quest is lost at once; -1: nowhere.
    virtual void SetQuestZone(Vec3 point, float radius, float failRadius);
    virtual void RemoveQuestZone();
    virtual void SetZoneColor(Color color);  ///< on the map
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
