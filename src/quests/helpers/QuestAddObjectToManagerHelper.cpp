#include "quests/helpers/QuestAddObjectToManagerHelper.h"

#include <algorithm>

#include "quests/helpers/Leftovers.h"
#include "world/jumper/SimpleJumper.h"
#include "world/pdo/PseudoDynamicObject.h"

namespace Vontra::Zan::Mission::QuestManager::Helpers {

namespace {

template <class T>
void Forget(const std::vector<Ref<T>>& gone, std::vector<Ref<T>>& from) {
    std::erase_if(from, [&](const Ref<T>& each) {
        return !each || std::ranges::any_of(gone, [&](const Ref<T>& other) { return other.Get() == each.Get(); });
    });
}

}  // namespace

void QuestAddObjectToManagerHelper::AddJumpers(const std::vector<Ref<SimpleJumper>>& jumpers) {
    allJumpers.insert(allJumpers.end(), jumpers.begin(), jumpers.end());
    jumperManager->AddJumpers(jumpers);
}
void QuestAddObjectToManagerHelper::RemoveJumpers(const std::vector<Ref<SimpleJumper>>& jumpers) {
    Forget(jumpers, allJumpers);
    jumperManager->RemoveJumpers(jumpers);
}
void QuestAddObjectToManagerHelper::AddPDOs(const std::vector<Ref<PseudoDynamicObject>>& pdos) {
    allPdos.insert(allPdos.end(), pdos.begin(), pdos.end());
    pdoManager->AddPDOs(pdos);
}
void QuestAddObjectToManagerHelper::RemovePDOs(const std::vector<Ref<PseudoDynamicObject>>& pdos) {
    Forget(pdos, allPdos);
    pdoManager->RemoveDPOs(pdos);
}

void QuestAddObjectToManagerHelper::RemoveAllPDOs() {
    if (!allPdos.empty()) RemovePDOs(std::exchange(allPdos, {}));
}
void QuestAddObjectToManagerHelper::RemoveAllJumpers() {
    if (!allJumpers.empty()) RemoveJumpers(std::exchange(allJumpers, {}));
}

void QuestAddObjectToManagerHelper::ResetHelper() {
    pdoManager->RemoveDPOs(std::exchange(left, std::exchange(allPdos, {})));
    RemoveAllJumpers();
}
void QuestAddObjectToManagerHelper::TidyUp() { pdoManager->RemoveDPOs(TakeUnseen(left, *gameCamera)); }

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers
