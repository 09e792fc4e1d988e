#include "quests/helpers/QuestPoliceHelper.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

void QuestPoliceHelper::ChangeFreezeCriminalPoints(bool status) {
    policeManager->ToggleFreezeCriminalPoints(status);
    isFreezeCriminalPoints = status;
}
void QuestPoliceHelper::ResetCriminal() { policeManager->ResetCriminalPoints(); }

void QuestPoliceHelper::ResetHelper() {
    if (isFreezeCriminalPoints) ChangeFreezeCriminalPoints(false);
}

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
