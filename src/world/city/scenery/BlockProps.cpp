#include "world/city/scenery/BlockProps.h"

#include <algorithm>

#include "engine/math/Random.h"
#include "engine/math/Scalar.h"
#include "world/city/scenery/BlockHouses.h"
#include "world/city/scenery/BlockMarks.h"

namespace Vontra::Zan::Mission::City {

namespace {

/// What is strewn over a block, and how thickly.
struct Plants {
    std::vector<const char*> models;
    float interval;  // m
    float share;     // of the places that are taken
};
Plants PlantsOf(const CityBlock& block) {
    const bool isDesert = block.quarter->kind == BlockKind::sand;
    switch (block.kind) {
        case BlockKind::park:
            return {{"tree", "tree", "bench", "tree", "cypress"}, 11, 0.6f};
        case BlockKind::wood:
            return {{"cypress", "tree", "cypress", "shrub"}, 8, 0.75f};
        case BlockKind::rocks:
            return {{"boulders", "shrub", "boulders"}, 14, 0.5f};
        case BlockKind::sand:
            if (isDesert) return {{"cactus", "shrub", "shrub", "boulders", "dune"}, 19, 0.5f};
            return {{"parasol", "lounger", "surfboard", "parasol", "lounger", "palm"}, 12, 0.45f};
        case BlockKind::square:
            return {{"bench", "flowerTub", "tree", "kiosk", "flowerTub", "tree", "bench"}, 11, 0.5f};
        case BlockKind::towers:
            return {{"flowerTub", "tree", "bench"}, 14, 0.4f};
        case BlockKind::yard:
            if (isDesert) return {{"barrel", "crate"}, 24, 0.25f};
            return {{"crate", "dumpster", "barrel", "rubbish", "fireBarrel", "pallets", "junk"}, 12, 0.4f};
        case BlockKind::sheds:
            return {{"crate", "barrel", "containers2"}, 17, 0.3f};
        case BlockKind::stacks:
            return {{"containers", "containers2", "containers3", "crate"}, 14.5f, 0.85f};
        case BlockKind::villas:
            return {{"tree", "cypress", "tree", "orangeTree", "flowerTub"}, 13, 0.45f};
        case BlockKind::houses:
            return {{"tree", "dumpster", "crate", "bench"}, 12, 0.4f};
        default:
            return {{}, 20, 0};
    }
}

/// What stands along a block's edge.
struct Border {
    std::vector<const char*> models;
    float interval, inset;  // m
};
Border BorderOf(const CityBlock& block) {
    switch (block.kind) {
        case BlockKind::square:
            return {{"tree", "bench", "tree", "flowerTub"}, 6.5f, 4};
        case BlockKind::towers:
            return {{"tree", "flowerTub", "tree", "bench"}, 8, 4};
        case BlockKind::park:
            return {{"tree"}, 8, 3.5f};
        case BlockKind::yard:
            if (block.quarter->kind != BlockKind::houses) return {{}, 1, 0};
            return {{"yardWall"}, 6, 0.5f};
        default:
            return {{}, 1, 0};
    }
}

/// Finds room for things in a block.
class PropsBuilder {
public:
    PropsBuilder(const CityBlock& block, const CityLayout& layout, const std::vector<Footprint>& taken)
        : block(block),
          layout(layout),
          taken(taken),
          paths(PathsIn(block)),
          stalls(StallsIn(block, layout)),
          chance(static_cast<uint64_t>(block.seed)) {
        for (const auto& [name, list] : layout.plan.quests) spots.insert(spots.end(), list.begin(), list.end());
        for (const auto& [name, spot] : layout.plan.places) spots.push_back(spot.at);
        for (const auto* vehicles : {&layout.plan.vehicles, &layout.plan.specialVehicles}) {
            for (const auto& [name, list] : *vehicles) {
                for (const PlanSpot& spot : list) spots.push_back(spot.at);
            }
        }
    }

