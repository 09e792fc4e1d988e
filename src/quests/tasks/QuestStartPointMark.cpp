#include "quests/tasks/QuestStartPointMark.h"

namespace Vontra::Zan::Mission::QuestManager::QuestSupportElements {

DEFINE_COMPONENT(QuestStartPointMark)

}  // namespace Vontra::Zan::Mission::QuestManager::QuestSupportElements
