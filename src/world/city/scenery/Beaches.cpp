#include "world/city/scenery/Beaches.h"

#include <algorithm>

#include "engine/math/Scalar.h"
#include "engine/render/models/Models.h"
#include "engine/render/scenery/ModelBuilder.h"

namespace Vontra::Zan::Mission::City {

namespace {

class BeachBuilder {
public:
    explicit BeachBuilder(const CityLayout& layout) : layout(layout) {}

    void Build(Models& models, Scenery& scenery) {
        for (const Outline& shore : layout.water.Outlines()) {
            for (size_t i = 0; i < shore.size(); ++i) {
                const Vec2 from = shore[i], to = shore[(i + 1) % shore.size()];
                const Vec3 along = OnGround((to - from).Normalized()), sea = -RightOf(along);  // water lies on its left
                const std::vector<Stretch> sandy = SandyStretches(from, to, -sea);
                if (sandy.empty()) continue;
                AddSlope(from, to, sea);
                for (const auto [start, end] : sandy) {
                    const Vec3 foam = OnGround(from, SeaLevel + 0.03f) + along * ((start + end) / 2) +
                                      sea * (-SeaLevel / Steepness - 0.25f);
                    scenery.Add(models.Get("surf"), foam, 0).place =
                        Matrix::From(foam, Quat::Look(-along), {1, 1, (end - start) / 100});
                }
            }
        }
        scenery.Add(builder.Finish(), {}, 0);
    }

private:
    static constexpr float SeaLevel = -0.5f, Bed = CityLayout::SeaBed - 0.5f;  // m
    static constexpr float Steepness = 0.3f;                                   // m down for each m

    struct Stretch {
        float start, end;  ///< m, from the first corner
    };
    /// Piers, quays and rocks interrupt the sand.
    std::vector<Stretch> SandyStretches(Vec2 from, Vec2 to, Vec3 land) const {
        constexpr float Step = 2;  // m
        const Vec2 way = (to - from).Normalized();
        const float length = Distance(from, to);
        std::vector<Stretch> found;
        for (float at = 0; at < length; at += Step) {
            const Vec2 inland = from + way * (at + Step / 2) + FromAbove(land) * 3;
            const bool isSand = std::ranges::any_of(layout.blocks, [&](const CityBlock& block) {
                return block.kind == BlockKind::sand && block.area.Contains(inland);
            });
            if (!isSand) continue;
            if (found.empty() || found.back().end < at) found.push_back({at, at});
            found.back().end = Min(at + Step, length);
        }
        return found;
    }
    void AddSlope(Vec2 from, Vec2 to, Vec3 sea) {
        constexpr float Overlap = 2.5f;  // where the shore bends
        const Vec3 edge = OnGround((from + to) / 2);
        const Vec3 foot = edge + sea * (-Bed / Steepness) + Vec3(0, Bed, 0);
        builder.Ramp(sand, edge, foot, Distance(from, to) + Overlap, Bed - 1);
    }

    const CityLayout& layout;
    ModelBuilder builder{"beach", "Shallows"};
    const unsigned char sand = builder.AddPaint('P', Color::Hex(0xe3c88f));
};

}  // namespace

void AddBeaches(const CityLayout& layout, Models& models, Scenery& scenery) {
    BeachBuilder(layout).Build(models, scenery);
}

}  // namespace Vontra::Zan::Mission::City
