#include "world/city/scenery/StreetFurniture.h"

#include <algorithm>
#include <map>

#include "engine/math/Random.h"
#include "engine/math/Scalar.h"
#include "world/city/scenery/BlockHouses.h"

namespace Vontra::Zan::Mission::City {

namespace {

// All in metres.
constexpr float FurnitureFromKerb = 0.65f;  // the rest of the pavement is for people
constexpr float KerbHeight = CityStreet::KerbHeight, FromKerb = 0.9f;
constexpr float LampInterval = 24, TreeInterval = 8, BinBesideLamp = 1.6f;
constexpr float FromRoad = 1.8f;  // what stands beside a road without a kerb
constexpr float Mouth = 3;        // that stays free beside an alley

class FurnitureBuilder {
public:
    FurnitureBuilder(const StreetRun& run, const CityLayout& layout)
        : run(run), street(*run.street), layout(layout), chance(static_cast<uint64_t>(run.from * 7 + run.to)) {}

    std::vector<CityProp> Build() {
        const float length = run.to - run.from - 8;
        if (length < 6) return {};
        const int lamps = static_cast<int>(length / LampInterval) + 1;
        const float first = (run.from + run.to - static_cast<float>(lamps - 1) * LampInterval) / 2;
        for (int i = 0; i < lamps; ++i) {
            const float at = first + static_cast<float>(i) * LampInterval;
            for (const float side : {-1.0f, 1.0f}) {
                const bool staggered = street.kind.lanes < 2 && (i % 2 == 0) == (side > 0);  // narrow streets: in turn
                if (!staggered && street.record.kind != StreetType::tunnel) AddLamp(at, side);
                if (i + 1 == lamps) continue;
                AddTrees(at, side);
                AddFurniture(at + LampInterval / 2, side, i);
            }
        }
        if (street.record.kind == StreetType::avenue) AddMedian();
        return std::move(props);
    }

private:
    bool IsFree(float at, float side) const {
        const Vec3 place = street.At(at, side * (street.HalfWidth() + FromKerb));
        for (const Junction& junction : layout.net.junctions) {
            for (const Arm& arm : junction.arms) {
                if (&layout.net.StreetOf(arm) == &street && std::fabs(arm.at - at) < arm.reach + Mouth) return false;
            }
        }
        const Vec3 foot = street.At(at, KerbAside(side));
        const CityBlock* const block = layout.BlockAt(FromAbove(foot));
        if (layout.rock.Contains(FromAbove(foot)) || (block && block->height > foot.y + 1)) return false;  // in a hill
        if (!street.HasKerb() && block && (block->kind == BlockKind::houses || block->height < foot.y - 0.5f))
            return false;  // in a house, or in the air beside a ramp
        const auto isNear = [&](Vec2 spot, float distance) { return Distance(FromAbove(place), spot) < distance; };
        for (const auto& [name, spot] : layout.plan.metro) {
            if (isNear(spot.at, 7)) return false;
        }
        if (layout.plan.IsBeforeBuilding(FromAbove(place))) return false;
        for (const auto& [name, spot] : layout.plan.places) {
            if (IsBefore(spot, FromAbove(place))) return false;
        }
        return std::ranges::none_of(layout.plan.cashMachines, [&](const PlanSpot& spot) { return isNear(spot.at, 3); });
    }
    /// Who wakes up there and runs straight on shall not meet a bench.
    static bool IsBefore(const PlanSpot& spot, Vec2 place) {
        constexpr float Far = 15, Wide = 2.5f;  // m
        const Vec2 way = place - spot.at, ahead = FromAbove(DirectionOf(spot.heading));
        const float along = Dot(way, ahead);
        return along > 0 && along < Far && Distance(way, ahead * along) < Wide;
    }
    void Add(const std::string& model, float at, float aside, Vec3 looks, float height) {
        if (!model.empty()) props.push_back({model, street.At(at, aside) + Vec3(0, height, 0), HeadingOf(looks)});
    }
    float KerbAside(float side) const {
        return side * (street.HalfWidth() + (street.HasKerb() ? FromKerb : street.kind.pavement + FromRoad));
    }
    float GroundHeight() const { return street.HasKerb() ? KerbHeight : 0; }

    void AddLamp(float at, float side) {
        if (!IsFree(at, side)) return;
        const Vec3 towardsMiddle = street.Along(at) * -side;  // the model's arm points to its right
        Add(run.quarter->look->lamp, at, KerbAside(side), towardsMiddle, GroundHeight());
        if (street.HasKerb() && chance.Share() < 0.4f) {
            constexpr float Beyond = 5;  // m, to where traffic lights stand and the kerb turns
            const float way = IsFree(at + BinBesideLamp + Beyond, side) ? BinBesideLamp : -BinBesideLamp;
            Add("bin", at + way, KerbAside(side), street.Along(at), GroundHeight());
        }
    }

