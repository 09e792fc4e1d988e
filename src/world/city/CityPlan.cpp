#include "world/city/CityPlan.h"

#include <initializer_list>
#include <stdexcept>

#include "engine/math/Scalar.h"
#include "world/city/CityLayout.h"

namespace Vontra::Zan::Mission::City {

DEFINE_ASSET(CityPlan)

const StreetKind& CityPlan::KindOf(const StreetRecord& street) const {
    const StreetKind* const kind = streetKinds.Find(ToText(street.kind));
    if (!kind) throw std::runtime_error("the plan says nothing of streets of the kind " + ToText(street.kind));
    return *kind;
}

const Quarter* CityPlan::QuarterAt(Vec2 at) const {
    for (const auto& [name, quarter] : quarters) {
        for (const PlanBox& box : quarter.boxes) {
            if (box.Contains(at)) return &quarter;
        }
    }
    return nullptr;
}

const Habit& CityPlan::HabitOf(std::string_view model) const {
    static const Habit usual;
    const Habit* const own = habits.Find(model);
    return own ? *own : usual;
}

bool CityPlan::IsBeforeBuilding(Vec2 at) const {
    constexpr float Room = 1;  // m, more on each side
    for (const auto& [name, building] : buildings) {
        const Vec2 way = at - building.at, ahead = FromAbove(DirectionOf(building.heading));
        const float along = Dot(way, ahead);
        const bool isBefore = along > 0 && along < Forecourt;
        if (isBefore && Distance(way, ahead * along) < building.width / 2 + Room) return true;
    }
    return false;
}

const CityLayout& CityPlan::Layout() const {
    if (!layout || &layout->plan != this) layout = std::make_shared<const CityLayout>(*this);
    return *layout;
}

Vec3 DirectionOf(float heading) { return {std::sin(heading * ToRadians), 0, std::cos(heading * ToRadians)}; }

}  // namespace Vontra::Zan::Mission::City

namespace engine {

using namespace Vontra::Zan::Mission::City;

namespace {

/// Fills as many of them as the list has.
void ReadInto(std::initializer_list<float*> numbers, size_t least, const char* expected, const Value& from,
              Reader& reader) {
    const Value::List* const items = from.AsList();
    if (!items || items->size() < least || items->size() > numbers.size()) return reader.WrongKind(from, expected);
    const Value* item = items->data();
    for (float* const number : numbers) {
        if (item == items->data() + items->size()) return;
        TypeIo<float>::Read(*item++, *number, reader);
    }
}

}  // namespace

void TypeIo<PathPoint>::Read(const Value& from, PathPoint& to, Reader& reader) {
    ReadInto({&to.x, &to.z, &to.height}, 2, "[x, z] or [x, z, height]", from, reader);
}
void TypeIo<PlanSpot>::Read(const Value& from, PlanSpot& to, Reader& reader) {
    ReadInto({&to.at.x, &to.at.y, &to.heading, &to.height}, 3, "[x, z, heading] or [x, z, heading, height]", from,
             reader);
}
void TypeIo<PlanHouse>::Read(const Value& from, PlanHouse& to, Reader& reader) {
    ReadInto({&to.at.x, &to.at.y, &to.heading, &to.width, &to.depth, &to.height}, 5,
             "[x, z, heading, width, depth, height]", from, reader);
}
void TypeIo<PlanCircle>::Read(const Value& from, PlanCircle& to, Reader& reader) {
    ReadInto({&to.at.x, &to.at.y, &to.radius}, 3, "[x, z, radius]", from, reader);
}
void TypeIo<PlanBox>::Read(const Value& from, PlanBox& to, Reader& reader) {
    ReadInto({&to.low.x, &to.low.y, &to.high.x, &to.high.y}, 4, "[from x, from z, to x, to z]", from, reader);
}

}  // namespace engine
