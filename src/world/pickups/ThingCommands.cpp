#include "core/Manager.h"
#include "engine/app/ScriptPlayer.h"
#include "engine/objects/World.h"
#include "world/pickups/IPickupManager.h"
#include "world/voidzone/IVoidZoneManager.h"

namespace Vontra::Zan::Mission::Pickups {

/// Lets scripts show what otherwise comes from quests, collections and bosses: `drop Pickup/Collection/Fox 3 1 5` lets
/// that fall there, `acid 3 0 5 2` spills it 2 m wide to each side.
class ThingCommands final : public Component, public virtual IPostResolved {
    COMPONENT()

    Inject<IPickupManager> pickupManager;
    Inject<IVoidZoneManager> voidZoneManager;

    void PostResolved() override {
        ScriptPlayer* const player = GetWorld().Find<ScriptPlayer>();
        if (!player) return;
        player->Add("drop", [self = Ref<ThingCommands>(this)](ScriptWords words) {
            const std::string pickup = words.Text();
            self->pickupManager->CreatePickupFlyOut(pickup, 1, TakePlace(words), false, {}, nullptr);
            return CommandState::Done;
        });
        player->Add("acid", [self = Ref<ThingCommands>(this)](ScriptWords words) {
            const Vec3 place = TakePlace(words);
            self->voidZoneManager->CreateRoundVoidZone(-1, VoidZoneType::Acid, place, words.Number());
            return CommandState::Done;
        });
    }
    static Vec3 TakePlace(ScriptWords& words) {
        const float x = words.Number(), y = words.Number();
        return {x, y, words.Number()};
    }
};

}  // namespace Vontra::Zan::Mission::Pickups