    void AddTrees(float lamp, float side) {
        for (float step = TreeInterval; street.HasKerb() && step < LampInterval - 1; step += TreeInterval) {
            if (!IsFree(lamp + step, side)) continue;
            Add(street.record.tree, lamp + step, KerbAside(side), DirectionOf(chance.Range(0.0f, 360.0f)), KerbHeight);
        }
    }

    /// The kinds come in turn.
    void AddFurniture(float at, float side, int number) {
        const std::vector<std::string>& furniture = street.record.furniture;
        if (furniture.empty()) return;
        const std::string& model = furniture[(static_cast<size_t>(number) + (side > 0 ? 1 : 0)) % furniture.size()];
        const Habit& habit = layout.plan.HabitOf(model);
        const Vec3 along = street.Along(at), away = RightOf(along) * side;
        if (habit.where == StreetSide::across) {
            if (side > 0 && IsHeld(at, habit)) Add(model, at, 0, along, habit.height);
            return;
        }
        constexpr float Longest = 14;  // m: in a bend it would lie across the pavement
        if (!IsFree(at, side)) return;
        if (habit.where == StreetSide::behind && !street.IsStraight(at - Longest / 2, at + Longest / 2)) return;
        const Vec3 place = street.At(at, AsideOf(habit, side));
        const CityBlock* const block = layout.BlockAt(FromAbove(place));
        const bool isOnSand = habit.where == StreetSide::behind && block && block->IsFlush();
        Add(model, at, AsideOf(habit, side), habit.closes ? along * side : away, isOnSand ? 0 : GroundHeight());
    }
    /// What is above a street needs something to hang from, unless it stands on its own feet.
    bool IsHeld(float at, const Habit& habit) {
        if (street.record.kind == StreetType::tunnel) return HasCeiling(street.At(at));
        return !habit.hangs || (HasHouse(at, -1) && HasHouse(at, 1));
    }
    /// Whether a wall stands at the pavement there.
    bool HasHouse(float at, float side) {
        constexpr float InWall = 0.15f;  // m
        const Vec2 place = FromAbove(street.At(at, side * (street.WholeWidth() / 2 + InWall)));
        const CityBlock* const block = layout.BlockAt(place);
        if (!block) return false;
        const auto [beside, isNew] = houses.try_emplace(block);
        if (isNew) beside->second = BlockHouses(layout, *block).Build();
        return std::ranges::any_of(beside->second, [&](const PlacedHouse& each) {
            return Footprint::Behind(FromAbove(each.at), each.looks, each.house.width, each.house.depth)
                .Contains(place);
        });
    }
    float AsideOf(const Habit& habit, float side) const {
        if (habit.where == StreetSide::kerb) {
            return KerbAside(side) - side * (FromKerb - FurnitureFromKerb - habit.fromCars);
        }
        const float beyond = habit.where == StreetSide::behind ? 2.0f : -0.1f;  // m, of the pavement
        return side * (street.HalfWidth() + street.kind.pavement + beyond);
    }

    /// Before its mouths a tunnel is a road like others.
    bool HasCeiling(Vec3 place) const {
        constexpr float Lowest = 6;  // m
        const CityBlock* const block = layout.BlockAt(FromAbove(place));
        return layout.rock.Contains(FromAbove(place)) || (block && block->height > Lowest) ||
               std::ranges::any_of(layout.net.streets, [&](const CityStreet& above) {
                   return above.At(above.DistanceOf(place)).y > place.y + Lowest &&
                          above.AwayFrom(place) < above.WholeWidth() / 2;
               });
    }

    void AddMedian() {
        for (float at = run.fromLine + 5; at < run.toLine - 4; at += 9)
            Add(street.record.tree, at, 0, DirectionOf(at * 40), KerbHeight);
    }

    const StreetRun& run;
    const CityStreet& street;
    const CityLayout& layout;
    Random chance;
    std::map<const CityBlock*, std::vector<PlacedHouse>> houses;  // of the blocks that something hangs from
    std::vector<CityProp> props;
};

}  // namespace

std::vector<CityProp> PropsAlong(const StreetRun& run, const CityLayout& layout) {
    return FurnitureBuilder(run, layout).Build();
}

}  // namespace Vontra::Zan::Mission::City
