#pragma once

#include "engine/math/Polygons.h"
#include "world/city/CityPlan.h"

namespace Vontra::Zan::Mission::City {

class StreetNet;

/// Land between streets, water and rock.
struct CityBlock {
    std::string name;  ///< empty where the plan gives none
    BlockKind kind = BlockKind::houses;
    const Quarter* quarter = nullptr;
    const BlockRecord* record = nullptr;  ///< null without a name
    Polygons area;                        ///< one piece: its outline, and then its holes
    float height = 0;                     ///< m, of its ground
    int terraces = 0;  ///< steps from the street up to that height, from west to east; 0: it is level
    PlanBox bounds;
    int seed = 1;  ///< of what chance decides in it

    float HeightAt(Vec2 at) const;
    /// m, where stands what is on it: people, plants, houses.
    float SurfaceAt(Vec2 at) const;
    /// Without a kerb towards the street.
    bool IsFlush() const;
    const Outline& Edge() const { return area.Outlines().front(); }
};

const std::vector<CityBlock>& BlocksOf(const CityPlan& plan);
/// Null on streets, water and rock.
const CityBlock* BlockAt(const CityPlan& plan, Vec2 at);
/// There, as high as the land beside it.
Vec3 OnOpenGround(const CityPlan& plan, Vec2 at);
/// The same, worked out.
std::vector<CityBlock> FindBlocks(const CityPlan& plan, const StreetNet& net);
/// The smallest box round an area.
PlanBox BoundsOf(const Polygons& area);

/// With their pavements, as seen from above.
Polygons StreetsBetweenBlocks(const StreetNet& net);
Polygons WaterOf(const CityPlan& plan);
Polygons RockOf(const CityPlan& plan, const StreetNet& net);

}  // namespace Vontra::Zan::Mission::City
