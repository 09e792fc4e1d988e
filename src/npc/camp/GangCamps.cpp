#include "core/Manager.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "npc/camp/CampHelper.h"
#include "world/city/CityBlocks.h"
#include "world/secretplaces/SecretPlaceObject.h"

namespace Vontra::Zan::Mission::Camp {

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
            if (isHere(camp.at)) Build("Camp/" + name.substr(0, name.find('/')), camp.at, HeadingOfCamp(camp.at));
        }
        for (const auto& [name, arena] : plan->arenas) {
            if (isHere(arena.at)) Build("Arena/" + name.substr(name.find('/') + 1), arena.at, 0);
        }
        for (const auto& [name, place] : plan->secrets) {
            if (isHere(place.at)) AddSecret(name, place);
        }
    }
    Object& Build(const std::string& name, Vec2 at, float heading) {
        const Vec3 place = OnOpenGround(*plan, at);
        return GetWorld().GetTemplates().Get(name).Copy(Owner(), place, Quat::Euler(0, heading, 0));
    }
    void AddSecret(const std::string& name, const PlanSpot& place) {
        Object& marker = Build("Secret/Marker", place.at, place.heading);
        marker.Pose().SetPosition(marker.Pose().Position() + Vec3::Up() * place.height);
        FindComponent<SecretPlaces::SecretPlaceObject>(marker)->SetName(name);
    }
};

}  // namespace Vontra::Zan::Mission::Camp
