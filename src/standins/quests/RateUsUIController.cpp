#include "quests/rateus/IRateUsUIController.h"
#include "services/panelmanager/BaseUIController.h"

namespace Vontra::StandIns {

/// Nobody asks how he likes the game yet.
class RateUsUIController final : public BaseUIController, public virtual IRateUsUIController {
    COMPONENT()

    void QuestComplete(const std::string&) override {}
};

}  // namespace Vontra::StandIns
