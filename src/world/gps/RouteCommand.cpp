#include "core/ScriptCommands.h"
#include "engine/input/HeldKeys.h"
#include "engine/input/Input.h"
#include "engine/math/Scalar.h"
#include "engine/objects/FindShown.h"
#include "engine/objects/World.h"
#include "engine/render/surfaces/LineView.h"
#include "player/actors/ICurrentActorProcessor.h"
#include "player/manager/IPlayerManager.h"
#include "world/map/IMapManager.h"

namespace Vontra::Zan::Mission::GPS {

/// Lets scripts drive as a careful player does who follows the line on his map: `follow 220 -130` marks that place,
/// steers there with W, A, S and D, and is done once he has arrived. `follow 220 -130 50` takes a break after 50 s, and
/// the next `follow` to that place goes on. `follow quest 300` drives from place to place as the quest wants him to,
/// and stops at the last one.
class RouteCommand final : public ScriptCommands {
    COMPONENT()
    float FIELD(cruising, 15, "m/s");
    float FIELD(turning, 6, "m/s");  // before a corner

    Inject<IMapManager> mapManager;
    Inject<IPlayerManager> playerManager;
    Inject<ICurrentActorProcessor> currentActorProcessor;

    bool isDriving = false;
    double start = 0;     // s
    double lastSeen = 0;  // s, a line of the quest
    double backsUntil = 0;
    float stuck = 0;  // s; above the limit he backs off
    HeldKeys held;

    void PostResolved() override {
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
        const Object* const shown = FindShown(GetWorld(), "QuestRoute/Line");
        const auto line = shown ? FindComponent<LineView>(*shown)->Points() : std::vector<Vec3>();
        if (line.size() > 1) lastSeen = now;
        const bool isThere =
            !line.empty() && Distance(line.front().Flat(), playerManager->GetPlayerPosition().Flat()) < Near;
        if (!isThere && now - lastSeen < Patience && GetTime().Delta() > 0) {
            Steer(line);
            return CommandState::Waiting;
        }
        const bool isMoving = playerManager->IsPlayerCarDrive() && playerManager->GetPlayerVelocity().Length() > 1;
        Hold(isMoving ? std::vector{Key::S} : std::vector<Key>());
        if (isMoving) return CommandState::Waiting;
        isDriving = false;
        return CommandState::Done;
    }
    bool Follow(Vec3 place, float longest) {
        if (!std::exchange(isDriving, true)) {
            mapManager->SetUserMark(place);
            start = GetTime().Now();
        }
        if (!mapManager->IsHaveUserMark() || GetTime().Now() - start > longest) {
            Hold({});
            isDriving = false;
            return true;
        }
        const Object* const shown = FindShown(GetWorld(), "OwnRoute/Line");
        if (shown) Steer(FindComponent<LineView>(*shown)->Points());
        return false;
    }

    /// Lines run from the goal to the player.
    void Steer(const std::vector<Vec3>& line) {
        if (line.size() < 2) return;
        constexpr float toTheRight = 3;  // m, of the street's middle
        const Vec3 place = playerManager->GetPlayerPosition().Flat();
        const Vec3 ahead = currentActorProcessor->GetPlayerRotation() * Vec3::Forward();
        const float speed = playerManager->GetPlayerVelocity().Length();
        const auto turnTo = [&](float distance) {
            Vec3 way;
            const Vec3 point = PointOn(line, place, distance, way);
            const Vec3 wanted = point + Cross(Vec3::Up(), way) * toTheRight - place;
            return std::atan2(Cross(ahead.Flat(), wanted).y, Dot(ahead.Flat(), wanted)) * ToDegrees;
        };
        const float now = turnTo(8 + speed * 0.5f), soon = turnTo(10 + speed * 2);
        stuck = speed > 1 ? 0 : stuck + GetTime().Delta();
        constexpr float patience = 2, backing = 1.6f;  // s
        if (stuck > patience) {
            stuck = 0;
            backsUntil = GetTime().Now() + backing;
        }
        if (GetTime().Now() < backsUntil) return Hold({Key::S, now > 0 ? Key::A : Key::D});
        std::vector<Key> keys;
        const float wanted = std::fabs(soon) > 25 || std::fabs(now) > 25 ? turning : cruising;
        if (speed < wanted) keys.push_back(Key::W);
        if (speed > wanted + 3) keys.push_back(Key::S);
        if (std::fabs(now) > 4) keys.push_back(now > 0 ? Key::D : Key::A);
        Hold(keys);
    }
    /// On the line, that far from the place nearest to him; `way` is where the street leads there.
    static Vec3 PointOn(const std::vector<Vec3>& line, Vec3 place, float distance, Vec3& way) {
        size_t nearest = line.size() - 1;
        float least = 1e9f, along = 0;
        for (size_t i = line.size() - 1; i > 0; --i) {
            const Vec3 from = line[i].Flat(), to = line[i - 1].Flat();
            const float length = Max(Distance(from, to), 0.01f);
            const float share = Clamp01(Dot(place - from, to - from) / (length * length));
            const float away = Distance(place, Lerp(from, to, share));
            if (away >= least) continue;
            least = away;
            nearest = i;
            along = share * length;
        }
        for (size_t i = nearest; i > 0; --i) {
            const Vec3 from = line[i].Flat(), to = line[i - 1].Flat();
            const float length = Distance(from, to);
            if (length > 0.01f) way = (to - from) / length;
            if (distance + along <= length) return from + way * (distance + along);
            distance -= length - along;
            along = 0;
        }
        return line.front().Flat();
    }

    void Hold(const std::vector<Key>& keys) { held.HoldOnly(GetWorld().Get<engine::Input>(), keys); }
};

}  // namespace Vontra::Zan::Mission::GPS
