#include "quests/helpers/QuestAddObjectToManagerHelper.h"

// There are no quests yet, and nothing to help them with.
namespace Vontra::Zan::Mission::QuestManager::Helpers {

void QuestAddObjectToManagerHelper::AddJumpers(const std::vector<Ref<SimpleJumper>>&) {}
void QuestAddObjectToManagerHelper::RemoveJumpers(const std::vector<Ref<SimpleJumper>>&) {}
void QuestAddObjectToManagerHelper::AddPDOs(const std::vector<Ref<PseudoDynamicObject>>&) {}
void QuestAddObjectToManagerHelper::RemovePDOs(const std::vector<Ref<PseudoDynamicObject>>&) {}
void QuestAddObjectToManagerHelper::RemoveAllPDOs() {}
void QuestAddObjectToManagerHelper::RemoveAllJumpers() {}
void QuestAddObjectToManagerHelper::RemoveAllObjects() {}

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
