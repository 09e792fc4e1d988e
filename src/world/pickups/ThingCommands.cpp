#include "combat/voidzone/IVoidZoneManager.h"
#include "core/ScriptCommands.h"
#include "world/pickups/IPickupManager.h"

namespace Vontra::Zan::Mission::Pickups {

/// Lets scripts show what otherwise comes from quests, collections and bosses: `drop Pickup/Collection/Fox 3 1 5` lets
/// that fall there, `acid 3 0 5 2` spills it 2 m wide to each side.
class ThingCommands final : public ScriptCommands {
    COMPONENT()

    Inject<IPickupManager> pickupManager;
    Inject<IVoidZoneManager> voidZoneManager;

    void PostResolved() override {
        Add("drop", [this](ScriptWords& words) {
            const std::string pickup = words.Text();
            pickupManager->CreatePickupFlyOut(pickup, 1, words.Place(), false, {}, nullptr);
        });
        Add("acid", [this](ScriptWords& words) {
            const Vec3 place = words.Place();
            voidZoneManager->CreateRoundVoidZone(-1, VoidZoneType::Acid, place, words.Number());
        });
    }
};

}  // namespace Vontra::Zan::Mission::Pickups
