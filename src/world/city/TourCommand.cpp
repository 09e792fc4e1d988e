#include <algorithm>

#include "core/ScriptCommands.h"
#include "engine/base/Log.h"
#include "engine/math/Scalar.h"
#include "engine/objects/Search.h"
#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "player/manager/IPlayerManager.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "world/city/CityStreet.h"
#include "world/city/Tour.h"
#include "world/roads/IRoadManager.h"

namespace Vontra::Zan::Mission::City {

/// Lets scripts carry the player along every street, in his car or on foot: `tour 60 2 5` does the second of five parts
/// of the way at 60 m/s. The last part fails if the ground had a gap or a kerb anywhere, if something stood in a lane,
/// if the game stopped to load, or if a part of the city came when he was already near.
class TourCommand final : public ScriptCommands {
    COMPONENT()

    static constexpr float AppearsFrom = 150;  // m

    Asset<CityPlan> FIELD(plan);
    LayerMask FIELD(ground);
    LayerMask FIELD(obstacles);

    Inject<IPlayerManager> playerManager;
    Inject<IRoadManager> roadManager;
    Inject<ILoadSceneManager> loadSceneManager;

    std::vector<Vec3> way;
    size_t next = 0, end = 0;  // points of it
    float speed = 0;           // m/s
    Vec3 place, heading = Vec3::Forward();
    float wheelHeights[2] = {};  // m, of the ground below them
    Ref<Body> carrier;
    bool isUnderWay = false;
    struct Complaint {
        std::string text;
        Vec3 place;
    };
    std::vector<Complaint> complaints;

    void PostResolved() override {
        Add("tour", [this](ScriptWords& words) { return Drive(words); });
    }

    void Plan() {
        std::vector<RoadPoint> roads;
        for (int i = 0; i < roadManager->GetCountRoadPoints(RoadMapType::CAR); ++i)
            roads.push_back(roadManager->GetRoadPoint(i, RoadMapType::CAR));
        way = TourOf(roads);
        float length = 0;
        for (size_t i = 1; i < way.size(); ++i) length += Distance(way[i - 1], way[i]);
        LogInfo("a tour of the city is " + std::to_string(RoundToInt(length)) + " m long");
        loadSceneManager->AddListener<LoadSceneEvent>(On<&TourCommand::OnSceneLoad>(this));
    }

    CommandState Drive(ScriptWords& words) {
        if (way.empty()) Plan();
        if (!carrier) {
            speed = words.Number();
            const float part = words.Number(), parts = words.Number();
            Start((part - 1) / parts, part / parts);
        }
        if (isUnderWay && GetTime().Scale() == 0) Complain("the game stops");
        if (next < end) return CommandState::Waiting;
        carrier->SetKinematic(false);
        carrier->SetVelocity({});
        carrier = nullptr;
        if (complaints.empty() || end < way.size()) return CommandState::Done;
        throw ScriptError(std::to_string(complaints.size()) + " places of the tour are not as they should be");
    }
    void Start(float from, float to) {
        const auto count = static_cast<float>(way.size());
        const auto first = static_cast<size_t>(from * count);
        const bool goesOn = first > 0 && first == next;
        next = first;
        end = static_cast<size_t>(to * count);
        for (Object* each = playerManager->GetNPCTargetTransform(); each; each = each->Parent()) {
            if (Body* const body = FindComponent<Body>(*each)) carrier = body;  // the car's lies above his own
        }
        if (!goesOn) {
            isUnderWay = false;  // what lies round the start may have to be loaded first
            playerManager->TeleportPlayer(way[next], Quat::Look((way[next + 1] - way[next]).Flat()), true);
            place = way[next];
            wheelHeights[0] = wheelHeights[1] = place.y;
        }
        carrier->SetKinematic(true);
    }

    void OnStep() override {
        if (!carrier || next >= end) return;
        isUnderWay = true;
        const Vec3 before = place;
        for (float left = speed * Time::Step; next < end;) {
            const float away = Distance(place.Flat(), way[next].Flat());
            if (away > left) {
                place = Lerp(place, way[next], left / away);
                break;
            }
            left -= away;
            place = way[next++];
        }
        if (const Vec3 moved = (place - before).Flat(); moved.Length() > 0.01f)
            heading = Lerp(heading, moved.Normalized(), 0.3f).Normalized();
        carrier->MoveTo(place, Quat::Look(heading));
        CheckLane(Distance(place, before));
    }
    /// Wheels take a slope, but neither a gap nor a kerb.
    void CheckLane(float moved) {
        constexpr float HalfTrack = 0.8f, Step = 0.1f, Steepest = 0.3f;  // m, m, m for each m
        const Queries& physics = GetWorld().Get<Physics>();
        const Vec3 right = RightOf(heading);
        for (const int side : {0, 1}) {
            const Vec3 above = place + right * (side == 0 ? -HalfTrack : HalfTrack) + Vec3::Up() * 1.5f;
            const auto hit = physics.Raycast({above, -Vec3::Up()}, 4, ground);
            if (!hit) return Complain("the ground has a gap");
            const float rise = hit->point.y - std::exchange(wheelHeights[side], hit->point.y);
            if (std::fabs(rise) > Step + Steepest * moved)
                return Complain(rise > 0 ? "a kerb leads up" : "a kerb leads down");
        }
        place.y = (wheelHeights[0] + wheelHeights[1]) / 2;
        const Box car{place + Vec3(0, 1, 0), {0.85f, 0.5f, 1.6f}, Quat::Look(heading)};
        for (const Collider* each : physics.Overlap(car, {obstacles, Triggers::Ignored})) {
            if (!each->GetBody())
                Complain(each->Owner().Path() + " stands in the way");  // wrecks are no fault of the city
        }
    }

    void OnSceneLoad(const SceneEventParametrs& parameters) {
        if (!isUnderWay || !carrier || !parameters.sceneContainer ||
            parameters.sceneContainer->sceneType != SceneType::SubLocation)
            return;
        float nearest = AppearsFrom;
        for (const auto& [name, quarter] : plan->quarters) {
            if (quarter.scene != parameters.sceneContainer->SceneName) continue;
            for (const PlanBox& box : quarter.boxes) {
                const Vec2 at = FromAbove(place);
                nearest = Min(nearest,
                              Distance(at, {Clamp(at.x, box.low.x, box.high.x), Clamp(at.y, box.low.y, box.high.y)}));
            }
        }
        if (nearest < AppearsFrom)
            Complain(parameters.sceneContainer->SceneName + " comes when he is " + std::to_string(nearest) + " m away");
    }

    /// Once for each place.
    void Complain(const std::string& text) {
        constexpr float Apart = 12;  // m
        if (std::ranges::any_of(complaints, [&](const Complaint& each) {
                return each.text == text && Distance(each.place, place) < Apart;
            })) {
            return;
        }
        complaints.push_back({text, place});
        LogWarning("tour at " + std::to_string(place.x) + " " + std::to_string(place.z) + ": " + text);
    }
};

}  // namespace Vontra::Zan::Mission::City
