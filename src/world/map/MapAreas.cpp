#include "world/map/MapAreas.h"

#include <algorithm>

#include "engine/math/Scalar.h"
#include "world/area/AreaNames.h"
#include "world/city/CityBlocks.h"

namespace Vontra::Zan::Mission::Map {

namespace {

constexpr float Gap = 5;          // m, from a border to that of a neighbour, on each side
constexpr float Thin = 20;        // m: half of what a strip of land needs
constexpr float Crumb = 5000;     // m²: smaller pieces are rocks and reefs
constexpr float SharpCorner = 3;  // widths; edges don't reach further into a corner

Vec2 LeftOf(Vec2 way) { return {-way.y, way.x}; }

}  // namespace

void MapAreas::OnCreated() {
    for (const auto& [name, quarter] : plan->quarters) {
        const bool isKnown = std::ranges::find(districts, quarter.area, &District::area) != districts.end();
        if (quarter.area == Area::AreaNames::None || isKnown) continue;
        District& district = districts.emplace_back();
        district.area = quarter.area;
        const Polygons land = LandOf(quarter.area);
        for (const Outline& outline : land.Outlines()) AddBorder(district, outline);
        AddGround(district, land);
        district.view = &Owner().Add<MeshView>();  // without a mesh until somebody says whose it is
        district.view->SetLit(0);
    }
}

/// Mountains round the city reach its edge; rocks in its middle are somebody's.
Polygons MapAreas::MountainsRoundTheCity() const {
    std::vector<Outline> mountains;
    for (const auto& [name, rock] : plan->rock) {
        const float edge = plan->size / 2 - 1;
        const auto isFarOut = [edge](Vec2 at) { return std::fabs(at.x) >= edge || std::fabs(at.y) >= edge; };
        if (std::ranges::any_of(rock.shape, isFarOut)) mountains.push_back(rock.shape);
    }
    return Polygons(mountains);
}

Polygons MapAreas::LandOf(const std::string& area) const {
    std::vector<Outline> boxes;
    for (const auto& [name, quarter] : plan->quarters) {
        if (quarter.area != area) continue;
        for (const PlanBox& box : quarter.boxes) {
            boxes.push_back({box.low, {box.high.x, box.low.y}, box.high, {box.low.x, box.high.y}});
        }
    }
    const Polygons land = Polygons(boxes) - WaterOf(*plan) - MountainsRoundTheCity();
    std::vector<Outline> pieces;
    for (const Polygons& piece : land.Wider(-Gap - Thin).Wider(Thin).Pieces()) {
        if (piece.Area() > Crumb) pieces.push_back(piece.Outlines().front());  // without its holes
    }
    return Polygons(pieces);
}

void MapAreas::AddBorder(District& district, const Outline& outline) const {
    const size_t count = outline.size(), first = district.border.size();
    for (size_t i = 0; i < count; ++i) {
        const Vec2 at = outline[i];
        const Vec2 before = LeftOf((at - outline[(i + count - 1) % count]).Normalized());
        const Vec2 after = LeftOf((outline[(i + 1) % count] - at).Normalized());
        const Vec2 inwards = (before + after) / Max(1 + Dot(before, after), 2 / SharpCorner);
        district.border.push_back({at, inwards});
        const int corner = static_cast<int>(2 * (first + i)), next = static_cast<int>(2 * (first + (i + 1) % count));
        for (const int each : {corner, next, corner + 1, corner + 1, next, next + 1}) {
            district.mesh.triangles.push_back(each);
        }
    }
    district.mesh.vertices.resize(2 * district.border.size());
}

void MapAreas::AddGround(District& district, const Polygons& land) const {
    MeshData& mesh = district.mesh;
    for (const Trapezoid& piece : land.Divide()) {
        const int first = static_cast<int>(mesh.vertices.size());
        for (const Vec2 corner : {Vec2(piece.lowLeft, piece.low), Vec2(piece.lowRight, piece.low),
                                  Vec2(piece.highLeft, piece.high), Vec2(piece.highRight, piece.high)}) {
            mesh.vertices.push_back(OnGround(corner));
        }
        for (const int corner : {0, 1, 2, 2, 1, 3}) mesh.triangles.push_back(first + corner);
    }
    mesh.colors.resize(mesh.vertices.size());
}

void MapAreas::SetAreaState(const std::string& area, Area::AreaState state) {
    const auto district = std::ranges::find(districts, area, &District::area);
    const auto look = std::ranges::find(colors, state, &AreaColor::State);
    if (district == districts.end() || look == colors.end()) return;
    const auto ground = district->mesh.colors.begin() + static_cast<std::ptrdiff_t>(2 * district->border.size());
    std::fill(district->mesh.colors.begin(), ground, look->Color);
    std::fill(ground, district->mesh.colors.end(), look->Color.WithAlpha(fill));
    district->view->SetMesh(&district->mesh);
}

/// A tilted map is the small one: there the colours would lie over everything.
void MapAreas::Adapt(float metresACanvasUnit) {
    if (metresACanvasUnit == shownScale) return;
    shownScale = metresACanvasUnit;
    Owner().SetActive(metresACanvasUnit > 0);
    for (District& district : districts) {
        for (size_t i = 0; i < district.border.size(); ++i) {
            const auto& [at, inwards] = district.border[i];
            district.mesh.vertices[2 * i] = OnGround(at);
            district.mesh.vertices[2 * i + 1] = OnGround(at + inwards * (edgeWidth * metresACanvasUnit));
        }
        district.view->MeshChanged();
    }
}

}  // namespace Vontra::Zan::Mission::Map
