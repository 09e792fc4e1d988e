#include <optional>

#include "combat/camera/ICameraManager.h"
#include "core/ScriptCommands.h"
#include "devtools/walk/WalkingFeet.h"
#include "engine/navigation/Navigation.h"
#include "engine/objects/Search.h"
#include "player/manager/IPlayerManager.h"

namespace Vontra::Zan::Mission::Duel {

/// Lets scripts go on foot as a person does, on the usual keys: `walk -190 330 20` goes there, and fails if he needs
/// more than 20 s, unless a talk begins on the way; `gather parcel 60` goes to each thing with that in its name within
/// 60 m until none lies there any more.
class WalkCommand final : public ScriptCommands {
    COMPONENT()
    Inject<Camera::ICameraManager> cameraManager;
    Inject<Player::IPlayerManager> playerManager;
    Inject<Navigation> navigation;

    std::optional<WalkingFeet> feet;
    double limit = 0;  // s, of a line that waits

    void PostResolved() override {
        feet.emplace(WalkingFeet::Surroundings{GetWorld(), *playerManager, *cameraManager, *navigation});
        Add("walk", [this](ScriptWords& words) {
            const float x = words.Number(), z = words.Number();
            return Go(Vec3(x, playerManager->GetPlayerPosition().y, z), words.Number(), 1);
        });
        Add("gather", [this](ScriptWords& words) {
            const std::string name = words.Text();
            return Go(FindNearest(name, words.Number()), 60, 0);  // what he has reached is gone
        });
    }
    std::optional<Vec3> FindNearest(const std::string& name, float reach) const {
        std::optional<Vec3> nearest;
        for (const Object* const each : AllRoots(GetWorld())) {
            if (!each->IsActiveInHierarchy() || each->Name().find(name) == std::string::npos) continue;
            const float way = Distance(each->Pose().Position(), playerManager->GetPlayerPosition());
            if (way > reach) continue;
            reach = way;
            nearest = each->Pose().Position();
        }
        return nearest;
    }

    CommandState Go(std::optional<Vec3> goal, float seconds, float arrival) {
        const double now = GetTime().Now();
        if (limit == 0) limit = now + seconds;
        const Vec3 me = playerManager->GetPlayerPosition();
        const bool isStopped = GetTime().Scale() == 0;  // by a window, which is what he has come for
        const bool isThere = !goal || isStopped || Distance(goal->Flat(), me.Flat()) < arrival;
        if (!isThere && now < limit) {
            feet->StepTo(*goal);
            return CommandState::Waiting;
        }
        feet->LetGo();
        limit = 0;
        if (!isThere) throw ScriptError("he is " + std::to_string(Distance(*goal, me)) + " m away from there");
        return CommandState::Done;
    }
};

}  // namespace Vontra::Zan::Mission::Duel
