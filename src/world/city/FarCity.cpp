/*
 * Assembles simplified scenery for one scene out of the city's plan and layout. It picks the
 * quarters that name this scene and adds their ground in patches, their slopes, their decks and
 * their houses. Ground, slopes and decks are added without a shift or turn, while houses bring
 * their own place and heading.
 */
#include "core/Manager.h"
#include "engine/render/scenery/SceneryView.h"
#include "world/city/CityLayout.h"
#include "world/city/scenery/BlockHouses.h"
#include "world/city/scenery/GroundBuilder.h"
#include "world/city/scenery/RaisedStreets.h"
#include "world/city/scenery/Slope.h"

namespace Vontra::Zan::Mission::City {

/// The plain copy of a scene of the city, for as long as that isn't there.
class FarCity final : public SceneryView {
    COMPONENT()

    Asset<CityPlan> FIELD(plan);
    std::string FIELD(scene);
    float FIELD(patch, 100, "m, of ground that is hidden or seen at once");

    Scenery Build(Models&) const override {
        Scenery scenery;
        const CityLayout& layout = plan->Layout();
        for (const auto& [name, quarter] : plan->quarters) {
            if (quarter.scene != scene) continue;
            for (const PlanBox& box : CityLayout::PatchesOf(quarter, patch)) {
                scenery.Add(GroundBuilder(layout, box, quarter).BuildPlain(), {}, 0);
            }
            for (const StreetPiece& piece : layout.SlopesIn(quarter))
                scenery.Add(BuildSlope(piece, *quarter.look), {}, 0);
            for (const CityBlock& block : layout.blocks) {
                // The layout's blocks are compared by the address of their quarter, so the loop
                // above must go through the plan's own quarters by reference; a copy would match
                // no block.
                if (block.quarter != &quarter) continue;
                if (block.kind == BlockKind::deck) scenery.Add(BuildDeck(block, layout), {}, 0);
                for (const PlacedHouse& house : BlockHouses(layout, block).Build())
                    scenery.Add(house.BuildPlain(), house.at, house.Heading());
            }
        }
        return scenery;
    }
};

}  // namespace Vontra::Zan::Mission::City
