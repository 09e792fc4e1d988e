#include "world/city/CityLayout.h"

#include <algorithm>

#include "engine/math/Scalar.h"

namespace Vontra::Zan::Mission::City {

namespace {

constexpr float TunnelBed = 0;  // m

}  // namespace

Polygons StreetPiece::Strip(float width) const { return Polygons::Line(street->Middle(from, to), width); }

CityLayout::CityLayout(const CityPlan& plan)
    : plan(plan), net(plan), blocks(FindBlocks(plan, net)), water(WaterOf(plan)), rock(RockOf(plan, net)) {
    for (const CityStreet& street : net.streets) Divide(street);
    for (size_t i = 0; i < net.streets.size(); ++i) AddRuns(static_cast<int>(i));
    AddHollows();
}

void CityLayout::Divide(const CityStreet& street) {
    const std::vector<Vec3>& path = street.Path();
    float at = 0;
    for (size_t i = 1; i < path.size(); ++i) {
        const float end = at + Distance(path[i - 1].Flat(), path[i].Flat());
        const float from = RoundToInt(path[i - 1].y * 100) / 100.0f, to = RoundToInt(path[i].y * 100) / 100.0f;
        StreetPiece* const last = pieces.empty() || pieces.back().street != &street ? nullptr : &pieces.back();
        if (last && last->IsLevel() && from == to) {
            last->to = end;
        } else {
            pieces.push_back({&street, at, end, from, to, {}});
        }
        at = end;
    }
    for (StreetPiece& piece : pieces) {
        if (piece.street == &street) piece.bounds = BoundsOf(piece.Strip(street.WholeWidth()));
    }
}

void CityLayout::AddHollows() {
    const auto add = [&](const Polygons& area, float bed) {
        constexpr float More = 0.03f;  // m
        const Polygons solidArea = area.Wider(More);
        hollows.push_back({area, solidArea, BoundsOf(solidArea), bed});
    };
    for (const StreetPiece& piece : pieces) {
        const CityStreet& street = *piece.street;
        const float lowest = Min(piece.start, piece.end);
        if (lowest < -1) add(piece.Strip(street.kind.width), lowest);
        if (street.record.kind == StreetType::tunnel) add(piece.Strip(street.WholeWidth()), TunnelBed);
    }
    add(water, SeaBed);
}

void CityLayout::AddRuns(int index) {
    const CityStreet& street = net.streets[index];
    if (!street.kind.HasTraffic()) return;
    const auto stops = net.StopsOf(index, [&](const Junction& junction) {
        return std::ranges::any_of(
            junction.arms, [&](const Arm& arm) { return arm.street != index && net.StreetOf(arm).kind.HasTraffic(); });
    });
    for (size_t i = 0; i + 1 < stops.size(); ++i) {
        const Arm &start = *stops[i].on, &end = *stops[i + 1].back;
        StreetRun run{&street, &net.junctions[stops[i].junction], &net.junctions[stops[i + 1].junction]};
        run.from = start.at + start.reach;
        run.to = end.at - end.reach;
        run.fromLine = start.at + start.stop;
        run.toLine = end.at - end.stop;
        run.quarter = plan.QuarterAt(FromAbove(street.At((start.at + end.at) / 2)));
        if (run.to - run.from > 1 && run.quarter) runs.push_back(run);
    }
}

std::vector<StreetPiece> CityLayout::PiecesIn(const Quarter& quarter, bool (*areWanted)(const StreetPiece&)) const {
    std::vector<StreetPiece> wanted;
    for (const StreetPiece& piece : pieces) {
        const Vec3 middle = piece.street->At((piece.from + piece.to) / 2);
        if (areWanted(piece) && plan.QuarterAt(FromAbove(middle)) == &quarter) wanted.push_back(piece);
    }
    return wanted;
}

std::vector<StreetPiece> CityLayout::SlopesIn(const Quarter& quarter) const {
    return PiecesIn(quarter, [](const StreetPiece& piece) { return !piece.IsLevel() && !piece.street->kind.above; });
}

std::vector<StreetPiece> CityLayout::TracksIn(const Quarter& quarter) const {
    return PiecesIn(quarter, [](const StreetPiece& piece) { return piece.street->IsTrack(); });
}

std::vector<StreetPiece> CityLayout::FootwaysIn(const Quarter& quarter) const {
    return PiecesIn(quarter, [](const StreetPiece& piece) {
        const StreetType type = piece.street->record.kind;
        return piece.IsLevel() && piece.start >= 0 && (type == StreetType::walk || type == StreetType::alley);
    });
}

float CityLayout::StartOf(const CityStreet& street) const {
    float from = 0;
    const Vec3 start = street.At(0);
    for (const CityStreet& other : net.streets) {
        if (&other != &street && other.kind.HasTraffic() && other.AwayFrom(start) < 2)
            from = Max(from, other.HalfWidth() + other.kind.pavement);
    }
    return from;
}

const CityBlock* CityLayout::BlockAt(Vec2 at) const {
    const auto found = std::ranges::find_if(
        blocks, [&](const CityBlock& block) { return block.bounds.Contains(at) && block.area.Contains(at); });
    return found == blocks.end() ? nullptr : &*found;
}

float CityLayout::DistanceToRoad(Vec3 at) const {
    float nearest = 1e9f;
    for (const CityStreet& street : net.streets) {
        if (street.kind.HasTraffic()) nearest = Min(nearest, street.AwayFrom(at) - street.HalfWidth());
    }
    return nearest;
}

std::vector<PlanBox> CityLayout::PatchesOf(const Quarter& quarter, float size) {
    std::vector<PlanBox> patches;
    for (const PlanBox& box : quarter.boxes) {
        for (float z = std::floor(box.low.y / size) * size; z < box.high.y; z += size) {
            for (float x = std::floor(box.low.x / size) * size; x < box.high.x; x += size) {
                patches.push_back(
                    {{Max(x, box.low.x), Max(z, box.low.y)}, {Min(x + size, box.high.x), Min(z + size, box.high.y)}});
            }
        }
    }
    return patches;
}

}  // namespace Vontra::Zan::Mission::City
