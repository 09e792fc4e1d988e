#pragma once

#include "core/container/Inject.h"
#include "npc/police/IPoliceManager.h"
#include "quests/helpers/Helper.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

/// How much the police want the player.
class QuestPoliceHelper final : public Helper {
public:
    void ChangeFreezeCriminalPoints(bool status);  ///< it stays as it is
    void ResetCriminal();

    void ResetHelper() override;

private:
    Inject<IPoliceManager> policeManager;
    bool isFreezeCriminalPoints = false;
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
