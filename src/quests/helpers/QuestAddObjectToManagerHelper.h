#pragma once

#include <vector>

#include "combat/camera/IGameCamera.h"
#include "core/container/Inject.h"
#include "engine/base/Tracked.h"
#include "quests/helpers/Helper.h"
#include "world/jumper/IJumperManager.h"
#include "world/pdo/IPDOManager.h"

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

/// Jump pads and things that give way, which work as long as the quest. The things stay until the player is away or
/// begins the next one.
class QuestAddObjectToManagerHelper final : public Helper {
public:
    void AddJumpers(const std::vector<Ref<SimpleJumper>>& jumpers);
    void RemoveJumpers(const std::vector<Ref<SimpleJumper>>& jumpers);
    void AddPDOs(const std::vector<Ref<PseudoDynamicObject>>& pdos);
    void RemovePDOs(const std::vector<Ref<PseudoDynamicObject>>& pdos);
    const std::vector<Ref<PseudoDynamicObject>>& GetPDOs() const { return allPdos; }
    void RemoveAllPDOs();
    void RemoveAllJumpers();

    void ResetHelper() override;
    void TidyUp() override;

private:
    Inject<IGameCamera> gameCamera;
    Inject<IPDOManager> pdoManager;
    Inject<IJumperManager> jumperManager;
    std::vector<Ref<PseudoDynamicObject>> allPdos;
    std::vector<Ref<PseudoDynamicObject>> left;  // of the quest before
    std::vector<Ref<SimpleJumper>> allJumpers;
};

}  // namespace Vontra::Zan::Mission::QuestManager::Helpers

namespace Vontra {
using namespace Zan::Mission::QuestManager::Helpers;
}
