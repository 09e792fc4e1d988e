#include "quests/minigames/MiniGameContainer.h"
#include "quests/minigames/atm/ATMObject.h"

namespace Vontra::Zan::Mission::MiniGame::ATMHacking {

DEFINE_COMPONENT(ATMObject)

class ATMContainer final : public MiniGameContainer<ATMObject> {
    COMPONENT()
    Asset<CityPlan> FIELD(plan);
    Template FIELD(cashMachine);

    void OnCreated() override { PlaceAt(plan->cashMachines, cashMachine); }
};

}  // namespace Vontra::Zan::Mission::MiniGame::ATMHacking