    std::vector<CityProp> Build() {
        props = stalls;
        if (!paths.empty() && !IsInCamp(paths.front().from) && !IsTaken(paths.front().from))
            Add("roundFountain", paths.front().from, 0);
        AddBorder(BorderOf(block));
        Strew(PlantsOf(block));
        return std::move(props);
    }

private:
    void Add(const std::string& model, Vec2 at, float heading) {
        props.push_back({model == "tree" ? block.quarter->tree : model, OnGround(at, block.SurfaceAt(at)), heading});
    }
    bool IsInCamp(Vec2 at) const {
        return std::ranges::any_of(layout.plan.camps, [&](const auto& camp) {
            return Distance(camp.value.at, at) < camp.value.radius * 0.8f;
        });
    }
    bool IsTaken(Vec2 at) const {
        return std::ranges::any_of(taken, [&](const Footprint& each) { return each.Contains(at); });
    }
    bool IsOnRunway(Vec2 at) const {
        return std::ranges::any_of(layout.net.streets, [&](const CityStreet& street) {
            return street.record.kind == StreetType::runway && street.AwayFrom(OnGround(at)) < street.HalfWidth() + 1;
        });
    }
    bool IsFree(Vec2 at) const {
        constexpr float FromHouse = 2.5f, FromSpot = 4, FromPath = 2, FromFountain = 7, FromStall = 4;  // m
        const auto isBeside = [&](const Footprint& each) {
            return Footprint{each.middle, each.along, each.half + Vec2(FromHouse, FromHouse)}.Contains(at);
        };
        const auto isOpen = [&](const auto& circle) {
            return Distance(circle.value.at, at) < circle.value.radius * 0.8f;
        };
        const auto isNear = [&](const std::vector<PlanSpot>& list, float distance) {
            return std::ranges::any_of(list, [&](const PlanSpot& each) { return Distance(each.at, at) < distance; });
        };
        for (const auto& [model, list] : layout.plan.things) {
            if (isNear(list, layout.plan.HabitOf(model).room)) return false;
        }
        return std::ranges::none_of(taken, isBeside) &&
               std::ranges::none_of(spots, [&](Vec2 spot) { return Distance(spot, at) < FromSpot; }) &&
               std::ranges::none_of(paths, [&](const ParkPath& path) { return path.DistanceTo(at) < FromPath; }) &&
               (paths.empty() || Distance(paths.front().from, at) > FromFountain) &&
               std::ranges::none_of(
                   stalls, [&](const CityProp& each) { return Distance(FromAbove(each.at), at) < FromStall; }) &&
               std::ranges::none_of(layout.plan.arenas, isOpen) && !IsInCamp(at) && !IsOnRunway(at);
    }

