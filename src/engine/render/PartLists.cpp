/*
 * Sorts the parts of all visible models into one list per mesh, so that each kind can be drawn
 * together. Collect serves a camera: it drops models outside the view or too small to see, orders
 * the rest from near to far and parts solid from glass. CollectShadows serves the sun with coarser
 * limits and keeps only solid parts. Both begin with Forget, so a PartLists holds one view at a
 * time.
 */
#include "engine/render/PartLists.h"

#include <algorithm>

#include "engine/render/Stage.h"

namespace engine {

namespace {

// All in pixels.
constexpr float smallestRadius = 1.8f, smallestThickness = 0.3f;
constexpr float edgedFrom = 1, roundFrom = 5;        // of the rounding
constexpr float cylinderEdgedFrom = 3, cylinderRoundFrom = 40, ballRoundFrom = 12;  // of the radius
constexpr float smallestShadow = 3;                  // of the radius, in the shadow map

Mesh Pick(const PartData& part, Part::Shape shape, float pixels) {
    const float rounding = part.rounding * pixels;
    switch (shape) {
        case Part::Shape::Box: return rounding < edgedFrom ? Mesh::BoxPlain : rounding < roundFrom ? Mesh::BoxEdged : Mesh::BoxRound;
        case Part::Shape::Cylinder: {
            const float thickness = part.thickness * pixels;
            return thickness < cylinderEdgedFrom ? Mesh::CylinderPlain : thickness < cylinderRoundFrom ? Mesh::CylinderEdged : Mesh::CylinderRound;
        }
        case Part::Shape::Ball: return part.radius * pixels < ballRoundFrom ? Mesh::BallPlain : Mesh::BallRound;
        case Part::Shape::Plate: return Mesh::Plate;
        case Part::Shape::Wall: break;
    }
    return Mesh::Wall;
}

void AddTo(std::vector<PartData> (&lists)[meshCount], Mesh mesh, const PartData& part) {
    auto& list = lists[static_cast<int>(mesh)];
    list.push_back(part);
    // Changes only the copy in the list; the model keeps its rounding for views that come closer.
    if (mesh == Mesh::BoxPlain || mesh == Mesh::CylinderPlain) list.back().rounding = 0;
}

/// A wall without its windows.
void MakePlain(PartData& wall) {
    wall.top[0] = wall.top[1] = 1;
    wall.shift[0] = wall.shift[1] = 0;
}

Vec3 CenterOf(const PartData& part) { return {part.rows[0][3], part.rows[1][3], part.rows[2][3]}; }

}  // namespace

void PartLists::Forget() {
    seen.clear();
    for (auto& list : solid) list.clear();
    for (auto& list : glass) list.clear();
}

void PartLists::Collect(const Stage& stage, const View& view, unsigned layers) {
    Forget();
    const Frustum frustum(view);
    for (const ModelInstance* model : stage.models) {
        if (!model->visible || !(layers >> model->layer & 1) || !frustum.Touches(model->Center(), model->Radius())) continue;
        const float depth = frustum.Depth(model->Center());
        // Measured at the model's nearest point, where it looks largest, so that nothing is
        // dropped too early.
        if (model->Radius() * frustum.PixelsPerMetre(depth - model->Radius()) < smallestRadius) continue;
        // Large things lie behind what stands on them: their far end counts.
        seen.push_back({depth + model->Radius(), model});
    }
    std::sort(seen.begin(), seen.end(), [](const Seen& a, const Seen& b) { return a.distance < b.distance; });
    for (const Seen& each : seen) Add(*each.model, frustum);
}

void PartLists::Add(const ModelInstance& model, const Frustum& frustum) {
    const std::vector<Part>& parts = model.GetModel().parts;
    const std::vector<PartData>& data = model.Parts();
    const float scale = model.Scale();
    for (size_t i = 0; i < data.size(); ++i) {
        const PartData& part = data[i];
        const float radius = part.radius * scale;
        // Part sizes are unscaled, so the model's scale goes into the pixels: a radius of 0.01 at
        // scale 2 and 50 pixels per metre makes 1 pixel and is left out.
        const float pixels = frustum.PixelsPerMetre(frustum.Depth(CenterOf(part)) - radius) * scale;
        if (part.radius * pixels < smallestRadius || part.thickness * pixels < smallestThickness) continue;
        // Anything short of full alpha counts as glass. The index i fits both lists because Parts
        // keeps the model's order.
        AddTo(part.color[3] == 255 ? solid : glass, Pick(part, parts[i].shape, pixels), part);
    }
}

void PartLists::CollectShadows(const Stage& stage, const View& fromSun, unsigned layers) {
    Forget();
    const Frustum frustum(fromSun);
    // One measure for all depths, unlike in Collect.
    const float pixels = frustum.PixelsPerMetre(1);
    for (const ModelInstance* model : stage.models) {
        if (!model->visible || !(layers >> model->layer & 1) || !frustum.Touches(model->Center(), model->Radius())) continue;
        if (model->Radius() * pixels < smallestShadow) continue;
        const std::vector<Part>& parts = model->GetModel().parts;
        const std::vector<PartData>& data = model->Parts();
        for (size_t i = 0; i < data.size(); ++i) {
            const PartData& part = data[i];
            if (part.radius * pixels < smallestShadow || part.color[3] < 255) continue;
            const Mesh mesh = Pick(part, parts[i].shape, pixels);
            if (mesh == Mesh::Plate) continue;
            AddTo(solid, mesh == Mesh::Wall ? Mesh::BoxPlain : mesh, part);
            // Must follow AddTo directly, since it changes the copy that was just added at the
            // end.
            if (mesh == Mesh::Wall) MakePlain(solid[static_cast<int>(Mesh::BoxPlain)].back());
        }
    }
}

}  // namespace engine
