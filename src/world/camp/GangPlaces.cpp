#include "combat/dangerarea/DangerAreaHelper.h"
#include "core/Manager.h"
#include "engine/objects/World.h"
#include "npc/boss/BossArena.h"
#include "world/area/AreaPlacesHelper.h"
#include "world/camp/CampHelper.h"
#include "world/city/CityBlocks.h"
#include "world/secretplaces/SecretPlaceObject.h"

namespace Vontra::Zan::Mission::Camp {

namespace {

/// m, of open ground.
float HeightAt(const CityPlan& plan, Vec2 at) {
    for (const CityBlock& block : BlocksOf(plan)) {
        if (block.bounds.Contains(at) && block.area.Contains(at)) return block.height;
    }
    const Quarter* const quarter = plan.QuarterAt(at);
    return quarter ? quarter->ground : 0;
}

}  // namespace

/// Puts what gangs have built into the part of the city that its scene is: their camps, the arenas of bosses, and the
/// secret places.
class GangCamps final : public Component {
    COMPONENT()
    Asset<CityPlan> FIELD(plan);

    void OnCreated() override {
        const std::string& scene = Owner().GetScene().Name();
        const auto isHere = [&](Vec2 at) {
            const Quarter* const quarter = plan->QuarterAt(at);
            return quarter && quarter->scene == scene;
        };
        for (const auto& [name, camp] : plan->camps) {
            if (isHere(camp.at)) Build("Camp/" + name.substr(0, name.find('/')), camp.at, HeadingOf(camp.at));
        }
        for (const auto& [name, arena] : plan->arenas) {
            if (isHere(arena.at)) Build("Arena/" + name.substr(name.find('/') + 1), arena.at, 0);
        }
        for (const auto& [name, place] : plan->secrets) {
            if (isHere(place.at)) AddSecret(name, place);
        }
    }
    Object& Build(const std::string& name, Vec2 at, float heading) {
        const Vec3 place = OnGround(at, HeightAt(*plan, at));
        return GetWorld().GetTemplates().Get(name).Copy(Owner(), place, Quat::Euler(0, heading, 0));
    }
    /// Camps of one kind are turned, each by another angle.
    static float HeadingOf(Vec2 at) { return at.x * 7 + at.y * 13; }
    void AddSecret(const std::string& name, const PlanSpot& place) {
        Object& marker = Build("Secret/Marker", place.at, place.heading);
        FindComponent<SecretPlaces::SecretPlaceObject>(marker)->SetName(name);
    }
};

/// Tells the mission of the whole city where its camps and areas are.
class GangPlaces final : public Component {
    COMPONENT()
    Asset<CityPlan> FIELD(plan);
    Template FIELD(people);  ///< the places of a camp's people

    void OnCreated() override {
        constexpr float height = 20;  // m, of the air that a gang defends over its camp
        auto& camps = Owner().Add<CampHelper>();
        auto& dangers = Owner().Add<DangerArea::DangerAreaHelper>();
        for (const auto& [name, camp] : plan->camps) {
            Object& middle = Place(name, camp.at);
            people.Copy(middle);
            camps.Add({name, &middle, {}, camp.radius});
            dangers.Add({middle.Pose().Position(), {2 * camp.radius, height, 2 * camp.radius}});
        }
        auto& areas = Owner().Add<Area::AreaPlacesHelper>();
        for (const auto& [name, quarter] : plan->quarters) {
            if (quarter.area == "None" || quarter.boxes.empty() || areas.Knows(quarter.area)) continue;
            areas.Add({quarter.area, &Place(quarter.area, quarter.boxes.front().Middle())});
        }
    }
    Object& Place(const std::string& name, Vec2 at) {
        Object& place = Owner().GetScene().Create(name, &Owner());
        place.Pose().SetPosition(OnGround(at, HeightAt(*plan, at)));
        return place;
    }
};

}  // namespace Vontra::Zan::Mission::Camp
