#include "quests/minigames/MiniGameContainer.h"
#include "quests/minigames/treadmill/TreadmillObject.h"

namespace Vontra::Zan::Mission::MiniGame::TrainerTreadmill {

class TreadmillContainer final : public MiniGameContainer<TreadmillObject> {
    COMPONENT()
    Asset<CityPlan> FIELD(plan);
    Template FIELD(treadmill);

    void OnCreated() override { PlaceAt(plan->treadmills, treadmill); }
};

}  // namespace Vontra::Zan::Mission::MiniGame::TrainerTreadmill
