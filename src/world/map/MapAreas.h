#pragma once

#include <deque>

#include "core/Manager.h"
#include "engine/math/Polygons.h"
#include "engine/render/surfaces/MeshView.h"
#include "world/area/AreaState.h"
#include "world/city/CityPlan.h"
#include "world/map/IMapDetail.h"

namespace Vontra::Zan::Mission::Map {

struct AreaColor {
    Area::AreaState FIELD(State);
    engine::Color FIELD(Color);
};

/// Shows on the map whose the districts are: each has the colour of its state, and an edge.
class MapAreas final : public Component, public IMapDetail {
    COMPONENT()

    Asset<CityPlan> FIELD(plan);
    std::vector<AreaColor> FIELD(colors);
    float FIELD(fill, 0.16f, "of the colour", {0, 1});
    float FIELD(edgeWidth, 4, "canvas units");

public:
    /// What the map doesn't show, and states without a colour, change nothing.
    void SetAreaState(const std::string& area, Area::AreaState state);

private:
    /// A point of a border: its edge grows from there.
    struct BorderPoint {
        Vec2 at;       // m
        Vec2 inwards;  // for each metre of width
    };
    struct District {
        std::string area;
        std::vector<BorderPoint> border;
        MeshData mesh;  // first the border and its inner side, then the ground
        Ref<MeshView> view;
    };

    void OnCreated() override;
    void Adapt(float metresACanvasUnit) override;

    Polygons MountainsRoundTheCity() const;
    Polygons LandOf(const std::string& area) const;
    void AddBorder(District& district, const Outline& outline) const;
    void AddGround(District& district, const Polygons& land) const;

    std::deque<District> districts;  // views show their meshes
    float shownScale = -1;
};

}  // namespace Vontra::Zan::Mission::Map
