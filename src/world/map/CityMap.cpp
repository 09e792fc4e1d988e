#include "core/Manager.h"
#include "engine/math/Scalar.h"
#include "engine/render/surfaces/MeshView.h"
#include "world/city/CityBlocks.h"
#include "world/city/CityLayout.h"

namespace Vontra::Zan::Mission::Map {

namespace {

constexpr float Width = 8000;  // m: the city, and sea and land round it, as far as one sees

/// Flat areas, later ones over earlier ones.
class Sheet {
public:
    MeshData mesh;

    void Add(const Polygons& area, const Color& color) {
        for (const Trapezoid& piece : area.Divide()) {
            AddQuad({piece.lowLeft, piece.low}, {piece.lowRight, piece.low}, {piece.highLeft, piece.high},
                    {piece.highRight, piece.high}, color, color);
        }
    }
    /// Goes over into nothing, or into the ground beyond, from one square round the middle to a larger one.
    void AddFade(float from, float to, const Color& color) {
        const Vec2 turns[] = {{1, 1}, {1, -1}, {-1, -1}, {-1, 1}};
        for (int i = 0; i < 4; ++i) {
            const Vec2 one = turns[i], next = turns[(i + 1) % 4];
            AddQuad(one * from, next * from, one * to, next * to, color.WithAlpha(0), color);
        }
    }

private:
    void AddQuad(Vec2 a, Vec2 b, Vec2 c, Vec2 d, const Color& color, const Color& farColor) {
        const int first = static_cast<int>(mesh.vertices.size());
        for (const Vec2 corner : {a, b, c, d}) mesh.vertices.push_back(OnGround(corner));
        mesh.colors.insert(mesh.colors.end(), {color, color, farColor, farColor});
        for (const int corner : {0, 1, 2, 2, 1, 3}) mesh.triangles.push_back(first + corner);
    }
};

/// What reaches the edge of the city goes on to that of the map.
Polygons BeyondTheCity(const ByName<Shape>& shapes, float citySize) {
    std::vector<Outline> outlines;
    const auto further = [&](float& x) {
        if (std::fabs(x) >= citySize / 2 - 1) x = x < 0 ? -Width / 2 : Width / 2;
    };
    for (const auto& [name, shape] : shapes) {
        Outline& outline = outlines.emplace_back(shape.shape);
        for (Vec2& point : outline) further(point.x), further(point.y);
    }
    return Polygons(outlines);
}

Polygons FootprintOf(const PlanHouse& house) {
    const Vec2 front = FromAbove(DirectionOf(house.heading)), aside = Vec2(front.y, -front.x) * (house.width / 2);
    const Vec2 back = house.at - front * house.depth;
    return Polygons({{house.at - aside, house.at + aside, back + aside, back - aside}});
}

struct BlockColor {
    BlockKind FIELD(kind);
    Color FIELD(color);
};
struct StreetColor {
    StreetType FIELD(kind);
    Color FIELD(color);
    float FIELD(width, 1, "of its own");
    float FIELD(dashes, 0, "m");  // 0: none
};

}  // namespace

/// The picture of the city for the map, drawn from the same plan as the city itself.
class CityMap final : public Component {
    COMPONENT()

    Asset<CityPlan> FIELD(plan);
    Color FIELD(sea);
    Color FIELD(beyond);  // all round the map
    Color FIELD(land);
    Color FIELD(rock);
    // Beyond the plan, where nobody gets:
    std::vector<Outline> FIELD(farSea);
    std::vector<Outline> FIELD(farValleys);
    Color FIELD(street);
    Color FIELD(mainStreet);
    std::vector<StreetColor> FIELD(streets);  // those that differ; they lie over the blocks
    Color FIELD(block);
    std::vector<BlockColor> FIELD(blocks);  // those that differ
    Color FIELD(house);
    Color FIELD(landmark);

    Sheet sheet;

    void OnCreated() override {
        const Vec2 corner = Vec2(Width, Width) / 2;
        const StreetNet& net = plan->Layout().net;
        sheet.Add(Polygons::Rectangle(-corner, corner), land);
        sheet.Add(BeyondTheCity(plan->rock, plan->size) - Polygons(farValleys), rock);
        sheet.Add(WaterOf(*plan) + Polygons(farSea), sea);
        sheet.Add(StreetsBetweenBlocks(net), street);
        for (const CityStreet& each : net.streets) {
            if (each.kind.lanes > 1) AddStreet(each, mainStreet, 0, each.kind.width + each.kind.pavement);
        }
        for (const CityBlock& each : BlocksOf(*plan)) AddBlock(each);
        for (const StreetColor& look : streets) {
            for (const CityStreet& each : net.streets) {
                if (each.record.kind == look.kind)
                    AddStreet(each, look.color, look.dashes, each.kind.width * look.width);
            }
        }
        for (const auto& [name, each] : plan->houses) sheet.Add(FootprintOf(each), landmark);
        for (const auto& [name, each] : plan->landmarks) sheet.Add(FootprintOf(each), landmark);
        sheet.AddFade(Width * 0.44f, Width * 0.5f, beyond);
        MeshView& view = Owner().Add<MeshView>();
        view.SetMesh(&sheet.mesh);
        view.SetLit(0);
        view.SetSortingOrder(-1);
    }

    void AddStreet(const CityStreet& each, const Color& color, float dashes, float width) {
        const float length = each.Length(), step = dashes > 0 ? 2 * dashes : length;
        for (float from = 0; from < length; from += step) {
            const float to = Min(from + (dashes > 0 ? dashes : length), length);
            sheet.Add(Polygons::Line(each.Middle(from, to), width), color);
        }
    }

    /// With round corners; closed rows of houses stand round their yard.
    void AddBlock(const CityBlock& each) {
        constexpr float Roundness = 4;  // m
        const Polygons rounded = each.area.Wider(-Roundness).Wider(Roundness, Polygons::Corners::Round);
        sheet.Add(rounded, ColorOf(each.kind));
        if (each.kind == BlockKind::houses) sheet.Add(rounded - each.area.Wider(-each.quarter->depth), house);
    }
    const Color& ColorOf(BlockKind kind) const {
        for (const BlockColor& each : blocks) {
            if (each.kind == kind) return each.color;
        }
        return block;
    }
};

}  // namespace Vontra::Zan::Mission::Map
