#pragma once

#include <vector>

#include "engine/base/Tracked.h"
#include "quests/helpers/Helper.h"

namespace Vontra::Zan::Mission::Jumper {
class SimpleJumper;
}
namespace Vontra::Zan::Mission::PDOManager {
class PseudoDynamicObject;
}
namespace Vontra {
using Zan::Mission::Jumper::SimpleJumper;
using Zan::Mission::PDOManager::PseudoDynamicObject;
}  // namespace Vontra

namespace Vontra::Zan::Mission::QuestManager::Helpers {

/// Jump pads and things that give way, which work as long as the quest.
class QuestAddObjectToManagerHelper : public Helper {
public:
    virtual void AddJumpers(const std::vector<Ref<SimpleJumper>>& jumpers);
    virtual void RemoveJumpers(const std::vector<Ref<SimpleJumper>>& jumpers);
    virtual void AddPDOs(const std::vector<Ref<PseudoDynamicObject>>& pdos);
    virtual void RemovePDOs(const std::vector<Ref<PseudoDynamicObject>>& pdos);
    virtual void RemoveAllPDOs();
    virtual void RemoveAllJumpers();
    virtual void RemoveAllObjects();
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
