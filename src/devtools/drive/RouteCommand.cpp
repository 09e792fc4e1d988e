#include <optional>

#include "core/ScriptCommands.h"
#include "devtools/drive/DrivingHands.h"
#include "devtools/drive/LineOnMap.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/manager/IPlayerManager.h"
#include "world/map/IMapManager.h"

namespace Vontra::Zan::Mission::Duel {

/// Lets scripts drive as a careful player does who follows the line on his map: `follow 220 -130` marks that place,
/// steers there with W, A, S and D, and is done once he has arrived. `follow 220 -130 50` takes a break after 50 s, and
/// the next `follow` to that place goes on, as it does when a window has stopped the game. `follow quest 300` drives
/// from place to place as the quest wants him to, and stops at the last one.
class RouteCommand final : public ScriptCommands {
    COMPONENT()
    Inject<IMapManager> mapManager;
    Inject<IPlayerManager> playerManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;

    bool isDriving = false;
    double start = 0;     // s
    double lastSeen = 0;  // s, a line of the quest
    double lastMove = 0;  // unscaled s, while the game went on
    std::optional<DrivingHands> hands;

    void PostResolved() override {
        hands.emplace(DrivingHands::Surroundings{GetWorld(), *playerManager, *currentActorProcessor});
        Add("follow", [this](ScriptWords& words) {
            if (words.TakeIf("quest")) return FollowQuest(words.Number());
            const float x = words.Number(), z = words.Number();
            const float longest = words.Any() ? words.Number() : 1e6f;
            return Follow({x, 0, z}, longest) ? CommandState::Done : CommandState::Waiting;
        });
    }

    CommandState FollowQuest(float longest) {
        constexpr double Patience = 1;  // s, for the line to the next place
        constexpr float Near = 5;       // m
        const double now = GetTime().Now();
        if (!std::exchange(isDriving, true)) start = lastSeen = now;
        if (now - start > longest) throw ScriptError("the quest's way is longer than that");
        const std::vector<Vec3> line = LineOnMap(GetWorld(), "QuestRoute");
        if (line.size() > 1) lastSeen = now;
        const bool isThere =
            !line.empty() && Distance(line.front().Flat(), playerManager->GetPlayerPosition().Flat()) < Near;
        if (!isThere && now - lastSeen < Patience && GetTime().Delta() > 0) {
            hands->Steer(line, {});
            return CommandState::Waiting;
        }
        if (hands->Brake()) return CommandState::Waiting;
        isDriving = false;
        return CommandState::Done;
    }
    bool Follow(Vec3 place, float longest) {
        if (!std::exchange(isDriving, true)) {
            mapManager->SetUserMark(place);
            start = GetTime().Now();
            lastMove = GetTime().UnscaledNow();
        }
        if (GetTime().Scale() > 0) lastMove = GetTime().UnscaledNow();
        constexpr double LongerThanHints = 5;  // s
        const bool isStopped = GetTime().UnscaledNow() - lastMove > LongerThanHints;
        if (isStopped || !mapManager->IsHaveUserMark() || GetTime().Now() - start > longest) {
            hands->LetGo();
            isDriving = false;
            return true;
        }
        hands->Steer(LineOnMap(GetWorld(), "OwnRoute"), {});
        return false;
    }
};

}  // namespace Vontra::Zan::Mission::Duel