    /// In its middle each long side stays open.
    void AddBorder(const Border& border) {
        constexpr float Gate = 4, LongEnoughForGate = 24;  // m
        if (border.models.empty()) return;
        size_t next = 0;
        const Polygons edge = block.area.Wider(-border.inset);
        for (const Outline& outline : edge.Outlines()) {
            for (size_t i = 0; i < outline.size(); ++i) {
                const Vec2 from = outline[i], way = outline[(i + 1) % outline.size()] - from;
                const Vec2 along = way.Normalized(), inwards(-along.y, along.x);
                const int count = static_cast<int>(way.Length() / border.interval);
                for (int k = 0; k < count; ++k) {
                    const float at = way.Length() / 2 +
                                     (static_cast<float>(k) - static_cast<float>(count - 1) / 2) * border.interval;
                    const bool isGate = way.Length() > LongEnoughForGate &&
                                        std::fabs(at - way.Length() / 2) < Gate + border.interval / 4;
                    const char* const model = border.models[next++ % border.models.size()];
                    if (!isGate && IsFree(from + along * at))
                        Add(model, from + along * at, HeadingOf(OnGround(inwards)));
                }
            }
        }
    }
    void Strew(const Plants& plants) {
        if (plants.models.empty()) return;
        constexpr float FromEdge = 3, FromBorder = 7;  // m; containers are long
        const bool staysInside = BorderOf(block).inset > 1 || block.kind == BlockKind::stacks;
        const Polygons inside = block.area.Wider(staysInside ? -FromBorder : -FromEdge);
        for (float z = block.bounds.low.y; z < block.bounds.high.y; z += plants.interval) {
            for (float x = block.bounds.low.x; x < block.bounds.high.x; x += plants.interval) {
                const Vec2 at = Vec2(x, z) + Vec2(chance.Share(), chance.Share()) * (plants.interval * 0.8f);
                const char* const model =
                    plants.models[static_cast<size_t>(chance.Range(0, static_cast<int>(plants.models.size())))];
                const float heading = block.kind == BlockKind::stacks ? 0 : chance.Range(0.0f, 360.0f);
                const float reach = layout.plan.HabitOf(model).reach;
                if (chance.Share() < plants.share && inside.Contains(at) && IsFree(at) &&
                    (reach == 0 || layout.DistanceToRoad(OnGround(at)) > reach) && HasRoom(model, at, heading))
                    Add(model, at, heading);
            }
        }
    }
    /// What is large keeps its place.
    bool HasRoom(const char* model, Vec2 at, float heading) {
        const Vec2 size = layout.plan.HabitOf(model).size;
        if (size.x == 0) return true;
        const Footprint place{at, FromAbove(RightOf(DirectionOf(heading))), size / 2};
        const auto isInTheWay = [&](const Footprint& each) { return each.Overlaps(place); };
        if (std::ranges::any_of(taken, isInTheWay) || std::ranges::any_of(large, isInTheWay)) return false;
        large.push_back(place);
        return true;
    }

    const CityBlock& block;
    const CityLayout& layout;
    const std::vector<Footprint>& taken;
    const std::vector<ParkPath> paths;
    const std::vector<CityProp> stalls;
    Random chance;
    std::vector<Vec2> spots;       // that stay free
    std::vector<Footprint> large;  // what has been strewn
    std::vector<CityProp> props;
};

}  // namespace

std::vector<CityProp> StallsIn(const CityBlock& block, const CityLayout& layout) {
    std::vector<CityProp> stalls;
    if (!block.record || block.record->stalls.empty()) return stalls;
    constexpr float Reach = 20, AlongRow = 6.5f, BetweenRows = 8.5f, FromPlace = 3;  // m
    const std::vector<Footprint> reserved = ReservedIn(block, layout);
    const Polygons inside = block.area.Wider(-8);
    for (int row = -2; row <= 2; ++row) {
        for (int column = -3; column <= 3; ++column) {
            const Vec2 at =
                block.record->at + Vec2(static_cast<float>(column) * AlongRow, static_cast<float>(row) * BetweenRows);
            const auto isCovered = [&](const Footprint& each) {
                return Footprint{each.middle, each.along, each.half + Vec2(FromPlace, FromPlace)}.Contains(at);
            };
            const auto isAsked = [&](const auto& list) {
                return std::ranges::any_of(list.value, [&](Vec2 each) { return Distance(each, at) < FromPlace + 1; });
            };
            if (Distance(at, block.record->at) > Reach || !inside.Contains(at) ||
                std::ranges::any_of(reserved, isCovered) || std::ranges::any_of(layout.plan.quests, isAsked))
                continue;
            const std::vector<std::string>& models = block.record->stalls;
            stalls.push_back({models[static_cast<size_t>(row * 3 + column + 9) % models.size()],
                              OnGround(at, block.SurfaceAt(at)), row % 2 == 0 ? 0.0f : 180.0f});
        }
    }
    return stalls;
}

std::vector<CityProp> PropsIn(const CityBlock& block, const CityLayout& layout, const std::vector<Footprint>& taken) {
    return PropsBuilder(block, layout, taken).Build();
}

}  // namespace Vontra::Zan::Mission::City
