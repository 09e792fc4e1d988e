#pragma once

#include "quests/questmanager/IQuestAction.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

struct QuestReferencesContainer;

/// Keeps what a quest builds up from task to task, and puts it back when the quest ends. It hears of all that happens
/// before the current task does.
class Helper : public IQuestAction {
public:
    virtual void MakeGlobalReference(const QuestReferencesContainer& refs) { QuestReferences = &refs; }
    virtual void UpdateProcess() {}  ///< each frame while a quest runs
    virtual void ResetHelper() {}    ///< as a quest begins, and as it ends
    virtual void TidyUp() {}         ///< each frame while none runs

    void BossKilledAction(int) final {}
    void RemoveItemById(int) final {}

protected:
    const QuestReferencesContainer* QuestReferences = nullptr;  ///< null until the quests of the mission are there
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
