#include "quests/helpers/QuestTimerHelper.h"

#include "quests/helpers/QuestReferencesContainer.h"
#include "quests/questmanager/IQuestManager.h"
#include "quests/questmanager/QuestLoss.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

void QuestTimerHelper::SetQuestTime(float value, bool failQuestIfOver) {
    questTimer = value;
    failIfOver = failQuestIfOver;
    isPause = false;
}
void QuestTimerHelper::StopTimer() { questTimer = NoTime; }
void QuestTimerHelper::TogglePause(bool status) { isPause = status; }
bool QuestTimerHelper::IsTimerActive() const { return questTimer > 0; }

std::optional<QuestTimer> QuestTimerHelper::GetQuestTimer() const {
    if (!IsTimerActive()) return {};
    return QuestTimer{questTimer};
}

void QuestTimerHelper::UpdateProcess() {
    if (!IsTimerActive() || isPause) return;
    questTimer -= time->Delta();
    if (IsTimerActive()) return;
    questTimer = 0;  // and stays there
    if (failIfOver) QuestReferences->QuestManagerInstance->FailCurrentQuest(QuestLoss::TimeOver);
}

void QuestTimerHelper::ResetHelper() { SetQuestTime(NoTime, false); }

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
