#include "engine/render/parts/PartLists.h"

#include <algorithm>

#include "engine/render/Stage.h"

namespace engine {

namespace {

// All in pixels.
constexpr float SmallestRadius = 1.8f, SmallestThickness = 0.3f;
constexpr float HugeFrom = 1500;                  // of half the second largest side
constexpr float PlainFrom = 14;                   // of the radius: smaller ones are lit at their corners only
constexpr float SidesFrom = 0.25f;                // of half the thinnest side: thinner boards show their face only
constexpr float EdgedFrom = 1.5f, RoundFrom = 8;  // of the rounding
constexpr float CylinderEdgedFrom = 7, CylinderRoundFrom = 40, BallPlainFrom = 6, BallRoundFrom = 12;  // of the radius
constexpr float SmallestShadow = 5;    // of the radius, in the shadow map
constexpr float SmallestOccluder = 8;  // of half its second largest side

constexpr int MostOccluders = 600;
constexpr float ClearestWater = 0.5f;  // over what the camera looks at

/// Smoke right before the eye would hide everything else. `radius` and `distance` are those of one puff, in m.
float ShareBeforeEye(float radius, float distance) {
    const float denseFrom = std::fmin(8 * radius, 6), goneWithin = denseFrom / 3;
    return std::clamp((distance - goneWithin) / (denseFrom - goneWithin), 0.0f, 1.0f);
}

float Thinnest(const PartData& part) { return std::fmin(std::fmin(part.half[0], part.half[1]), part.half[2]); }

PartMesh Pick(const PartData& part, Part::Shape shape, float pixels) {
    const float radius = part.radius * pixels, rounding = part.rounding * pixels, thickness = part.thickness * pixels;
    switch (shape) {
        case Part::Shape::Box:
            if (thickness >= HugeFrom) return PartMesh::BoxHuge;
            if (rounding >= RoundFrom) return PartMesh::BoxRound;
            return rounding >= EdgedFrom                  ? PartMesh::BoxEdged
                   : radius >= PlainFrom                  ? PartMesh::BoxPlain
                   : Thinnest(part) * pixels >= SidesFrom ? PartMesh::BoxFar
                                                          : PartMesh::BoxFarFace;
        case Part::Shape::Cylinder:
            if (thickness >= CylinderRoundFrom) return PartMesh::CylinderRound;
            if (thickness >= CylinderEdgedFrom) return PartMesh::CylinderEdged;
            return radius >= PlainFrom ? PartMesh::CylinderPlain : PartMesh::CylinderFar;
        case Part::Shape::Ball:
            if (radius >= BallRoundFrom) return PartMesh::BallRound;
            return radius >= BallPlainFrom ? PartMesh::BallPlain : PartMesh::BallFar;
        case Part::Shape::Plate:
            return PartMesh::Plate;
        case Part::Shape::Wall:
            return PartMesh::Wall;
        case Part::Shape::Water:
            break;
    }
    return PartMesh::Water;
}

/// Whether a mesh has sharp edges, whatever the part's rounding.
bool IsSharp(PartMesh mesh) { return mesh <= PartMesh::BoxPlainHalf || mesh == PartMesh::CylinderPlain; }

bool IsUpright(const PartData& box) {
    return box.top[0] == 1 && box.top[1] == 1 && box.shift[0] == 0 && box.shift[1] == 0;
}

Vec3 CenterOf(const PartData& part) { return {part.rows[0][3], part.rows[1][3], part.rows[2][3]}; }

Matrix PlaceOf(const PartData& part) {
    const auto column = [&part](int i) { return Vec3(part.rows[0][i], part.rows[1][i], part.rows[2][i]); };
    return {column(0), column(1), column(2), column(3)};
}

bool IsSolidBox(const PartData& part, Part::Shape shape) {
    const bool isBox = shape == Part::Shape::Wall || (shape == Part::Shape::Box && IsUpright(part));
    return isBox && part.color[3] == 255;
}

/// Half the size of a sharp box that fits into a rounded one.
Vec3 InnerHalf(const PartData& box) {
    const float cut = 0.42f * box.rounding;
    return {box.half[0] - cut, box.half[1] - cut, box.half[2] - cut};
}

/// Turns the axes of a box, which looks the same then, so that they lead to the sides that are seen.
void TurnTowards(Vec3 eye, PartData& box) {
    bool isMirrored = false;
    for (int axis = 0; axis < 3; ++axis) {
        if (box.rows[0][axis] * eye.x + box.rows[1][axis] * eye.y + box.rows[2][axis] * eye.z >= 0) continue;
        for (auto& row : box.rows) row[axis] = -row[axis];
        isMirrored = !isMirrored;
    }
    if (!isMirrored) return;
    for (auto& row : box.rows) std::swap(row[0], row[2]);
    std::swap(box.half[0], box.half[2]);
}

/// Makes the thinnest side the one from left to right.
void TurnFace(PartData& box) {
    while (box.half[0] > Thinnest(box)) {
        for (auto& row : box.rows) std::rotate(row, row + 1, row + 3);
        std::rotate(box.half, box.half + 1, box.half + 3);
    }
}

/// `toEye` leads from the part to whoever sees it.
void AddTo(std::vector<PartData> (&lists)[MeshCount], PartMesh mesh, const PartData& part, Vec3 toEye) {
    const bool isFar = mesh == PartMesh::BoxFar || mesh == PartMesh::BoxFarFace;
    const bool isHalfSeen = (isFar || mesh == PartMesh::BoxPlain) && IsUpright(part);
    if (isHalfSeen && mesh != PartMesh::BoxFarFace) mesh = isFar ? PartMesh::BoxFarHalf : PartMesh::BoxPlainHalf;
    if (isFar && !isHalfSeen) mesh = PartMesh::BoxFar;
    auto& list = lists[static_cast<int>(mesh)];
    list.push_back(part);
    if (IsSharp(mesh)) list.back().rounding = 0;
    if (isHalfSeen) TurnTowards(toEye, list.back());
    if (mesh == PartMesh::BoxFarFace) TurnFace(list.back());
}

/// A wall without its windows.
void MakePlain(PartData& wall) {
    wall.top[0] = wall.top[1] = 1;
    wall.shift[0] = wall.shift[1] = 0;
}
PartData OutlineOf(PartData part, Part::Shape shape) {
    if (shape == Part::Shape::Wall || shape == Part::Shape::Water) MakePlain(part);
    return part;
}

}  // namespace

void PartLists::Forget() {
    seen.clear();
    patterned.clear();
    for (auto& list : solid) list.clear();
    for (auto& list : glass) list.clear();
    for (auto& list : veiled) list.clear();
}

void PartLists::Collect(const Stage& stage, const View& view, unsigned layers, const SightLine& toSubject) {
    Forget();
    sightLine = toSubject;
    const Frustum frustum(view);
    for (const ModelInstance* model : stage.ModelsIn(&frustum)) {
        if (!model->visible || !(layers >> model->layer & 1) || !frustum.Touches(model->Center(), model->Radius()))
            continue;
        const float depth = frustum.Depth(model->Center());
        if (model->Radius() * frustum.PixelsPerMetre(depth - model->Radius()) < SmallestRadius) continue;
        // Large things lie behind what stands on them: their far end counts.
        seen.push_back({depth + model->Radius(), model});
        sightLine.Enter(*model);
    }
    std::sort(seen.begin(), seen.end(), [](const Seen& a, const Seen& b) { return a.distance < b.distance; });
    FindHidden(view, frustum);
    for (const Seen& each : seen) {
        const ModelInstance& model = *each.model;
        const bool isHidden = model.IsAstray() ? hidden.Hides(model.Center(), model.Radius())
                                               : hidden.Hides(model.Place(), model.GetModel().bounds);
        if (!isHidden) Add(model, frustum);
    }
    for (const PartCloud* cloud : stage.clouds) {
        if (layers >> cloud->layer & 1) Add(*cloud, frustum);
    }
    for (auto& list : glass) std::reverse(list.begin(), list.end());  // far ones first
}

/// What near walls and large boxes hide together: in a street, most of the town.
void PartLists::FindHidden(const View& view, const Frustum& frustum) {
    hidden.Start(view);
    if (view.IsOrthographic()) return;
    int left = MostOccluders;
    for (const Seen& each : seen) {
        if (ShareOf(*each.model) < 1) continue;
        const std::vector<Part>& parts = each.model->GetModel().parts;
        const std::vector<PartData>& data = each.model->Parts();
        const float scale = each.model->Scale();
        for (size_t i = 0; i < data.size(); ++i) {
            if (!IsSolidBox(data[i], parts[i].shape)) continue;
            const Vec3 center = CenterOf(data[i]);
            if (data[i].thickness * scale * frustum.PixelsPerMetre(frustum.Depth(center)) < SmallestOccluder) continue;
            if (sightLine.MayMeet(center, data[i].radius * scale)) continue;  // it may fade
            hidden.Add(PlaceOf(data[i]), InnerHalf(data[i]));
            if (--left == 0) return;
        }
    }
}

/// All of a slim thing fades together, or the fruit of a tree would hang in the air, and the tip of a wing.
float PartLists::ShareOf(const ModelInstance& model) const {
    const float share = sightLine.ShareOf(model);
    if (!sightLine.FadesAsWhole(model) || !sightLine.MayCover(model)) return share;
    float clear = 1;
    for (size_t i = 0; i < model.Parts().size(); ++i) clear = std::fmin(clear, ShareOf(model, i));
    return std::fmin(share, std::fmax(clear, sightLine.LeastShareOf(model)));
}

/// Of a part that may cover what the camera looks at.
float PartLists::ShareOf(const ModelInstance& model, size_t part) const {
    const PartData& data = model.Parts()[part];
    if (!sightLine.MayMeet(CenterOf(data), data.radius * model.Scale())) return 1;
    return sightLine.ShareOf(OutlineOf(data, model.GetModel().parts[part].shape), model.Scale());
}

void PartLists::Add(const ModelInstance& model, const Frustum& frustum) {
    const std::vector<Part>& parts = model.GetModel().parts;
    const std::vector<PartData>& data = model.Parts();
    const float scale = model.Scale();
    const bool mayCover = !sightLine.FadesAsWhole(model) && sightLine.MayCover(model);
    const float wholeShare = ShareOf(model);
    if (wholeShare == 0) return;
    const int patternedPaint = model.Pattern() ? model.GetModel().FindPaint('P') : -1;
    for (size_t i = 0; i < data.size(); ++i) {
        const Vec3 center = CenterOf(data[i]);
        const float radius = data[i].radius * scale;
        if (parts[i].paint == patternedPaint) {
            patterned.push_back({Pick(data[i], parts[i].shape, 1e3f), data[i], model.Pattern()});
        } else if (frustum.Touches(center, radius) && !hidden.Hides(center, radius)) {
            const float clear = mayCover ? ShareOf(model, i) : 1;
            const float share =
                wholeShare * (parts[i].shape == Part::Shape::Water ? std::fmax(clear, ClearestWater) : clear);
            if (share < 1) {
                PartData faded = data[i];
                faded.color[3] = static_cast<uint8_t>(static_cast<float>(faded.color[3]) * share);
                if (faded.color[3] > 0)
                    Add(faded, parts[i].shape, scale, frustum, wholeShare < 1 ? veiled : ListsFor(faded));
            } else {
                Add(data[i], parts[i].shape, scale, frustum, ListsFor(data[i]));
            }
        }
    }
}

/// What is hidden is found out for the whole of it: its parts are many, small, and close together.
void PartLists::Add(const PartCloud& cloud, const Frustum& frustum) {
    if (cloud.parts.empty()) return;
    const Vec3 first = CenterOf(cloud.parts.front());
    float reach = 0;
    for (const PartData& part : cloud.parts) reach = std::fmax(reach, Distance(CenterOf(part), first) + part.radius);
    if (!frustum.Touches(first, reach) || hidden.Hides(first, reach)) return;
    for (const PartData& part : cloud.parts) {
        if (!frustum.Touches(CenterOf(part), part.radius)) continue;
        PartData seenPart = part;
        const float share = ShareBeforeEye(part.radius, frustum.DistanceTo(CenterOf(part)));
        seenPart.color[3] = static_cast<uint8_t>(static_cast<float>(part.color[3]) * share);
        seenPart.softness = std::max(part.softness, static_cast<uint8_t>(255 * (1 - share)));
        if (seenPart.color[3] > 0) Add(seenPart, cloud.shape, 1, frustum, ListsFor(seenPart));
    }
}

void PartLists::Add(const PartData& part, Part::Shape shape, float scale, const Frustum& frustum, Lists& to) {
    const float nearest = frustum.Depth(CenterOf(part)) - part.radius * scale;
    const float pixels = frustum.PixelsPerMetre(nearest) * scale;
    if (part.radius * pixels < SmallestRadius || part.thickness * pixels < SmallestThickness) return;
    AddTo(to, Pick(part, shape, pixels), part, frustum.ToEye(CenterOf(part)));
}

void PartLists::CollectShadows(const Stage& stage, const View& fromSun, unsigned layers, Shadows which) {
    Forget();
    const Frustum frustum(fromSun);
    const float pixels = frustum.PixelsPerMetre(1);
    for (const ModelInstance* model : stage.ModelsIn(&frustum)) {
        if (which != Shadows::All && model->shadowIsKept != (which == Shadows::Kept)) continue;
        if (!model->visible || !(layers >> model->layer & 1)) continue;
        if (!frustum.Touches(model->Center(), model->Radius())) continue;
        if (model->Radius() * pixels < SmallestShadow) continue;
        const std::vector<Part>& parts = model->GetModel().parts;
        const std::vector<PartData>& data = model->Parts();
        for (size_t i = 0; i < data.size(); ++i) {
            const PartData& part = data[i];
            if (part.radius * pixels < SmallestShadow || part.color[3] < 255) continue;
            const PartMesh mesh = Pick(part, parts[i].shape, pixels);
            if (mesh == PartMesh::Plate || mesh == PartMesh::Water) continue;
            const Vec3 toSun = frustum.ToEye(CenterOf(part));
            if (mesh == PartMesh::Wall) {
                AddTo(solid, PartMesh::BoxPlain, OutlineOf(part, parts[i].shape), toSun);
            } else {
                AddTo(solid, mesh, part, toSun);
            }
        }
    }
}

}  // namespace engine
