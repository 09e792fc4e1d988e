#include <algorithm>

#include "combat/dangerarea/DangerAreaHelper.h"
#include "core/Manager.h"
#include "engine/math/Scalar.h"
#include "engine/objects/World.h"
#include "npc/camp/CampHelper.h"
#include "world/area/AreaPlacesHelper.h"
#include "world/city/CityBlocks.h"

namespace Vontra::Zan::Mission::Camp {

/// Tells the mission of the whole city where its camps and areas are.
class GangPlaces final : public Component {
    COMPONENT()
    Asset<CityPlan> FIELD(plan);
    Template FIELD(people);  ///< the places of a camp's people

    void OnCreated() override {
        constexpr float Height = 20;  // m, of the air that a gang defends over its camp
        auto& camps = Owner().Add<CampHelper>();
        auto& dangers = Owner().Add<DangerArea::DangerAreaHelper>();
        for (const auto& [name, camp] : plan->camps) {
            Object& middle = Place(name, camp.at);
            people.Copy(middle, {}, Quat::Euler(0, HeadingOfCamp(camp.at), 0)).SetName(CampObject::People);
            camps.Add({name, &middle, {}, camp.radius});
            dangers.Add({middle.Pose().Position(), {2 * camp.radius, Height, 2 * camp.radius}});
        }
        auto& areas = Owner().Add<Area::AreaPlacesHelper>();
        for (const auto& [name, quarter] : plan->quarters) {
            if (quarter.area == "None" || quarter.boxes.empty() || areas.Knows(quarter.area)) continue;
            areas.Add({quarter.area, &Place(quarter.area, FindFreePlace(quarter.area))});
        }
    }

    /// On land, where its mark on the map lies over no other and over no name, as near to the area's middle as can be.
    Vec2 FindFreePlace(const std::string& area) const {
        constexpr float Step = 20, Enough = 70;  // m
        constexpr Vec2 markMiddle(0, 25);        // m, from its tip, as the map is seen at first
        std::vector<PlanBox> boxes;
        Vec2 middle;
        float size = 0;
        for (const auto& [name, quarter] : plan->quarters) {
            if (quarter.area != area) continue;
            for (const PlanBox& box : quarter.boxes) {
                const Vec2 sides = box.high - box.low;
                boxes.push_back(box);
                middle += box.Middle() * (sides.x * sides.y);
                size += sides.x * sides.y;
            }
        }
        middle = middle / size;
        Vec2 best = middle;
        float least = 1e9f;
        for (const PlanBox& box : boxes) {
            for (float x = box.low.x + Step; x < box.high.x; x += Step) {
                for (float z = box.low.y + Step; z < box.high.y; z += Step) {
                    const Vec2 at(x, z);
                    const float away = Distance(at, middle) + 20 * Max(0, Enough - RoomRound(at, at + markMiddle));
                    if (away >= least || !BlockAt(*plan, at)) continue;
                    least = away;
                    best = at;
                }
            }
        }
        return best;
    }
    /// m, to the nearest camp's mark or quarter's name.
    float RoomRound(Vec2 tip, Vec2 mark) const {
        float room = 1e9f;
        for (const auto& [name, camp] : plan->camps) room = Min(room, Distance(tip, camp.at));
        for (const auto& [name, quarter] : plan->quarters) {
            room = Min(room, Distance(mark, quarter.boxes.back().Middle()));
        }
        return room;
    }
    Object& Place(const std::string& name, Vec2 at) {
        Object& place = Owner().GetScene().Create(name, &Owner());
        place.Pose().SetPosition(OnOpenGround(*plan, at));
        return place;
    }
};

}  // namespace Vontra::Zan::Mission::Camp
